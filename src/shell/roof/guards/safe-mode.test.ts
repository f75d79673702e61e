// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, type MockInstance, test, vi } from 'vitest';
import { askPlayer } from '../../../platform/dialogs';
import { view } from '../../ground/view';

let reports: string[];
let clockMs: number;
let listening: MockInstance<typeof document.addEventListener>;

/** Loads the watchdog anew, as each start of the game does. */
async function start(version = '7.0.0') {
  vi.resetModules();
  view.APP_VERSION = version;
  return (await import('./safe-mode')).SafeMode;
}

beforeEach(() => {
  vi.useFakeTimers({ now: 1_000_000 });
  clockMs = 0;
  listening = vi.spyOn(document, 'addEventListener');
  vi.spyOn(performance, 'now').mockImplementation(() => clockMs);
  localStorage.clear();
  document.body.className = '';
  document.body.innerHTML = '';
  reports = [];
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const logError = (type: string) => reports.push(type);
  Object.assign(view, { API: { logError, hideBanner: () => {} } });
});

afterEach(() => {
  // A page that is gone hears nothing more.
  for (const [type, listener] of listening.mock.calls) document.removeEventListener(type, listener);
  vi.unstubAllGlobals();
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/** A beat that comes this much after the last one. */
function beatAfter(gapMs: number, safeMode: { _heartbeat: () => void }): void {
  clockMs += gapMs;
  safeMode._heartbeat();
}

test('the third freeze, counted over several runs, switches degraded mode on until the next version', async () => {
  for (let run = 1; run <= 3; run++) {
    const SafeMode = await start();
    expect(SafeMode.isSafeMode()).toBe(false);
    beatAfter(5000, SafeMode);
    expect(localStorage.getItem('zq_anr_count')).toBe(run === 1 ? null : String(run - 1));
    beatAfter(5001, SafeMode);
  }
  expect(document.body.className).toBe('safe-mode');
  expect((await start()).isSafeMode()).toBe(true);
  expect((await start('7.0.1')).isSafeMode()).toBe(false);
  expect(localStorage.length).toBe(0);
  expect(document.body.className).toBe('');
});

test('the sixth uncaught error of a run switches it on', async () => {
  const SafeMode = await start();
  for (let i = 0; i < 5; i++) dispatchEvent(new ErrorEvent('error', { message: 'broken' }));
  dispatchEvent(new ErrorEvent('error', { message: 'ResizeObserver loop limit exceeded' }));
  expect(SafeMode.isSafeMode()).toBe(false);
  dispatchEvent(new ErrorEvent('error', { message: 'broken' }));
  expect(SafeMode.isSafeMode()).toBe(true);
});

test('a promise that never settles fails in time; others pass through', async () => {
  const { promiseTimeout } = await start();
  expect(await promiseTimeout(7)).toBe(7);
  await expect(promiseTimeout(Promise.reject(new Error('no')), 50)).rejects.toThrow('no');
  const endless = promiseTimeout(new Promise(() => {}), 0);
  const failure = expect(endless).rejects.toThrow('SafeMode timeout (unnamed) after 8000ms');
  await vi.advanceTimersByTimeAsync(8000);
  await failure;
  expect(reports).toEqual(['safe_mode_promise_timeout']);
});

test('an overlay open for too long is closed and taken away; its age starts anew with each opening', async () => {
  const { _scanModals } = await start();
  document.body.innerHTML = '<div id="help-panel" class="open"></div><p id="mentor-popup"></p>';
  const panel = document.getElementById('help-panel')!;
  const closed = vi.fn();
  view.closeHelpPanel = closed;
  const sweepAfter = (ms: number) => {
    vi.setSystemTime(Date.now() + ms);
    _scanModals();
  };
  sweepAfter(0);
  sweepAfter(45_000);
  expect(document.getElementById('mentor-popup')).not.toBeNull();

  panel.classList.remove('open');
  sweepAfter(1);
  expect(document.getElementById('mentor-popup')).toBeNull();
  panel.classList.add('open');
  sweepAfter(3_600_000);
  expect(panel.isConnected).toBe(true);
  sweepAfter(45_001);
  expect(panel.isConnected).toBe(false);
  expect(closed).toHaveBeenCalledOnce();
});

const freezes = () => Number(localStorage.getItem('zq_anr_count'));

/** The page is put aside, or taken up again. */
function show(isShown: boolean): void {
  vi.spyOn(document, 'hidden', 'get').mockReturnValue(!isShown);
  document.dispatchEvent(new Event('visibilitychange'));
}

test('only what happens in view is a freeze, even where the player gives up and leaves', async () => {
  const SafeMode = await start();
  for (let sleep = 0; sleep < 5; sleep++) {
    show(false);
    beatAfter(7000, SafeMode);
    clockMs += 60_000;
    show(true);
    beatAfter(2000, SafeMode);
  }
  vi.stubGlobal('confirm', () => (clockMs += 9000));
  askPlayer('Log out?');
  beatAfter(2000, SafeMode);
  expect(freezes()).toBe(0);

  clockMs += 9000;
  show(false);
  expect(freezes()).toBe(1);
});

test('a device that slept with the game in view has not frozen, where the browser can tell', async () => {
  let tasks: { duration: number }[] = [];
  class Observer {
    static supportedEntryTypes = ['longtask'];
    observe() {}
    takeRecords = () => tasks.splice(0);
  }
  vi.stubGlobal('PerformanceObserver', Observer);
  const SafeMode = await start();
  tasks = [{ duration: 300 }];
  beatAfter(600_000, SafeMode);
  expect(freezes()).toBe(0);
  tasks = [{ duration: 2500 }, { duration: 1000 }];
  beatAfter(5100, SafeMode);
  expect(freezes()).toBe(1);
});

test('a stall of the 3D world is no freeze of the main view', async () => {
  const SafeMode = await start();
  view._e3dActive = true;
  beatAfter(9000, SafeMode);
  view._e3dActive = false;
  expect(localStorage.getItem('zq_anr_count')).toBeNull();
});
