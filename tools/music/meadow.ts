/** Wind, a brook and three kinds of bird, from noise and sine waves. */
import { type Random, seededRandom } from '../../src/shared/random';
import { closeLoop, inRoom, SAMPLE_RATE, type Sound, sampleCount } from './sound';

export const MEADOW_SECONDS = 48;
const OVERHANG_SECONDS = 3;
const TURN = 2 * Math.PI;

interface Whistle {
  at: number;
  seconds: number;
  /** From -1 (left) to 1 (right). */
  side: number;
  /** Both are asked for each moment of it, from 0 to 1. */
  hertz: (moment: number) => number;
  level: (moment: number) => number;
}

function addWhistle(sound: Sound, { at, seconds, side, hertz, level }: Whistle): void {
  const [start, count] = [sampleCount(at), sampleCount(seconds)];
  let phase = 0;
  for (let i = 0; i < count; i += 2) {
    phase += (TURN * hertz(i / count)) / SAMPLE_RATE;
    const sample = Math.sin(phase) * level(i / count);
    sound[start + i]! += sample * (1 - side);
    sound[start + i + 1]! += sample * (1 + side);
  }
}

/** From 0 to 1. The loop turns in a lull, where a player's hiccup is heard least. */
function gustAt(seconds: number): number {
  const wave = (times: number) => 1 - Math.cos((TURN * times * seconds) / MEADOW_SECONDS);
  return (wave(2) + 0.9 * wave(5) + 0.3 * wave(11)) / 4.4;
}

/** A gust is louder and brighter, and stirs the leaves. */
function addWind(sound: Sound, ear: 0 | 1, random: Random): void {
  const count = sampleCount(MEADOW_SECONDS + OVERHANG_SECONDS);
  let [low, band, leaves] = [0, 0, 0];
  for (let i = ear; i < count; i += 2) {
    const seconds = i / 2 / SAMPLE_RATE;
    const gust = gustAt(seconds + ear * 0.6);
    const noise = 2 * random() - 1;
    const tuning = (TURN * (260 + 520 * gust)) / SAMPLE_RATE;
    low += tuning * band;
    band += tuning * (noise - low - 1.1 * band);
    leaves += 0.45 * (noise - leaves);
    // The overhang fades into the start, at even power.
    const edge = Math.min(seconds, MEADOW_SECONDS + OVERHANG_SECONDS - seconds) / OVERHANG_SECONDS;
    const air = low * (0.025 + 0.085 * gust) + leaves * (0.002 + 0.01 * gust ** 2);
    sound[i]! += air * Math.sqrt(Math.min(1, edge));
  }
}

/** Running water is bubbles: each rings for a moment, rising, the small ones high and short. */
function addBrook(sound: Sound, random: Random): void {
  for (let i = 0; i < MEADOW_SECONDS * 260; i++) {
    const pitch = 450 * 8 ** random();
    const size = 0.03 * random() ** 4 * (600 / pitch) ** 0.5;
    addWhistle(sound, {
      at: random() * MEADOW_SECONDS,
      seconds: 0.012 + 22 / pitch,
      side: -0.7 + 0.8 * random(),
      hertz: moment => pitch * (1 + 0.45 * moment),
      level: moment => size * Math.min(1, moment * 20) * (1 - moment) ** 3,
    });
  }
}

type Syllable = readonly [seconds: number, fromHertz: number, toHertz: number, pause: number];

const repeated = (times: number, ...syllables: Syllable[]) =>
  Array.from({ length: times }, () => syllables).flat();

const BIRDS: readonly { side: number; level: number; at: number[]; song: Syllable[] }[] = [
  // A finch: a falling trill with a flourish.
  {
    side: 0.6,
    level: 0.022,
    at: [3, 19.5, 36],
    song: [
      ...repeated(4, [0.05, 5200, 3900, 0.05]),
      ...repeated(5, [0.04, 4300, 3100, 0.035]),
      [0.09, 2700, 4600, 0.02],
      [0.16, 4800, 2600, 0],
    ],
  },
  // A tit: two notes, over and over.
  {
    side: -0.5,
    level: 0.014,
    at: [9.5, 12.5, 31, 43],
    song: repeated(3, [0.09, 4700, 4500, 0.05], [0.14, 3500, 3400, 0.13]),
  },
  // A blackbird, fluting.
  {
    side: 0.2,
    level: 0.026,
    at: [15.5, 26, 39.5],
    song: [
      [0.2, 1750, 2100, 0.05],
      [0.12, 2650, 2350, 0.04],
      [0.24, 2050, 2650, 0.09],
      [0.1, 3100, 2600, 0.03],
      [0.2, 2350, 2050, 0],
    ],
  },
];

function addBirds(sound: Sound, random: Random): void {
  for (const { side, level, at: starts, song } of BIRDS) {
    for (let at of starts) {
      // No bird sings the same twice.
      const [pitch, pace, nearness] = [
        0.94 + 0.12 * random(),
        0.9 + 0.2 * random(),
        0.6 + random() / 2,
      ];
      for (const [seconds, from, to, pause] of song) {
        addWhistle(sound, {
          at,
          seconds: seconds * pace,
          side,
          hertz: moment =>
            pitch *
            (from + (to - from) * moment) *
            (1 + 0.015 * Math.sin(TURN * 45 * seconds * moment)),
          level: moment => level * nearness * Math.sin(Math.PI * moment) ** 1.5,
        });
        at += (seconds + pause) * pace;
      }
    }
  }
}

export async function playMeadow(folder: string): Promise<Sound> {
  const sound = new Float32Array(sampleCount(MEADOW_SECONDS + 2 * OVERHANG_SECONDS));
  const random = seededRandom(7);
  addWind(sound, 0, random);
  addWind(sound, 1, random);
  addBrook(sound, random);
  addBirds(sound, random);
  return closeLoop(await inRoom(sound, 35, folder), MEADOW_SECONDS);
}
