/*
 * Describes the phone's reminder plugin and looks it up by name. Only `schedule` is checked before
 * it is handed over; asking for permission is left to the caller.
 */
import { phonePlugin } from './phone-plugin';

export interface LocalNotification {
  id: number;
  title: string;
  body: string;
  schedule: { at: Date };
}

export interface NotificationsPlugin {
  requestPermissions(): Promise<unknown>;
  schedule(options: { notifications: LocalNotification[] }): Promise<unknown>;
  cancel(options: { notifications: { id: number }[] }): Promise<unknown>;
}

/** The phone's reminders; browsers have none. */
export function findNotifications(): NotificationsPlugin | undefined {
  const plugin = phonePlugin<NotificationsPlugin>('LocalNotifications');
  return plugin?.schedule ? (plugin as NotificationsPlugin) : undefined;
}
