// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import { large, renewBudget } from './painted';

const FRAME = { left: 0, top: 0, right: 8, bottom: 8 };

test.each([
  ['fast', 16, 1],
  ['slow', 300, 6],
  ['long', 3_600_000, 8],
])('after a %s frame, of %i ms, the next finds time for %i houses of 50 ms', (speed, ms, count) => {
  vi.useFakeTimers();
  const pen = { setTransform: () => {} };
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue(pen as never);
  renewBudget();
  vi.advanceTimersByTime(ms);
  renewBudget();
  // The names are new in each case, so no other size can stand in and patience alone decides.
  // After 300 ms a house is begun while less than 300 ms are spent, at 0, 50 and so on to 250: 6
  // houses.
  const houses = Array.from({ length: 12 }, (_, i) =>
    large(`${speed} ${i}`, 1, FRAME, () => vi.advanceTimersByTime(50)),
  );
  expect(houses.filter(Boolean)).toHaveLength(count);
  vi.useRealTimers();
});
