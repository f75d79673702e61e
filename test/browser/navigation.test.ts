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

test('a mouse on the upper edge of a button presses it, though it sinks', async () => {
  const flashcards = page.getByRole('button', { name: 'FLASHCARDS' });
  await flashcards.hover({ position: { x: 40, y: 1 } });
  await page.mouse.down();
  await atRest(flashcards);
  await page.mouse.up();
  expect(await activeScreen()).toBe('screen-flashcards');
});

test('a mouse on the lower edge of a card presses it, though it rises', async () => {
  const plains = page.locator('.world-card').first();
  const { height } = await atRest(plains);
  await plains.hover({ position: { x: 90, y: height - 1 } });
  await atRest(plains);
  await page.mouse.down();
  await page.mouse.up();
  expect(await activeScreen()).toBe('screen-game');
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

/** All that can lie over a screen, and how it opens. */
const LAYERS = {
  'the choice of a mentor': 'Mentor.showIntro()',
  'the empire teaser': 'EmpireTeaser.show()',
  'the daily puzzle': 'showDailyPuzzle()',
  'the streak calendar': 'showDailyBonusCalendar(9, 0)',
  'the result of a blitz': 'startBlitz(), endBlitz()',
  'the result of a boss battle': 'startBossBattle(), endBoss(true)',
  'the result of the daily challenge': 'startRoyalDecree(), endDecree()',
  'an offer': '_showRewardedOfferModal({})',
  'the question for a review': 'showReviewPrompt()',
  'the question for a rating': `takeTurn = (_, ask) => ask(), Social.maybePromptRating('streak10')`,
  'the share sheet': `_showShareFallback('', '')`,
  'the player code': '_showPlayerCodeIntro()',
  'a restore by code': 'showRestoreScreen()',
  'a new sign-in': 'askToSignIn()',
  'the deletion of the account': 'confirmDeleteAccount()',
  'the feedback sheet': `openFeedback('bug')`,
  'the form for a class': 'openClassJoin()',
  'the form for parents': 'openParentLink()',
  'the parent view': `state.parentLinkedCode = 'SKY8234', openParentDashboard()`,
  "an operator's sheet": `adminCustomAction('key')`,
  'the note on the early version': '_showEarlyAccessNotice()',
  'the question before leaving': '_confirmExit()',
};

/** What a tap in the middle would reach: the page, or something that lies over it. */
async function onTop(): Promise<string> {
  // A card that has come unasked lets the first presses pass.
  await atRest(page.locator('body'));
  return page.evaluate<string>(`{
    let part = document.elementFromPoint(innerWidth / 2, innerHeight / 2);
    while (part.parentElement !== document.body) part = part.parentElement;
    part.id || part.innerText;
  }`);
}

test('the back button closes what lies on top, and nothing behind it', async () => {
  for (const [name, open] of Object.entries(LAYERS)) {
    await page.evaluate(`showSettings(), ${open}`);
    const closed = new Set<string>();
    for (let presses = 0; presses < 2; presses++) {
      closed.add(await onTop());
      await goBack();
    }
    expect([name, closed.size, await onTop()]).toEqual([name, 2, 'app']);
  }

  // These would cost a streak or a prize, so they wait for an answer.
  for (const [open, id, refusal] of [
    ['showMysteryChest()', 'mystery-overlay', 'SKIP'],
    ['showSettings(), _showStreakRecoveryOffer(9)', 'streak-recovery-modal', 'Let it reset'],
  ] as const) {
    await page.evaluate(open);
    await goBack();
    await goBack();
    expect(await onTop()).toBe(id);
    await page.locator(`#${id}`).getByText(refusal).click();
    expect(await onTop()).not.toBe(id);
  }
}, 90_000);

test('in the city the back button first puts away the palette and the building in hand', async () => {
  await page.evaluate(`localStorage.setItem('early_access_shown_v', APP_VERSION_NAME)`);
  const open = () => page.locator('#empire-palette.open, #empire-place-hint:not(.hidden)').count();
  // The map, which comes with the screen, closes nothing that a quick finger has opened.
  await page.evaluate("$('empire-btn-wm').click(), $('empire-build-btn').click()");
  await page.locator('#empire-iso-canvas').waitFor();
  expect(await open()).toBe(1);
  await goBack();
  expect([await open(), await activeScreen()]).toEqual([0, 'screen-empire']);
  await page.evaluate(`startEmpirePlacement('cottage')`);
  expect(await open()).toBe(1);
  await goBack();
  expect([await open(), await activeScreen()]).toEqual([0, 'screen-empire']);
  await goBack();
  expect(await activeScreen()).toBe('screen-worldmap');
});

test('the 3D world lies over the game and hands back its coins, however soon', async () => {
  await page.route(/prototype_3d_empire/, () => {});
  await page.locator('#nav-empire').click();
  await goBack();
  expect(await page.getByRole('alertdialog').count()).toBe(0);
  await page.getByText('ONE MOMENT').waitFor();
  await goBack();
  expect(await page.locator('#empire3d-overlay').isVisible()).toBe(false);
  await page.unroute(/prototype_3d_empire/);

  // So soon that the engine is still on its way.
  await page.route(/start-world/, () => {});
  await page.locator('#nav-empire').click();
  await page.frameLocator('#empire3d-frame').locator('#btn-study').waitFor();
  await page.frame({ url: /prototype_3d_empire/ })?.waitForLoadState('domcontentloaded');
  // In the same moment as a tap on the tab, which the game would otherwise ignore.
  const met = await page.evaluate(() => {
    const frame = document.querySelector<HTMLIFrameElement>('#empire3d-frame');
    document.getElementById('nav-empire')?.click();
    localStorage.setItem('zq_shared_coins', '3000.6');
    const study = frame?.contentDocument?.getElementById('btn-study');
    const { left, top } = study!.getBoundingClientRect();
    study!.click();
    return document.elementFromPoint(left + 20, top + 20)?.className;
  });
  // The second half of a double tap would open the settings.
  expect(met).toBe('tap-shield');
  expect(await page.locator('#empire3d-overlay').isVisible()).toBe(false);
  expect(await page.evaluate('[_e3dActive, state.money]')).toEqual([false, 3001]);
  expect(await page.locator('#tb-coins').textContent()).toBe('3K');

  await page.evaluate(`openEmpire3D(), localStorage.setItem('zq_shared_coins', '40')`);
  await goBack();
  expect(await page.locator('#empire3d-overlay').isVisible()).toBe(false);
  expect(await page.evaluate('[_e3dActive, state.money]')).toEqual([false, 40]);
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
