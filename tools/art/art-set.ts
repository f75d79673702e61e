import { readdirSync } from 'node:fs';
import type { Motion } from './figure/clips';
import type { Figure } from './figure/figure';
import type { PoseName } from './figure/poses';
import type { Skeleton } from './figure/skeleton';
import type { Colour } from './palette';
import type { Geometry } from './shapes/geometry';
import type { Shot } from './studio';

type Soon<T> = T | Promise<T>;

interface Recipe {
  /**
   * The files that describe it, seen from `tools/art/`. A change in them or in what they import
   * makes it anew.
   */
  source: string | string[];
}

interface PhoneRecipe extends Recipe {
  file: string;
  /** The model is thinned toward this number, as far as that leaves its shape alone. */
  triangles: number;
  /** Faces from which no ray gets this far are dropped; 0 keeps all. */
  hiddenWithin?: number;
  /** These colours shine by themselves, in a second material with the same texture. */
  glow?: Colour[];
}

/** A house, tree or thing for phones. It is made coarsely (see `shapes/detail.ts`). */
export interface StaticModel extends PhoneRecipe {
  make: () => Soon<Geometry>;
  /** A last step that several rows share. */
  finish?: (made: Geometry) => Geometry;

  /** Clocks, signs and whatever else thinning would spoil; added afterwards, within `triangles`. */
  details?: () => Soon<Geometry>;
}

/** A person or animal for phones. */
export interface SkinnedModel extends PhoneRecipe {
  make: () => Soon<{ mesh: Geometry; skeleton: Skeleton }>;
  /** By their names in the file, in this order. */
  clips: Record<string, Motion>;
  /** Scales mesh, bones and clips alike. */
  size?: number;
}

/** Bones and clips without a body. */
export interface ClipFile {
  file: string;
  skeleton: Skeleton;
  clips: Record<string, Motion>;
  size?: number;
}

export interface Printing {
  /** The ending chooses between svg, png, jpg and webp. */
  file: string;
  /** Width in the game, where it differs from that of the original. */
  width?: number;
  /** Of JPEG and WebP, up to 100. */
  quality?: number;
  /** A PNG keeps every pixel as it is, instead of 128 colours: for maps that code reads. */
  exact?: boolean;
}

export interface Drawing extends Recipe, Printing {
  /** A picture in SVG. */
  draw: () => Soon<string>;
}

export interface Pixels {
  width: number;
  height: number;
  channels: 3 | 4;
  data: Uint8Array;
}

export interface Bitmap extends Recipe, Printing {
  paint: () => Soon<Pixels>;
}

export interface Photograph extends Printing {
  /** Its items name models of the same set. */
  shot: Shot;
  /** What lies behind, in SVG; without it the picture stays transparent. */
  backdrop?: string;
}

/** What tells a page about the other files of a set. */
export interface DataFile {
  file: string;
  /** Written as JSON. */
  data: unknown;
}

/** What can stand in a photograph; it is made finely. */
export interface Model extends Recipe {
  make: () => Soon<Figure | Geometry>;
  /** Where somebody stands otherwise than in their portrait. */
  pose?: PoseName;
}

/** What `sets/<name>/catalogue.ts` exports as `SET`. */
export interface ArtSet {
  /** Under `public/`; the rows' files lie in it. */
  folder: string;
  statics?: StaticModel[];
  skinned?: SkinnedModel[];
  clipFiles?: ClipFile[];
  drawings?: Drawing[];
  bitmaps?: Bitmap[];
  photographs?: Photograph[];
  dataFiles?: DataFile[];
  models?: Record<string, Model>;
}

/** Every folder in `sets/` is a set. */
export const setNames = (): string[] => readdirSync(new URL('sets', import.meta.url)).sort();

export async function loadSet(name: string): Promise<ArtSet> {
  const catalogue: { SET: ArtSet } = await import(`./sets/${name}/catalogue.ts`);
  return catalogue.SET;
}
