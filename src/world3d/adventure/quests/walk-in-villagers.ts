/*
 * Sends a villager out of a new building, walks it to a spot in front, and lets it speak when
 * tapped. Spawning puts a group into the scene and registers it in `movers` with a persona and an
 * `update` that takes the elapsed time. The figure is loaded meanwhile and joins the group when it
 * arrives, so the walk does not wait for it.
 */
import { type AnimationAction, Group } from 'three';
import { $ } from '../../../shared/element';
import { pickOne, wholeBetween } from '../../../shared/random';
import { loadMaster } from '../../engine/assets/model-loading';
import { standFigure, stepGait } from '../../engine/figure';
import { addShadow } from '../../engine/land/decals';
import { roomPop } from '../../engine/messages';
import { sfx } from '../../engine/sound/effects';
import { inWater, terrainH } from '../../engine/terrain-height';
import { scene } from '../../engine/view-state';
import {
  BRIDGE_DECK,
  groundDistance,
  inBridgeCircle,
  type WorldPoint,
} from '../../engine/world-layout';
import { type BridgeWalker, bridgeSteer } from '../actors/bridge-corridor';
import { type Mover, movers } from '../adventure-state';
import { answerTap } from '../guide-voice';
import { VILLAGER_PERSONAS } from '../story-lines';

/**
 * Also the time scale of the walk animation, so a change here alters the pace of the legs too.
 */
const SPEED = 1.3;
const THERE = 0.18;

/**
 * The random first index keeps two villagers of one persona from having to begin with the same
 * line.
 */
function pickVillagerNpc(): Mover['npc'] {
  const { name, lines } = pickOne(VILLAGER_PERSONAS, Math.random);
  return { name, lines, i: wholeBetween(0, lines.length - 1, Math.random) };
}

function stepTowards(grp: Group, point: WorldPoint, dt: number): void {
  // Measured from the z axis, which is why x comes first here and why sine moves x and cosine
  // moves z below.
  const heading = Math.atan2(point.x - grp.position.x, point.z - grp.position.z);
  // Capped at the distance left, so a long frame cannot carry the villager past the point.
  const step = Math.min(SPEED * dt, groundDistance(grp.position, point));
  const x = grp.position.x + Math.sin(heading) * step;
  const z = grp.position.z + Math.cos(heading) * step;
  // A step that would end in water is not taken, though the villager still turns.
  if (!inWater(x, z)) grp.position.set(x, inBridgeCircle(x, z) ? BRIDGE_DECK : terrainH(x, z), z);
  grp.rotation.y = heading;
}

/** A villager comes out of a new building and stands before it. */
export function spawnVillager(x: number, z: number, bark?: string): void {
  const grp = new Group();
  grp.position.set(x, terrainH(x, z), z);
  scene.add(grp);
  // Up to 2 to either side, and 2.4 to 4 in front along z.
  const goal = { x: x + Math.random() * 4 - 2, z: z + 2.4 + Math.random() * 1.6 };
  const steering: BridgeWalker = {};
  let gait: AnimationAction | undefined;
  loadMaster('characters/villager_warm.glb').then(master => {
    if (!master) return;
    gait = standFigure(master, grp, 1.55, /walk/i)?.setEffectiveTimeScale(SPEED);
    addShadow(grp, 0.55);
  });
  const update = (dt: number) => {
    const walking = groundDistance(grp.position, goal) > THERE;
    if (gait) stepGait(gait, walking, dt);
    if (walking) stepTowards(grp, bridgeSteer(steering, grp.position, goal, inWater), dt);
  };
  movers.push({ grp, npc: pickVillagerNpc(), update });
  $('r-pop')?.replaceChildren(String(movers.length + 1));
  if (bark) setTimeout(roomPop, 700, bark);
}

export function villagerSay({ npc }: Mover): void {
  // The index just grows, and the remainder brings it back: with three lines, 3 gives the first
  // again.
  const line = npc.lines[npc.i++ % npc.lines.length]!;
  answerTap(`${npc.name}: ${line}`, line);
  sfx('tap');
}
