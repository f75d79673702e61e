/** One oscillator tone of a cue; its start counts from the start of the cue. */
export type Note = readonly [
  startSeconds: number,
  hertz: number,
  seconds: number,
  level: number,
  wave?: OscillatorType,
];

/** A small melody. A cue of lower priority than the one that sounds is left out. */
export interface Cue {
  priority: 1 | 2 | 3;
  seconds: number;
  notes: readonly Note[];
}

/** The keypad's pitches of the digits 0 to 9. */
export const NOTE_HZ = [261.6, 293.7, 329.6, 349.2, 392.0, 440.0, 493.9, 523.3, 587.3, 659.3];

export const CORRECT: Cue = {
  priority: 1,
  seconds: 0.45,
  notes: [
    [0, 523.3, 0.18, 0.2],
    [0.07, 659.3, 0.18, 0.2],
    [0.14, 783.9, 0.25, 0.2],
  ],
};

export const WRONG: Cue = {
  priority: 1,
  seconds: 0.45,
  notes: [
    [0, 392.0, 0.15, 0.15, 'sawtooth'],
    [0.08, 349.2, 0.15, 0.12, 'sawtooth'],
    [0.16, 293.7, 0.2, 0.1, 'sawtooth'],
  ],
};

export const DAILY_JINGLE: Cue = {
  priority: 1,
  seconds: 0.5,
  notes: [
    [0, 440, 0.15, 0.15],
    [0.12, 523, 0.15, 0.15],
    [0.24, 659, 0.2, 0.15],
  ],
};

export const FANFARE: Cue = {
  priority: 3,
  seconds: 0.8,
  notes: [
    ...[261.6, 329.6, 392.0, 523.3, 659.3, 783.9, 1046.5].map(
      (hertz, i): Note => [0.09 * i, hertz, 0.22, 0.18],
    ),
    [0.05, 130.8, 0.4, 0.25, 'triangle'],
  ],
};

/** Four notes of a rising chord, higher from a run of 10 on. */
export function streakCue(level: number): Cue {
  const base = level >= 10 ? 523.3 : 440.0;
  return {
    priority: 2,
    seconds: 0.45,
    notes: [
      [0, base, 0.2, 0.18],
      [0.05, base * 1.25, 0.18, 0.14],
      [0.1, base * 1.5, 0.16, 0.12],
      [0.15, base * 2, 0.25, 0.1],
    ],
  };
}
