import type { TelemetryEvent } from '../../../contract/report-messages';
import { APP_SECRET, TELEMETRY_ENDPOINT } from '../../platform/build-settings';
import { view } from '../../shell/ground/view';

const WINDOW_MS = 1000;
const MOST_EVENTS = 8;

let windowStart = Number.NEGATIVE_INFINITY;
let eventsInWindow = 0;

/** Counts something that happened, without naming the player. A runaway caller is cut short. */
export function logEvent(type: string, data?: Record<string, unknown>): void {
  if (view.state?.telemetryConsent === false || !fitsWindow(performance.now())) return;
  try {
    view.FBA?.logEvent(type, data);
  } catch {
    // The server's count does not depend on the phone's.
  }
  try {
    const token = view.DB?.getIdToken();
    const headers = {
      'Content-Type': 'application/json',
      'X-App-Secret': APP_SECRET,
      ...(token && { Authorization: `Bearer ${token}` }),
    };
    const event: TelemetryEvent = { event_type: type, ...(data && { event_data: data }) };
    view.ZQHttp?.postJson(TELEMETRY_ENDPOINT, headers, event).catch(() => {
      // Offline, an event is lost.
    });
  } catch {
    // Counting must never stop the game.
  }
}

function fitsWindow(now: number): boolean {
  if (now - windowStart >= WINDOW_MS) {
    windowStart = now;
    eventsInWindow = 0;
  }
  eventsInWindow++;
  if (eventsInWindow === MOST_EVENTS + 1) {
    console.warn('[telemetry] rate cap hit (>8/s) — dropping excess events');
  }
  return eventsInWindow <= MOST_EVENTS;
}
