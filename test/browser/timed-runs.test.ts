/*
 * Plays timed and leisurely rounds of the sums on touch screens and checks that nothing covers the
 * sum and that no stray key presses a button. Each test starts with arrive, which sets the shared
 * page and returns a function that reports the coverings seen so far. Helpers then read the right
 * answer out of the page and enter it by finger or keyboard. The shared page is closed after each
 * test, so a test has to arrive before it does anything else.
 */
import type { Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import { PLAYERS } from '../../tools/look/players';
import { watchCovers } from './cover-watch';
import { atRest, firstScreen, PHONE, TestGame, type Visit } from './game';

let game: TestGame;
let page: Page;
beforeAll(async () => {
  game = await TestGame.start();
});
afterEach(() => page.context().close());
afterAll(() => game.close());

const SMALL = { width: 360, height: 640 };
const LYING = { width: 844, height: 390 };

/** A child one answer short of a finished project, with the note about the app still open. */
async function arrive({ size, store }: Visit, currentWorld = 'village', currentMode = 'add') {
  // Only these fields differ from the ready player. The copy keeps PLAYERS.middle itself unchanged
  // for the other tests.
  const state = {
    ...PLAYERS.middle.state,
    currentWorld,
    currentMode,
    projectCount: 24,
    upgrades: {},
  };
  const player = { ...PLAYERS.middle, state };
  page = await game.visit({ player, size, touch: true, store: { zq_wpb: '0', ...store } });
  await firstScreen(page);
  await page.locator('#web-preview-banner').waitFor();
  // Watching begins once the banner is up. The returned function is called at the end of a run and
  // should then give an empty list.
  return watchCovers(page);
}

const toast = (text: string | RegExp) => page.locator('#dispatch.show').getByText(text);
/**
 * A question mark in the blank is not enough: while a tap shield lies directly in the body, the
 * sum does not yet count as open.
 */
const problemIsOpen = () =>
  page.locator('body:not(:has(> .tap-shield)) #answer-blank').getByText('?').waitFor();
const rightAnswer = () => page.evaluate<number>('currentProb.ans');
/**
 * Problems are drawn until one is a story. The limit of 500 ends the loop with an error, as an
 * endless one would freeze the page.
 */
const tellStory = () =>
  page.evaluate(`{
    let tries = 0;
    do {
      if (++tries > 500) throw new Error('No story among 500 problems');
      nextProblem();
    } while (!currentProb.display.includes('word-prob-story'));
  }`);

/** A finger comes down where the key is, whatever lies there. */
async function tapIn(value: number): Promise<void> {
  // The number 12 becomes the keys 1, 2 and enter. Tapping a point rather than the element
  // matters, since Playwright would otherwise wait for a covered key to come free and hide the
  // fault sought here.
  for (const key of [...String(value), 'enter']) {
    const { x, y, width, height } = (await page.locator(`[data-key="${key}"]`).boundingBox())!;
    await page.touchscreen.tap(x + width / 2, y + height / 2);
  }
}

async function typeIn(value: number): Promise<void> {
  await page.keyboard.type(String(value));
  await page.keyboard.press('Enter');
}

/**
 * The sum is awaited before each answer and once more at the end, so the caller can go on at once
 * with a sum that is open.
 */
async function solve(count: number, enter = tapIn): Promise<void> {
  for (let i = 0; i < count; i++) {
    await problemIsOpen();
    await enter(await rightAnswer());
  }
  await problemIsOpen();
}

/** He pauses between two lines, and for an achievement. */
const mentorSpeaks = () =>
  page.waitForFunction(`Mentor.show('streak5'), document.getElementById('mentor-popup') &&
    getComputedStyle(document.getElementById('mentor-popup')).opacity === '1'`);

/**
 * One more than the right answer is wrong for any sum.
 */
const miss = async () => tapIn((await rightAnswer()) + 1);

test('in a quick blitz every key is an answer, and chest and question come after its result', async () => {
  const faults = await arrive({ size: PHONE });
  await page.getByRole('button', { name: 'SPEED BLITZ' }).tap();
  // Low draws, so that the finished project brings its chest.
  await page.evaluate(
    'blitzData.timerLeft = 600; window.draw = Math.random; Math.random = () => draw() * 0.33',
  );
  await solve(1);
  // The real random numbers return as soon as the project is finished, so that the sums to come
  // are drawn over the full range.
  await page.evaluate('Math.random = draw');
  await solve(5, typeIn);
  // A broken streak, then a third miss on the topic: at leisure, an offer and the sage would come.
  await page.evaluate('_topicWrongStreak.add = 2');
  await miss();
  // The answer is read right after the miss, while the missed sum is still the current one.
  await toast(`Answer: ${await rightAnswer()}`).waitFor();
  await solve(4);
  await tellStory();
  await page.locator('#hint-btn').tap();
  expect(await toast(`ANSWER IS: ${await rightAnswer()}`).count()).toBe(1);
  await solve(1);
  // The right answers are 1, 5, 4 and 1, which makes 11. The miss adds nothing.
  expect(await page.evaluate('[blitzData.score, state.hintScrolls]')).toEqual([11, 1]);
  expect(await faults()).toEqual([]);

  await page.evaluate('blitzData.timerLeft = 1');
  await page.locator('#blitz-result-overlay.show').waitFor();
  // A child in full swing goes on typing when the time runs out. These keys must not reach the sum
  // behind the result or press its button.
  await typeIn(12);
  await atRest(page.locator('#blitz-result-overlay.show'));
  // A tap at the very edge must not close the result either, since the reward is still to be
  // claimed.
  await page.touchscreen.tap(5, 830);
  await typeIn(12);
  // After the miss came 4 and 1 right answers, so the streak is 5. A 12 that had been taken as an
  // answer would have changed it.
  expect(await page.evaluate('gameStreak')).toBe(5);
  await page.getByRole('button', { name: 'CLAIM REWARD' }).tap({ timeout: 5000 });
  await page.locator('#mystery-overlay.show').waitFor();
  // The same typing at the chests must neither open one nor bring up the question about a rating.
  await typeIn(12);
  expect(await page.locator('.chest.opened, #rating-dialog').count()).toBe(0);
  await page.getByRole('button', { name: 'SKIP' }).tap();
  await page.locator('#rating-dialog').waitFor();
  await typeIn(12);
  // Going backwards with Tab has to stay within the dialog and land on one of its own buttons.
  await page.keyboard.press('Shift+Tab');
  expect(await page.evaluate('document.activeElement.textContent')).toBe("Don't ask again");
}, 90_000);

test.each([
  ['a small phone', SMALL],
  ['a phone on its side', LYING],
])(
  'a marathon of stories on %s leaves the sum uncovered, and its result is read on the map',
  async (_, size) => {
    // The mentor's card was dragged on a wider screen.
    const faults = await arrive({ size, store: { zq_mentor_pos: '{"left":400,"top":250}' } });
    await page.getByRole('button', { name: 'MARATHON' }).tap();
    // Each of the five stories is chosen and solved singly, because the sum that follows a right
    // answer need not be a story.
    for (let i = 0; i < 5; i++) {
      await tellStory();
      await solve(1);
    }
    await tellStory();
    await mentorSpeaks();
    // Three misses end the marathon, and the result must then count the 5 right answers and appear
    // once on the map.
    for (let i = 0; i < 3; i++) await miss();
    await page.locator('#screen-worldmap.active').waitFor();
    expect(await toast(/^MARATHON: 5 correct!/).count()).toBe(1);
    expect(await faults()).toEqual([]);
  },
  60_000,
);

test('at leisure sage, mentor and achievement keep off the sum, and the mentor gives the sage his place', async () => {
  // A first visit would bring the question about a rating, and the mentor waits for that.
  const store = { zq_visited_division: '1' };
  const faults = await arrive({ size: SMALL, store }, 'division', 'divide');
  await page.evaluate(`enterWorld('division')`);
  await mentorSpeaks();
  // The miss brings the sage while the mentor is still speaking, so the two meet.
  await miss();
  await page.locator('#advisor-box').waitFor();
  await atRest(page.locator('#advisor-box'));
  expect(await page.locator('#mentor-popup[style*="auto"]').count()).toBe(0);
  await page.evaluate(`showAchievementToast({ icon: '🐲', name: 'Dragon Tamer', reward: 500 })`);
  // The faults are read only after the achievement has gone, so that its whole stay is covered.
  await page.locator('#achievement-toast.show').waitFor({ state: 'detached' });
  expect(await faults()).toEqual([]);
});
