import type { ErrorReport } from '../../../contract/report-messages';
import { ERROR_ENDPOINT } from '../../platform/build-settings';
import { findHttp } from '../../platform/http';
import { view } from '../../shell/ground/view';

const RATE_WINDOW_MS = 30_000;
const MAX_REPORTS_PER_SESSION = 50;

export type LogError = (type: string, message?: unknown, extra?: unknown) => void;

/** Tells the server of a fault, at most once in a while for each type. Never throws. */
export function makeErrorReporter(now = Date.now): LogError {
  const lastReports = new Map<string, number>();
  let count = 0;

  return (type, message, extra) => {
    try {
      const tag = String(type || 'unknown').slice(0, 64);
      const last = lastReports.get(tag);
      if (count >= MAX_REPORTS_PER_SESSION) return;
      if (last !== undefined && now() - last < RATE_WINDOW_MS) return;
      lastReports.set(tag, now());
      count++;
      send(JSON.stringify(describe(tag, message, extra)));
    } catch {
      // A reporter that fails must not become the next fault.
    }
  };
}

function describe(type: string, message: unknown, extra: unknown): ErrorReport {
  const stack = message instanceof Error ? message.stack : '';
  const text = message instanceof Error ? message.message : String(message ?? '');
  return {
    type,
    message: text.slice(0, 1024),
    stack: (stack ?? '').slice(0, 4096),
    ua: navigator.userAgent.slice(0, 256),
    version: view.APP_VERSION ?? '',
    screen: view.getActiveScreen?.() ?? '',
    playerId: view.state?.playerCode || '',
    extra: typeof extra === 'object' ? extra : null,
  };
}

function send(body: string): void {
  const headers = { 'Content-Type': 'application/json' };
  if (view.ZQHttp && findHttp()) {
    view.ZQHttp.postJson(ERROR_ENDPOINT, headers, body).catch(ignore);
    return;
  }
  if (sendBeacon(body)) return;
  // Outlives the page as the beacon does.
  fetch(ERROR_ENDPOINT, { method: 'POST', headers, body, keepalive: true }).catch(ignore);
}

function sendBeacon(body: string): boolean {
  try {
    const data = new Blob([body], { type: 'application/json' });
    return navigator.sendBeacon?.(ERROR_ENDPOINT, data) === true;
  } catch {
    return false;
  }
}

/** Offline, a report is lost; reporting that would only fail again. */
const ignore = () => {};

/** Reports every error that nobody caught, beside whatever else listens for it. */
export function makeGlobalHandlers(logError: LogError): () => void {
  let installed = false;
  return () => {
    if (installed) return;
    installed = true;
    window.addEventListener('error', ({ message, filename, lineno, colno }) => {
      const src = (filename ?? '').slice(0, 256);
      logError('uncaught', message || 'window.onerror', {
        src,
        line: lineno || 0,
        col: colno || 0,
      });
    });
    window.addEventListener('unhandledrejection', event => {
      const reason = event.reason ?? event;
      const stack = String(reason.stack ?? '').slice(0, 4096);
      logError('unhandled_promise', reason.message || String(reason), { stack });
    });
  };
}
