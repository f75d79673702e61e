/*
 * Chooses the wording of reminders from the length of a streak. Both functions first ask whether
 * the next day is a milestone, and only otherwise speak of the streak as it stands. The texts are
 * fixed data; the one random choice goes through the `Random` that the caller hands in, so a test
 * can pin it down.
 */
import { pickOne, type Random } from '../../shared/random';
import { STREAK_MILESTONES } from '../daily-login/daily-reward';

export interface Message {
  title: string;
  body: string;
}

const isMilestone = (day: number) => STREAK_MILESTONES.includes(day);

/** Longest streak first: the first row reached speaks. */
const STREAK_MESSAGES = [
  {
    days: 30,
    title: (streak: number) => `👑 ${streak}-day Empire! Don't stop now.`,
    body: 'You are in the top 1% of rulers. A 5-minute session keeps the crown.',
  },
  {
    days: 14,
    title: (streak: number) => `🔥 ${streak} days strong — protect the fire.`,
    body: 'Your streak is legendary. A quick math battle keeps it alive.',
  },
  {
    days: 7,
    // Streaks of 7 to 13 reach this row, and rounding down makes each of them week 1.
    title: (streak: number) => `🏆 Week ${Math.floor(streak / 7)} hero — keep going!`,
    body: 'Your empire grows while you sleep. Wake it up with 5 problems.',
  },
  {
    days: 2,
    title: (streak: number) => `🔥 ${streak}-day streak — don't lose it!`,
    body: 'Quick math = saved streak = daily bonus tomorrow.',
  },
] as const;

const GENERAL_MESSAGES: readonly Message[] = [
  {
    title: '🏰 Your Empire Awaits, Ruler!',
    body: "Citizens gather gold while you're away. Claim it with a quick session.",
  },
  {
    title: '👑 The Sage has new wisdom...',
    body: 'New mental math secrets unlocked. Build your empire with knowledge.',
  },
  {
    title: '⚔️ Challenge the leaderboard!',
    body: "Can you crack the top 10 this week? A few problems and you're climbing.",
  },
  {
    title: '💎 Daily bonus chest is ready.',
    body: 'Open it before midnight or lose the streak. Tap to collect.',
  },
  {
    title: '🌟 5 problems = instant reward.',
    body: 'Short session, big gold. Your empire needs only minutes a day.',
  },
  {
    title: '🎯 Build your Empire!',
    body: 'Place a new building today and watch your kingdom grow.',
  },
];

export function streakMessage(streak: number, random: Random): Message {
  // Tomorrow's count is tested, not today's: 6 announces day 7 and never gets to the rows below.
  if (isMilestone(streak + 1)) {
    return {
      title: `⚡ TOMORROW: ${streak + 1}-Day Milestone!`,
      body: "One session away from a LEGENDARY reward. Don't let your empire fall silent tonight.",
    };
  }
  // A streak of 20 misses the 30 row and takes the 14 row. 0 and 1 miss them all and get a general
  // message instead.
  const message = STREAK_MESSAGES.find(({ days }) => streak >= days);
  if (!message) return pickOne(GENERAL_MESSAGES, random);
  return { title: message.title(streak), body: message.body };
}

/**
 * Takes no random source, so the same streak gives the same text each time.
 */
export const streakSaverMessage = (streak: number): Message =>
  isMilestone(streak + 1)
    ? {
        title: `⚡ TOMORROW: ${streak + 1}-day MILESTONE is within reach!`,
        body: 'Solve one set of problems and claim a LEGENDARY reward tomorrow.',
      }
    : {
        title: `🔥 Your ${streak}-day streak expires tonight!`,
        body: "Don't let the fire go out. 3 minutes saves it all.",
      };

export const NEW_WEEK_MESSAGE: Message = {
  title: '📊 New week — fresh leaderboard!',
  body: 'Weekly XP resets today. Be first on the board this week.',
};
