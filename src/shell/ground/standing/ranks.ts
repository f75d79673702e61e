import { state } from '../state/player-state';

export interface Rank {
  name: string;
  /** Right answers that earn the rank. */
  min: number;
  color: string;
  icon: string;
}

/** The one ladder of the whole game, lowest rank first. */
export const RANKS: readonly [Rank, ...Rank[]] = [
  { name: 'Village Apprentice', min: 0, color: '#94A3B8', icon: '📖' },
  { name: 'Scholar', min: 50, color: '#9CA3AF', icon: '🌿' },
  { name: 'Architect', min: 150, color: '#D97706', icon: '📐' },
  { name: 'Builder', min: 350, color: '#10B981', icon: '🔨' },
  { name: 'Master Builder', min: 650, color: '#8B5CF6', icon: '🏗️' },
  { name: 'Kingdom Master', min: 1100, color: '#A5F3FC', icon: '🏰' },
  { name: 'Grand Visionary', min: 1700, color: '#F43F5E', icon: '✨' },
  { name: 'Imperial Legend', min: 2500, color: '#FCD34D', icon: '👑' },
];

/** Also answers for a missing count, which other players' rows may have. */
export const getRankFor = (totalCorrect: number | undefined): Rank =>
  RANKS.findLast(rank => (totalCorrect ?? 0) >= rank.min) ?? RANKS[0];

export const getRank = (): Rank => getRankFor(state.totalCorrect);
