// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest';
import { showScreen } from '../screens/show-screen';
import { run } from '../state/run-variables';
import { takeTurn } from './turns';

const SCREENS = ['worldmap', 'game', 'shop', 'tutorial', 'arcade', 'arcade-game'];

beforeEach(() => {
  vi.useFakeTimers();
  document.body.innerHTML = `${SCREENS.map(name => `<section class="screen" id="screen-${name}"></section>`).join('')}
    <div id="help-panel"></div>`;
  showScreen('game');
});

const openTips = (open: boolean) =>
  void document.getElementById('help-panel')?.classList.toggle('open', open);

test.each<[Parameters<typeof takeTurn>[0], string, () => void]>([
  ['chest', 'the arcade room', () => showScreen('arcade')],
  ['rating', 'a game of the arcade', () => showScreen('arcade-game')],
  ['achievement', 'the 3D world', () => void (run._e3dActive = true)],
  ['dailyBonus', 'a lesson', () => showScreen('tutorial')],
  ['rating', 'the tips', () => openTips(true)],
])('%s waits until the player comes back from %s', (guest, _, leave) => {
  const show = vi.fn();
  takeTurn(guest, show, 900);
  leave();
  vi.advanceTimersByTime(60_000);
  expect(show).not.toHaveBeenCalled();
  run._e3dActive = false;
  openTips(false);
  showScreen('worldmap');
  vi.advanceTimersByTime(1000);
  expect(show).toHaveBeenCalledOnce();
});

test('advice on an answer does not follow the player to another screen', () => {
  const show = vi.fn();
  takeTurn('advice', show, 1600);
  showScreen('shop');
  vi.advanceTimersByTime(2000);
  showScreen('game');
  vi.advanceTimersByTime(2000);
  expect(show).not.toHaveBeenCalled();
});
