/*
 * Checks how a stored region number is read, when a region counts as mastered, and how text is cut
 * into subtitles.
 */
import { expect, test } from 'vitest';
import { countTowardsRegion, readSectorUnlocked } from './regions';
import { subtitleChunks } from './subtitle-chunks';

test.each([
  [null, 1],
  ['', 1],
  ['-2', 1],
  ['three', 1],
  ['3', 3],
  ['2.5', 2],
  ['99', 5],
])('a stored %j opens the regions up to %i', (stored, region) => {
  expect(readSectorUnlocked(stored)).toBe(region);
});

test('the fifth right answer masters a region, and the next one counts from nothing', () => {
  const state = { sectorUnlocked: 1, sectorProgress: {} };
  const mastered = Array.from({ length: 5 }, () => countTowardsRegion(state));
  expect(mastered).toEqual([false, false, false, false, true]);
  // Counts are kept under the region's number, so region 2 finds no entry and this answer makes 1
  // of 5.
  state.sectorUnlocked = 2;
  expect(countTowardsRegion(state)).toBe(false);
});

test('subtitles hold whole sentences, as many as fit', () => {
  // At 97 characters this is over the limit of 92, so it gets a chunk to itself.
  const long = `${'a'.repeat(96)}.`;
  expect(subtitleChunks(`One. Is 0.5 a half? ${long} End… now!`)).toEqual([
    'One. Is 0.5 a half?',
    long,
    'End… now!',
  ]);
});
