/**
 * Lists the four avatar tiers and answers two questions about them: which tier a number of points
 * earns, and which model file shows it. The points are checked against the milestones from the top
 * down, and the tier found can then be passed on for its model path. While `real` is off, the path
 * is the shared model whatever the gender.
 */
export interface AvatarTier {
  tier: number;
  key: string;
  name: string;
  /** Avatar points needed. */
  milestone: number;
  /** The hero's model while the tier's own, `swap`, is not switched on by `real`. */
  model: string;
  swap?: string;
  real: boolean;
  accent: number;
  blurb: string;
}

/**
 * Spread first in each tier, so a tier can override either value by naming it afterwards.
 */
const COMMON_HERO = { model: 'characters/hero_architect_opt.glb', real: false };

/**
 * Must stay sorted by milestone, because the lookup takes the last one reached. The type promises
 * at least one entry, which makes the first a sure fallback.
 */
export const AVATAR_TIERS: readonly [AvatarTier, ...AvatarTier[]] = [
  {
    ...COMMON_HERO,
    tier: 1,
    key: 'village_child',
    name: 'Humble Village Child',
    milestone: 0,
    swap: 'characters/hero_t1_child.glb',
    accent: 0xb98a4e,
    blurb: 'Youth · barefoot homespun tunic',
  },
  {
    ...COMMON_HERO,
    tier: 2,
    key: 'town_scholar',
    name: 'Town Scholar',
    milestone: 1000,
    swap: 'characters/hero_t2_scholar.glb',
    accent: 0xd9962e,
    blurb: 'Youth · amber schoolhouse light',
  },
  {
    ...COMMON_HERO,
    tier: 3,
    key: 'aether_adept',
    name: 'Aether Adept',
    milestone: 5000,
    swap: 'characters/hero_t3_bearded_adept.glb',
    accent: 0x2fd6c6,
    blurb: 'Mature · cyan aether wrist-cuffs',
  },
  {
    ...COMMON_HERO,
    tier: 4,
    key: 'cosmic_architect',
    name: 'Cosmic Imperial Architect',
    milestone: 20_000,
    swap: 'characters/hero_t4_cosmic_architect.glb',
    accent: 0x6fe0ff,
    blurb: 'Mature · glassmorphic aether aura',
  },
];

/**
 * With 1200 points the last milestone reached is 1000, which gives tier 2. Negative points reach
 * none and fall back to the first tier.
 */
export const avatarTierForPoints = (points: number): AvatarTier =>
  AVATAR_TIERS.findLast(tier => tier.milestone <= points) ?? AVATAR_TIERS[0];

export function avatarModelPath(tier: AvatarTier, gender: 'm' | 'f'): string {
  if (!tier.real) return tier.model;
  return tier.swap ?? `characters/avatar/${tier.key}_${gender}.glb`;
}
