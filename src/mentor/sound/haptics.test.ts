/*
 * Checks the timing of a pattern and a rejected call, using a fake plugin and a fake clock.
 */
import { expect, test, vi } from 'vitest';
import { makeHaptic } from './haptics';

test('a pattern keeps its rhythm, and a phone that refuses is left alone', async () => {
  vi.useFakeTimers();
  const pulses: string[] = [];
  // The faked clock moves only with the timers, so the offsets come out exact.
  const start = Date.now();
  const haptic = makeHaptic({
    impact: async ({ style }) => void pulses.push(`${Date.now() - start} ${style}`),
    notification: () => Promise.reject(new Error('battery saver')),
  });
  haptic.victory();
  // An uncaught rejection from this call would fail the run.
  haptic.wrong();
  await vi.runAllTimersAsync();
  expect(pulses).toEqual(['0 HEAVY', '140 MEDIUM', '260 LIGHT']);
});
