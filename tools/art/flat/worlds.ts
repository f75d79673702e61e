/*
 * Turns a table of worlds into SVG texts with their file names. The two colours of an entry become
 * a set of tones, its scene draws a list of shapes from these, and picture joins them on a canvas
 * that all worlds share. Nothing is written to disk here.
 */
import { picture } from './svg';
import { type Tones, tonesOf } from './tones';
import { caves, citadel, cosmos, depths, kingdom } from './worlds/beyond';
import { academy, division, forge, guildhall, plains, treasury, village } from './worlds/earth';
import { HEIGHT, WIDTH } from './worlds/scenery';

/** Every world in its own colour; the two shades are those of its card on the map. */
const WORLDS: Record<string, [colour: string, dark: string, scene: (t: Tones) => string[]]> = {
  village: ['#F59E0B', '#78350F', village],
  plains: ['#10B981', '#064E3B', plains],
  division: ['#06B6D4', '#083344', division],
  caves: ['#8B5CF6', '#1E1B4B', caves],
  forge: ['#D97706', '#451A03', forge],
  treasury: ['#F59E0B', '#451A03', treasury],
  depths: ['#EF4444', '#450A0A', depths],
  guildhall: ['#78716C', '#1C1917', guildhall],
  kingdom: ['#A78BFA', '#2E1065', kingdom],
  citadel: ['#06B6D4', '#0C2340', citadel],
  academy: ['#10B981', '#064E3B', academy],
  cosmos: ['#EC4899', '#3D0020', cosmos],
};

/**
 * The key is also the file name: village gives worlds/village.svg.
 */
export const worldPictures = () =>
  Object.entries(WORLDS).map(([id, [colour, dark, scene]]) => ({
    file: `worlds/${id}.svg`,
    text: picture(WIDTH, HEIGHT, ...scene(tonesOf(colour, dark))),
  }));
