// @vitest-environment happy-dom
import { afterEach, expect, test, vi } from 'vitest';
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

test('an Escape on its way when the chest opens does not throw it away', () => {
  vi.useFakeTimers();
  document.body.innerHTML = '<div id="mystery-overlay"></div>';
  const press = () => document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' }));
  const isOpen = () => document.querySelector('#mystery-overlay.show') !== null;
  showMysteryChest();
  press();
  expect(isOpen()).toBe(true);
  vi.advanceTimersByTime(500);
  press();
  expect(isOpen()).toBe(false);
});
