/*
 * Checks that the drawn land, the painted masks and the terrain images agree with the heights and
 * places expected of them. Heights are probed by dropping rays onto one mesh that the first tests
 * share, while the masks are read as raw bytes. The last test fills the shared TERRAIN and nothing
 * puts it back, so tests of the standard land belong before it.
 */
import { Mesh, Raycaster, Vector3 } from 'three';
import { expect, test } from 'vitest';
import { TERRAIN, terrainH } from '../terrain-height';
import { BRIDGE, riverZ, SEA_Y } from '../world-layout';
import {
  ADVENTURE_DIRT,
  DIRT_SIZE,
  measureShore,
  paintDirt,
  SHORE_SIZE,
  VILLAGE_DIRT,
} from './ground-masks';
import { makeGroundShape } from './ground-shape';
import { firMarks, splatAt, takeTerrain } from './terrain-images';

const land = new Mesh(makeGroundShape(150, 184));
/**
 * Hits come sorted by distance, so the first is the topmost. The ray starts at height 10: ground
 * above that would be missed, and reading a missing hit throws.
 */
const drawnHeight = (x: number, z: number) =>
  new Raycaster(new Vector3(x, 10, z), new Vector3(0, -1, 0)).intersectObject(land)[0].point.y;

test.each([-30, -3, 20, 63, 107])(
  'at x = %i the drawn banks lie where feet and reeds expect them',
  x => {
    // The rows that follow the river reach 12 * 0.36 = 4.32 to either side, so the probes stay
    // among them.
    for (let across = -4; across <= 4; across += 0.8) {
      const z = riverZ(x) + across;
      expect(Math.abs(drawnHeight(x, z) - terrainH(x, z))).toBeLessThan(0.12);
    }
  },
);

test('the river runs on under the footbridge', () => {
  // Here terrainH would answer with the walkers' dry land, so the bound is set against the sea's
  // level instead.
  expect(drawnHeight(BRIDGE.x, BRIDGE.z)).toBeLessThan(SEA_Y - 1);
});

test.each([
  ['the first building site', ADVENTURE_DIRT, -5, 1.5, 140],
  ['its mirror image', ADVENTURE_DIRT, -5, -4, 0],
  ['the end of the main street', VILLAGE_DIRT, 0, -22.5, 0],
  ['the northern lane', VILLAGE_DIRT, 4, 18, 140],
])('the earth at %s is as bare as painted', (_, strokes, x, z, grey) => {
  // The mask spans 300 units with 0 in its middle: x = -5 lies at 0.4833 of the width.
  const [column, row] = [x, z].map(at => Math.floor((at / 300 + 0.5) * DIRT_SIZE));
  expect(paintDirt(strokes)[row * DIRT_SIZE + column]).toBe(grey);
});

test('the beach fades inland from the ocean, and the river has none', () => {
  const shore = measureShore();
  const row = [...shore.subarray(20 * SHORE_SIZE, 21 * SHORE_SIZE)];
  // From the last full texel the beach loses 85 at each step, so it is gone after three.
  expect(row.slice(row.lastIndexOf(255)).slice(0, 4)).toEqual([255, 170, 85, 0]);
  expect(shore.every((grey, at) => grey === 0 || at % SHORE_SIZE < 56)).toBe(true);
});

function image(width: number, ground: number[], spots: Record<number, number[]> = {}) {
  // The keys of `spots` count pixels row by row, so in an image 9 wide, 72 is the first pixel of
  // the last row.
  const pixels = Array.from({ length: width * width }, (_, at) => [...(spots[at] ?? ground), 255]);
  return { width, data: new Uint8ClampedArray(pixels.flat()) };
}

test('blue only ever lowers the ground, and red plants a fir on every eighth pixel', () => {
  const [blue, cyan, red] = [
    [0, 0, 255],
    [0, 120, 255],
    [255, 0, 0],
  ];
  takeTerrain(
    image(9, [255, 255, 255], { 1: [0, 0, 0] }),
    image(9, [0, 200, 0], { 0: blue, 1: blue, 2: cyan, 7: red, 8: red, 72: red }),
  );
  // Pixel 0 is white, as high as 85, and blue brings it down to -4. Pixel 1 is black, already at
  // -20, and blue does not lift it. Cyan does not count as blue, so pixel 2 keeps its 85.
  expect([...TERRAIN.hgt!.subarray(0, 3)].map(Math.round)).toEqual([-4, -20, 85]);
  // Nine pixels span 300 units, from -150 to 150. Red at column 7 is passed over; column 8 of row
  // 0 and column 0 of row 8 each give a fir.
  expect(firMarks()).toEqual([
    { x: 150, z: -150 },
    { x: -150, z: 150 },
  ]);
  expect(splatAt(150, -150)).toEqual(red);
  expect(splatAt(150.1, -150)).toBeNull();
});
