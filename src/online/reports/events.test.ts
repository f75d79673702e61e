/*
 * Follows events on their two ways out: at once to the server through postJson, and later to the
 * phone's analytics plugin. Fake timers hold the analytics queue back until a test runs them, so
 * both the waiting and the sending can be checked. The spies are shared by the tests and cleared
 * before each one.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { PlayerState } from '../../shell/ground/state/player-state';
import { view } from '../../shell/ground/view';
import { FBA } from './analytics';
import { logEvent } from './telemetry';

const plugin = { logEvent: vi.fn(), setUserProperty: vi.fn(), setUserId: vi.fn() };
const crashes = { recordException: vi.fn() };
const postJson = vi.fn(async (..._request: unknown[]) => ({ ok: true }));

beforeEach(() => {
  vi.useFakeTimers();
  // Forgets earlier calls but keeps what postJson answers.
  vi.clearAllMocks();
  vi.stubGlobal('Capacitor', {
    Plugins: { FirebaseAnalytics: plugin, FirebaseCrashlytics: crashes },
  });
  view.FBA = FBA;
  view.ZQHttp = { postJson } as unknown as typeof view.ZQHttp;
  view.state = undefined;
});
afterEach(() => vi.unstubAllGlobals());

test('events are cleaned to what analytics takes, and sent together in order', () => {
  FBA.logEvent('two words', {
    'a-b': 'x'.repeat(200),
    list: [1, 2],
    none: null,
    yes: true,
    n: 3.5,
  });
  FBA.logEvent('n'.repeat(50));
  // Of 30 parameters the first 25 are looked at. k0 is null, because 0 || null gives null, and is
  // dropped, which leaves 24.
  FBA.logEvent(
    'many',
    Object.fromEntries(Array.from({ length: 30 }, (_, i) => [`k${i}`, i || null])),
  );
  FBA.screen('arcade-game');
  FBA.error('sync-fault', '');
  expect(plugin.logEvent).not.toHaveBeenCalled();
  vi.runAllTimers();
  const events = plugin.logEvent.mock.calls.map(([event]) => event);
  expect(events[0]).toEqual({
    name: 'two_words',
    params: { a_b: 'x'.repeat(100), list: '[1,2]', yes: true, n: 3.5 },
  });
  expect(events[1]).toEqual({ name: 'n'.repeat(40), params: {} });
  expect(Object.keys(events[2].params)).toHaveLength(24);
  expect(events[3].params).toEqual({ screen_name: 'arcade-game', screen_class: 'arcade-game' });
  expect(events[4].params).toEqual({ kind: 'sync_fault', msg: '' });
  // An empty message falls back to the kind, here uncleaned, while the analytics event carries
  // "sync_fault".
  expect(crashes.recordException.mock.calls[0]?.[0].message).toBe('sync-fault');
});

test('a runaway caller is cut at eight events a second, on both ways', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  // Ten calls in the same moment: eight are posted, two dropped, with a single warning for both.
  for (let i = 0; i < 10; i++) logEvent('problem_solved', { i });
  expect(postJson).toHaveBeenCalledTimes(8);
  expect(warn).toHaveBeenCalledTimes(1);
  vi.advanceTimersByTime(1000);
  logEvent('app_open');
  expect(postJson.mock.lastCall?.[2]).toEqual({ event_type: 'app_open' });
  vi.runAllTimers();
  // The eight from the burst and the one a second later.
  expect(plugin.logEvent).toHaveBeenCalledTimes(9);
});

test('a player who has not agreed is not counted', () => {
  // After five seconds the limit of eight a second cannot be what holds this event back, so the
  // missing consent must be.
  vi.advanceTimersByTime(5000);
  view.state = { telemetryConsent: false } as PlayerState;
  logEvent('app_open');
  vi.runAllTimers();
  expect(postJson).not.toHaveBeenCalled();
  expect(plugin.logEvent).not.toHaveBeenCalled();
});
