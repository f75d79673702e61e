/** The way over the footbridge, whose round deck opens only in the middle of either bank's side. */
import { ADV } from './mode';
import { overRiver } from './terrain-height';
import { BRIDGE, bankOf, inBridgeCircle, type WorldPoint } from './world-layout';

/** Square to the river, towards the village. */
const ACROSS = { x: 0.25, z: 0.968 };

const fromMiddle = (distance: number): WorldPoint => ({
  x: BRIDGE.x + distance * ACROSS.x,
  z: BRIDGE.z + distance * ACROSS.z,
});

const OPENINGS = { village: fromMiddle(3.5), grove: fromMiddle(-3.5) };

const isOnDeck = ({ x, z }: WorldPoint): boolean => ADV && inBridgeCircle(x, z);

/** Where to head for now: the goal itself, or the opening through which one comes onto the deck or off it. */
export function wayOverRim(from: WorldPoint, goal: WorldPoint): WorldPoint {
  const leaving = isOnDeck(from);
  if (leaving === isOnDeck(goal)) return goal;
  const ashore = leaving ? goal : from;
  const bank = bankOf(ashore);
  const inOpening = leaving && bankOf(from) === bank && !overRiver(from.x, from.z);
  if (inOpening || overRiver(ashore.x, ashore.z)) return goal;
  return bank > 0 ? OPENINGS.village : OPENINGS.grove;
}
