// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ArcadeGames } from './arcade-games';
import { ArcadeFX } from './effects';
import { getBest, setBest } from './scores';

const text = (selector: string) => document.querySelector(selector)?.textContent?.trim();
const press = (key: string) =>
  document.body.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
/** As a browser does it: the button that has the focus is pressed. */
const pressEnter = () => document.querySelector<HTMLElement>('button:focus')?.click();
let sounds: string[];

beforeEach(() => {
  vi.useFakeTimers();
  localStorage.clear();
  document.body.innerHTML = '<section class="screen active" id="screen-arcade-game"></section>';
  sounds = [];
  // Only the wrong sound is recorded. Another cue would throw here, and sfx catches that.
  vi.stubGlobal('SoundEngine', { wrong: () => sounds.push('wrong') });
});

afterEach(() => {
  ArcadeGames.close();
  vi.useRealTimers();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

test.each([
  ['blast', 'GAME OVER'],
  ['snake', 'GAME OVER'],
  ['grandprix', '🏁 RIVAL WON'],
  ['judge', "TIME'S UP"],
] as const)('%s ends by itself with one card, but never once it is closed', (game, title) => {
  ArcadeGames[game]('add', 'ADDITION');
  if (game === 'snake') press('ArrowUp');
  vi.advanceTimersByTime(60_000);
  expect([...document.querySelectorAll('h2')].map(line => line.textContent)).toEqual([title]);
  expect(vi.getTimerCount()).toBe(0);

  ArcadeGames[game]('add', 'ADDITION');
  vi.advanceTimersByTime(500);
  ArcadeGames.close();
  // Emptied after the close, so a sound found below can only come from a game that went on.
  sounds = [];
  expect(vi.getTimerCount()).toBe(0);
  press('ArrowLeft');
  press('ArrowRight');
  // The chip must still be in the page: were it gone, undefined would not equal false.
  expect([sounds, text('.arc-head .chip')?.includes('1')]).toEqual([[], false]);
});

test.each([
  ['ArrowRight', 6],
  ['ArrowLeft', 5],
])('the snake waits for the first steering, and %s then leads to the wall', (key, cells) => {
  ArcadeGames.snake('add', 'ADDITION');
  vi.advanceTimersByTime(600_000);
  expect(text('.arc-foot')).toBe('Swipe or press an arrow to start!');
  press(key);
  expect(text('.arc-foot')).toBe('Swipe or use the arrows • eat the correct answer!');
  // One step takes 195 ms. To the right, five steps (975 ms) leave the snake alive, and the sixth,
  // at 1170 ms, ends the game.
  vi.advanceTimersByTime(195 * (cells - 1));
  expect(text('.arc-over h2')).toBeUndefined();
  vi.advanceTimersByTime(195);
  expect(text('.arc-over h2')).toBe('GAME OVER');
});

test('the rival waits while the app is in the background, and gives up on another screen', () => {
  const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
  const rival = () => document.querySelector('.rival')?.getAttribute('style');
  ArcadeGames.grandprix('add', 'ADDITION');
  vi.advanceTimersByTime(60_000);
  hidden.mockReturnValue(false);
  document.dispatchEvent(new Event('visibilitychange'));
  // The hidden minute counts for nothing: one step of 3400 ms brings the rival to 0.125, an eighth
  // of the way.
  vi.advanceTimersByTime(3400);
  expect(rival()).toContain('0.125');

  document.querySelector('.screen')?.classList.remove('active');
  vi.advanceTimersByTime(60_000);
  expect([rival(), sounds]).toEqual([expect.stringContaining('0.125'), []]);
});

test.each(['blast', 'judge'] as const)('%s waits while no frame is drawn', game => {
  let draw: FrameRequestCallback = () => {};
  // Frames come only when the test calls draw, which holds the last step asked for.
  vi.stubGlobal('requestAnimationFrame', (step: FrameRequestCallback) => (draw = step));
  ArcadeGames[game]('add', 'ADDITION');
  // The 60 seconds between the two frames must not count as play. Even at the easy pace, 0.7
  // pixels per sixtieth of a second, tiles would fall 2520 pixels and cost a life.
  for (const now of [0, 60_000]) draw(now);
  vi.advanceTimersByTime(1000);
  expect(document.querySelector('.arc-over, .lost')).toBeNull();
});

test('the easy switch holds for the next game, whose foot line says what a miss costs', () => {
  ArcadeGames.open('add', 'ADDITION');
  document.querySelector<HTMLElement>('.arc-easy')?.click();
  expect(text('.arc-easy b')).toBe('ON');
  document.querySelector<HTMLElement>('[data-game="judge"]')?.click();
  expect(text('.arc-foot')).toContain('wrong costs 2 seconds');
});

test('a key that was meant for the game does not take the result away', () => {
  ArcadeGames.grandprix('add', 'ADDITION');
  vi.advanceTimersByTime(8 * 3400);
  const again = document.querySelector<HTMLElement>('.arc-over .gold');
  pressEnter();
  expect(again?.isConnected).toBe(true);
  // Enter right after the end does nothing; 600 ms later it starts a new race, shown by 0/8.
  vi.advanceTimersByTime(600);
  pressEnter();
  expect([again?.isConnected, text('.arc-head .chip')]).toEqual([false, '0/8']);
});

test('a wrong number that is typed and then entered costs one life', () => {
  vi.spyOn(Math, 'random').mockReturnValue(0);
  ArcadeGames.blast('add', 'ADDITION');
  expect(text('.arc-problem')).toBe('1 + 1 = ?');
  // With Math.random fixed at 0 the problem is known. The 3 presses its tile at once and the tile
  // then loses the focus, so the Enter has nothing to press.
  press('3');
  pressEnter();
  expect(document.querySelectorAll('.lost').length).toBe(1);
});

// Rows hold the stored text, the result, which way is better, whether that is a new best, and the
// best afterwards. Text that is no valid score counts as none, and a tie is no new best.
test.each([
  [null, 0, 'more', false, 0],
  ['40', 40, 'more', false, 40],
  ['40', 41, 'more', true, 41],
  ['NaN', 12, 'more', true, 12],
  ['<b>9</b>', 7, 'fewer', true, 7],
  ['-3', 7, 'fewer', true, 7],
  ['5', 5, 'fewer', false, 5],
  ['5', 4, 'fewer', true, 4],
] as const)(
  'stored %s, played %i, %s is better: new best %s',
  (stored, result, better, isNew, best) => {
    if (stored) localStorage.setItem('best', stored);
    expect(setBest('best', result, better)).toEqual({ isNew, best });
    expect(getBest('best')).toBe(best);
  },
);

test('effects clear up after themselves, and a second shake lasts its whole time', () => {
  const layer = ArcadeFX.mount(document.body);
  ArcadeFX.burst(10, 10);
  ArcadeFX.confetti(5);
  ArcadeFX.callout('<i>');
  // The text is "<i>" itself; read as markup, it would leave no text.
  expect([layer?.children.length, layer?.textContent]).toEqual([20, '<i>']);
  for (const _ of [1, 2]) {
    ArcadeFX.shake(document.body);
    vi.advanceTimersByTime(300);
  }
  // 600 ms after the first shake and 300 ms after the second, the class must still be there.
  expect(document.body.className).toBe('afx-shake');
  vi.advanceTimersByTime(2600);
  expect([layer?.children.length, document.body.className]).toEqual([0, '']);
});
