/*
 * Checks how answers move a fact between boxes and how its weight follows from box and lateness.
 * The clock stands still, so due times can be compared exactly.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { resetPlayer, state } from '../../shell/ground/state/player-state';
import { SRS } from './review-boxes';

const MINUTE = 60_000;
const DAY = 1440 * MINUTE;
const NOW = Date.UTC(2026, 0, 5);

beforeEach(() => {
  // The state is shared by the tests, so entries of one would otherwise reach the next.
  resetPlayer();
  vi.useFakeTimers({ now: NOW });
});
afterEach(() => vi.useRealTimers());

// 1 is a right answer, 0 a wrong one.
test.each([
  ['1', { box: 1, due: 5 * MINUTE, lapses: 0 }],
  ['0', { box: 0, due: 45_000, lapses: 0 }],
  ['11111', { box: 5, due: 30 * DAY, lapses: 0 }],
  ['1111111', { box: 5, due: 30 * DAY, lapses: 0 }],
  ['1110', { box: 2, due: DAY, lapses: 1 }],
])('answers %s lead to %j', (answers, { box, due, lapses }) => {
  // For `1110` the box goes 1, 2, 3 and back to 2, which counts one lapse.
  for (const answer of answers) SRS.review('6x7', answer === '1');
  expect(state.srs).toEqual({ '6x7': { box, due: NOW + due, seen: answers.length, lapses } });
});

test('weak and late facts weigh most, resting ones least', () => {
  const entry = (box: number, dueInMs: number) => ({ box, due: NOW + dueInMs, seen: 1, lapses: 0 });
  state.srs = {
    resting: entry(0, 1),
    sure: entry(5, 0),
    weak: entry(0, -2 * MINUTE),
    forgotten: entry(0, -DAY),
    broken: { box: 9, due: NOW, seen: 1, lapses: 0 },
  };
  const keys = ['resting', 'sure', 'new', 'broken', 'weak', 'forgotten'];
  // `broken` has no valid box and counts as new. `forgotten` gets 3 + 5 and the full 6 for
  // lateness.
  expect(keys.map(SRS.weight)).toEqual([1, 3, 4, 4, 8 + 120 / 45, 14]);
  expect(SRS.stats()).toEqual({ total: 4, due: 3, learning: 3, mastered: 1 });
});
