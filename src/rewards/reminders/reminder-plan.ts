import type { LocalNotification } from '../../platform/notifications';
import type { Random } from '../../shared/random';
import { NEW_WEEK_MESSAGE, streakMessage, streakSaverMessage } from './reminder-texts';

const EVENING_ID = 1000;
const STREAK_SAVER_ID = 2001;
const NEW_WEEK_ID = 2002;
const DAYS_AHEAD = [1, 2, 3, 4, 5, 6] as const;

export const DAILY_IDS = [EVENING_ID, NEW_WEEK_ID, ...DAYS_AHEAD.map(day => EVENING_ID + day)];
export const STREAK_SAVER_IDS = [STREAK_SAVER_ID];

/** A full hour on the local clock, some calendar days after today. */
const hourOn = (now: Date, days: number, hour: number) =>
  new Date(now.getFullYear(), now.getMonth(), now.getDate() + days, hour);

/** Tonight if it is still ahead, the next six afternoons, and the start of the next week. */
export function planReminders(streak: number, now: Date, random: Random): LocalNotification[] {
  const evening = hourOn(now, 0, 19);
  const nextMonday = (8 - now.getDay()) % 7 || 7;
  return [
    ...(evening > now
      ? [{ id: EVENING_ID, ...streakMessage(streak, random), schedule: { at: evening } }]
      : []),
    ...DAYS_AHEAD.map(day => ({
      id: EVENING_ID + day,
      ...streakMessage(streak + day, random),
      schedule: { at: hourOn(now, day, 17) },
    })),
    { id: NEW_WEEK_ID, ...NEW_WEEK_MESSAGE, schedule: { at: hourOn(now, nextMonday, 8) } },
  ];
}

/** 22 hours later on the clock on the wall, also when the clocks change in between. */
export function planStreakSaver(streak: number, now: Date): LocalNotification {
  const at = new Date(now);
  at.setHours(at.getHours() + 22);
  return { id: STREAK_SAVER_ID, ...streakSaverMessage(streak), schedule: { at } };
}
