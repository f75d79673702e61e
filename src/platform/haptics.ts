import { Capacitor } from '@capacitor/core';
import { Haptics } from '@capacitor/haptics';

export type Impact = 'LIGHT' | 'MEDIUM' | 'HEAVY';

export interface HapticsPlugin {
  impact(options: { style: Impact }): Promise<void>;
  notification(options: { type: 'ERROR' | 'SUCCESS' }): Promise<void>;
}

/** The phone's vibration service, or nothing in a browser. */
export const findHaptics = (): HapticsPlugin | undefined =>
  // The plugin's enums hold exactly these words.
  Capacitor.isNativePlatform() ? (Haptics as unknown as HapticsPlugin) : undefined;
