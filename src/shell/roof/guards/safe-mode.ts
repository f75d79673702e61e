import { DIALOG_CLOSED } from '../../../platform/dialogs';
import { readStored, removeStored, writeStored } from '../../../shared/stored';
import { view } from '../../ground/view';

const ANR_THRESHOLD = 3;
const HEARTBEAT_MS = 2000;
const ANR_DETECT_MS = 5000;
const MODAL_MAX_AGE_MS = 45_000;
const MODAL_SCAN_MS = 5000;
const PROMISE_DEFAULT_TIMEOUT = 8000;

const FLAG = 'zq_safe_mode';
const FREEZES = 'zq_anr_count';
const ENTERED_UNDER = 'zq_safe_mode_ver';

/**
 * Overlays that never need to stay long, and how each is closed before it is
 * taken away. Their owners put one back when they need it again.
 */
const WATCHED: readonly { sel: string; close?: (overlay: HTMLElement) => void }[] = [
  { sel: '.rewarded-offer-overlay', close: closeGently },
  { sel: '.coin-fx-overlay', close: closeGently },
  { sel: '#mentor-popup' },
  { sel: '#mentor-intro-modal' },
  { sel: '#empire-teaser-overlay.open', close: closeGently },
  // It reads aloud, and must not go on when it is gone.
  { sel: '#help-panel.open', close: () => view.closeHelpPanel?.() },
];

let lastBeat = 0;
let workSinceLastBeat = () => 0;
let errorCount = 0;

/** Settles like `promise`, or fails when that takes too long; a phone's service may never answer. */
function promiseTimeout<T>(promise: Promise<T> | T, ms?: number, label = 'unnamed'): Promise<T> {
  const limitMs = ms || PROMISE_DEFAULT_TIMEOUT;
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => {
      _report('promise_timeout', { label, ms: limitMs });
      reject(new Error(`SafeMode timeout (${label}) after ${limitMs}ms`));
    }, limitMs);
    Promise.resolve(promise)
      .then(resolve, reject)
      .finally(() => clearTimeout(timer));
  });
}

const isSafeMode = (): boolean => readStored(FLAG) === '1';

/** From now on the game does without ads and heavy animation. */
function enterSafeMode(reason = 'unknown'): void {
  if (writeStored(FLAG, '1') && view.APP_VERSION) writeStored(ENTERED_UNDER, view.APP_VERSION);
  _report('safe_mode_entered', { reason });
  document.body.classList.add('safe-mode');
  try {
    view.API?.hideBanner();
  } catch {
    // The banner can wait; the player cannot.
  }
}

function exitSafeMode(): void {
  for (const key of [FLAG, FREEZES, ENTERED_UNDER]) removeStored(key);
  document.body.classList.remove('safe-mode');
}

/**
 * A beat that comes late means that the page stood still. It has frozen if somebody could see it
 * and it was at work; a device that slept did nothing.
 */
function _heartbeat(wasInView = !document.hidden): void {
  const now = performance.now();
  const gapMs = now - lastBeat;
  lastBeat = now;
  const wasBusy = workSinceLastBeat() > gapMs / 2;
  // The 3D world runs on this page's thread, and safe mode would take none of its load away.
  if (gapMs > ANR_DETECT_MS && wasInView && wasBusy && !view._e3dActive) countFreeze(gapMs);
}

/** Answers how many ms the page has spent, since it was last asked, in tasks that held up all others. */
function watchWork(): () => number {
  // Other browsers cannot tell, so there every late beat in view counts.
  if (!PerformanceObserver.supportedEntryTypes.includes('longtask')) return () => Infinity;
  let workMs = 0;
  const add = (tasks: PerformanceEntryList) => {
    for (const { duration } of tasks) workMs += duration;
  };
  const observer = new PerformanceObserver(tasks => add(tasks.getEntries()));
  observer.observe({ type: 'longtask' });
  return () => {
    add(observer.takeRecords());
    const answer = workMs;
    workMs = 0;
    return answer;
  };
}

function countFreeze(gapMs: number): void {
  const count = (Number(readStored(FREEZES)) || 0) + 1;
  if (!writeStored(FREEZES, String(count))) return;
  _report('anr_detected', { gap_ms: gapMs, count });
  if (count >= ANR_THRESHOLD && !isSafeMode()) enterSafeMode(`anr_threshold:${count}`);
}

/** Takes away overlays that have been on view for too long. */
function _scanModals(): void {
  const now = Date.now();
  for (const { sel, close } of WATCHED) {
    for (const overlay of document.querySelectorAll<HTMLElement>(sel)) {
      // The stamp lies on the element, so its age counts from the sweep that found it.
      const ageMs = now - Number((overlay.dataset['smSpawned'] ??= String(now)));
      if (ageMs <= MODAL_MAX_AGE_MS) continue;
      _report('stuck_modal_dismissed', { sel, age_ms: ageMs });
      try {
        close?.(overlay);
      } catch {
        // It goes all the same.
      }
      overlay.remove();
    }
  }
  // Closed overlays that stay in the page start anew when they open again.
  const watched = WATCHED.map(kind => kind.sel).join();
  for (const stamped of document.querySelectorAll('[data-sm-spawned]')) {
    if (!stamped.matches(watched)) stamped.removeAttribute('data-sm-spawned');
  }
}

function closeGently(overlay: HTMLElement): void {
  overlay.classList.remove('open', 'active');
  overlay.style.display = 'none';
}

/** Never throws, because it is called where something has already gone wrong. */
function _report(event: string, data: Record<string, unknown> = {}): void {
  try {
    const text = JSON.stringify(data);
    console.warn(`[SafeMode:${event}]`, text);
    view.API?.logError(`safe_mode_${event}`, text);
  } catch {
    // Nobody is left to tell.
  }
}

function countError(event: string, data: Record<string, unknown>): void {
  errorCount += 1;
  _report(event, data);
  if (errorCount >= 2 * ANR_THRESHOLD && !isSafeMode()) enterSafeMode(`error_count:${errorCount}`);
}

function watchErrors(): void {
  addEventListener('error', ({ message, filename, lineno }) => {
    // No fault: the browser settles the layout in the next frame.
    if (message?.startsWith('ResizeObserver loop')) return;
    countError('window_error', { msg: message || '', file: filename || '', line: lineno || 0 });
  });
  addEventListener('unhandledrejection', ({ reason }) => {
    countError('unhandled_rejection', {
      msg: String(reason?.message || reason || ''),
      stack: String(reason?.stack ?? '').slice(0, 1000),
    });
  });
}

/** Another version may run well where the last one struggled. */
function resetAfterUpdate(): void {
  const now = view.APP_VERSION;
  if (!isSafeMode() || typeof now !== 'string') return;
  const tripped = readStored(ENTERED_UNDER);
  if (tripped === now) return;
  _report(
    'safe_mode_auto_reset',
    tripped ? { tripped, now } : { reason: 'legacy_no_version', now },
  );
  exitSafeMode();
}

function start(): void {
  resetAfterUpdate();
  if (isSafeMode()) document.body.classList.add('safe-mode');
  watchErrors();
  lastBeat = performance.now();
  workSinceLastBeat = watchWork();
  setInterval(() => _heartbeat(), HEARTBEAT_MS);
  // What has passed until now belongs to the other state.
  document.addEventListener('visibilitychange', () => _heartbeat(document.hidden));
  addEventListener(DIALOG_CLOSED, () => _heartbeat(false));
  setInterval(_scanModals, MODAL_SCAN_MS);
}

if (document.readyState === 'loading') document.addEventListener('DOMContentLoaded', start);
else start();

/** Keeps the game playable on a phone that freezes, fails or cannot keep up. */
export const SafeMode = {
  promiseTimeout,
  isSafeMode,
  enterSafeMode,
  exitSafeMode,
  _heartbeat,
  _scanModals,
  _report,
};
