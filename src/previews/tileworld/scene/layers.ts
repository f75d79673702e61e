export const DEPTH = {
  sea: -3_000_000,
  shore: -2_600_000,
  terrain: -1_000_000,
  fog: 900_000,
  paths: 1_000_000,
  ring: 1_000_001,
  grid: 1_200_000,
  ghostTiles: 1_999_999,
  top: 2_000_000,
};

const ON_ONE_TILE = { decor: 3, marker: 4, building: 5, unit: 6 };

/** What stands lower on the screen covers what stands behind it. */
export const depthAt = (x: number, y: number, kind: keyof typeof ON_ONE_TILE): number =>
  10 * (x + y) + ON_ONE_TILE[kind];
