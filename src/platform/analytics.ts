import { phonePlugin } from './phone-plugin';

export interface AnalyticsPlugin {
  setEnabled(options: { enabled: boolean }): unknown;
  logEvent(event: { name: string; params: Record<string, string | number | boolean> }): unknown;
  setUserId(options: { userId: string | null }): unknown;
  setUserProperty(options: { key: string; value: string | null }): unknown;
}

export interface CrashReportPlugin {
  recordException(fault: { message: string; domain: string; stacktrace: unknown[] }): unknown;
}

export const findAnalytics = () => phonePlugin<AnalyticsPlugin>('FirebaseAnalytics');
export const findCrashReports = () => phonePlugin<CrashReportPlugin>('FirebaseCrashlytics');
