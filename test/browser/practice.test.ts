/*
 * Plays the practice screen with mouse and keyboard and on several screen sizes, and checks what
 * is judged, announced and covered. All tests share one server, and each begins with a new visit
 * of the same player to the Village Square. Small helpers read the current sum and score from the
 * page's globals at the moment of the call. The layout tests let the parts come to rest and then
 * ask the browser what lies on top of them.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { PLAYERS } from '../../tools/look/players';
import { atRest, firstScreen, TestGame } from './game';

let game: TestGame;
let page: Page;
beforeAll(async () => {
  game = await TestGame.start();
});
afterAll(() => game.close());
beforeEach(async () => {
  page = await game.visit({ player: PLAYERS.middle });
  await firstScreen(page);
  await page.getByRole('button', { name: 'Village Square' }).click();
});

const blank = () => page.locator('#answer-blank');
const news = () => page.locator('#game-news').textContent();
/**
 * Made a string so that it can be typed or clicked digit by digit: 42 becomes the keys 4 and 2. It
 * holds for the current problem only, so it is read anew for each.
 */
const answer = async () => String(await page.evaluate('currentProb.ans'));
const rightAnswers = () => page.evaluate('state.totalCorrect');
/**
 * The blank shows a question mark until a digit is entered, so this tells that a new problem has
 * come.
 */
const nextProblem = () => blank().getByText('?').waitFor();

test('a digit shows while the finger is still on the key', async () => {
  // The click is split into press and release, so that the blank can be read in between. The
  // second look shows that the release does not enter the digit again.
  await page.locator('#pad [data-key="5"]').hover();
  await page.mouse.down();
  expect(await blank().textContent()).toBe('5');
  await page.mouse.up();
  expect(await blank().textContent()).toBe('5');
});

test('mouse and keyboard mix: Enter judges the answer and presses no other key again', async () => {
  const before = Number(await rightAnswers());
  // A click leaves the focus on the last digit key, and a browser lets Enter press a focused
  // button. That is the second press that must not happen.
  for (const digit of await answer()) await page.locator(`#pad [data-key="${digit}"]`).click();
  // Noted in the page: on a busy machine the next problem is there before a question arrives.
  await page.evaluate(`addEventListener('keydown', () => {
    window.newsAtKey = $('game-news').textContent;
  })`);
  await page.keyboard.press('Enter');
  expect(await rightAnswers()).toBe(before + 1);
  expect(await page.evaluate('newsAtKey')).toMatch(/^Right/);
  await nextProblem();
  // The verdict has given way to the next sum, a text with a digit that ends in "equals" or a
  // question mark.
  expect(await news()).toMatch(/\d.*(equals|\?)$/);

  // Now the clicked tab has the focus. If Enter pressed it too, the problem could be replaced at
  // once, so its key is noted on keyup, before the regular next problem is due.
  await page.getByRole('button', { name: 'SUBTRACT' }).click();
  const problem = await page.evaluate('currentProb.key');
  await page.keyboard.type(await answer());
  await page.evaluate("addEventListener('keyup', () => (window.keyAfter = currentProb.key))");
  await page.keyboard.press('Enter');
  expect(await rightAnswers()).toBe(before + 2);
  expect(await page.evaluate('keyAfter')).toBe(problem);

  // One Enter too many finds no clicked tab to press.
  await nextProblem();
  const next = await page.evaluate('currentProb.key');
  await page.keyboard.press('Enter');
  expect(await page.evaluate('currentProb.key')).toBe(next);
});

test('the pad can be worked with the Tab and Enter keys', async () => {
  await page.locator('#pad [data-key="7"]').focus();
  await page.keyboard.press('Enter');
  // Tab moves from 7 to the next key, 8, and Space presses it, which makes 78.
  await page.keyboard.press('Tab');
  await page.keyboard.press('Space');
  expect(await blank().textContent()).toBe('78');
});

test('a long sum after a story fits into its card, also without movements', async () => {
  await page.emulateMedia({ reducedMotion: 'reduce' });
  const card = await atRest(page.locator('#problem-card'));
  const widthOf = async (display: string) => {
    await page.evaluate(`renderProblemRow({ ...currentProb, display: '${display}' })`);
    return (await atRest(page.locator('#problem-row'))).width;
  };
  // This width is not used. The story is drawn first so that whatever it leaves behind in the row
  // would still be there when the sum is measured.
  await widthOf('<span class="prob-q">How many?</span>');
  expect(await widthOf('<span class="prob-num">123456789</span>')).toBeLessThan(card.width);
});

test('on a small phone the bonus of the day is read in full', async () => {
  await page.setViewportSize({ width: 360, height: 640 });
  // The longest name is Saturday's. Every tenth answer tells of it, and no other news comes between.
  await page.clock.setFixedTime(new Date(2026, 0, 3, 12));
  // The next right answer is number 320, a multiple of ten, and so brings the news of the bonus.
  await page.evaluate('Object.assign(state, { totalCorrect: 319, currentPhase: 5 })');
  await page.evaluate("switchMode('add_sub')");
  await page.keyboard.type(await answer());
  await page.keyboard.press('Enter');
  const toast = page.locator('#dispatch-msg', { hasText: '(50% BONUS!)' });
  // Content larger than its box is cut. In height one pixel is allowed for rounding.
  const isCut = await toast.evaluate(
    ({ scrollWidth, clientWidth, scrollHeight, clientHeight }) =>
      scrollWidth > clientWidth || scrollHeight > clientHeight + 1,
  );
  expect(isCut).toBe(false);
});

test('a right answer plays the animation that a host has added', async () => {
  const animation = { v: '5.7.4', fr: 30, ip: 0, op: 60, w: 9, h: 9, assets: [], layers: [] };
  // The route must stand before the right answer makes the page ask for the file.
  await page.route('**/lottie/coin.json', route => route.fulfill({ json: animation }));
  await page.addScriptTag({ url: 'js/lottie.js' });
  // It shows for 1.8 s, in which a busy machine may not even hand over the file.
  await page.evaluate(`{
    const wait = setTimeout;
    setTimeout = (act, ms, ...given) => wait(act, ms === 1800 ? 60_000 : ms, ...given);
  }`);
  await page.keyboard.type(await answer());
  await page.keyboard.press('Enter');
  // An animation without layers draws nothing, so it is enough that the svg is attached.
  await page.locator('#lottie-overlay svg').waitFor({ state: 'attached' });
});

/** What lies on the middle of any of these. */
async function coversOf(selector: string): Promise<string[]> {
  await atRest(page.locator(selector).last());
  return page.locator(selector).evaluateAll(parts =>
    parts.flatMap(part => {
      // Both calls count from the corner of the window. For a point outside the window
      // elementFromPoint gives null, so a part that is scrolled away is reported as covered.
      const { x, y, width, height } = part.getBoundingClientRect();
      const top = document.elementFromPoint(x + width / 2, y + height / 2);
      // A child of the part on top is no cover. Anything else is named together with the part it
      // lies on.
      return part.contains(top) ? [] : `${top?.id} on ${part.className}`;
    }),
  );
}

/**
 * The text is evaluated again and again until it yields something, so show is called at each try.
 * Without a popup the opacity is that of the body, and the last term then keeps the wait going.
 */
const mentorSpeaks = (moment: string) =>
  page.waitForFunction(`Mentor.show('${moment}'),
    getComputedStyle(document.getElementById('mentor-popup') ?? document.body).opacity === '1' &&
    document.getElementById('mentor-popup')`);

test.each([
  ['a small phone', { width: 360, height: 640 }],
  ['a phone on its side', { width: 667, height: 375 }],
  ['a tablet', { width: 768, height: 1024 }],
  ['a desktop', { width: 1280, height: 720 }],
])('on %s the mentor lies on no tab, no world and no settings', async (_, size) => {
  await page.setViewportSize(size);
  await mentorSpeaks('streak10');
  expect(await coversOf('.game-top button, .helpers button, #pad button:not([hidden])')).toEqual(
    [],
  );
  // Clicks a bare point, since a click through the locator would wait for a cover to go away and
  // so hide the fault.
  await page.mouse.click(...(await atRest(page.locator('#mode-tabs button').last())).middle);
  expect(await page.evaluate('state.currentMode')).toBe('add_sub');

  await page.evaluate(`showScreen('worldmap')`);
  await mentorSpeaks('welcome');
  // The middle of the scene has to be inside the window, or it would count as covered.
  await page.locator('.world-card').first().scrollIntoViewIfNeeded();
  expect(await coversOf('.world-card:first-child .scene')).toEqual([]);
  await page.getByRole('button', { name: 'Settings' }).click();
  expect(await coversOf('#settings-overlay h1, #settings-overlay [aria-label=Close]')).toEqual([]);
});

test('who closes the mentor with the mouse and types at once loses no digit', async () => {
  await mentorSpeaks('streak10');
  await page.locator('#mentor-close-btn').click();
  // Nothing is awaited between the click and the key, so the digit must arrive even while the
  // popup is closing.
  await page.keyboard.type('7');
  expect(await blank().textContent()).toBe('7');
});

test('on a desktop the tips leave sum and keys free, and on a small phone the mentor leaves the lesson free', async () => {
  await page.setViewportSize({ width: 1280, height: 720 });
  await page.locator('#help-btn-game').click();
  await atRest(page.locator('#help-panel'));
  expect(await coversOf('#problem-row > *, #pad button:not([hidden]), #help-panel header')).toEqual(
    [],
  );
  // What explains this sum must not stay beside the next one.
  await page.keyboard.type(await answer());
  await page.keyboard.press('Enter');
  await nextProblem();
  expect(await page.locator('#help-panel.open').count()).toBe(0);

  await page.setViewportSize({ width: 360, height: 640 });
  // Asks for the lesson until the mentor is there, so that the check is not made before there is
  // anything to cover the lesson.
  await page.waitForFunction(`TutorialEngine.show('add'), document.getElementById('mentor-popup')`);
  expect(
    await coversOf('.tut-bar h1, .tut-progress, .tut-picture > :first-child, .tut-nav .gold'),
  ).toEqual([]);
});

test('every key is within reach on small phones, whatever wants to be read there', async () => {
  // Every new player has the note about the app.
  await page.evaluate("localStorage.removeItem('zq_wpb')");
  await page.reload();
  await firstScreen(page);
  await page.locator('#web-preview-banner').waitFor();
  await page.evaluate("_showUpdateBanner('9.9.9', '')");

  // Each script opens a screen, and the selector beside it names the keys that must be reachable
  // there. Every pair is tried at five sizes, the last with letters twice as large.
  for (const [start, pad] of [
    ["enterWorld('village')", '#pad'],
    ["state.currentWorld = 'academy', switchMode('graphing')", '#graphing-choices'],
    ["enterWorld('village'), startMarathon(), $('offline-indicator').hidden = false", '#pad'],
    ['startPlacementQuiz()', '#quiz-pad'],
  ] as const) {
    await page.evaluate(start);
    for (const [width, height, letters] of [
      [375, 553, 16],
      [320, 454, 16],
      [667, 375, 16],
      [568, 320, 16],
      [360, 640, 32],
    ] as const) {
      await page.setViewportSize({ width, height });
      await page.evaluate(`document.documentElement.style.fontSize = '${letters}px'`);
      const last = await atRest(page.locator(`${pad} .tile`).last());
      // Passed to each expectation, so that a failure tells the pad and the size.
      const place = `${pad} at ${width} × ${height}`;
      expect(await coversOf(`${pad} button:not([hidden])`), place).toEqual([]);
      // The last key must end inside the window, at 568 × 320 no lower than 320. The next line
      // keeps the keys from fitting merely by shrinking.
      expect(last.y + last.height, place).toBeLessThanOrEqual(height);
      expect(last.height, place).toBeGreaterThan(32);
    }
  }
});
