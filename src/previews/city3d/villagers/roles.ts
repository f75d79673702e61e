import type { YieldType } from '../economy/yields';

interface VillagerType {
  label: string;
  icon: string;
  /** In gold. */
  cost: number;
  /** Only names the role's trade in the list: a worker raises every yield of the building. */
  boost?: YieldType;
  tint: string;
}

const TYPES = {
  farmer: { label: 'Farmer', icon: '🌾', cost: 50, boost: 'food', tint: '#5fa353' },
  miner: { label: 'Miner', icon: '⛏️', cost: 50, boost: 'production', tint: '#8b6244' },
  builder: { label: 'Builder', icon: '🔨', cost: 75, boost: 'production', tint: '#c48845' },
  trader: { label: 'Trader', icon: '💰', cost: 100, boost: 'gold', tint: '#d4b03c' },
  scholar: { label: 'Scholar', icon: '📚', cost: 100, boost: 'knowledge', tint: '#6b6cb8' },
  guard: { label: 'Guard', icon: '🛡️', cost: 80, tint: '#c45a5a' },
} as const;

export type Role = keyof typeof TYPES;
export const VILLAGER_TYPES: Record<Role, VillagerType> = TYPES;
export const ROLES = Object.keys(TYPES) as Role[];

export const villagerFile = (role: Role): string =>
  `img/empire/villagers/villager_${role}_walk.glb`;
export const VILLAGER_FALLBACK_URL = 'img/empire/models/chars/hero_apprentice_walk.glb';

export const VILLAGER_YIELD_BOOST = 0.25;

/** By the Town Hall's level, which starts at 1. */
export const VILLAGER_CAPS = [0, 3, 6, 10, 15] as const;
