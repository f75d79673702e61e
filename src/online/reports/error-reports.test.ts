// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { PlayerState } from '../../shell/ground/state/player-state';
import { view } from '../../shell/ground/view';
import { installEarlyErrorGuard } from './early-error-guard';
import { makeErrorReporter } from './error-reporter';

/**
 * The parsed bodies of the reports posted during the current test.
 */
let sent: Record<string, unknown>[];
/**
 * Records the body before it rejects, and does so within the call itself, so a test can read sent
 * right after logging. The rejection plays a phone without a network.
 */
const keep = async (_url: string, options?: RequestInit) => {
  sent.push(JSON.parse(String(options?.body)));
  throw new Error('offline');
};

beforeEach(() => {
  sent = [];
  vi.stubGlobal('fetch', vi.fn(keep));
  // A beacon that answers false sends the reporter on to fetch, where keep records the body.
  vi.stubGlobal('navigator', { userAgent: 'test', sendBeacon: () => false });
  view.state = { playerCode: 'ADA1234', googleEmail: 'ada@example.com' } as PlayerState;
});
afterEach(() => vi.unstubAllGlobals());

test('each type is reported once in 30 s, and 50 reports are enough for a run', () => {
  let now = 1000;
  const logError = makeErrorReporter(() => now);
  const longTag = 'x'.repeat(64);
  logError(`${longTag}1`);
  // Cut to 64 characters, both long tags are the same, so the second is a repeat: two reports so
  // far, not three.
  logError(`${longTag}2`);
  logError('other');
  expect(sent).toHaveLength(2);
  // "other" was sent at 1000. At 30,999 it is still held back; at 31,000 exactly 30,000 ms have
  // passed and it goes out.
  now += 29_999;
  logError('other');
  expect(sent).toHaveLength(2);
  now += 1;
  logError('other');
  expect(sent).toHaveLength(3);
  // Three were sent before, so 47 of these 100 new types get through.
  for (let i = 0; i < 100; i++) logError(`type ${i}`);
  expect(sent).toHaveLength(50);
});

test('a report is cut to size, and names no address', () => {
  const logError = makeErrorReporter();
  logError('long', 'm'.repeat(2000), 'only records count');
  logError('', new Error('broken'), { a: 1 });
  // The extra was a string here, and only objects are passed on.
  expect(sent[0]).toMatchObject({ message: 'm'.repeat(1024), stack: '', extra: null });
  expect(sent[1]).toMatchObject({ type: 'unknown', message: 'broken', extra: { a: 1 } });
  expect(sent[1]?.stack).toContain('error-reports.test');
  // The address is in view.state, but the report takes only playerCode from there.
  expect(JSON.stringify(sent)).not.toContain('@example.com');
});

test('an error before the game runs ends at the welcome screen, and a failed report stays quiet', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  document.body.innerHTML = '<p id="boot"></p><section id="screen-welcome" class="screen">';
  installEarlyErrorGuard();
  window.onerror?.('Broken script', 'game.js', 7);
  expect(document.getElementById('boot')?.hidden).toBe(true);
  expect(document.getElementById('screen-welcome')?.className).toBe('screen active');
  expect(sent[0]).toMatchObject({ type: 'window_error', message: 'Broken script', line: 7 });
  // An unhandled rejection would fail the run.
  await new Promise(resolve => setTimeout(resolve, 20));
});
