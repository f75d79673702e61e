/*
 * Feeds made-up tones through mouthsFor and checks the openings and shapes frame by frame.
 */
import { expect, test } from 'vitest';
import { mouthsFor } from './lip-sync';

const FRAME = 1000;

/** Tones of four frames each, at 24 000 samples a second. */
const voiceOf = (...tones: [hertz: number, level: number][]) =>
  Float32Array.from({ length: tones.length * 4 * FRAME }, (_, i) => {
    const [hertz, level] = tones[Math.floor(i / 4 / FRAME)];
    return level * Math.sin((i * hertz * 2 * Math.PI) / 24_000);
  });

test('the mouth opens with the voice, a little at a time, and closes in the pauses', () => {
  // The half-level tone gives 0.5 ** 1.5 * 4 = 1.41, rounded up to 2; the loud one needs two
  // frames to reach 4.
  const voice = voiceOf([700, 0.001], [700, 0.5], [700, 0.25], [700, 0.001]);
  const openings = mouthsFor(voice, FRAME).map(mouth => mouth.opening);
  expect(openings.join('')).toBe('0000' + '2444' + '2222' + '0000');
});

test('a dull vowel purses it, a bright one spreads it, and a hiss hardly opens it', () => {
  // Of 16 loud frames the sixth dullest sets the limit, one at 310 hertz, so 300 is round and 1200
  // is not.
  const mouths = mouthsFor(voiceOf([300, 0.5], [310, 0.5], [1200, 0.5], [6000, 0.5]), FRAME);
  expect([mouths[3], mouths[11], mouths[15]]).toEqual([
    { opening: 4, round: true },
    { opening: 4, round: false },
    { opening: 1, round: false },
  ]);
});
