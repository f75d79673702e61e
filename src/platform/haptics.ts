/*
 * Finds the phone's vibration plugin and hands it over only when both of its methods are there, so
 * callers need just one check for undefined.
 */
import { phonePlugin } from './phone-plugin';

export type Impact = 'LIGHT' | 'MEDIUM' | 'HEAVY';

export interface HapticsPlugin {
  impact(options: { style: Impact }): Promise<void>;
  notification(options: { type: 'ERROR' | 'SUCCESS' }): Promise<void>;
}

/** The phone's vibration service, or nothing in a browser. */
export function findHaptics(): HapticsPlugin | undefined {
  const plugin = phonePlugin<HapticsPlugin>('Haptics');
  return plugin?.impact && plugin.notification ? (plugin as HapticsPlugin) : undefined;
}
