// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { $ } from '../../../shared/element';
import { getActiveScreen } from '../../ground/screens/show-screen';
import { resetPlayer, state } from '../../ground/state/player-state';
import { closeArcade } from './arcade-gate';
import { openArcade, openArcadeGame } from './open-arcade';

beforeEach(() => {
  // The waiting runs on timers, so the tests move a fake clock instead of losing real seconds.
  vi.useFakeTimers();
  resetPlayer();
  document.body.innerHTML = `
    <section class="screen" id="screen-worldmap"></section>
    <section class="screen" id="screen-game"></section>
    <section class="screen" id="screen-arcade"><p id="arcade-hint"></p></section>
    <div id="dispatch"><span id="dispatch-icon"></span><span id="dispatch-msg"></span></div>`;
});

afterEach(() => {
  vi.useRealTimers();
  // Takes the stubbed Arcade away again; otherwise the last test would find a room.
  vi.unstubAllGlobals();
});

test('a room that never comes gives way to the world map, with a toast that stays', () => {
  openArcade();
  // At 10,000 ms the wait is still on, and 100 ms later it has been given up.
  vi.advanceTimersByTime(10_000);
  expect([getActiveScreen(), $('arcade-hint')?.textContent]).toEqual(['arcade', 'Loading arcade…']);
  vi.advanceTimersByTime(100);
  expect(getActiveScreen()).toBe('worldmap');
  expect(document.querySelector('#dispatch.show')?.textContent).toContain('still warming up');
});

// Each row holds the words for the title, what the player does during the wait, and how often the
// room may open. A second tap must not lead to a second opening, and going back must cancel the
// first.
test.each([
  ['waits', () => {}, 1],
  ['taps again', openArcade, 1],
  ['goes back', closeArcade, 0],
])('a late room, and a player who %s', (_, meanwhile, openings) => {
  openArcade();
  vi.advanceTimersByTime(250);
  meanwhile();
  const open = vi.fn();
  // The room arrives only now, after the player has acted in the middle of the wait.
  vi.stubGlobal('Arcade', { open });
  // Far longer than the whole wait, so a leftover timer would show itself as an extra opening.
  vi.advanceTimersByTime(20_000);
  expect(open).toHaveBeenCalledTimes(openings);
});

test('without the mini-games a cabinet leads into the practice of its subject', () => {
  // Exactly the unlockAt of subtract in ARCADE_MAP: 20 >= 20 opens the cabinet, 19 would not.
  state.totalCorrect = 20;
  openArcadeGame('subtract', 'SUBTRACTION');
  expect(state).toMatchObject({ currentWorld: 'village', currentMode: 'subtract' });
});
