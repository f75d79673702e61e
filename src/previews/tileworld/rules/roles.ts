import type { BuildingId } from './catalogue';
import type { Resource } from './resources';

interface Role {
  label: string;
  /** In tiles. */
  vision: number;
  /** In tiles per second. */
  speed: number;
  workplace?: BuildingId;
  resource?: Resource;
}

const ROLE: Record<string, Role> = {
  hero: { label: 'Hero', vision: 7, speed: 1.7 },
  explorer: { label: 'Explorer', vision: 6, speed: 1.8 },
  builder: { label: 'Builder', vision: 3, speed: 1.4 },
  farmer: { label: 'Farmer', vision: 3, speed: 1.2, workplace: 'farm', resource: 'food' },
  scholar: { label: 'Scholar', vision: 3, speed: 1.1, workplace: 'school', resource: 'knowledge' },
  miner: { label: 'Miner', vision: 3, speed: 1.2, workplace: 'mine', resource: 'tools' },
  merchant: { label: 'Merchant', vision: 3, speed: 1.5, workplace: 'market', resource: 'gold' },
  teacher: { label: 'Teacher', vision: 3, speed: 1.1, workplace: 'school', resource: 'knowledge' },
};

/** A save may name a role that this version does not know. */
export const roleOf = (role: string): Role =>
  Object.hasOwn(ROLE, role) ? ROLE[role] : { ...ROLE.builder, label: role };

/** Who joins when a building is finished. */
export const ROLE_FOR_BUILDING: Partial<Record<BuildingId, string>> = {
  farm: 'farmer',
  market: 'merchant',
  mine: 'miner',
  school: 'scholar',
  cottage: 'explorer',
};

/** `min` counts right answers in the main view. */
export const AVATAR_STAGES = [
  { min: 0, id: 'peasant' },
  { min: 50, id: 'scout' },
  { min: 150, id: 'knight' },
  { min: 400, id: 'noble' },
  { min: 900, id: 'king' },
  { min: 2000, id: 'paladin' },
  { min: 4000, id: 'emperor' },
];
export const HERO_AVATARS = AVATAR_STAGES.flatMap(({ id }) => [id, `${id}_f`]);
export const HERO_FALLBACK = 'peasant';

export const ANIM = {
  idle: { frames: 1, fps: 0 },
  walk: { frames: 4, fps: 7 },
  explore: { frames: 4, fps: 7 },
  carry: { frames: 4, fps: 6 },
  work: { frames: 4, fps: 4 },
  build: { frames: 4, fps: 5 },
  farm: { frames: 4, fps: 4 },
  mine: { frames: 4, fps: 5 },
  trade: { frames: 4, fps: 6 },
  study: { frames: 4, fps: 3 },
  celebrate: { frames: 4, fps: 10 },
  defend: { frames: 4, fps: 8 },
};

export const NAMES = [
  ...['Mira', 'Lada', 'Yana', 'Vasil', 'Dunya', 'Olek', 'Zora', 'Borys', 'Nadia'],
  ...['Ivo', 'Rusana', 'Milos', 'Vesna', 'Danko', 'Oksana', 'Yaro', 'Lyuba', 'Stefan'],
];
