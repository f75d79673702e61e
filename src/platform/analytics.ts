/*
 * Looks up two Firebase plugins by name at each call and keeps no reference; the packages are
 * imported for types alone.
 */
import type { FirebaseAnalyticsPlugin } from '@capacitor-firebase/analytics';
import type { FirebaseCrashlyticsPlugin } from '@capacitor-firebase/crashlytics';
import { phonePlugin } from './phone-plugin';

export const findAnalytics = () => phonePlugin<FirebaseAnalyticsPlugin>('FirebaseAnalytics');
export const findCrashReports = () => phonePlugin<FirebaseCrashlyticsPlugin>('FirebaseCrashlytics');
