import type { Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import {
  ADVENTURE,
  challengeIsOpen,
  gatherByTaps,
  heroArrived,
  hurry,
  raiseByTaps,
  readAnswer,
  tapAnswer,
  textOf,
  wallet,
} from './adventure-player';
import { TestGame } from './game';
import { framesPass } from './world3d';

let game: TestGame;
let page: Page;
const errors: string[] = [];

beforeAll(async () => {
  game = await TestGame.start();
});
afterEach(() => expect(errors.splice(0)).toEqual([]));
afterAll(() => game.close());

async function enter(): Promise<void> {
  await page?.context().close();
  page = await game.visit(ADVENTURE);
  page.on('pageerror', error => errors.push(error.message));
  await heroArrived(page);
}

/** Loading the world takes longer than playing it, so the story starts over in the one that stands. */
async function startOver(): Promise<void> {
  if (!page) await enter();
  await beatIsOver();
  await page.evaluate(`__sectors.reset(); __mathMode('multiply'); __adv.jump(0);
    Object.assign(__adv.RES, { wood: 0, food: 0 });
    window.toasts = [];
    new MutationObserver(changes => toasts.push(...changes.map(change => change.addedNodes[0].data)))
      .observe(document.querySelector('#room-pop'), { childList: true })`);
}

/** All since the last asking: a worker's news may take the toast at any moment. */
const toasts = () => page.evaluate<string>(`toasts.splice(0).join('|')`);
const shows = (id: string, text: string) => page.locator(`#${id}`, { hasText: text }).waitFor();
const beatIsOver = () => page.locator('#cine').waitFor({ state: 'hidden' });

test('a new child is led from the first words to a raised Town Center, by taps alone', async () => {
  await enter();
  await hurry(page);
  await shows('advbanner', 'The Murk drained our home');
  await shows('coach', 'Tap the grass');
  expect(await page.locator('#sector-bar').isVisible()).toBe(false);

  await gatherByTaps(page);
  await beatIsOver();
  await shows('qc-now', 'Tap the ground to place it');
  const held = await raiseByTaps(page);
  await shows('cine-t1', 'A Settlement is Born');
  // A tap that missed the ring may have sent the hero to a tree, whose sum then hides the banner.
  await expect.poll(() => textOf(page, 'advbanner')).toContain('A family needs a roof');
  const left = { wood: held.wood! - 10, food: held.food! - 6 };
  expect(await wallet(page)).toMatchObject(left);
  await beatIsOver();
  await page.waitForFunction('__adv.cam().viewSize === 12');
  // Who has walked out of the new house stands there.
  const pose = () =>
    page.evaluate(`JSON.stringify(__adv.movers[0].grp.getObjectsByProperty('isBone', true)
      .map(({ quaternion }) => quaternion))`);
  const isStill = async () => {
    const before = await pose();
    await framesPass(page, 5);
    return before === (await pose());
  };
  await expect.poll(isStill).toBe(true);

  await page.reload();
  await shows('qc-heart', '1/5 restored');
  await shows('advbanner', 'A family needs a roof');
  expect(await wallet(page)).toMatchObject(left);
  expect(await page.evaluate('__enterables()')).toBe(1);
}, 180_000);

test('what each pad shows has the answer expected, by finger and by key, and a miss pays nothing', async () => {
  await startOver();
  // No region opens in between, and no quest is met.
  await page.evaluate('for (let i = 0; i < 4; i++) __sectorAdvance()');
  for (const op of ['multiply', 'divide', 'subtract', 'add', 'count']) {
    const open = () => page.evaluate(`__mathMode('${op}'), __adv.challenge('food')`);
    const before = await wallet(page);
    await open();
    const answer = await readAnswer(page);
    await tapAnswer(page, answer === 1 ? 2 : answer - 1);
    expect([await challengeIsOpen(page), await wallet(page)]).toEqual([true, before]);
    await tapAnswer(page, answer);
    const paid = await wallet(page);
    const loot = paid.food! - before.food!;
    expect(await toasts()).toContain(`+${loot} 🍓`);
    expect([paid.gold, paid.knowledge]).toEqual([before.gold! + loot, before.knowledge! + 1]);
    await page.evaluate(`__adv.answer(${answer})`);
    expect(await wallet(page)).toEqual(paid);

    for (let round = 0; round < 3; round++) {
      await open();
      // Outside a sum, X tears down the next house that is tapped.
      await page.keyboard.type(`x${await readAnswer(page)}\n`);
      expect(await challengeIsOpen(page), op).toBe(false);
      expect(await page.getAttribute('#demo-btn', 'aria-pressed')).toBe('false');
    }
  }
}, 90_000);

test('when one answer opens a region and fills the quest, the site is asked for after the beat', async () => {
  await startOver();
  await page.evaluate(`for (let i = 0; i < 4; i++) __sectors.master();
    __adv.give({ wood: 10, food: 5 });
    __adv.challenge('food')`);
  await tapAnswer(page, await readAnswer(page));
  await shows('cine-t1', 'The Harvest');
  expect((await toasts()).split('|')).toContainEqual(expect.stringMatching(/^\+\d 🍓$/));
  await page.touchscreen.tap(195, 420);
  expect(await toasts()).not.toMatch(/✗|✓ Placed/);
  await shows('advbanner', 'TAP THE GROUND');
  expect(await page.evaluate('localStorage.zq_sector_unlocked')).toBe('2');
  expect(await page.evaluate('__gates.states().map(gate => gate.solidInList)')).toEqual([
    false,
    true,
    true,
    true,
  ]);
}, 90_000);
