import { type Note, play } from '../../music/notes';

const BEAT = 0.32;

/** The first bars of the adventure's theme, so that the game goes on where the film ends. */
const theme = (instrument: 'harp' | 'flute', at: number): Note[] => [
  ...play(instrument, 'G4 C5', { at, gap: 2 * BEAT, seconds: 2 * BEAT }),
  ...play(instrument, 'D5 E5 D5 C5', { at: at + 4 * BEAT, gap: BEAT, seconds: BEAT }),
  ...play(instrument, 'E5', { at: at + 8 * BEAT, seconds: 3 * BEAT }),
  ...play(instrument, 'G5', { at: at + 11 * BEAT, seconds: BEAT }),
];

const sunshine = (at: number): Note[] => [
  ...play('lute', 'C3 G3 C4 E4 G3 C4 E4 C4 C3 G3 C4 E4', { at, gap: BEAT, force: 0.5 }),
  ...play('bass', 'C2 G2 C2', { at, gap: 4 * BEAT, seconds: 1.2, force: 0.45 }),
];

/** Sad rather than frightening: the tune sinks into the minor and runs down like the mill. */
const dusk = (at: number): Note[] => [
  ...play('drum', 'A2', { at, seconds: 2, force: 0.45 }),
  ...play('strings', 'A2 E3 C4', { at, seconds: 2.7, force: 0.6 }),
  ...play('strings', 'D3 A3 F4', { at: at + 2.6, seconds: 2.6, force: 0.5 }),
  ...play('harp', 'E5 D5 C5', { at: at + 0.3, gap: 0.6, seconds: 1, force: 0.5 }),
  ...play('harp', 'A4 F4 D4', { at: at + 2.6, gap: 0.85, seconds: 1.4, force: 0.45 }),
];

const hope = (at: number, until: number): Note[] => {
  const half = (until - at) / 2;
  return [
    ...play('bells', 'A5 E6', { at, gap: 0.2, seconds: 1.5, force: 0.45 }),
    ...play('strings', 'F3 C4 A4', { at, seconds: half, force: 0.45 }),
    ...play('strings', 'G3 D4 G4', { at: at + half, seconds: half, force: 0.55 }),
    ...play('pizzicato', 'G3 A3 C4 D4 E4', { at: at + half, gap: BEAT, force: 0.45 }),
    ...play('harp', 'G3 A3 C4 D4 E4 G4 A4 C5 D5 E5', { at: until - 0.6, gap: 0.06, force: 0.5 }),
  ];
};

/** In seconds: when the Murk comes, the elder appears, and the light returns. */
export const introScore = (murk: number, elder: number, light: number): Note[] => [
  ...theme('harp', 0.1),
  ...sunshine(0.1),
  ...play('harp', 'E5 D5', { at: 0.1 + 12 * BEAT, gap: 2 * BEAT }),
  ...play('lute', 'G2 D3 G3 D4', { at: 0.1 + 12 * BEAT, gap: BEAT, force: 0.5 }),
  ...dusk(murk),
  ...hope(elder, light),
  ...theme('flute', light).slice(0, -1),
  ...sunshine(light).filter(note => note.atSeconds < light + 8.5 * BEAT),
  ...play('strings', 'C3 G3 E4', { at: light, seconds: 3.6, force: 0.55 }),
  ...play('bells', 'C6 E6 G6 C7', { at: light + 8 * BEAT, gap: 0.12, seconds: 1, force: 0.5 }),
];
