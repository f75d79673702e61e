/** The 3D world's effects. They are in the key of its music, and of the chime that many come with. */
import { type Note, play } from './notes';

export interface Effect {
  seconds: number;
  lufs: number;
  /** How much room there is around it, in percent. */
  room: number;
  notes: readonly Note[];
}

export const EFFECTS: Readonly<Record<string, Effect>> = {
  // Heard at every step, so it is the smallest.
  tap: {
    seconds: 0.2,
    lufs: -23,
    room: 5,
    notes: play('marimba', 'G5', { seconds: 0.08, force: 0.6 }),
  },
  // A log is set down and settles.
  place: {
    seconds: 0.55,
    lufs: -18,
    room: 15,
    notes: [
      ...play('woodblock', 'G3 C3', { gap: 0.09, force: 0.6 }),
      ...play('marimba', 'G4 C4', { gap: 0.09, force: 0.8 }),
    ],
  },
  portal: {
    seconds: 2,
    lufs: -17,
    room: 65,
    notes: [
      ...play('harp', 'A3 C4 D4 E4 G4 A4 C5 D5 E5 G5 A5 C6', { gap: 0.045, seconds: 1 }),
      ...play('strings', 'A3 E4 A4', { seconds: 0.9, force: 0.55 }),
      ...play('bells', 'E6 A6 G6', { at: 0.55, gap: 0.12, force: 0.55 }),
    ],
  },
  // The chime's three notes on the harp, and a bell to crown them.
  success: {
    seconds: 1.1,
    lufs: -17,
    room: 35,
    notes: [
      ...play('harp', 'C5 E5 G5 C6', { gap: 0.06 }),
      ...play('bells', 'C6 E6', { at: 0.18, gap: 0.1, force: 0.65 }),
    ],
  },
  // A thoughtful "hm-hm", not a buzzer.
  wrong: {
    seconds: 0.65,
    lufs: -22,
    room: 20,
    notes: [
      ...play('marimba', 'G4 D4', { gap: 0.15, seconds: 0.3, force: 0.5 }),
      ...play('lute', 'G4 D4', { gap: 0.15, seconds: 0.25, force: 0.4 }),
    ],
  },
  collect: {
    seconds: 0.7,
    lufs: -19,
    room: 25,
    notes: [
      ...play('pizzicato', 'G5', { seconds: 0.1, force: 0.5 }),
      ...play('bells', 'G6 C7', { gap: 0.07, seconds: 0.3 }),
    ],
  },
  // Three blows of a mallet, and it holds.
  build: {
    seconds: 1.1,
    lufs: -17,
    room: 25,
    notes: [
      ...play('woodblock', 'C4 C4 G4', { gap: 0.14, seconds: 0.1, force: 0.8 }),
      ...play('marimba', 'C4 C4 G4', { gap: 0.14, seconds: 0.1 }),
      ...play('gusli', 'C4 G4 C5 E5', { at: 0.42, gap: 0.02, force: 0.55 }),
    ],
  },
  // The theme's first notes, proudly.
  stinger_fanfare: {
    seconds: 3.4,
    lufs: -19,
    room: 55,
    notes: [
      ...play('horn', 'G3 C4 D4 E4', { gap: 0.2, seconds: 0.19, force: 0.8 }),
      ...play('gusli', 'G4 C5 D5 E5', { gap: 0.2, seconds: 0.3 }),
      ...play('horn', 'C4 E4 G4', { at: 0.8, seconds: 1.3 }),
      ...play('strings', 'C3 G3 E4 C5', { at: 0.7, seconds: 1.5, force: 0.55 }),
      ...play('drum', 'G2 C3', { at: 0.6, gap: 0.2, seconds: 1 }),
      ...play('harp', 'C4 E4 G4 C5 E5 G5 C6', { at: 0.8, gap: 0.06, seconds: 1.5 }),
      ...play('bells', 'G6 C7', { at: 1.25, gap: 0.15, seconds: 1, force: 0.6 }),
    ],
  },
};
