/*
 * Checks the arranged notes directly and judges the finished files by their size on disk, so a
 * tune whose length changes fails until its file is made anew.
 */
import { statSync } from 'node:fs';
import { expect, test } from 'vitest';
import { OVER_THE_HILLS, THE_ROAD_HOME } from './adventure-tunes';
import { arrange, type Tune } from './arrange';
import { pitchOf } from './notes';
import { RECORDINGS } from './recordings';
import { closeLoop, sampleCount } from './sound';

/**
 * Octaves drop out: pitches 60 and 72 both give step 0.
 */
const stepsOf = (tune: Tune) => [...new Set(arrange(tune).notes.map(note => note.pitch % 12))];

test.each(RECORDINGS.filter(({ tune }) => tune))(
  '$file keeps to its scale, and its file is as long as its notes',
  ({ tune, file, kilobitsASecond }) => {
    const scale = [...tune!.scale].map(letter => pitchOf(`${letter}4`) % 12);
    expect(stepsOf(tune!).filter(step => !scale.includes(step))).toEqual([]);
    // Size tells the length only at a constant bit rate: 700,000 bytes at 80 kilobits a second are
    // 70 seconds.
    const recordedSeconds = (statSync(file).size * 8) / 1000 / kilobitsASecond;
    // Zero digits let the two differ by less than half a second.
    expect(recordedSeconds, 'run `npm run music`').toBeCloseTo(arrange(tune!).seconds, 0);
  },
);

test('the two tunes that play at once never meet in a half-tone or a tritone', () => {
  const intervals = stepsOf(THE_ROAD_HOME).flatMap(a =>
    stepsOf(OVER_THE_HILLS).map(b => Math.abs(a - b)),
  );
  // 11 is a half-tone across the octave, as from B to the next C.
  expect(intervals.filter(interval => [1, 6, 11].includes(interval))).toEqual([]);
});

test('a bar with an eighth too many is refused', () => {
  const verses = [
    [{ melody: 'C5:8 | D5:6 E5:3', chords: 'C | C' }, THE_ROAD_HOME.verses[0]![1]!],
  ] as const;
  expect(() => arrange({ ...THE_ROAD_HOME, verses })).toThrow('D5:6 E5:3');
});

test('what rings past the end of a loop is heard at its start, in the same ear', () => {
  const sound = new Float32Array(sampleCount(1.5));
  sound[1] = 0.25;
  // Index 64,001 wraps to 1 in a loop of 64,000 samples, and odd indexes are the right ear.
  sound[sampleCount(1) + 1] = 0.5;
  expect([...closeLoop(sound, 1).subarray(0, 3)]).toEqual([0, 0.75, 0]);
});
