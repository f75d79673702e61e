import { counted } from '../../shared/counted';

/** What a device remembers of the rating dialog and of the paid share. Times are in ms. */
export interface SocialRecord {
  permanentlyDeclined?: boolean;
  alreadyRated?: boolean;
  lastPromptAt?: number;
  lastDeferredAt?: number;
  sharedRewardGiven?: boolean;
}

const DAY_MS = 24 * 60 * 60 * 1000;
const MIN_TOTAL_CORRECT_BEFORE_FIRST_PROMPT = 50;
const DAYS_BETWEEN_PROMPTS = 30;
const DAYS_AFTER_LATER_BEFORE_REASK = 7;

/** High moments of play; nothing else may ask. */
export const DEDICATED_TRIGGERS: readonly string[] = ['streak10', 'levelup', 'world_unlock'];

export function mayAskForRating(record: SocialRecord, totalCorrect: number, now: number): boolean {
  const daysSince = (time: number | undefined) => (time ? (now - time) / DAY_MS : Infinity);
  return (
    !record.permanentlyDeclined &&
    !record.alreadyRated &&
    totalCorrect >= MIN_TOTAL_CORRECT_BEFORE_FIRST_PROMPT &&
    daysSince(record.lastDeferredAt) >= DAYS_AFTER_LATER_BEFORE_REASK &&
    daysSince(record.lastPromptAt) >= DAYS_BETWEEN_PROMPTS
  );
}

interface Boast {
  name: string;
  bestStreak: number;
  totalCorrect: number;
  /** Such as KNIGHT; empty when unknown. */
  rank: string;
}

export function invitation({ name, bestStreak, totalCorrect, rank }: Boast, link: string): string {
  if (bestStreak >= 10 && rank) {
    return (
      `${name || 'a friend'} just hit a ${bestStreak}-streak in Calcarion — I'm a ${rank}! ` +
      `Can you beat me? ${link}`
    );
  }
  if (totalCorrect > 0) {
    return `I'm building my Calcarion — ${counted(totalCorrect, 'problem')} solved. Join me! ${link}`;
  }
  return `Check out Calcarion — make math fun and build your kingdom: ${link}`;
}

/** The bonus fills the treasury up to its cap, and never takes from a fuller one. */
export const shareBonusBalance = (money: number, cap: number, bonus: number): number =>
  Math.max(money, Math.min(money + bonus, cap));
