/** A quest's building: its glowing foundation, its rise, and its return from a save. */
import { Group, type Object3D } from 'three';
import { groundFit } from '../../engine/assets/ground-fit';
import { loadMaster, loadProto } from '../../engine/assets/model-loading';
import { confettiBurst } from '../../engine/effects/feedback';
import { makeGroundRing } from '../../engine/ground-ring';
import { addPad, addShadow } from '../../engine/land/decals';
import { clearForestAt } from '../../engine/land/forests';
import { Glow } from '../../engine/light-pool';
import { roomPop } from '../../engine/messages';
import { castShadows } from '../../engine/scene-graph';
import { SOLIDS } from '../../engine/solid-circles';
import { chime, sfx } from '../../engine/sound/effects';
import { terrainH } from '../../engine/terrain-height';
import { scene } from '../../engine/view-state';
import { BSCALE } from '../../engine/world-layout';
import { spinners } from '../../engine/world-lists';
import {
  adventure,
  type Foundation,
  type QuestBeat,
  type QuestBuilding,
  type QuestBuildSpec,
  questBuilds,
} from '../adventure-state';
import { registerEnter } from '../building/doors';
import { footprintOf, reachOf } from '../building/footprints';
import { makeWindmill } from '../building/windmill';
import { discReveal } from '../exploration/discovery-grid';
import { makeRoomFor } from '../gathering/make-room';
import { saveAdv } from '../save-request';
import { playStoryBeat } from '../story-beat';
import { easeOut, tween } from '../tween';
import { gain } from '../wallet';
import { COMMISSION_BUILDS } from './commissions';
import { bloomRing } from './flowers';
import { STORY_QUESTS } from './quest-table';
import { spawnVillager } from './walk-in-villagers';
import { worldResponse } from './world-response';

/**
 * The group made here stays the parent for good: the ring, the pad, the shadow and the later model
 * all hang on it or move with its place.
 */
function addSite(x: number, z: number): Group {
  const group = new Group();
  group.position.set(x, terrainH(x, z), z);
  scene.add(group);
  return group;
}

/**
 * The ring band runs from 0.85 to 1.08 of `spec.ring`, so a commissioned cottage with a ring of
 * 2.075 gets one from about 1.76 to 2.24. The foundation returned is what `raiseBuilding` needs;
 * nothing is recorded as built yet.
 */
export function layFoundation(spec: QuestBuildSpec): Foundation {
  const g = addSite(...spec.pos);
  const [inner, outer] = [0.85 * spec.ring, 1.08 * spec.ring];
  const ring = makeGroundRing({ inner, outer, color: 0xffe07a, opacity: 0.7, segments: 40 });
  ring.renderOrder = 3;
  // `add` returns the group itself, so the pad goes to the whole site and not to the ring.
  addPad(g.add(ring), spec.pad);
  // Fetched while the child finds the ring, so that the tap raises it at once.
  loadMaster(`buildings/${spec.glb}`);
  return { g, ring, spec };
}

/** A save holds only the width, and a building must come back as large as it rose. */
const heightLimitOf = (glb: string, width: number): number =>
  STORY_QUESTS.find(({ build }) => build.glb === glb)?.build.foot[1] ??
  COMMISSION_BUILDS.find(build => build.glb === glb)?.size ??
  width * 1.7;

/**
 * Used for new and saved buildings alike, so both come out the same size. The height limit is
 * looked up by file name, first in the story, then in the commissions; a model in neither may be
 * 1.7 times as high as wide, 5.1 for a width of 3.
 */
function standModel(group: Group, model: Object3D, glb: string, width: number): void {
  // The mill's own model has no sails.
  const body =
    glb === 'windmill_body.glb'
      ? makeWindmill(false, () => {})
      : groundFit(castShadows(model), width, heightLimitOf(glb, width));
  addShadow(group.add(body), width * 0.5);
}

/**
 * Trees go in a circle a quarter wider than the reach of the footprint, while the rest of the
 * ground is left to `makeRoomFor`.
 */
function clearSite(x: number, z: number, width: number): void {
  const ground = footprintOf({ x, z }, width);
  clearForestAt(ground.x, ground.z, 1.25 * ground.reach);
  makeRoomFor(ground);
}

/**
 * Enters the building as an obstacle, in the list of buildings and as a door. Call it once per
 * building, as each call adds new entries. It needs no model, so the house already blocks the way
 * while its model loads. The radius is multiplied by BSCALE because `foot` is the width before the
 * group is scaled.
 */
function joinKingdom(building: QuestBuilding): void {
  const { group, x, z, foot, glb } = building;
  SOLIDS.push({ x, z, r: foot * 0.55 * BSCALE, _b: 1 });
  questBuilds.push(building);
  registerEnter(group, x, z, foot, glb);
}

/**
 * The glow and its entry in `spinners` carry the same 1.9, so the two should be changed together.
 */
function lightEternalFlame(x: number, z: number): void {
  const glow = new Glow(0xffb24a, 1.9, 12);
  glow.position.set(x, terrainH(x, z) + 1.5, z);
  scene.add(glow);
  spinners.push({ glow, base: 1.9 });
}

/**
 * Each part of the beat is optional and they can occur together. The villager starts on the side
 * of greater z, at 0.6 of the radius, and the world's response waits 1.8 seconds so that the rest
 * is seen first.
 */
function playQuestBeat(beat: QuestBeat, x: number, z: number, radius: number): void {
  if (beat.eternalFlame) lightEternalFlame(x, z);
  if (beat.revealCells) discReveal(x, z, beat.revealCells);
  if (beat.cinematic) playStoryBeat(beat.cinematic, x, z, radius);
  if (beat.bark) spawnVillager(x, z + 0.6 * radius, beat.bark);
  if (beat.worldResponse) setTimeout(worldResponse, 1800, beat.worldResponse);
}

/** It is the player's from the tap on, and is celebrated when its model is there. */
export function raiseBuilding({ g, ring, spec }: Foundation): void {
  const [x, z] = spec.pos;
  const [foot] = spec.foot;
  const { knowledge, mathTier } = spec.onBuilt;
  // The building, the knowledge and the maths tier are all entered before the save is requested,
  // so that it can include them. None of this waits for the model, which may take a while to load.
  joinKingdom({ glb: spec.glb, foot, x, z, group: g });
  if (knowledge) gain('knowledge', knowledge);
  if (mathTier) adventure.mathTier = mathTier;
  saveAdv();
  sfx('build');
  chime(true);
  clearSite(x, z, foot);
  // Everything that celebrates sits in this callback, and the ring stays visible until then, so
  // the site never looks empty while the model is fetched.
  loadProto(spec.glb, model => {
    ring.visible = false;
    standModel(g, model, spec.glb, foot);
    // The group grows from 0.45 of BSCALE to the full value, the same scale that a building from a
    // save gets straight away.
    tween(800, k => g.scale.setScalar(BSCALE * (0.45 + 0.55 * easeOut(k))));
    confettiBurst(0xffd23d, spec.confetti ?? 56);
    roomPop(spec.label);
    const radius = reachOf(foot);
    // Larger buildings push the flowers further out, so that they do not open beneath the walls.
    bloomRing(x, z, 0.6 * radius);
    playQuestBeat(spec.onBuilt, x, z, radius);
  });
}

/** Puts a saved one back, without ceremony. */
export function standQuestBuilding({ glb, foot, x, z }: Omit<QuestBuilding, 'group'>): void {
  // A save has no scene object, so a new group is made on the same spot. Knowledge and maths tier
  // are not granted here, or each load would pay them out again.
  const group = addSite(x, z);
  group.scale.setScalar(BSCALE);
  loadProto(glb, model => standModel(group, model, glb, foot));
  clearSite(x, z, foot);
  joinKingdom({ glb, foot, x, z, group });
}
