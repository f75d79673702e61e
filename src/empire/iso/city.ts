import type { BuildingLook } from './buildings/building-looks';
import type { Decor } from './land/decor-spots';
import type { Coin } from './life/coin-burst';
import type { Bird, Butterfly } from './life/creatures';
import type { Firefly } from './life/fireflies';
import type { Unit } from './people/units';

/** The renderer's copy of one building of the player. */
export interface CityEntry {
  /** The footprint's smallest column and row. */
  gx: number;
  gy: number;
  def: BuildingLook;
  id: string;
  level: number;
  status: string;
  progress: number;
  totalWork: number;
  storedGold: number;
  storedKP: number;
  /** When the player set it down, in ms; 0 for buildings that came with the save. */
  placedAt: number;
  isNewest: boolean;
}

export const isUnderWork = ({ status }: CityEntry): boolean =>
  status === 'building' || status === 'upgrading';

export interface Tile {
  gx: number;
  gy: number;
}
export interface Wall extends Tile {
  tier: number;
  hp?: number;
}
export interface Road extends Tile {
  tier: number;
}

/** A place on the canvas in logical pixels. */
export interface Point {
  x: number;
  y: number;
}

export interface Box extends Point {
  w: number;
  h: number;
}

/** Whether a point lies in a box, or no farther than `reach` outside it. */
export const isInside = ({ x, y }: Point, box: Box, reach = 0): boolean =>
  x >= box.x - reach &&
  x <= box.x + box.w + reach &&
  y >= box.y - reach &&
  y <= box.y + box.h + reach;

/** Tile pairs as one number, for sets and maps. */
export const tileKey = (gx: number, gy: number): number => gy * 4096 + gx;

export const START_ZOOM = 0.92;

/** All that the renderer knows. It changes none of the player's records: these are copies. */
export const iso = {
  _stage: null as HTMLElement | null,
  _canvas: null as HTMLCanvasElement | null,
  _ctx: null as CanvasRenderingContext2D | null,
  _dpr: 1,
  _viewW: 400,
  _viewH: 300,
  /** Screen position of the centre of tile (0, 0), and the scale. */
  _cam: { x: 0, y: 0, zoom: START_ZOOM },

  _placed: [] as CityEntry[],
  _gridOccupied: new Set<number>(),
  _anims: [] as { gx: number; gy: number; start: number }[],

  _placement: null as { id: string; def: BuildingLook } | null,
  /** The building under relocation, and where it stood. */
  _moving: null as { entry: CityEntry; origGx: number; origGy: number } | null,
  /** Anchor of the ghost that follows the finger; -1 while there is none. */
  _ghostGx: -1,
  _ghostGy: -1,
  _moveHintShown: false,

  _walls: [] as Wall[],
  _wallSet: new Map<number, Wall>(),
  _wallMode: false,
  _wallTier: 0,
  _wallDraw: null as { cells: Tile[]; last: Tile } | null,

  _roads: [] as Road[],
  _roadSet: new Map<number, Road>(),

  _decor: [] as Decor[],
  _particles: [] as Coin[],
  _ambient: [] as Firefly[],
  _birds: [] as Bird[],
  _butterflies: [] as Butterfly[],
  _units: [] as Unit[],

  _empireName: '',
  /** Walkers hop until this time, in ms. */
  _celebrateUntil: 0,
  _mood: 0,
  _debugGrid: false,
  _proceduralTerrain: false,
};
