/** A building of the player's city, as it is saved. */
export interface BuildingItem {
  id: string;
  /** The footprint's smallest column and row. No two buildings share a tile, so they tell buildings apart. */
  gx: number;
  gy: number;
  /** Stays the old one until an upgrade is done. */
  level: number;
  status: 'building' | 'upgrading' | 'complete';
  /** Right answers worked and needed. */
  progress: number;
  totalWork: number;
  /** What the building holds until the player collects it. */
  storedGold: number;
  storedKP: number;
  /** Up to this time, in ms, the building's output is in its store. */
  lastCollect: number;
  /** How often the store was emptied, by which two copies of a game are compared. */
  harvests?: number;
  storedFood?: number;
  /** The level under construction; only there during an upgrade. */
  _upgradingToLevel?: number;
  [field: string]: unknown;
}

/** One cell of wall, as it is saved. */
export interface WallItem {
  gx: number;
  gy: number;
  tier: number;
  hp: number;
}
