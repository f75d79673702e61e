import { Group, type Object3D } from 'three';
import { groundFit } from '../../engine/assets/ground-fit';
import { loadProto } from '../../engine/assets/model-loading';
import { celShade } from '../../engine/entities/toon-shading';
import { addPad } from '../../engine/land/decals';
import { castShadows } from '../../engine/scene-graph';
import { SOLIDS } from '../../engine/solid-circles';
import { terrainH } from '../../engine/terrain-height';
import { scene } from '../../engine/view-state';
import { groundDistance } from '../../engine/world-layout';
import { DEPOSITS, type Deposit } from '../adventure-state';
import { makeRoomFor } from '../gathering/make-room';
import { footprintOf, reachOf } from './footprints';
import type { Plot } from './kingdom';
import type { PlacementDefinition } from './placement-definition';
import { scaleOf } from './placement-rules';
import { makeWindmill } from './windmill';

/** Whatever lies this near a building's middle belongs to it. */
export const OWN_SPOT = 0.6;

export const depositUnder = (plot: Plot): Deposit | undefined =>
  DEPOSITS.find(
    deposit => deposit.kind === plot.def.deposit && groundDistance(deposit, plot) < OWN_SPOT,
  );

/** The radius that trees keep clear of. */
export const clearingOf = ({ glb, foot }: Pick<PlacementDefinition, 'glb' | 'foot'>): number =>
  glb ? reachOf(foot) : foot * 0.6;

export function loadFitted(
  { glb, foot }: PlacementDefinition,
  onModel: (model: Group) => void,
): void {
  if (glb) loadProto(glb, model => onModel(groundFit(model, foot, foot * 1.7)));
}

/** A tap on the ground round a building sends the hero there; it is not a tap on the building. */
export function letTapsThrough(decal: Object3D): void {
  decal.raycast = () => {};
}

/** Claims the ground of a plot and lays its pad. The group is empty until a body is put in. */
export function layGround(plot: Plot): Group {
  const { def, x, z, ry } = plot;
  const group = new Group();
  group.position.set(x, terrainH(x, z), z);
  group.rotation.y = ry;
  group.scale.setScalar(scaleOf(def));
  letTapsThrough(addPad(group, def.foot * 1.2));
  scene.add(group);
  // The hero may walk into a house, but not through a wall.
  SOLIDS.push({ x, z, r: def.foot * 0.55 * scaleOf(def), _b: def.glb ? 1 : 0, _bldg: true });
  const deposit = depositUnder(plot);
  if (deposit) deposit.occupied = true;
  if (def.glb) makeRoomFor(footprintOf(plot, def.foot, ry));
  return group;
}

/** The building itself. Its model comes when it comes, so it gets the world's look on arrival. */
export function makeBody(def: PlacementDefinition, justBuilt: boolean): Group {
  if (def.windmill) return makeWindmill(justBuilt, celShade);
  const body = new Group();
  loadFitted(def, model => {
    body.add(castShadows(model));
    celShade(model);
  });
  return body;
}
