export interface WorldPoint {
  x: number;
  z: number;
}

export type Polyline = readonly (readonly [x: number, z: number])[];

export const TILE = 2;
export const GRID = 100;
export const groundSize = GRID * TILE;
/** The surface of ocean and river. */
export const SEA_Y = -3.2;
export const OCEAN_X = -56;
/** Half the width of the river's channel. */
export const RIVER_W = 2.4;
export const BRIDGE_DECK = 0.55;
/** Buildings are drawn this much larger than their footprint. */
export const BSCALE = 1.85;

export const SPAWN: Readonly<WorldPoint> = { x: -4, z: 9 };
/** The one dry crossing of the river. */
export const BRIDGE = { x: 9.5, z: -5.5, r: 3.6 } as const;

export const RIVER_PTS: Polyline = [
  [118, -54],
  [96, -42],
  [74, -30],
  [52, -20],
  [30, -11],
  [9.5, -5.5],
  [-12, 0],
  [-36, 7],
  [-62, 13],
  [-90, 19],
  [-122, 27],
];

/** No water runs here: it is a line that woods, resources and buildings keep clear of. */
export const TRIB_PTS: Polyline = [
  [45, 9],
  [36, 3.5],
  [28, -3],
  [21, -8],
  [16, -11],
];

const LOCK = '✦ ARCHITECTURAL LOCK ✦';

export const WORLD_GATES = [
  {
    id: 'harvest',
    into: 2,
    reqSector: 2,
    pass: [26.5, 2],
    lock: `${LOCK} Master the addition loops to open the way to the marketplace terraces.`,
  },
  {
    id: 'order',
    into: 3,
    reqSector: 3,
    pass: [12, -32.5],
    lock: `${LOCK} Finish the multiplication and division quests to open the bridge to the fractions fortress.`,
  },
  {
    id: 'vector',
    into: 4,
    reqSector: 4,
    pass: [-34.5, -12],
    lock: `${LOCK} Master the fractions of the fortress to raise the ascent to the spire.`,
  },
  {
    id: 'infinite',
    into: 5,
    reqSector: 5,
    pass: [22, -48.5],
    lock: `${LOCK} Geometry, algebra and logic unseal the cosmic temple.`,
  },
] as const;

export type WorldGate = (typeof WORLD_GATES)[number];

/** The centre of the tile that holds a coordinate. */
export const snap = (v: number): number => (Math.floor(v / TILE) + 0.5) * TILE;

export const inBridgeCircle = (x: number, z: number): boolean =>
  (x - BRIDGE.x) ** 2 + (z - BRIDGE.z) ** 2 < 12.96;

/** The distance between two points as seen from above. */
export const groundDistance = (a: WorldPoint, b: WorldPoint): number =>
  Math.sqrt((a.x - b.x) ** 2 + (a.z - b.z) ** 2);

/** The shortest distance from a point to a line through `points`; 1e9 for fewer than two. */
export function _polyDist(points: Polyline, x: number, z: number): number {
  let nearestSquared = 1e18;
  for (let i = 1; i < points.length; i++) {
    const from = points[i - 1];
    const dx = points[i][0] - from[0];
    const dz = points[i][1] - from[1];
    const along = ((x - from[0]) * dx + (z - from[1]) * dz) / (dx * dx + dz * dz || 1);
    const t = Math.max(0, Math.min(1, along));
    const squared = (x - from[0] - t * dx) ** 2 + (z - from[1] - t * dz) ** 2;
    if (squared < nearestSquared) nearestSquared = squared;
  }
  return Math.sqrt(nearestSquared);
}

/** The distance to the middle of the river. */
export const riverDist = (x: number, z: number): number => _polyDist(RIVER_PTS, x, z);

/** Where the middle of the river lies at this x; level beyond its ends. */
export function riverZ(x: number): number {
  const next = RIVER_PTS.findIndex(point => point[0] <= x);
  if (next <= 0) return RIVER_PTS.at(next)![1];
  const [[x0, z0], [x1, z1]] = [RIVER_PTS[next - 1], RIVER_PTS[next]];
  return z0 + ((z1 - z0) * (x - x0)) / (x1 - x0);
}

/** 1 on the village's bank, -1 on the grove's. */
export const bankOf = ({ x, z }: WorldPoint): 1 | -1 => (z > riverZ(x) ? 1 : -1);

/** 0 up to 0, 1 from 1 on, and a soft S between. */
export function smoothstep(value: number): number {
  const t = Math.max(0, Math.min(1, value));
  return t * t * (3 - 2 * t);
}

/** The half-width that the plants of the bank keep to. It narrows at the footbridge. */
export function getRiverWidthAt(x: number, z: number): number {
  return 2.7 * (0.55 + 0.45 * smoothstep(Math.hypot(x - BRIDGE.x, z - BRIDGE.z) / 6));
}
