import {
  findNotifications,
  type LocalNotification,
  type NotificationsPlugin,
} from '../../platform/notifications';
import { DAILY_IDS, planReminders, planStreakSaver, STREAK_SAVER_IDS } from './reminder-plan';

/** The phone's service; a browser never gets one, and then nobody is reminded. */
let phone: NotificationsPlugin | undefined;

const cancel = async (ids: readonly number[]) =>
  phone?.cancel({ notifications: ids.map(id => ({ id })) });

/** A reminder that is cancelled after its successor was scheduled would take that one along. */
async function replace(ids: readonly number[], reminders: LocalNotification[]): Promise<void> {
  await cancel(ids);
  await phone?.schedule({ notifications: reminders });
}

/** Reminders that bring the player back. The phone keeps them while the game is closed. */
export const Notify = {
  /** Asks for permission. Reminders may be scheduled while the player still thinks about it. */
  async init(): Promise<void> {
    phone = findNotifications();
    try {
      await phone?.requestPermissions();
    } catch {
      // The phone decides later whether it shows anything.
    }
  },

  async scheduleDailyReturn(streakDays = 0): Promise<void> {
    if (!phone) return;
    try {
      await replace(DAILY_IDS, planReminders(streakDays, new Date(), Math.random));
    } catch (error) {
      console.warn('[Notify] schedule:', error instanceof Error ? error.message : error);
    }
  },

  async scheduleStreakSaver(streakDays: number): Promise<void> {
    if (!phone || !(streakDays >= 2)) return;
    try {
      await replace(STREAK_SAVER_IDS, [planStreakSaver(streakDays, new Date())]);
    } catch {
      // One reminder less is no harm.
    }
  },

  async cancelAll(): Promise<void> {
    try {
      await cancel([...STREAK_SAVER_IDS, ...DAILY_IDS]);
    } catch {
      // They fire at most once more each.
    }
  },
};
