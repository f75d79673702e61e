import type { Instrument } from './instruments';

export interface Note {
  instrument: Instrument;
  /** As MIDI counts: middle C is 60. */
  pitch: number;
  atSeconds: number;
  seconds: number;
  /** How hard it is played, from 0 to 1. */
  force: number;
}

const HALF_TONES: Readonly<Record<string, number>> = { C: 0, D: 2, E: 4, F: 5, G: 7, A: 9, B: 11 };

/** Reads "C4", "F#3" or "Eb5". */
export function pitchOf(name: string): number {
  const [, letter = '', sign, octave] = /^([A-G])([#b]?)(\d)$/.exec(name) ?? [];
  const step = HALF_TONES[letter];
  if (step === undefined) throw new Error(`"${name}" is no note`);
  return 12 * (Number(octave) + 1) + step + (sign === '#' ? 1 : sign === 'b' ? -1 : 0);
}

/** Notes one after another, `gap` seconds apart; without a gap they are a chord. */
export const play = (
  instrument: Instrument,
  names: string,
  { at = 0, gap = 0, seconds = 0.6, force = 0.7 } = {},
): Note[] =>
  names.split(' ').map((name, i) => ({
    instrument,
    pitch: pitchOf(name),
    atSeconds: at + i * gap,
    seconds,
    force,
  }));
