import { type PlayerState, state } from '../../shell/ground/state/player-state';

const XP_PER_TIER = 50;
/** A tier takes about a dozen right answers. */
const XP_PER_ANSWER = 4;

const REWARDS = [
  ...['⊛100', '❄️×1', '⊛150', '50 XP', '⊛200', '🍀 Charm', '⊛250', '❄️×1', '⊛300', '⭐ Badge'],
  ...['⊛350', '100 XP', '⊛400', '❄️×1', '⊛500', '🎖 Frame', '⊛600', '150 XP', '⊛750', '👑 Title'],
  ...['⊛1000', '❄️×2', '⊛1200', '200 XP', '⊛1500', '🏅 Badge', '⊛1800', '300 XP', '⊛2000'],
  '🌟 CROWN',
];

export interface Tier {
  tier: number;
  xpNeeded: number;
  /** What the row promises. */
  free: string;
}

export const BP_TIERS: readonly Tier[] = REWARDS.map((free, index) => ({
  tier: index + 1,
  xpNeeded: XP_PER_TIER,
  free,
}));

export interface PassProgress {
  seasonXP: number;
  currentTier: number;
  xpInTier: number;
}

/** The pass follows the week's points, so it begins anew every Monday. */
export function passProgress(player: PlayerState): PassProgress {
  const seasonXP = (player.weeklyXP || 0) * XP_PER_ANSWER;
  return {
    seasonXP,
    currentTier: Math.min(Math.floor(seasonXP / XP_PER_TIER), BP_TIERS.length),
    xpInTier: seasonXP % XP_PER_TIER,
  };
}

export const getBPProgress = (): PassProgress => passProgress(state);
