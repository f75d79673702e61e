/** The wall's own grid: cells of one tile, with their middles on even coordinates. */
export type Cell = [cx: number, cz: number];

export const WALL_CELL = 2;
const LONGEST_RUN = 400;

/** North is toward negative z. `turn` points an arm that lies along x at the neighbour. */
export const WALL_DIRS = [
  { bit: 1, dx: 0, dz: -1, turn: Math.PI / 2 },
  { bit: 2, dx: 1, dz: 0, turn: 0 },
  { bit: 4, dx: 0, dz: 1, turn: -Math.PI / 2 },
  { bit: 8, dx: -1, dz: 0, turn: Math.PI },
] as const;

const shape = (name: string, quarterTurns: number) => ({
  name,
  turn: (quarterTurns * Math.PI) / 2,
});

/** By the mask of a cell's neighbours. */
export const WALL_SHAPES: Record<number, { name: string; turn: number }> = {
  0: shape('post', 0),
  1: shape('end_N', 1),
  2: shape('end_E', 0),
  4: shape('end_S', -1),
  8: shape('end_W', 2),
  10: shape('straight_horizontal', 0),
  5: shape('straight_vertical', 1),
  3: shape('corner_NE', 0),
  6: shape('corner_SE', 1),
  12: shape('corner_SW', 2),
  9: shape('corner_NW', -1),
  7: shape('tee_E', 0),
  14: shape('tee_S', 1),
  13: shape('tee_W', 2),
  11: shape('tee_N', -1),
  15: shape('cross', 0),
};

export const wKey = (cx: number, cz: number): string => `${cx},${cz}`;
export const cellOfKey = (key: string): Cell => key.split(',').map(Number) as Cell;

export const cellAt = (x: number, z: number): Cell => [
  Math.floor(x / WALL_CELL + 0.5),
  Math.floor(z / WALL_CELL + 0.5),
];

export const maskAmong = (walls: ReadonlySet<string>, [cx, cz]: Cell): number =>
  WALL_DIRS.reduce(
    (mask, { bit, dx, dz }) => (walls.has(wKey(cx + dx, cz + dz)) ? mask + bit : mask),
    0,
  );

/** The cells of a straight run, both ends included. */
export function cellLine([ax, az]: Cell, [bx, bz]: Cell): Cell[] {
  const [dx, dz] = [Math.abs(bx - ax), Math.abs(bz - az)];
  const cells: Cell[] = [[ax, az]];
  let [x, z, error] = [ax, az, dx - dz];
  while ((x !== bx || z !== bz) && cells.length < LONGEST_RUN) {
    const doubled = 2 * error;
    if (doubled > -dz) {
      error -= dz;
      x += ax < bx ? 1 : -1;
    }
    if (doubled < dx) {
      error += dx;
      z += az < bz ? 1 : -1;
    }
    cells.push([x, z]);
  }
  return cells;
}
