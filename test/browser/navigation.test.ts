import type { Page } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { PLAYERS } from '../../tools/look/players';
import { firstScreen, TestGame } from './game';

let game: TestGame;
let page: Page;
beforeAll(async () => {
  game = await TestGame.start();
});
afterAll(() => game.close());
beforeEach(async () => {
  page = await game.visit({ player: PLAYERS.middle, sparePaint: true });
  await firstScreen(page);
});

const activeScreen = () => page.locator('.screen.active').getAttribute('id');
const currentTab = () => page.locator('.ruv-nav-btn[aria-current]').allTextContents();

/** Longer than the game ignores further taps and presses. */
const settle = () => page.waitForTimeout(310);

async function goBack(): Promise<void> {
  await page.evaluate('handleBackButton()');
  await settle();
}

async function tapTab(name: string): Promise<void> {
  await page.locator('#ruv-bottom-nav').getByText(name).click();
  await settle();
}

test('tabs lead to their screens, and the shop back to where it was opened', async () => {
  await tapTab('QUESTS');
  expect(await currentTab()).toEqual(['QUESTS']);
  await page.getByText('QUEST MODES').scrollIntoViewIfNeeded();
  await tapTab('RULER');
  expect([await activeScreen(), await currentTab()]).toEqual(['screen-stats', ['RULER']]);

  await goBack();
  await page.getByRole('button', { name: 'Grass Plains' }).click();
  expect(await activeScreen()).toBe('screen-game');
  expect(await page.locator('#ruv-bottom-nav').isVisible()).toBe(false);
  await page.locator('#open-shop-btn').click();
  await goBack();
  expect(await activeScreen()).toBe('screen-game');
  await goBack();
  await tapTab('SHOP');
  await goBack();
  expect(await activeScreen()).toBe('screen-worldmap');
});

test('the back button asks before it leaves the game, and breaks off a running blitz without pay', async () => {
  await goBack();
  const dialog = page.getByRole('alertdialog');
  expect(await dialog.innerText()).toContain('LEAVE THE EMPIRE?');
  await page.keyboard.press('Escape');
  expect(await dialog.count()).toBe(0);

  await page.getByText('SPEED BLITZ').click();
  expect(await page.locator('#blitz-bar').isVisible()).toBe(true);
  await page.evaluate('blitzData.score = 99');
  await goBack();
  expect(await activeScreen()).toBe('screen-worldmap');
  expect(await page.evaluate('[blitzActive, state.blitzHighScore, state.money]')).toEqual([
    false,
    PLAYERS.middle.state.blitzHighScore,
    PLAYERS.middle.state.money,
  ]);
});

test('the 3D world lies over the game and hands back its coins, however soon', async () => {
  // So soon that the engine is still on its way.
  await page.route(/start-world/, () => {});
  await page.locator('#nav-empire').click();
  await page.frameLocator('#empire3d-frame').locator('#btn-study').waitFor();
  await page.frame({ url: /prototype_3d_empire/ })?.waitForLoadState('domcontentloaded');
  // In the same moment as a tap on the tab, which the game would otherwise ignore.
  await page.evaluate(() => {
    const frame = document.querySelector<HTMLIFrameElement>('#empire3d-frame');
    document.getElementById('nav-empire')?.click();
    localStorage.setItem('zq_shared_coins', '3000.6');
    frame?.contentDocument?.getElementById('btn-study')?.click();
  });
  expect(await page.locator('#empire3d-overlay').isVisible()).toBe(false);
  expect(await page.evaluate('[_e3dActive, state.money]')).toEqual([false, 3001]);
  expect(await page.locator('#tb-coins').textContent()).toBe('3K');
});

test('a page that is held up by its own work has frozen, one that waits below a system question has not', async () => {
  const freezes = () => page.evaluate('localStorage.zq_anr_count');
  const nextBeat = () => page.waitForTimeout(2100);
  await page.evaluate('localStorage.removeItem("zq_anr_count")');
  page.once('dialog', async question => {
    await page.waitForTimeout(5200);
    await question.dismiss();
  });
  await page.evaluate('logoutPlayer()');
  await nextBeat();
  expect(await freezes()).toBeUndefined();

  await page.evaluate(`new Promise(done => setTimeout(() => {
    const end = Date.now() + 5200;
    while (Date.now() < end);
    done();
  }))`);
  await nextBeat();
  expect(await freezes()).toBe('1');
});
