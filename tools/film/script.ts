import type { Motion } from '../art/figure/clips';
import type { V3 } from '../art/shapes/math';
import type { Note } from '../music/notes';
import type { Role } from '../voice/voices';
import type { Mouth } from './lip-sync';

/** Where the films lie. */
export const WORLD_FOLDER = 'public/prototype_3d_empire';

export const FRAMES_PER_SECOND = 24;

export interface Placed {
  /** A row of a table in `models/`. */
  model: string;
  at: V3;
  /** Round the upright axis; 0 looks along +z, where the camera usually is. */
  turnRad?: number;
  leanRad?: number;
  rollRad?: number;
  size?: number | V3;
  pose?: ReturnType<Motion['frameAt']>;
  /** Has a blot of shade at the feet. Only before a backdrop do actors cast real shadows. */
  shaded?: boolean;
}

/** Smoke, mist, a glow or writing. */
export interface Puff {
  at: V3;
  radius: number;
  /** As #rrggbb. */
  colour: string;
  opacity: number;
  /** Adds its light to what lies behind. */
  shines?: boolean;
  text?: string;
  /** Painted right on the sky or the backdrop. Otherwise it lies over everything. */
  behind?: boolean;
}

export interface Moment {
  /** `angle` in degrees from below to above; `lift` moves `to` up by that share of the picture. */
  camera: { from: V3; to: V3; angle: number; lift?: number };
  actors: Placed[];
  puffs?: Puff[];
  /** The land keeps its colours within `radius` of `clearing`; `gloom` darkens the sky, up to 1. */
  murk?: { clearing: V3; radius: number; gloom: number };
  lamp?: { at: V3; strength: number };
  /** Covers the whole picture, to hide a cut. */
  veil?: { colour: string; opacity: number };
}

export interface Stage {
  scenery: Placed[];
  /** The ball in which things cast shadows; the smaller, the finer they are. */
  lit: { at: V3; radius: number };
  /**
   * Before a camera that stands still the scenery is taken only once, with soft light, and the
   * actors are drawn over it: none of them can go behind it.
   */
  backdrop?: { blurPixels: number };
}

export interface Shot extends Stage {
  /** Where in the film it ends. */
  untilSeconds: number;
  /** `seconds` count from the start of the film. */
  momentAt: (seconds: number, mouth: Mouth) => Moment;
}

export interface Line {
  atSeconds: number;
  text: string;
}

export interface Film {
  /** Under the 3D world's folder. */
  file: string;
  /** Where its first frame is kept as a picture. */
  still?: string;
  width: number;
  height: number;
  /** The encoder's constant rate factor: lower is finer and larger. */
  coarseness: number;
  shots: Shot[];
  /** A film without it has no sound at all. */
  speech?: { role: Role; lines: Line[] };
  score?: Note[];
}

export const secondsOf = (film: Film): number => film.shots[film.shots.length - 1].untilSeconds;
