// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import { cam } from '../engine/view-state';
import { borrowZoom, zoomIsBorrowed } from './borrowed-zoom';

// The first tween is stopped half-way, while the player's 12 is still kept, so the second borrower
// gets 12 as its home.
test("a beat that begins while another's zoom is on its way back still ends at the player's", () => {
  vi.useFakeTimers();
  cam.viewSize = 12;
  borrowZoom()(900, (k, home) => 30 + (home - 30) * k);
  vi.advanceTimersByTime(450);
  const giveBack = borrowZoom();
  cam.viewSize = 7;
  vi.advanceTimersByTime(1000);
  expect(cam.viewSize).toBe(7);

  // This way answers 9 throughout, yet the last step sets home itself.
  giveBack(900, () => 9);
  vi.advanceTimersByTime(1000);
  expect([cam.viewSize, zoomIsBorrowed()]).toEqual([12, false]);
  vi.useRealTimers();
});
