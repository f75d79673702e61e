/*
 * Plays the tile island in a browser by touch, mouse and keyboard, and checks what is shown and
 * what is left in localStorage. Each test opens a device whose tabs share one store, which lets
 * two windows of the same island compete over a save. Actions go through the screen where the
 * press itself matters, and through askWorld where only the state is needed. Failed requests and
 * uncaught errors gather in troubles, which the longer playing tests expect to stay empty.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { atRest, DESKTOP, TestGame, tapTwice, type Visit } from './game';
import {
  askWorld,
  ISLAND_PAGE,
  ISLAND_SAVE,
  islandReady,
  SETTLED_ISLAND,
  screenPointOf,
} from './tile-island';

let game: TestGame;
beforeAll(async () => {
  game = await TestGame.start();
});
afterAll(() => game.close());

/**
 * Both listeners hang on the device and not on a tab, and are set before the first tab opens, so
 * they cover its loading and later tabs too. A visit can override sparePaint, since it is spread
 * last.
 */
async function openIsland(visit: Visit = {}) {
  const device = await game.device({ sparePaint: true, ...visit });
  const troubles: string[] = [];
  device.on('response', answer => answer.status() >= 400 && troubles.push(answer.url()));
  device.on('weberror', thrown => troubles.push(thrown.error().message));
  // A further tab of the same device shares its localStorage, as a second window of the same
  // browser would.
  const openTab = async () => {
    const page = await device.newPage();
    await page.goto(`${game.address}/play/${ISLAND_PAGE}`);
    await islandReady(page);
    return page;
  };
  return { page: await openTab(), openTab, troubles };
}

/**
 * This waits until a matching element is visible and fails by timeout, so it needs no expect
 * around it.
 */
const shows = (page: Page, selector: string, text: string | RegExp) =>
  page.locator(selector).filter({ hasText: text }).waitFor();
const tapTile = async (page: Page, x: number, y: number) =>
  page.touchscreen.tap(...(await screenPointOf(page, x, y)));
/**
 * Gives the raw text of a save, or null if the key does not exist.
 */
const stored = (page: Page, key: string) => page.evaluate(name => localStorage.getItem(name), key);

test('a child builds a farm by touch, solves its mission, upgrades it and comes back to it', async () => {
  // The main game's save is cut off in the middle. The island must start in spite of it and, as is
  // checked near the end, leave the text as it was.
  const { page, troubles } = await openIsland({ touch: true, store: { imperial_v3: '{broken' } });
  await page.tap('#nav-build');
  await page.tap('.card[data-id=market]');
  await shows(page, '#toast', '🔒 Learn Multiplication to unlock the Market');
  // STUDY lies under this card.
  const card = await atRest(page.locator('.card[data-id=townhall]'));
  // The second tap falls where the card has just been. If it went through to the button below, the
  // page would leave the island instead of showing the placing bar.
  await tapTwice(page, card.x + card.width / 2, card.y + card.height - 20);
  await shows(page, '#placebar', 'Town Hall');
  await page.tap('#nav-build');
  await page.tap('.card[data-id=farm]');
  await tapTile(page, 32, 33);
  await shows(page, '#toast', 'Can’t build there');
  // The first tap places the farm and the second hits the new site. It must neither build again
  // nor open the page of the unfinished building.
  await tapTwice(page, ...(await screenPointOf(page, 34, 32)));
  await shows(page, '#r-builders', '0/1');
  expect(await page.isVisible('#buildingpage')).toBe(false);
  expect(await page.textContent('#r-gold')).toBe('460');

  // Out of the way, since a tap near somebody goes to them.
  await page.evaluate(`ZQWorld.assignVillager('v1', 'explore'), ZQWorld.devTick(150)`);
  // On the roof, which lies over a tile behind the farm's own.
  await expect
    .poll(async () => tapTile(page, 33, 31).then(() => page.isVisible('#buildingpage')), {
      timeout: 15_000,
    })
    .toBe(true);
  await page.tap('.mission[data-id=farm_area]');
  // The feedback must start hidden, or the message awaited next could be an old one.
  expect(await page.isVisible('#mm-feedback')).toBe(false);
  await page.tap('#mm-submit');
  await shows(page, '#mm-feedback', 'Type your answer first.');
  // The bold parts of the story are its two lengths, so the expected area can be worked out
  // although the numbers vary.
  const [width, height] = (await page.locator('#mm-story b').allTextContents()).map(Number);
  await page.fill('#mm-input', '1');
  await page.tap('#mm-submit');
  await shows(page, '#mm-feedback.bad', `${width} × ${height}`);
  // The wrong 1 is not cleared by the test. For 4 × 6 the field has to end up as 24 and not as
  // 124, and it must still have the focus.
  await page.keyboard.type(String(width * height));
  await page.keyboard.down('Enter');
  // A second down without an up in between is a repeat, as from a key held too long. It must not
  // also dismiss the praise, which the next step still has to find.
  await page.keyboard.down('Enter');
  await page.keyboard.up('Enter');
  await shows(page, '#mm-feedback.good', `+${width * height} food · +3% production for 4 min.`);
  // Now that the key was let go, a new press does go on to the building's page.
  await page.keyboard.press('Enter');
  await shows(page, '#buildingpage', 'Mastery: 1 solved');
  await page.tap('#bp2-upgrade');
  await shows(page, '#buildingpage', 'Level 2');
  await page.tap('#bp2-close');

  // Finished after the last save of the game's own.
  await askWorld(page, 'devCompleteBuilds()');
  expect(await stored(page, 'imperial_v3')).toBe('{broken');
  expect(troubles).toEqual([]);
  // Leaving for another page and going back makes the island start anew from its save, so the
  // upgrade must have been saved on the way out.
  await page.tap('#nav-quests');
  await page.waitForURL(/index\.html$/);
  await page.goBack();
  await islandReady(page);
  // The uid carries the tile that was tapped, and an array matches only at equal length, so a
  // second farm from the double tap would fail here.
  expect(await askWorld(page, 'getBuildings()')).toMatchObject([{ uid: 'farm_0_34x32', level: 2 }]);
  expect(await askWorld(page, 'getVillagers()')).toMatchObject([
    { role: 'hero' },
    { role: 'farmer' },
  ]);
  await page.context().close();
}, 120_000);

test('the mouse drags, zooms and places where the ghost last stood; a name stays text', async () => {
  // Were this name put in as markup, it would become an image element: the heading would lose its
  // text, and the failed load of x would show up in troubles.
  const name = '<img src=x onerror=alert(1)>';
  const store = { imperial_v3: JSON.stringify({ name, totalCorrect: 65 }) };
  const { page, troubles } = await openIsland({ size: DESKTOP, store });
  await page.click('#nav-build');
  await page.click('.card[data-id=market]');

  // The same tile is located before and after the drag, so the difference is the distance the map
  // has moved.
  const [x, y] = await screenPointOf(page, 33, 29);
  await page.mouse.move(700, 400);
  await page.mouse.down();
  await page.mouse.move(700, 30, { steps: 3 });
  await page.mouse.up();
  // The button is up by now, so this movement must not count. From 400 to 30 the map moves by -370
  // and not at all sideways.
  await page.mouse.move(300, 500, { steps: 3 });
  const [draggedX, draggedY] = await screenPointOf(page, 33, 29);
  expect([draggedX - x, draggedY - y].map(Math.round)).toEqual([0, -370]);
  await page.mouse.wheel(0, 100);
  // The zoom is polled until it is within 0.001 of its goal, since the next point on the screen is
  // computed from it.
  await page.waitForFunction('Math.abs(_zqGame.scene.scenes[0].cameras.main.zoom - 0.47) < 0.001');

  await page.mouse.move(...(await screenPointOf(page, 33, 29)));
  await shows(page, '#place-lbl', /Market · 🪙 60\s+·\s+\+\d+ 🪙\/min \(road trade\)$/);
  // On its way to this button the mouse leaves the tile. The market must still stand at 33, 29,
  // where the ghost was before.
  await page.click('#p-place');
  expect(await askWorld(page, 'getBuildings()')).toMatchObject([{ uid: 'market_0_33x29' }]);

  await askWorld(page, `selectVillager('v1')`);
  expect(await page.textContent('#villagercard h2')).toBe(name);
  await page.click('[data-task=rest]');
  await shows(page, '#villagercard .on', 'Rest');
  await page.keyboard.press('Escape');
  await page.click('#nav-villagers');
  // The 65 comes from totalCorrect in the store above, so the main game's progress is read here.
  await shows(page, '#builderpanel', 'Unlocks at 150 correct answers (65/150)');
  expect(troubles).toEqual([]);
  await page.context().close();
});

/** In a test every page believes that it has the focus. */
async function lookAway(page: Page): Promise<void> {
  const script = 'document.hasFocus = () => false';
  // The init script takes effect at the next load only, so the same line is also run in the
  // document that is already open.
  await page.addInitScript(script);
  await page.evaluate(script);
}
/**
 * The wait for load is set up together with the focus event, because the page may reload at once.
 * After that reload the init script from lookAway runs again.
 */
const comeBack = (page: Page) =>
  Promise.all([
    page.waitForEvent('load'),
    page.evaluate("document.hasFocus = () => true, dispatchEvent(new Event('focus'))"),
  ]);

test('a window that is left open beside another does not undo what is played there, and takes it up', async () => {
  const { page: idle, openTab } = await openIsland({ store: SETTLED_ISLAND });
  // The first window gives up the focus before the second opens, so that they do not both pass for
  // the one being played in.
  await lookAway(idle);
  const page = await openTab();
  await askWorld(page, `upgradeBuilding('townhall_0')`);
  // Read through the idle window, which sees the same store as the one that writes.
  const savedIsland = async () => JSON.parse((await stored(idle, ISLAND_SAVE)) ?? '');
  await expect.poll(savedIsland).toMatchObject({ placed: { 0: { level: 2 } } });
  // Its people go on exploring, and it is closed last.
  await askWorld(idle, 'debugRevealMap()');
  // The two events stand for putting the window away and taking it up again, without a real
  // navigation. They give the idle window its occasion to save.
  await idle.evaluate("dispatchEvent(new Event('pagehide')), dispatchEvent(new Event('pageshow'))");
  const { placed, discovered } = await savedIsland();
  // Had the idle window written its own state, the upgrade to level 2 would be lost and its
  // revealed map would be in the save.
  expect([placed[0].level, discovered.length < 4096]).toEqual([2, true]);

  // The focus passes from one window to the other, so the playing window lets go before the idle
  // one comes back.
  await lookAway(page);
  await comeBack(idle);
  await islandReady(idle);
  expect(await askWorld(idle, 'getBuildings()[0].level')).toBe(2);
  await page.context().close();
}, 120_000);

test('a deleted island stays deleted, also beside a window that had not saved yet', async () => {
  const { page: idle, openTab } = await openIsland();
  await lookAway(idle);
  const page = await openTab();
  await askWorld(page, `devBuild('farm')`);
  // A plain text file of the same origin still reaches the store but runs no game, so nothing in
  // this tab can write the island again after the clearing.
  await page.goto(`${game.address}/play/licences.txt`);
  await expect.poll(() => stored(idle, ISLAND_SAVE)).toContain('farm');
  await page.evaluate('localStorage.clear()');
  await expect.poll(() => stored(idle, ISLAND_SAVE)).toBe(null);
  // The idle window now has something unsaved. Its save at pagehide must not bring the deleted
  // island back.
  await askWorld(idle, 'debugRevealMap()');
  await idle.evaluate("dispatchEvent(new Event('pagehide')), dispatchEvent(new Event('pageshow'))");
  expect(await stored(idle, ISLAND_SAVE)).toBe(null);
  await page.context().close();
}, 120_000);

test('a blocked engine is reported', async () => {
  const page = await (await game.device()).newPage();
  await page.route('**/js/phaser.js', route => route.abort());
  // The page is opened by hand and not through openIsland, which would wait for ZQWorld.
  await page.goto(`${game.address}/play/${ISLAND_PAGE}`);
  const report = await page.locator('#err:visible').textContent();
  expect(report).toContain('Could not load the game engine (js/phaser.js).');
  expect(report).toContain('Game engine (Phaser) failed to load.');
  expect(report).not.toContain('ERR:');
  await page.context().close();
});
