// @vitest-environment happy-dom
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { banner, clearBanner, storyBanner } from './banner';

/** Three seconds of reading each. */
const [BLESSING, CALL] = ['b'.repeat(50), 'c'.repeat(50)] as const;

/**
 * Moves the fake clock on and reads the banner's text. A fading banner does not match the
 * selector, so the answer is then undefined.
 */
const onTopAfter = (ms: number) => {
  vi.advanceTimersByTime(ms);
  return document.querySelector('#advbanner:not(.bfade) span')?.textContent;
};

beforeAll(() => {
  document.body.innerHTML = '<p id="advbanner"></p><div id="intro" class="hide"></div>';
});
beforeEach(() => void vi.useFakeTimers());
// The tests share one banner, so lines left waiting would show up in the next test.
afterEach(clearBanner);

test('each story line stays until it is read and is spoken then; of the news only the last is shown', () => {
  const speak = vi.fn();
  banner('0 / 8');
  storyBanner(BLESSING);
  expect(onTopAfter(1000)).toBe(BLESSING);
  storyBanner(CALL, speak);
  banner('4 / 8');
  banner('Enough gathered');
  expect([onTopAfter(1900), speak.mock.calls.length]).toEqual([BLESSING, 0]);
  expect([onTopAfter(100), speak.mock.calls.length]).toEqual([CALL, 1]);
  expect(onTopAfter(3000)).toBe('Enough gathered');
  // The last news stays 12 s: it still stands after 11.9 s and is fading 100 ms later.
  expect(onTopAfter(11_900)).toBe('Enough gathered');
  expect(onTopAfter(100)).toBeUndefined();
});

test('the first call does not fade behind the film', () => {
  const film = document.querySelector('#intro')!;
  film.classList.remove('hide');
  storyBanner(CALL);
  expect(onTopAfter(40_000)).toBe(CALL);
  film.classList.add('hide');
  banner('4 / 8');
  // The 40 s behind the film do not count as reading time; the call still gets its full three
  // seconds before the news replaces it.
  expect(onTopAfter(2900)).toBe(CALL);
  expect(onTopAfter(100)).toBe('4 / 8');
});
