/*
 * Pins the exact tiles of routes, not just their lengths, because several routes are often equally
 * short and the search order picks one.
 */
import { expect, test } from 'vitest';
import { Pathfinding, type Tile } from './pathfinding';

const { findPath, smoothPath } = Pathfinding;
const open = () => false;
const text = (route: Tile[] | null) => route?.map(({ x, y }) => `${x},${y}`).join(' ') ?? null;

/** A map drawn in rows from (0, 0); what is not drawn is blocked. */
const drawn = (rows: string[]) => (x: number, y: number) => rows[y]?.[x] !== '.';

// A thinned route keeps a tile where the step changes: 1,1 goes because the walk continues
// diagonally, 2,2 stays because it turns straight.
test.each([
  ['over open ground', 3, 1, '0,0 1,0 2,0 3,1', '0,0 2,0 3,1'],
  [
    'with a turn at each end',
    10,
    3,
    '0,0 1,1 2,2 3,2 4,2 5,2 6,2 7,2 8,2 9,3 10,3',
    '0,0 2,2 8,2 9,3 10,3',
  ],
])('a route %s', (_name, x, y, route, thinned) => {
  const path = findPath(0, 0, x, y, open);
  expect(text(path)).toBe(route);
  expect(text(smoothPath(path))).toBe(thinned);
});

// In the second map 0,2 wins as the free tile nearest to the start, one step away against two for
// 0,1 and 1,2. The last route comes back before any tile is tested.
test.each([
  ['round a corner instead of across it', ['.#', '..'], [0, 0, 1, 1], '0,0 0,1 1,1'],
  ['beside a blocked goal, on the near side', ['...', '.#.', '...', '.'], [0, 3, 1, 1], '0,3 0,2'],
  ['away from a blocked start', ['#.'], [0, 0, 1, 0], '0,0 1,0'],
  ['none to a goal that is walled in', ['..#', '.##', '##.'], [0, 0, 2, 2], null],
  ['none to a goal with no free tile round it', ['.####', '#####', '#####'], [0, 0, 3, 1], null],
  ['none over the edge of the map', ['.'], [0, 0, 0, -1], null],
  ['of one tile to where one stands', ['#'], [0, 0, 0, 0], '0,0'],
] as const)('%s', (_name, rows, [sx, sy, gx, gy], route) => {
  expect(text(findPath(sx, sy, gx, gy, drawn([...rows])))).toBe(route);
});
