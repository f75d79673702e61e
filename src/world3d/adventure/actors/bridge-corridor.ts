interface Point {
  x: number;
  z: number;
}

/** The footbridge's mouths, on the village bank and on the grove bank. */
export const BRIDGE_N: Point = { x: 11.45, z: -3.22 };
export const BRIDGE_S: Point = { x: 7.55, z: -7.78 };
const MOUTH_REACH = 1.3;
const SAMPLE_STEP = 0.7;

/** Whoever walks by `bridgeSteer`. Set `_viaBridge` to 0 with every new goal. */
export interface BridgeWalker {
  /** 0: straight on, 1: to the near mouth, 2: to the far mouth. */
  _viaBridge?: number;
  _bNear?: Point;
  _bFar?: Point;
}

type WaterTest = (x: number, z: number) => boolean;

const distance = (a: Point, b: Point) => Math.hypot(a.x - b.x, a.z - b.z);

function pathHitsWater(from: Point, to: Point, inWater: WaterTest): boolean {
  const steps = Math.max(2, Math.ceil(distance(from, to) / SAMPLE_STEP));
  for (let step = 1; step <= steps; step++) {
    const part = step / steps;
    if (inWater(from.x + (to.x - from.x) * part, from.z + (to.z - from.z) * part)) return true;
  }
  return false;
}

/** The point to head for next: the goal itself, or a mouth of the bridge when water lies between. */
export function bridgeSteer(
  walker: BridgeWalker,
  from: Point,
  goal: Point,
  inWater: WaterTest,
): Point {
  if (!walker._viaBridge) {
    if (!pathHitsWater(from, goal, inWater)) return goal;
    const onVillageBank = distance(from, BRIDGE_N) <= distance(from, BRIDGE_S);
    walker._bNear = onVillageBank ? BRIDGE_N : BRIDGE_S;
    walker._bFar = onVillageBank ? BRIDGE_S : BRIDGE_N;
    walker._viaBridge = 1;
  }
  const { _bNear: near = BRIDGE_N, _bFar: far = BRIDGE_S } = walker;
  if (walker._viaBridge === 1 && distance(from, near) >= MOUTH_REACH) return near;
  walker._viaBridge = 2;
  if (distance(from, far) >= MOUTH_REACH) return far;
  walker._viaBridge = 0;
  return goal;
}
