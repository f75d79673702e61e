import { bankOf, groundDistance, type WorldPoint } from '../../engine/world-layout';

/** The footbridge's mouths, on the village bank and on the grove bank. */
const BRIDGE_N: WorldPoint = { x: 11.45, z: -3.22 };
const BRIDGE_S: WorldPoint = { x: 7.55, z: -7.78 };
const MOUTH_REACH = 1.3;
const SAMPLE_STEP = 0.7;

/** Whoever walks by `bridgeSteer`. Set `_viaBridge` to 0 with every new goal. */
export interface BridgeWalker {
  /** 0: straight on, 1: to the near mouth, 2: to the far mouth. */
  _viaBridge?: number;
  _bNear?: WorldPoint;
  _bFar?: WorldPoint;
}

type WaterTest = (x: number, z: number) => boolean;

/** A step toward the goal that leads away from the river, to get round a bend. */
const inland = (from: WorldPoint, goal: WorldPoint): WorldPoint => ({
  x: from.x + Math.sign(goal.x - from.x),
  z: from.z + bankOf(from),
});

function pathHitsWater(from: WorldPoint, to: WorldPoint, inWater: WaterTest): boolean {
  const steps = Math.max(2, Math.ceil(groundDistance(from, to) / SAMPLE_STEP));
  for (let step = 1; step <= steps; step++) {
    const part = step / steps;
    if (inWater(from.x + (to.x - from.x) * part, from.z + (to.z - from.z) * part)) return true;
  }
  return false;
}

/** The point to head for next: the goal itself, or a mouth of the bridge when water lies between. */
export function bridgeSteer(
  walker: BridgeWalker,
  from: WorldPoint,
  goal: WorldPoint,
  inWater: WaterTest,
): WorldPoint {
  if (!walker._viaBridge) {
    if (!pathHitsWater(from, goal, inWater)) return goal;
    // Water between two points of one bank is a bend; crossing over would lead to and fro for ever.
    if (bankOf(from) === bankOf(goal)) return inland(from, goal);
    const onVillageBank = bankOf(from) === bankOf(BRIDGE_N);
    walker._bNear = onVillageBank ? BRIDGE_N : BRIDGE_S;
    walker._bFar = onVillageBank ? BRIDGE_S : BRIDGE_N;
    walker._viaBridge = 1;
  }
  const { _bNear: near = BRIDGE_N, _bFar: far = BRIDGE_S } = walker;
  if (walker._viaBridge === 1 && groundDistance(from, near) >= MOUTH_REACH) {
    return pathHitsWater(from, near, inWater) ? inland(from, near) : near;
  }
  walker._viaBridge = 2;
  if (groundDistance(from, far) >= MOUTH_REACH) return far;
  walker._viaBridge = 0;
  return goal;
}
