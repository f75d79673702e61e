/** By weekday of the streak's week; each further week pays a quarter more. */
const WEEK_REWARDS = [50, 75, 100, 150, 200, 300, 500] as const;

const MILESTONE_REWARDS: Record<number, number> = { 7: 500, 14: 1000, 30: 2000, 100: 5000 };

export const STREAK_MILESTONES: readonly number[] = [7, 14, 30, 100];

export const MILESTONE_TITLES: Record<number, string> = {
  7: 'Iron Discipline',
  14: 'Fortnight Warrior',
  30: 'Monthly Legend',
  100: 'Eternal Emperor',
};

export const MILESTONE_SUBS: Record<number, string> = {
  7: "Seven days of conquest. You showed up. That's how empires are born.",
  14: 'Two full weeks. Your kingdom grows while others sleep.',
  30: 'A full month. You have what most lack — consistency.',
  100: 'One hundred days. You are no longer a player. You are a legend.',
};

/** Coins for reaching this day of a daily streak, counted from 1. */
export function getDailyReward(day: number): number {
  const milestone = MILESTONE_REWARDS[day];
  if (milestone) return milestone;
  const week = Math.floor((day - 1) / 7);
  const base = WEEK_REWARDS[(day - 1) % 7] ?? 0;
  return Math.round(base * (1 + 0.25 * week));
}

export const getDailyRewardPreview = (
  fromStreak: number,
  count: number,
): { day: number; reward: number }[] =>
  Array.from({ length: count }, (_, i) => ({
    day: fromStreak + i,
    reward: getDailyReward(fromStreak + i),
  }));
