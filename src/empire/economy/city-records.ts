/** A building of the player's city, as it is saved. */
export interface BuildingItem {
  id: string;
  gx: number;
  gy: number;
  level: number;
  status: 'building' | 'upgrading' | 'complete';
  progress: number;
  totalWork: number;
  storedGold: number;
  storedKP: number;
  lastCollect: number;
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
