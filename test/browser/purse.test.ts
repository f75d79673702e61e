/** No coin and no kingdom is lost on any road between the main view and the 3D world. */
import type { Frame, Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import { PLAYERS } from '../../tools/look/players';
import { fillStore, firstScreen, handRests, TestGame } from './game';

/**
 * The kingdom is stored under this key, apart from the coins that both views share under
 * zq_shared_coins.
 */
const SAVE_KEY = 'zq_adv_save_v2';
const COTTAGE = { id: 'cottage', x: -21, z: 23, ry: 1.571, level: 2 };
/** Wells earn nothing, so every coin can be accounted for. */
const WELL = { id: 'well', x: 15, z: 25, ry: 0, level: 1 };
/**
 * What the step from level 1 to 2 costs: a purse of 900 is left with 764.
 */
const WELL_UPGRADE = 136;

/**
 * The 77 gold in the save is not the amount any test expects. If it showed up, the save would have
 * won over the player's coins.
 */
const kingdom = (...buildings: object[]) =>
  JSON.stringify({ v: 2, RES: { gold: 77, wood: 3 }, questIdx: 9, buildings, walls: [[-16, 9]] });

let game: TestGame;
let page: Page;
beforeAll(async () => {
  game = await TestGame.start();
});
// Closes the whole device with all its tabs, so the next test starts with an empty store.
afterEach(() => page.context().close());
afterAll(() => game.close());

/**
 * Gives each device a player code of its own, PUR1000, PUR1001 and so on, because the tests share
 * one server.
 */
let players = 0;

/**
 * Prepares the device but loads nothing yet, so a test can still change the page's clock. Without
 * a save the key is left out of the store altogether, as for a player who has never been in the
 * world.
 */
async function deviceWith(money: number, save?: string): Promise<void> {
  const state = { ...PLAYERS.middle.state, money, playerCode: `PUR${1000 + players++}` };
  const device = await game.device({
    player: { ...PLAYERS.middle, state },
    store: { hasSeenIntro: 'true', zq_coach_v1: '1', ...(save && { [SAVE_KEY]: save }) },
    sparePaint: true,
    spareShaders: true,
    reducedMotion: true,
  });
  page = await device.newPage();
}

async function startWith(money: number, save?: string): Promise<void> {
  await deviceWith(money, save);
  await page.goto(`${game.address}/play/`);
}

/**
 * Belongs to the same device, so it shares localStorage with the first tab, as two windows of one
 * browser do.
 */
async function secondTab(): Promise<Page> {
  const tab = await page.context().newPage();
  await tab.goto(`${game.address}/play/`);
  return tab;
}

/**
 * Each try first looks whether the overlay is visible and clicks only if it is not. A click yields
 * no true, so the poll goes round once more. The result is ready for calls to __adv, but a saved
 * kingdom may still be loading, for which restored waits.
 */
async function enter(tab = page): Promise<Frame> {
  await firstScreen(tab);
  const overlay = tab.locator('#empire3d-overlay');
  // The tabs ignore a tap that follows another at once.
  await expect
    .poll(async () => (await overlay.isVisible()) || tab.locator('#nav-empire').click())
    .toBe(true);
  const world = (await (await tab.$('#empire3d-frame'))!.contentFrame())!;
  await world.waitForFunction('window.__adv');
  return world;
}

const restored = (world: Frame) => world.waitForFunction('window.__upgrades?.list.length > 0');
const study = (world: Frame) => world.locator('#btn-study').click();
const coins = (tab = page) => tab.evaluate<number>('state.money');
const gold = async (world: Frame) => Number(await world.locator('#r-gold').textContent());
const stored = (key: string) => page.evaluate(name => localStorage.getItem(name), key);
const savedKingdom = async () => JSON.parse((await stored(SAVE_KEY)) ?? 'null');

/**
 * Works on the first building in the list, so the kingdom must hold the well at level 1 and enough
 * coins must be there.
 */
async function upgradeWell(world: Frame): Promise<void> {
  await restored(world);
  await world.evaluate('__upgrades.open(__upgrades.list[0])');
  await world.getByText('UPGRADE').click();
  await world.locator('#bld-upgrade .close').click();
}

test('more coins than the treasury holds survive a first and a second visit, and a new day and a reload inside the world', async () => {
  await startWith(20_000, kingdom(WELL));
  let world = await enter();
  expect(await gold(world)).toBe(20_000);
  await upgradeWell(world);
  await world.evaluate('__econ.grantGold(50)');
  await study(world);
  // The 50 granted coins add nothing, because the purse already holds more than the treasury can:
  // 20,000 − 136 = 19,864.
  expect(await coins()).toBe(20_000 - WELL_UPGRADE);

  await page.evaluate('state.money = 640, saveState()');
  world = await enter();
  // The main view has spent coins since, so its 640 must replace what the world still remembers.
  await expect.poll(() => gold(world)).toBe(640);
  await world.evaluate('__econ.grantGold(7)');
  // The app wakes up in the world on another day, and the day's bonus is paid.
  await page.evaluate(`
    Date = class extends Date {
      constructor(...time) { super(...(time.length > 0 ? time : [Date.now() + 86_400_000])); }
    };
    document.dispatchEvent(new Event('visibilitychange'));
  `);
  const pooled = async () => Number(await stored('zq_shared_coins'));
  // 640 and the 7 just won make 647, so anything above includes the bonus. Its size is read
  // instead of fixed, and the same sum must then survive the reload and the next visit.
  await expect.poll(pooled).toBeGreaterThan(647);
  const withBonus = await pooled();
  await expect.poll(() => gold(world)).toBe(withBonus);
  await page.reload();
  await firstScreen(page);
  expect(await coins()).toBe(withBonus);

  world = await enter();
  await restored(world);
  expect(
    await world.evaluate('[__adv.RES.gold, __upgrades.list[0].level, __adv.state.questIdx]'),
  ).toEqual([withBonus, 2, 9]);
});

test('a device that is put aside inside the world hands over what was just won there', async () => {
  await startWith(500, kingdom(WELL));
  const world = await enter();
  await restored(world);
  // The wait begins before the coins are granted, as the request may leave at once. It looks for
  // 500 + 50 and takes requests without a body as empty.
  const sent = page.waitForRequest(
    request => JSON.parse(request.postData() || '{}').state?.money === 550,
  );
  // Granting and hiding happen in one go, so no timer of the world can hand the coins over in
  // between. The main view hears of the hiding before the world does.
  await page.evaluate(() => {
    const world = document.querySelector<HTMLIFrameElement>('#empire3d-frame')!.contentWindow!;
    (world as unknown as { __econ: { grantGold(coins: number): void } }).__econ.grantGold(50);
    for (const { document } of [window, world]) {
      Object.defineProperty(document, 'hidden', { value: true });
      document.dispatchEvent(new Event('visibilitychange'));
    }
  });
  await sent;
});

test('a visit of one moment changes nothing, and the hidden world earns nothing', async () => {
  // The clock has to be installed before the page loads, so startWith, which loads at once, does
  // not fit here.
  await deviceWith(500, kingdom(COTTAGE));
  await page.clock.install();
  await page.goto(`${game.address}/play/`);
  await firstScreen(page);
  await page.clock.pauseAt(Date.now() + 60_000);
  await page.locator('#nav-empire').click();
  const world = (await (await page.$('#empire3d-frame'))!.contentFrame())!;
  // The frame may still be loading, when evaluating in it can fail. That counts as not ready yet.
  await expect
    .poll(() => world.evaluate('!!window.__adv').catch(() => false), { timeout: 30_000 })
    .toBe(true);
  // Leaves the world while the clock stands still. Afterwards the save must be the same text to
  // the letter, not just an equal kingdom.
  await world.evaluate(
    'dispatchEvent(new Event("pagehide")), document.getElementById("btn-study").click()',
  );
  expect([await coins(), await stored(SAVE_KEY)]).toEqual([500, kingdom(COTTAGE)]);

  await page.evaluate('state.money = 512, saveState()');
  await page.clock.fastForward(3000);
  await page.clock.fastForward(20_000);
  // At 16 gold a minute the 23 seconds would be worth about 6 coins, yet the 512 set in the main
  // view must stand.
  expect(await world.evaluate('__adv.econ()')).toMatchObject({
    gold: 512,
    goldPerMin: 16,
    maxGold: 1600,
  });
  expect(await stored('zq_shared_coins')).toBe('512');
});

test('a kingdom that is in sight in two windows pays its income once', async () => {
  await startWith(500, kingdom(COTTAGE));
  const tab = await secondTab();
  for (const each of [page, tab]) await restored(await enter(each));
  const pooled = async () => Number(await stored('zq_shared_coins'));
  const risesTo = (coins: number) => expect.poll(pooled).toBeGreaterThanOrEqual(coins);
  const before = await pooled();
  // Waiting for one payment first makes the measured time start at a payment and not somewhere
  // between two.
  await risesTo(before + 1);
  const firstAt = Date.now();
  // One coin comes every five seconds.
  await risesTo(before + 3);
  // At that pace one payer needs about 10 seconds for the two further coins and two payers about
  // 5, so the limit lies between.
  expect(Date.now() - firstAt).toBeGreaterThan(7500);
});

test('the opening gold is given once, and neither the back button nor a sleeping tab costs a coin', async () => {
  await startWith(30);
  let world = await enter();
  // Without a save the world opens with 200 gold, not with the 30 from the purse.
  expect(await gold(world)).toBe(200);
  await world.evaluate('__adv.gold(45)');
  await page.evaluate('handleBackButton(), saveState()');
  await page.reload();
  await firstScreen(page);
  expect(await coins()).toBe(45);

  // A page that sleeps is not told what the world of another tab wins.
  await page.evaluate(`localStorage.zq_shared_coins = 60,
    document.dispatchEvent(new Event('visibilitychange', { bubbles: true }))`);
  world = await enter();
  // Neither the 45 this page remembers nor a second opening gift of 200 may take the place of the
  // stored 60.
  expect(await gold(world)).toBe(60);
});

test('a tab left behind overwrites neither kingdom nor coins; a logout takes the coins along and leaves the kingdom', async () => {
  await startWith(900, kingdom(WELL));
  const behind = await enter();
  await restored(behind);
  await study(behind);

  const tab = await secondTab();
  await upgradeWell(await enter(tab));
  await tab.close();
  // This world still holds the well at level 1. Being told to close must not make it write that
  // over the other tab's upgrade.
  await behind.evaluate('dispatchEvent(new Event("pagehide"))');
  expect((await savedKingdom()).buildings).toEqual([{ ...WELL, level: 2 }]);

  await page.locator('#nav-empire').click();
  // The frame was only hidden, so it has to take over the newer kingdom when it is shown again.
  await behind.waitForFunction('window.__upgrades?.list[0]?.level === 2');
  await study(behind);
  expect(await coins()).toBe(900 - WELL_UPGRADE);

  const code = await page.evaluate('state.playerCode');
  page.on('dialog', dialog => dialog.accept());
  await page.locator('.ruv-topbar-icon').click();
  // The wait for the load starts together with the click, or a quick reload could be missed.
  await Promise.all([page.waitForEvent('load'), page.getByText('LOG OUT / SWITCH PLAYER').click()]);
  expect((await savedKingdom()).buildings).toEqual([{ ...WELL, level: 2 }]);

  // Asks the server by the old player's code, since the device itself no longer shows these coins.
  const parked = await page.request.get(
    `${game.address}/api/sync.php?action=restore_code&code=${code}&secret=calcarion_01`,
  );
  expect((await parked.json()).state.money).toBe(900 - WELL_UPGRADE);
  await page.locator('#name-input').fill('Tom');
  await page.locator('#start-btn').click();
  await page.reload();
  await firstScreen(page);
  // The new player must not inherit the 764 coins of the one before.
  expect(await coins()).toBeLessThan(200);
}, 120_000);

test('what a full store does not take is undone with its price, until there is room', async () => {
  await startWith(900, kingdom(WELL));
  let world = await enter();
  // Reads whichever world the variable holds at the time. During a reload the frame can be gone,
  // which gives null and lets a poll try again.
  const wellAndGold = () =>
    world.evaluate('[__upgrades.list[0].level, __adv.RES.gold]').catch(() => null);
  await restored(world);
  await fillStore(page);
  await upgradeWell(world);
  expect(await wellAndGold()).toEqual([2, 900 - WELL_UPGRADE]);
  await page.reload();
  world = await enter();
  // Building and price fall back together: level 1 with all 900 coins, not level 1 with 764.
  await expect.poll(wellAndGold).toEqual([1, 900]);

  // What it would have cost is spent in the main view.
  await upgradeWell(world);
  await study(world);
  await page.evaluate('state.money = 50, saveState()');
  await enter();
  // The undone upgrade must not pay back its 136 coins on top of the 50 that the main view has
  // left.
  await expect.poll(wellAndGold).toEqual([1, 50]);

  await world.evaluate('__adv.gold(500)');
  await upgradeWell(world);
  // Room is made only after the upgrade, so leaving the world has to store what did not fit
  // before: level 2 and 500 − 136 = 364 coins.
  await page.evaluate(
    `Object.keys(localStorage).forEach(key => key.startsWith('fill') && localStorage.removeItem(key))`,
  );
  await study(world);
  expect(await coins()).toBe(500 - WELL_UPGRADE);
  expect((await savedKingdom()).buildings).toEqual([{ ...WELL, level: 2 }]);
});

test('after a deletion no world brings anything back, neither hidden nor shown in another tab', async () => {
  await startWith(900, kingdom(WELL));
  const hidden = await enter();
  await restored(hidden);
  await study(hidden);
  const tab = await secondTab();
  await restored(await enter(tab));

  await page.locator('.ruv-topbar-icon').click();
  await page.getByText('DELETE MY ACCOUNT & DATA').click();
  await handRests(page);
  await page.getByText('DELETE FOREVER').click();
  // Both tabs must have reached the welcome screen before the store is read, so that a late write
  // by either world would be noticed.
  for (const each of [page, tab]) await each.locator('#screen-welcome.active').waitFor();
  expect(await stored(SAVE_KEY)).toBeNull();
  // A missing entry also counts as 0 here, because Number(null) is 0.
  expect(Number(await stored('zq_shared_coins'))).toBe(0);
});
