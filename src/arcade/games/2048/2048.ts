import { pickOne, type Random } from '../../../shared/random';
import type { Direction } from '../directions';

export const SIDE = 4;

/** Row by row from the top left; 0 is an empty cell. */
export type Grid = number[];

export interface Move {
  grid: Grid;
  /** The sum of the tiles made by merging. */
  gain: number;
  /** For each filled cell, the cell that its tile came from. */
  origins: number[];
}

/** The cell that lies `depth` cells from the side toward which a line moves. */
const CELL_OF = {
  left: (line, depth) => line * SIDE + depth,
  right: (line, depth) => line * SIDE + SIDE - 1 - depth,
  up: (line, depth) => depth * SIDE + line,
  down: (line, depth) => (SIDE - 1 - depth) * SIDE + line,
} satisfies Record<Direction, (line: number, depth: number) => number>;

export const emptyGrid = (): Grid => Array(SIDE * SIDE).fill(0);

export function spawn(grid: Grid, random: Random): void {
  const empty = [...grid.keys()].filter(cell => grid[cell] === 0);
  if (empty.length > 0) grid[pickOne(empty, random)] = random() < 0.9 ? 2 : 4;
}

/** Nothing where no tile can move that way. A tile made by merging merges no more in the same move. */
export function slide(grid: Grid, direction: Direction): Move | null {
  const move: Move = { grid: emptyGrid(), gain: 0, origins: [] };
  for (let line = 0; line < SIDE; line++) {
    const cells = Array.from({ length: SIDE }, (_, depth) => CELL_OF[direction](line, depth));
    const tiles = cells.filter(cell => grid[cell] > 0);
    for (let next = 0, depth = 0; next < tiles.length; next++, depth++) {
      let value = grid[tiles[next]];
      if (value === grid[tiles[next + 1]]) {
        value *= 2;
        move.gain += value;
        next++;
      }
      move.grid[cells[depth]] = value;
      move.origins[cells[depth]] = tiles[next];
    }
  }
  return move.grid.some((value, cell) => value !== grid[cell]) ? move : null;
}

export const movesLeft = (grid: Grid): boolean =>
  grid.includes(0) || slide(grid, 'left') !== null || slide(grid, 'up') !== null;
