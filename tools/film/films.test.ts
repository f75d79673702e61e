import { readFileSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { FILMS } from './films/all';
import { ROOM_FILMS } from './films/rooms';
import { CLOSED } from './lip-sync';
import { secondsOf, WORLD_FOLDER } from './script';

const LARGEST_BYTES: [RegExp, number][] = [
  [/cutscene/, 2_500_000],
  [/mentors/, 600_000],
  [/rooms/, 400_000],
];

test.each(FILMS)('$file is small, of its full length, and can start while it loads', film => {
  const bytes = readFileSync(join(WORLD_FOLDER, film.file));
  const stillBytes = film.still ? statSync(join(WORLD_FOLDER, film.still)).size : 0;
  const [, largest = 0] = LARGEST_BYTES.find(([path]) => path.test(film.file)) ?? [];
  expect(bytes.length + stillBytes).toBeLessThan(largest);

  const head = bytes.subarray(0, bytes.indexOf('mdat'));
  const found = ['moov', 'avc1', 'mp4a'].filter(box => head.includes(box));
  expect(found).toEqual(['moov', 'avc1', ...(film.speech ? ['mp4a'] : [])]);
  const header = head.indexOf('mvhd');
  const seconds = head.readUInt32BE(header + 20) / head.readUInt32BE(header + 16);
  expect(seconds).toBeCloseTo(secondsOf(film), 1);
});

const rounded = (value: unknown) =>
  JSON.stringify(value, (_key, x) => (typeof x === 'number' ? Math.round(x * 1000) : x), 1);

test.each(ROOM_FILMS)('$file ends as it begins', ({ shots: [{ momentAt, untilSeconds }] }) => {
  // Not at 0 itself, where a wave of the wrong length passes through 0 as well.
  expect(rounded(momentAt(untilSeconds + 0.137, CLOSED))).toBe(rounded(momentAt(0.137, CLOSED)));
});
