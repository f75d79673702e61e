/** The way to something on the other bank, for the hero and for the fireflies that lead him. */
import { wayOverRim } from '../../engine/footbridge';
import {
  BRIDGE,
  bankOf,
  groundDistance,
  inBridgeCircle,
  type WorldPoint,
} from '../../engine/world-layout';

/** In line with the footbridge, and far enough inland that the way there never meets the bank. */
const VILLAGE_END = { x: 13.4, z: -0.9 };
const GROVE_END = { x: 5.6, z: -10.1 };
/** Whoever is this little off the straight way from an end to the middle is lined up to cross. */
const LINED_UP = groundDistance(VILLAGE_END, BRIDGE) + 0.3;

export const onVillageBank = (point: WorldPoint): boolean => bankOf(point) > 0;

const endOnBankOf = (point: WorldPoint) => (onVillageBank(point) ? VILLAGE_END : GROVE_END);

/** Where to head for now: the goal itself, or an end of the bridge. */
export function nextWaypoint(from: WorldPoint, goal: WorldPoint): WorldPoint {
  if (inBridgeCircle(from.x, from.z)) return wayOverRim(from, goal);
  const nearEnd = endOnBankOf(from);
  const farEnd = endOnBankOf(goal);
  if (nearEnd === farEnd) return goal;
  const linedUp = groundDistance(nearEnd, from) + groundDistance(from, BRIDGE) < LINED_UP;
  return linedUp ? farEnd : nearEnd;
}

export const walkingDistance = (from: WorldPoint, goal: WorldPoint): number =>
  onVillageBank(from) === onVillageBank(goal)
    ? groundDistance(from, goal)
    : groundDistance(from, BRIDGE) + groundDistance(BRIDGE, goal);
