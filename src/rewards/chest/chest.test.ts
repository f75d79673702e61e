// @vitest-environment happy-dom
import { afterEach, expect, test, vi } from 'vitest';
import { leaveTopLayer } from '../../shell/ground/overlays/focus';
import { state } from '../../shell/ground/state/player-state';
import { run } from '../../shell/ground/state/run-variables';
import { rollPrize } from './chest-prizes';
import { openChest, rollChestPrizes, showMysteryChest } from './mystery-chest';

afterEach(() => vi.useRealTimers());

test.each([
  [0.039, 0.99, 'legendary', 1000],
  [0.04, 0, 'rare', 300],
  [0.219, 0.999, 'rare', 499],
  [0.22, 0, 'common', 50],
  [0.999, 0.999, 'common', 149],
])('draws %f and %f win %s %i', (draw, size, rarity, amount) => {
  const draws = [draw, size];
  expect(rollPrize(() => draws.shift()!)).toMatchObject({ rarity, amount });
});

test('an offer pays one chest, and its end leaves the next offer open', () => {
  vi.useFakeTimers();
  document.body.innerHTML =
    '<div id="mystery-overlay"></div><div id="dispatch"><i id="dispatch-icon"></i><i id="dispatch-msg"></i></div>';
  const overlay = document.getElementById('mystery-overlay')!;
  state.money = 0;

  rollChestPrizes();
  showMysteryChest();
  openChest(2);
  openChest(0);
  openChest(2);
  expect(state.money).toBe(run.chestPrizes[2]?.amount);

  vi.advanceTimersByTime(1000);
  rollChestPrizes();
  showMysteryChest();
  vi.advanceTimersByTime(1000);
  expect(overlay.classList.contains('show')).toBe(true);
  openChest(1);
  vi.advanceTimersByTime(1800);
  expect(overlay.classList.contains('show')).toBe(false);
});

test('only SKIP throws a closed prize away, and the way back closes one that was seen', () => {
  vi.useFakeTimers();
  document.body.innerHTML = '<div id="mystery-overlay"></div>';
  const isOpen = () => document.querySelector('#mystery-overlay.show') !== null;
  const goBack = () => {
    vi.advanceTimersByTime(500);
    document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' }));
    leaveTopLayer();
    return isOpen();
  };
  rollChestPrizes();
  showMysteryChest();
  expect(goBack()).toBe(true);
  document.querySelector<HTMLElement>('#mystery-overlay .link')?.click();
  expect(isOpen()).toBe(false);

  showMysteryChest();
  openChest(1);
  expect(goBack()).toBe(false);
});
