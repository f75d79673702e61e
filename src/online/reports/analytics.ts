import { findAnalytics, findCrashReports } from '../../platform/analytics';
import { isRecord } from '../../shared/stored';
import { view } from '../../shell/ground/view';

const FLUSH_WITHIN_MS = 2000;
const START_DELAY_MS = 200;
const MOST_PARAMS = 25;

type Value = string | number | boolean;
interface Entry {
  name: string;
  params: Record<string, Value>;
}

let pending: Entry[] = [];
let isFlushScheduled = false;

/** The analytics service takes letters, digits and underscores, 40 at most. */
const _cleanName = (name: unknown): string =>
  String(name ?? '')
    .replace(/[^A-Za-z0-9_]/g, '_')
    .slice(0, 40);

function _cleanParams(params: unknown): Record<string, Value> {
  const clean: Record<string, Value> = {};
  if (!isRecord(params)) return clean;
  for (const [key, value] of Object.entries(params).slice(0, MOST_PARAMS)) {
    const cleanValue = _cleanValue(value);
    if (cleanValue !== undefined) clean[_cleanName(key)] = cleanValue;
  }
  return clean;
}

function _cleanValue(value: unknown): Value | undefined {
  if (value === null || value === undefined) return undefined;
  if (typeof value === 'number' || typeof value === 'boolean') return value;
  try {
    return (typeof value === 'string' ? value : JSON.stringify(value))?.slice(0, 100);
  } catch {
    // A value that cannot be written down is left out.
    return undefined;
  }
}

/** The phone's analytics can hold the page up for most of a second, so events wait for an idle moment. */
function _scheduleFlush(): void {
  if (isFlushScheduled) return;
  isFlushScheduled = true;
  if (typeof requestIdleCallback === 'function') {
    requestIdleCallback(flush, { timeout: FLUSH_WITHIN_MS });
  } else {
    setTimeout(flush);
  }
}

function flush(): void {
  isFlushScheduled = false;
  const entries = pending;
  pending = [];
  for (const entry of entries) quietly(() => findAnalytics()?.logEvent?.(entry));
}

/** A count that fails is no trouble of the player's, nor of ours. */
function quietly(call: () => unknown): void {
  try {
    Promise.resolve(call()).catch(() => {});
  } catch {
    // As above, for a phone that throws at once.
  }
}

function logEvent(name: string, params?: unknown): void {
  pending.push({ name: _cleanName(name), params: _cleanParams(params) });
  _scheduleFlush();
}

export const FBA = {
  logEvent,
  setUserId(uid?: string | null): void {
    const userId = uid ? String(uid).slice(0, 256) : null;
    quietly(() => findAnalytics()?.setUserId?.({ userId }));
  },
  setUserProperty(key: string, value?: unknown): void {
    const text = value === null || value === undefined ? null : String(value).slice(0, 36);
    quietly(() => findAnalytics()?.setUserProperty?.({ key: _cleanName(key), value: text }));
  },
  screen(name: string): void {
    logEvent('screen_view', { screen_name: name, screen_class: name });
  },
  error(kind: string, message?: unknown): void {
    const text = String(message ?? '');
    const fault = { message: (text || kind).slice(0, 500), domain: 'app', stacktrace: [] };
    quietly(() => findCrashReports()?.recordException?.(fault));
    logEvent('client_error', { kind: _cleanName(kind), msg: text });
  },
};

/** Tells the phone whether to count at all, once the stored player has had time to load. */
export function startAnalytics(): void {
  const _init = () => {
    const enabled = view.state?.telemetryConsent !== false;
    quietly(() => findAnalytics()?.setEnabled?.({ enabled }));
  };
  setTimeout(_init, START_DELAY_MS);
  document.addEventListener('deviceready', _init, { once: true });
}
