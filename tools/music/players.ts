/*
 * Builds plain records of who plays a melody and who accompanies it, with default forces.
 */
import type { Instrument } from './instruments';

export const sings = (instrument: Instrument, force = 0.72, octave = 0) => ({
  instrument,
  force,
  octave,
});

export const accompanies = (instrument: Instrument, pattern: string, force = 0.48) => ({
  instrument,
  pattern,
  force,
});
