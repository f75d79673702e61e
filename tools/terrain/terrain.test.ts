/*
 * Compares the shipped map with a fresh run of the generator, then measures clearing, pools,
 * stream, rocks and strand in the shipped one by flooding out from a known tile.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { makeTerrain } from './terrain';

const map: { grid: number; rows: string[] } = JSON.parse(
  readFileSync('public/data/terrain-map.json', 'utf8'),
);

/**
 * Splitting gives one piece more than there are letters: `MSM` split at M makes three pieces for
 * two.
 */
const count = (letter: string) => map.rows.join('').split(letter).length - 1;

/** Tiles of these letters that hang together with the first one, side by side. */
function region(x: number, y: number, letters: string): [number, number][] {
  const found = new Set<string>();
  const open: [number, number][] = [[x, y]];
  while (open.length > 0) {
    const [cx, cy] = open.pop()!;
    // Off the map the letter becomes a space, which no caller asks for, so the search stops at the
    // edge. A tile may wait in `open` twice; the second time it is skipped.
    if (found.has(`${cx},${cy}`) || !letters.includes(map.rows[cy]?.[cx] ?? ' ')) continue;
    found.add(`${cx},${cy}`);
    open.push([cx + 1, cy], [cx - 1, cy], [cx, cy + 1], [cx, cy - 1]);
  }
  return [...found].map(key => key.split(',').map(Number) as [number, number]);
}

const span = (numbers: number[]) => [Math.min(...numbers), Math.max(...numbers)];

test('the shipped map is the one that the generator makes, in its right measures', () => {
  expect(map.rows).toEqual(makeTerrain());
  // The set holds a single 90 only while all rows are equally wide.
  expect([map.grid, map.rows.length, ...new Set(map.rows.map(row => row.length))]).toEqual([
    90, 90, 90,
  ]);
  // Together 8100, which is 90 × 90, so no tile has another letter.
  expect(['M', 'S', 'W', 'R', 'F'].map(count)).toEqual([911, 110, 308, 103, 6668]);
});

test('villagers have one large clearing round the town hall', () => {
  // Sand is included because 20 of the 625 tiles are turned to sand.
  const clearing = region(44, 44, 'MS');
  expect(clearing).toHaveLength(625);
  expect(clearing).toContainEqual([45, 45]);
  expect(span(clearing.map(([x]) => x))).toEqual([29, 68]);
  expect(span(clearing.map(([, y]) => y))).toEqual([34, 58]);
});

test.each([
  ['the western pool', 'W', 36, 2, [28, 47], [0, 10]],
  ['the eastern pool', 'W', 57, 2, [44, 65], [0, 10]],
  ['the stream', 'W', 74, 18, [69, 77], [3, 28]],
  ['the rocks in the south-east', 'R', 83, 73, [77, 89], [69, 77]],
  ['the strand in the south-west', 'S', 25, 79, [16, 33], [74, 85]],
])('%s lies in its place', (_name, letter, x, y, columns, rows) => {
  // Pools that ran together would fail here, since the region would span both.
  const tiles = region(x, y, letter);
  expect([span(tiles.map(([tx]) => tx)), span(tiles.map(([, ty]) => ty))]).toEqual([columns, rows]);
});
