import { writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { run, words } from './run';

/** What an instrument's tone is made of: parts above the note's own pitch, each with its loudness and fading. */
interface Instrument {
  partials: readonly (readonly [ratio: number, level: number, fadeSeconds: number])[];
  attackSeconds: number;
  /** A struck skin starts higher and falls to its pitch at once. */
  bend?: number;
}

const INSTRUMENTS = {
  coin: {
    partials: [
      [1, 1, 0.16],
      [2.76, 0.5, 0.09],
      [5.4, 0.25, 0.05],
      [8.93, 0.1, 0.02],
    ],
    attackSeconds: 0.001,
  },
  bell: {
    partials: [
      [0.5, 0.2, 0.7],
      [1, 1, 0.55],
      [2, 0.45, 0.35],
      [3.01, 0.2, 0.2],
      [4.17, 0.1, 0.1],
    ],
    attackSeconds: 0.002,
  },
  wood: {
    partials: [
      [1, 1, 0.12],
      [3.93, 0.35, 0.04],
      [9.2, 0.1, 0.015],
    ],
    attackSeconds: 0.001,
  },
  harp: {
    partials: [
      [1, 1, 0.5],
      [2, 0.4, 0.3],
      [3, 0.18, 0.18],
      [4, 0.08, 0.1],
    ],
    attackSeconds: 0.003,
  },
  horn: {
    partials: [
      [1, 1, 1.3],
      [2, 0.7, 1.1],
      [3, 0.45, 0.9],
      [4, 0.25, 0.7],
      [5, 0.12, 0.5],
      [6, 0.06, 0.4],
    ],
    attackSeconds: 0.16,
  },
  drum: {
    partials: [
      [1, 1, 0.35],
      [1.5, 0.5, 0.22],
      [1.99, 0.3, 0.15],
    ],
    attackSeconds: 0.002,
    bend: 0.5,
  },
} as const satisfies Record<string, Instrument>;

type Strike = readonly [
  instrument: keyof typeof INSTRUMENTS,
  startSeconds: number,
  /** Half-tones above middle C. */
  pitch: number,
  level: number,
];

interface Effect {
  seconds: number;
  strikes: readonly Strike[];
  /** How much room there is around it, in percent. */
  room: number;
}

export const EFFECTS: Readonly<Record<string, Effect>> = {
  // Two coins fall onto a pile.
  'audio/sfx/coin.mp3': {
    seconds: 0.5,
    room: 10,
    strikes: [
      ['coin', 0, 35, 0.8],
      ['coin', 0.07, 40, 1],
      ['coin', 0.08, 47, 0.35],
    ],
  },
  // Up the major chord, with a sparkle at the top.
  'audio/sfx/achievement.mp3': {
    seconds: 1.6,
    room: 30,
    strikes: [
      ['bell', 0, 12, 0.7],
      ['bell', 0.09, 16, 0.7],
      ['bell', 0.18, 19, 0.75],
      ['bell', 0.27, 24, 0.9],
      ['harp', 0.27, 12, 0.6],
      ['bell', 0.42, 28, 0.5],
      ['bell', 0.48, 31, 0.45],
      ['bell', 0.54, 36, 0.4],
    ],
  },
  // The last two blows of the hammer, and the house stands.
  'audio/sfx/complete.mp3': {
    seconds: 1.6,
    room: 25,
    strikes: [
      ['wood', 0, 7, 0.9],
      ['wood', 0.15, 7, 1],
      ['horn', 0.3, -5, 0.3],
      ['horn', 0.3, 0, 0.35],
      ['horn', 0.3, 4, 0.3],
      ['bell', 0.32, 12, 0.6],
      ['bell', 0.42, 19, 0.5],
      ['bell', 0.52, 24, 0.6],
    ],
  },
  // A gate opens: drums, a fifth of horns that becomes a chord, and a run on the harp.
  'audio/empire_open.mp3': {
    seconds: 4.2,
    room: 45,
    strikes: [
      ['drum', 0, -22, 1],
      ['drum', 0.3, -22, 0.7],
      ['drum', 0.6, -22, 1],
      ['horn', 0.1, -10, 0.4],
      ['horn', 0.1, -3, 0.35],
      ['horn', 0.95, -10, 0.4],
      ['horn', 0.95, -3, 0.35],
      ['horn', 0.95, 2, 0.35],
      ['horn', 0.95, 6, 0.3],
      ['drum', 0.95, -22, 0.9],
      ...[2, 4, 6, 9, 11, 14, 16, 18, 21, 23, 26].map(
        (pitch, i): Strike => ['harp', 1.15 + 0.075 * i, pitch, 0.3 + 0.015 * i],
      ),
      ['bell', 2, 26, 0.5],
      ['bell', 2.05, 30, 0.3],
      ['horn', 1.95, 14, 0.2],
    ],
  },
};

/** Everything that shapes an effect. */
export const effectRecipe = (effect: Effect) => [effect, INSTRUMENTS];

const SAMPLE_RATE = 32_000;
const MIDDLE_C_HERTZ = 261.63;

function render(effect: Effect): Float64Array {
  const sound = new Float64Array(Math.round(effect.seconds * SAMPLE_RATE));
  for (const [name, startSeconds, pitch, level] of effect.strikes) {
    const { partials, attackSeconds, bend = 0 }: Instrument = INSTRUMENTS[name];
    const hertz = MIDDLE_C_HERTZ * 2 ** (pitch / 12);
    const start = Math.round(startSeconds * SAMPLE_RATE);
    for (const [ratio, partialLevel, fadeSeconds] of partials) {
      if (hertz * ratio > SAMPLE_RATE * 0.45) continue;
      let phase = 0;
      for (let i = start; i < sound.length; i++) {
        const seconds = (i - start) / SAMPLE_RATE;
        const fade = Math.exp(-seconds / fadeSeconds) * Math.min(1, seconds / attackSeconds);
        sound[i] = (sound[i] as number) + level * partialLevel * fade * Math.sin(phase);
        const bent = 1 + bend * Math.exp(-seconds / 0.02);
        phase += (2 * Math.PI * hertz * ratio * bent) / SAMPLE_RATE;
      }
    }
  }
  return sound;
}

/** Plays an effect into a sound file and answers its path. */
export async function playEffect(effect: Effect, work: string): Promise<string> {
  const sound = render(effect);
  const peak = sound.reduce((highest, value) => Math.max(highest, Math.abs(value)), 0);
  const bytes = Buffer.alloc(2 * sound.length);
  sound.forEach((value, i) => void bytes.writeInt16LE(Math.round((value / peak) * 30_000), 2 * i));
  const raw = join(work, 'effect.raw');
  const result = join(work, 'effect.wav');
  await writeFile(raw, bytes);
  await run('sox', [
    ...words(`-t raw -r ${SAMPLE_RATE} -e signed -b 16 -c 1`),
    ...[raw, result],
    ...words(`gain -6 reverb ${effect.room} 50 60 100 0 -6 fade h 0.001 ${effect.seconds} 0.12`),
  ]);
  return result;
}
