/**
 * The band, by the numbers of the General MIDI bank. `volume` evens out how loud each was
 * recorded; `side` is its seat, from -1 (left) to 1 (right).
 */
export const INSTRUMENTS = {
  harp: { program: 46, volume: 119, side: 0.15 },
  /** Steel strings over a wooden box: the nearest that the bank has to a gusli. */
  gusli: { program: 25, volume: 116, side: 0.1 },
  lute: { program: 24, volume: 78, side: -0.3 },
  bass: { program: 32, volume: 90, side: 0 },
  pizzicato: { program: 45, volume: 95, side: -0.1 },
  strings: { program: 49, volume: 76, side: 0 },
  flute: { program: 73, volume: 72, side: 0.25 },
  ocarina: { program: 79, volume: 75, side: -0.15 },
  horn: { program: 60, volume: 80, side: -0.1 },
  marimba: { program: 12, volume: 100, side: 0 },
  woodblock: { program: 115, volume: 127, side: 0 },
  bells: { program: 8, volume: 90, side: 0.1 },
  drum: { program: 47, volume: 115, side: 0 },
} as const;

export type Instrument = keyof typeof INSTRUMENTS;

/** Decibels that these lose with each octave above middle C: a melody would sink under its chords. */
export const TREBLE_LOSS: Partial<Record<Instrument, number>> = { harp: 6, gusli: 2 };
