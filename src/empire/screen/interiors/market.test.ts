// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { seededRandom } from '../../../shared/random';
import { resetPlayer, state } from '../../../shell/ground/state/player-state';
import { run } from '../../../shell/ground/state/run-variables';
import { _onBuildingTap } from './doors';
import { _checkMarketAnswer, _closeMarket } from './market';
import { _genMarketProblem } from './market-problems';

beforeEach(() => {
  // The next problem appears after a delay, which the tests skip with the fake clock.
  vi.useFakeTimers();
  resetPlayer();
  document.body.innerHTML = '';
  Object.assign(run, { pendingDispatch: [], dispatchTimer: null });
});
afterEach(() => vi.useRealTimers());

test('stories are filled in and answered', () => {
  // Keyed by the digits of each story in their order. "12 4" can only be a $12 melon for 4
  // friends, since the egg story starts at 13 eggs.
  const answers = new Map<string, number>();
  for (let seed = 0; seed < 3000; seed++) {
    const { story, answer, sign } = _genMarketProblem(seededRandom(seed));
    expect(story).not.toMatch(/[{}]|undefined/);
    // The orange story also says "How many", but it asks for dollars and so keeps its sign.
    expect(sign).toBe(/How many (?!dollars)/.test(story) ? '' : '$');
    expect(Number.isInteger(answer) && answer > 0).toBe(true);
    answers.set(story.replace(/\D+/g, ' ').trim(), answer);
  }
  // The numbers of a story are enough to know it by.
  const expected = {
    '2 8': 16,
    '5 35': 7,
    '3 1 12': 4,
    '4 3 2 3': 17,
    '20 1 14': 6,
    '12 24': 2,
    '12 25': 3,
    '12 4': 3,
    '2 1 4 3': 8,
    '2 1 4 7': 20,
  };
  expect(Object.fromEntries(answers)).toMatchObject(expected);
});

/** Answers the problem on screen; the story tells which one it is. */
function answer(isRight: boolean): void {
  const story = document.querySelector('.stand p')?.textContent ?? '';
  const field = document.getElementById('market-answer-input') as HTMLInputElement;
  // Every answer is above 0, so -1 is sure to be wrong. A story missing from the table would also
  // be answered wrongly, which is why so many seeds are tried.
  field.value = isRight ? String(solutions.get(story)) : '-1';
  _checkMarketAnswer();
}

const solutions = new Map(
  Array.from({ length: 3000 }, (_, seed) => _genMarketProblem(seededRandom(seed))).map(
    ({ story, answer }) => [story, answer],
  ),
);

test('answers in a row pay more and more, and each problem pays once', () => {
  state.money = 8000;
  expect(_onBuildingTap('library', 1, 1)).toBe(false);
  expect(_onBuildingTap('market', 1, 1)).toBe(true);
  // Each round first checks an empty field, which must not count as a try, then answers, then
  // answers the same problem correctly once more. The extra answer pays nothing, even after a
  // wrong one.
  const earned = [true, true, false, true].map(isRight => {
    const before = state.money;
    (document.getElementById('market-answer-input') as HTMLInputElement).value = '';
    _checkMarketAnswer();
    answer(isRight);
    answer(true);
    vi.advanceTimersByTime(2200);
    return state.money - before;
  });
  // The second right answer in a row pays 5 more than the first. The wrong one pays nothing and
  // sends the fourth back to 15.
  expect(earned).toEqual([15, 20, 0, 15]);
  _closeMarket();
  expect(document.getElementById('building-interior-overlay')).toBeNull();
  // Time that passes after closing must not bring the room back.
  vi.advanceTimersByTime(2200);
  expect(document.getElementById('building-interior-overlay')).toBeNull();
});
