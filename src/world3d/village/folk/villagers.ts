/*
 * Fills the village with walking, breathing and talking folk. One loaded model serves them all,
 * and each villager keeps his own position, temperament and timers in a shared list that stays
 * empty until the model has come. Every frame `wander` moves the plain coordinates, `pose` carries
 * them over to the figure, and `chat` runs the speech above it.
 */
import { type AnimationAction, AnimationClip, type Group } from 'three';
import { pickOne } from '../../../shared/random';
import { type GLTF, loadMaster } from '../../engine/assets/model-loading';
import { standFigure, stepGait } from '../../engine/figure';
import { bonesOf } from '../../engine/hero/clip-rebase';
import { addShadow } from '../../engine/land/decals';
import { SOLIDS } from '../../engine/solid-circles';
import { terrainH } from '../../engine/terrain-height';
import { clock } from '../../engine/view-state';
import { addPlot } from '../scenery/plots';
import { STARTS, VNAMES, VPERSONA } from './folk-table';
import { type Bubble, carryBubble, fadeBubble, openBubble } from './speech-bubble';
import { type Wanderer, wander } from './wandering';

const HEIGHT = 1.35;
const MOST_BUBBLES = 2;
/** One stride of a long frame would cross a wall. */
const LONGEST_STEP_SECONDS = 0.25;

/**
 * `wander` changes the position, heading and walk inherited from `Wanderer`; the figure `o` merely
 * follows them in `pose`.
 */
interface Villager extends Wanderer {
  o: Group;
  name: string;
  persona: (typeof VPERSONA)[number];
  /** Where in a breath he starts. */
  ph: number;
  /** Seconds until he next tries to speak. */
  barkT: number;
  bubble?: Bubble;
  /** None when the model has no clip: he then glides. */
  gait?: AnimationAction;
}

const villagers: Villager[] = [];

/** The first clip without the travel of its root bone: the step moves a villager, not the clip. */
function walkOnTheSpot({ scene, animations }: GLTF): AnimationClip[] {
  // Animation tracks are named after their bone and property. Without a bone the name matches no
  // track, and the clip keeps them all.
  const travel = `${bonesOf(scene)[0]?.name}.position`;
  // A model without clips gives an empty list here, not an error.
  return animations.slice(0, 1).map(({ name, duration, tracks }) => {
    const kept = tracks.filter(track => track.name !== travel);
    return new AnimationClip(name, duration, kept);
  });
}

function makeVillager(master: GLTF, i: number): Villager {
  const { x, z } = STARTS[i];
  const o = addPlot(x, z);
  // Three sizes take turns, at 0.95, 0.995 and 1.04 of the height: about 1.28, 1.34 and 1.40.
  const gait = standFigure(master, o, HEIGHT * (0.95 + (i % 3) * 0.045));
  addShadow(o, 0.65);
  return {
    o,
    x,
    z,
    heading: 6.28 * Math.random(),
    name: VNAMES[i % VNAMES.length],
    persona: VPERSONA[i % VPERSONA.length],
    wait: 1 + 4 * Math.random(),
    ph: 1.7 * i,
    barkT: 5 + 12 * Math.random(),
    gait: gait?.setEffectiveTimeScale(1.3).setEffectiveWeight(0),
  };
}

export async function addVillagers(): Promise<void> {
  const master = await loadMaster('characters/villager_warm.glb');
  if (!master) return;
  // A copy with its own clips, so the loaded master keeps its original ones.
  const walker = { ...master, animations: walkOnTheSpot(master) };
  villagers.push(...STARTS.map((_, i) => makeVillager(walker, i)));
}

function bark(villager: Villager): void {
  // One bubble for each speaker and two in the whole village. Who finds no room stays silent until
  // his timer runs out again.
  if (villager.bubble || villagers.filter(each => each.bubble).length >= MOST_BUBBLES) return;
  villager.bubble = openBubble(pickOne(villager.persona.barks, Math.random));
}

/** Answers the name of who was asked to speak. */
export function barkAtRandom(): string | undefined {
  if (villagers.length === 0) return undefined;
  const villager = pickOne(villagers, Math.random);
  // His old bubble has to go first, or `bark` would refuse him as someone already speaking.
  if (villager.bubble) fadeBubble(villager.bubble);
  villager.bubble = undefined;
  bark(villager);
  return villager.name;
}

function pose({ o, x, z, heading, walk, ph, gait }: Villager, dt: number): void {
  // Breathing is a rise and fall of 0.02 for those who stand; `ph` sets neighbours 1.7 radians
  // apart, so they don't breathe in step.
  const breath = walk ? 0 : 0.02 * Math.sin(1.6 * clock.bobT + ph);
  o.position.set(x, terrainH(x, z) + breath, z);
  o.rotation.y = heading;
  if (gait) stepGait(gait, !!walk, dt);
}

function chat(villager: Villager, dt: number): void {
  villager.barkT -= dt;
  if (villager.barkT <= 0) {
    // Set anew, to between 9 and 25 seconds, whether or not he gets to speak.
    villager.barkT = 9 + 16 * Math.random();
    bark(villager);
  }
  // Dropping the reference also frees the place that `bark` counts.
  if (villager.bubble && !carryBubble(villager.bubble, villager.o, dt)) villager.bubble = undefined;
}

export function stepVillagers(dt: number): void {
  for (const villager of villagers) {
    // The shortened step is for walking alone: animation and speech timers below get the full
    // time. The bubble comes last because it is placed by the figure's position, which `pose` has
    // just set.
    wander(villager, villager.persona.spd, Math.min(dt, LONGEST_STEP_SECONDS), SOLIDS, Math.random);
    pose(villager, dt);
    chat(villager, dt);
  }
}
