/** The five regions, and how far the player has come through them. */
export interface Region {
  id: number;
  key: string;
  name: string;
  env: string;
  math: string;
  pos: readonly [x: number, z: number];
  col: number;
}

export const SECTORS: readonly Region[] = [
  {
    id: 1,
    key: 'awake',
    name: 'The Awake',
    env: 'Village',
    math: 'Kindergarten · Basic Arithmetic',
    pos: [-4, 9],
    col: 0x8fd36b,
  },
  {
    id: 2,
    key: 'harvest',
    name: 'The Harvest',
    env: 'Marketplace',
    math: 'Addition · Multiplication · Division',
    pos: [15, 2],
    col: 0xffd23d,
  },
  {
    id: 3,
    key: 'order',
    name: 'The Order',
    env: 'Fortress',
    math: 'Fractions · Ratios · Decimals',
    pos: [3, -15],
    col: 0xc98b5a,
  },
  {
    id: 4,
    key: 'vector',
    name: 'The Vector',
    env: 'Aether Spire',
    math: 'Geometry · Algebra · Logic',
    pos: [-17, -9],
    col: 0x39d0c4,
  },
  {
    id: 5,
    key: 'infinite',
    name: 'The Infinite',
    env: 'Cosmic Temple',
    math: 'Pre-Calculus · Limits · Calculus',
    pos: [11, -24],
    col: 0x6fe0ff,
  },
];

export const SECTOR_KEY = 'zq_sector_unlocked';

/** Right answers that open the next region. */
const SECTOR_MASTER = 5;

export interface RegionState {
  /** The highest open region, 1 to 5. */
  sectorUnlocked: number;
  /** By region: the right answers of this visit while it was the highest open one. */
  sectorProgress: Record<number, number>;
}

export const regionState: RegionState = { sectorUnlocked: 1, sectorProgress: {} };

export const regionOf = (id: number): Region | undefined => SECTORS[id - 1];

export const readSectorUnlocked = (stored: string | null): number =>
  Math.min(SECTORS.length, Math.max(1, Math.trunc(Number(stored)) || 1));

/** Counts one right answer, and answers whether the region is mastered with it. */
export function countTowardsRegion({ sectorUnlocked, sectorProgress }: RegionState): boolean {
  const count = (sectorProgress[sectorUnlocked] ?? 0) + 1;
  sectorProgress[sectorUnlocked] = count;
  return count >= SECTOR_MASTER;
}
