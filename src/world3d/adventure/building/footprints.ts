/** The ground that buildings really cover, which is far more than the site rule keeps clear. */
import { type Footprint, overlaps } from '../../engine/footprint';
import { SOLIDS } from '../../engine/solid-circles';
import { terrainH } from '../../engine/terrain-height';
import { BRIDGE, BSCALE, SEA_Y, WORLD_GATES, type WorldPoint } from '../../engine/world-layout';
import { adventure, type QuestBuildSpec, questBuilds } from '../adventure-state';
import { constructions, placedBuildings } from './kingdom';

const ACROSS = [-1, -0.5, 0, 0.5, 1];
const ELDER_REACH = 1;
/** With the way up to either end. */
const BRIDGE_REACH = 5.5;
const GATE_REACH = 3.4;

/** A model is fitted to 0.9 of its `foot` in tiles. */
export const reachOf = (foot: number): number => foot * 0.9 * BSCALE;

/** Porches and yards lie before the door, so the square lies a little to the front. */
export function footprintOf({ x, z }: WorldPoint, foot: number, ry = 0): Footprint {
  const reach = reachOf(foot);
  return { x: x + 0.15 * reach * Math.sin(ry), z: z + 0.15 * reach * Math.cos(ry), reach };
}

const promisedGround = ({ pos: [x, z], foot: [foot] }: QuestBuildSpec): Footprint =>
  footprintOf({ x, z }, foot);

/** With the site that a quest's building has been promised. */
export const builtGround = (): Footprint[] => [
  ...(adventure.foundation ? [promisedGround(adventure.foundation.spec)] : []),
  ...questBuilds.map(building => footprintOf(building, building.foot)),
  ...[...placedBuildings, ...constructions]
    .filter(plot => plot.def.glb)
    .map(plot => footprintOf(plot, plot.def.foot, plot.ry)),
];

/** What stands beside the buildings. Firs, bushes and deposits are not among it: they make room. */
export const landmarks = (): Footprint[] => [
  { x: BRIDGE.x, z: BRIDGE.z, reach: BRIDGE_REACH },
  ...WORLD_GATES.map(({ pass: [x, z] }) => ({ x, z, reach: GATE_REACH })),
  ...SOLIDS.filter(solid => !solid._b).map(({ x, z, r }) => ({ x, z, reach: r })),
  ...(adventure.guide ? [{ ...adventure.guide.position, reach: ELDER_REACH }] : []),
];

export const whatStands = (): Footprint[] => [...builtGround(), ...landmarks()];

export const standsDry = ({ x, z, reach }: Footprint): boolean =>
  ACROSS.every(dx => ACROSS.every(dz => terrainH(x + dx * reach, z + dz * reach) >= SEA_Y + 1));

/** Whether a building on this ground would stand dry and touch nothing. */
export const hasRoom = (ground: Footprint, taken = whatStands()): boolean =>
  !overlaps(ground, taken) && standsDry(ground);
