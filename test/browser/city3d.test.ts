/*
 * Plays the 3D city page by finger and mouse, from the first building to slow downloads, a second
 * window and a browser without WebGL. A test calls `openCity`, which puts a new page into `page`,
 * often with a city stored beforehand; the helpers act on whatever `page` holds at that moment.
 * Results are read from the page's text and from the save in localStorage, so most tests cover
 * what is shown as well as what is kept. Only the started game outlives a test.
 */
import type { Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import { BUILD_CATALOG } from '../../src/previews/city3d/buildings/catalogue';
import type { BuiltBuilding } from '../../src/previews/city3d/city';
import { CITY_KEY, VILLAGERS_KEY } from '../../src/previews/city3d/save/records';
import {
  CITY_PAGE,
  CITY_PLAN,
  chooseBuilding,
  cityStands,
  openBuilding,
  rowOf,
  storedCity,
  tapButton,
  tapWorld,
} from './city3d-player';
import { atRest, firstScreen, TestGame, type Visit } from './game';

let game: TestGame;
let page: Page;
beforeAll(async () => {
  game = await TestGame.start();
});
// Closes the whole context, and with it a second window that a test has opened there.
afterEach(() => page.context().close());
afterAll(() => game.close());

const WAIT = { timeout: 20_000 };

/** `prepare` runs before the page does. */
async function openCity(visit: Visit, prepare?: () => Promise<unknown>): Promise<void> {
  const device = await game.device({ ...CITY_PAGE, ...visit });
  page = await device.newPage();
  await prepare?.();
  // The page's address is put together here, so `prepare` can still set routes and init scripts
  // for the first load.
  await page.goto(`${game.address}/play/${visit.page ?? CITY_PAGE.page}${visit.query ?? ''}`);
}

/**
 * The default for `from` is looked up at each call, so it follows when a test puts another window
 * into `page`. A key that was never stored gives null.
 */
const stored = (key: string, from = page) =>
  from.evaluate(name => JSON.parse(localStorage.getItem(name) ?? 'null'), key);
/**
 * Gives the keys in the order of the save, and needs a save to be there.
 */
const builtKeys = async (from = page) =>
  (await stored(CITY_KEY, from)).built.map((built: BuiltBuilding) => built.key);
const gold = async () => Number(await page.locator('#y-gold').textContent());
const toast = (text: string) => page.locator('.toast', { hasText: text }).waitFor();

/** As if the page had lain in the background for so long. */
const skipSeconds = (seconds: number) =>
  page.evaluate(
    `{ const now = performance.now.bind(performance); performance.now = () => now() + ${seconds * 1000}; }`,
  );

test('a lone Town Hall grows by taps into a city of twenty, and nothing is missing on the way', async () => {
  const trouble: string[] = [];
  await openCity(
    { size: { width: 1200, height: 760 }, query: '?rank=5', reducedMotion: true },
    async () => {
      page.on('pageerror', error => trouble.push(error.message));
      page.on('response', response => {
        // Besides failed answers, a request that leaves the game's own address counts as trouble.
        if (response.status() >= 400 || !response.url().includes(game.address))
          trouble.push(response.url());
      });
    },
  );
  await toast('Welcome! Tap BUILD');
  expect(await gold()).toBe(100);

  for (const [i, { title }] of BUILD_CATALOG.entries()) {
    // The Workshop opens only after 300 have been earned, so the menu is first checked for saying
    // so, and then the clock jumps further than for the others.
    const isGated = title === 'Workshop';
    if (isGated) {
      await tapButton(page, 'BUILD');
      expect(await rowOf(page, title).textContent()).toContain('Township Era: earn 300');
      await page.keyboard.press('Escape');
    }
    // The first two buildings are paid from the 100 gold at the start. From the third on, the city
    // has to earn before it can buy.
    if (i > 1) {
      const before = await gold();
      await skipSeconds(isGated ? 400 : 90);
      await expect.poll(gold, { ...WAIT, interval: 20 }).toBeGreaterThan(before + 10);
    }
    // The plan is made row by row from the catalogue, so the same index gives this building's
    // place.
    await chooseBuilding(page, title, CITY_PLAN[i]!);
    await tapButton(page, 'PLACE');
  }
  const { built } = await stored(CITY_KEY);
  // A precision of -0.3 allows a difference of 10 ** 0.3 / 2, just under one unit, because a tap
  // does not hit a spot exactly.
  const near = (value: number) => expect.closeTo(value, -0.3);
  expect(built).toEqual(CITY_PLAN.map(plan => ({ ...plan, x: near(plan.x), z: near(plan.z) })));
  // The picture need not be in view, so it is enough that it has been put into the page.
  await page.locator('#bri-aether_tower img').waitFor({ state: 'attached' });
  expect(trouble).toEqual([]);
}, 180_000);

test('a ghost starts red, the latest choice wins, and PLACE asks for the price again', async () => {
  // The handler never answers, so the Farm's model stays on its way for the whole test and must
  // not hold up or replace the Market chosen after it.
  await openCity({}, () => page.route('**/bld_farm.glb', () => {}));
  await cityStands(page);
  for (const title of ['Farm', 'Market']) {
    await tapButton(page, 'BUILD');
    await rowOf(page, title).tap();
  }
  // Nothing has been pointed at yet, so this tap must have no effect; the empty list of buildings
  // below confirms it.
  await page.locator('#pb-confirm.disabled').tap();
  await tapWorld(page, { x: 20, z: 20 }, 'from above');
  await tapButton(page, 'ROTATE');
  // Hiring while the ghost waits spends gold that was there when the Market was chosen. With 50
  // left, PLACE has to refuse and build nothing.
  await page.evaluate('openRecruit()');
  await rowOf(page, 'Farmer').tap();
  await tapButton(page, 'PLACE');
  await toast('Not enough yet for the Market');
  expect([await gold(), await builtKeys()]).toEqual([50, []]);

  // Sending the Farmer away brings back enough gold. The ghost has outlived the refusal with its
  // place and its one quarter turn, so PLACE alone completes it.
  await page.evaluate('dismissVillager(0)');
  await tapButton(page, 'PLACE');
  expect((await stored(CITY_KEY)).built).toMatchObject([{ key: 'market', rot: Math.PI / 2 }]);
  // The view from before the first choice is back: the tap finds the building where it expects it.
  await openBuilding(page, { x: 20, z: 20 });
  expect(await page.locator('#bp-title').textContent()).toBe('Market');
});

test('without a connection the build menu says so, and a ghost that is there becomes a building at once', async () => {
  await openCity({ store: storedCity(1, 0) }, () =>
    page.route('**/bld_farm.glb', route => route.abort()),
  );
  await cityStands(page);
  await tapButton(page, 'BUILD');
  await rowOf(page, 'Farm').tap();
  await toast('Failed to load Farm — check connection');
  // A precision of -1 allows less than 5 either way, room for what the cottage earns meanwhile.
  // The Farm that failed to load has cost nothing.
  expect([await gold(), await builtKeys()]).toEqual([expect.closeTo(500, -1), ['cottage']]);

  await chooseBuilding(page, 'Market', { x: 20, z: 20 });
  // The ghost's model has already come. With all further models cut off, the building can only
  // stand if it is made from what the ghost has.
  await page.route('**/*.glb', route => route.abort());
  await tapButton(page, 'PLACE');
  await openBuilding(page, { x: 20, z: 20 });
  expect(await page.locator('#bp-title').textContent()).toBe('Market');
});

test('a mouse leads the ghost until it clicks, and a double click on PLACE does not reach what lies under it', async () => {
  await openCity({ store: storedCity(1, 0), size: { width: 1000, height: 600 }, touch: false });
  await cityStands(page);
  await page.getByRole('button', { name: 'BUILD' }).click();
  await rowOf(page, 'Farm').click();
  await page.locator('#pb-confirm.disabled').waitFor();
  // Moving alone has to bring the ghost to a valid spot and enable PLACE; the click afterwards
  // fixes it there.
  await page.mouse.move(500, 165);
  await page.locator('#pb-confirm:not(.disabled)').waitFor();
  await page.mouse.click(500, 165);

  const place = await atRest(page.locator('#pb-confirm'));
  // The way to the button leads across the land in six steps. A ghost that still followed the
  // mouse would not end up at the expected spot.
  await page.mouse.move(place.x + 20, place.y + 30, { steps: 6 });
  // The title serves as a marker: it changes if the second click gets through to the control under
  // PLACE.
  await page.evaluate('cycleHeroRank = () => (document.title = "next rank")');
  // Clocks for the events are handed in, so that a busy machine cannot make two clicks of the one.
  const input = await page.context().newCDPSession(page);
  const click = {
    x: place.x + 20,
    y: place.y + 30,
    button: 'left',
    clickCount: 1,
    timestamp: Date.now() / 1000,
  } as const;
  for (const type of ['mousePressed', 'mouseReleased', 'mousePressed', 'mouseReleased'] as const) {
    await input.send('Input.dispatchMouseEvent', { ...click, type });
  }
  // The cottage from the store comes first, the Farm second. The click at x = 500 was in the
  // middle of a page 1000 wide, where x and z are equal, hence -21 for both.
  const [, farm] = (await stored(CITY_KEY)).built;
  expect([Math.round(farm.x), Math.round(farm.z), await page.title()]).toEqual([
    -21,
    -21,
    'Calcarion — 3D Empire',
  ]);
});

test('studying pays, an old verdict does not close the next problem, and a reload loses nothing', async () => {
  const cottage = { x: 20, z: 20 };
  await openCity({ store: storedCity(3, 0), query: '?reset=1&lvl=2' });
  await cityStands(page);
  // The stored city has given way to a new one with 100 gold. `reset` has also left the address
  // while `lvl` stays, otherwise the reload below would wipe the city again.
  expect([await gold(), new URL(page.url()).search]).toEqual([100, '?lvl=2']);
  await chooseBuilding(page, 'Cottage', cottage);
  await tapButton(page, 'PLACE');
  await openBuilding(page, cottage);
  await page.locator('#bp-study').tap();

  // Runs as one script in the page, so that closing and reopening follow the verdict at once. The
  // wait of 1900 ms gives the first verdict's delayed closing time to strike; an answer that can
  // still be pressed shows that it spared the new problem.
  const stillOpen = await page.evaluate(`(async () => {
    document.querySelector('.math-opt').click();
    const verdict = document.getElementById('math-result').textContent;
    closeMath();
    openMathFromPanel();
    await new Promise(resolve => setTimeout(resolve, 1900));
    return [verdict, document.querySelector('.visible .math-opt:enabled') !== null];
  })()`);
  // The first option may be right or wrong, so either verdict will do, with 8 or 1 as its reward.
  expect(stillOpen).toEqual([
    expect.stringMatching(/Correct! +\+8 🥖|Answer: .*\+1 🥖 for trying/),
    true,
  ]);
  await page.locator('.math-opt').last().tap();
  await page.locator('#math-overlay').waitFor({ state: 'hidden' });

  await skipSeconds(1000);
  await expect.poll(gold, WAIT).toBeGreaterThan(370);
  // The reload also drops the shifted clock, so the gold seen afterwards has to come from the
  // save.
  await page.reload();
  await expect.poll(gold, WAIT).toBeGreaterThan(370);
  expect(await builtKeys()).toEqual(['cottage']);
});

test('a villager is sent to work by a tap; missing figures cost neither gold nor a stored villager', async () => {
  const guard = { role: 'guard', assignedKey: null, x: 30, z: 30 };
  const farmer = { role: 'farmer', assignedKey: null, x: 12, z: 12 };
  const store = { ...storedCity(2, 0), [VILLAGERS_KEY]: JSON.stringify([guard, farmer]) };
  await openCity({ store, page: 'empire-3d-test.html' }, async () => {
    // The guard is already in the save and the miner is about to be hired. The walking apprentice
    // is refused as well, since it would otherwise step in for them.
    const missing = /villager_(guard|miner)|hero_apprentice_walk/;
    await page.route(missing, route => route.fulfill({ status: 404 }));
    // Time stands still, so that the farmer stays where he is looked for and nothing is earned.
    await page.addInitScript('performance.now = () => 0');
  });
  await cityStands(page);
  await expect
    .poll(async () => {
      // A little beside him, as a finger would.
      await tapWorld(page, { x: farmer.x + 0.7, z: farmer.z - 0.7 }, 2);
      // Does not wait, so the poll taps again until the farmer's figure is there to be hit.
      return page.locator('#assign-overlay').isVisible();
    }, WAIT)
    .toBe(true);
  expect(await rowOf(page, 'Farm').textContent()).toContain('+50% boost ⭐ PERFECT FIT');
  await rowOf(page, 'Farm').tap();
  await toast('Sent Farmer to Farm');

  await tapButton(page, 'VILLAGERS');
  // Listening starts before the tap, or a quick failure could be missed.
  const failed = page.waitForEvent('console', message =>
    message.text().includes('fallback load failed'),
  );
  await rowOf(page, 'Miner').tap();
  await failed;
  // The guard stays in the save although he has no figure, the farmer keeps his new work, and no
  // miner has been added.
  await expect
    .poll(() => stored(VILLAGERS_KEY), WAIT)
    .toEqual([guard, { ...farmer, assignedKey: 'farm' }]);
  // With the clock at a standstill nothing is earned, so exactly 500 means that the failed hiring
  // was free.
  expect((await stored(CITY_KEY)).yields.gold).toBe(500);
});

test('a second window goes on with all that the first has earned, and the first takes up what is played there', async () => {
  await openCity({ store: storedCity(1, 0) });
  await cityStands(page);
  // Its cottage has come, and earns.
  await expect.poll(gold, WAIT).toBeGreaterThan(500);
  await skipSeconds(3600);
  await expect.poll(gold, WAIT).toBeGreaterThan(1500);
  // The first window stays reachable under this name, while `page` and its helpers move on to the
  // second.
  const older = page;
  // In a test every page believes that it has the focus.
  await older.evaluate('document.hasFocus = () => false');
  page = await older.context().newPage();
  await page.goto(older.url());
  // A busy window can hand over late: then this one loads anew.
  await expect.poll(gold, WAIT).toBeGreaterThan(1500);
  await chooseBuilding(page, 'Farm', { x: -20, z: -20 });
  await tapButton(page, 'PLACE');
  // Both windows share one localStorage, so this shows that the save holds the farm, not yet that
  // the older window knows of it.
  await expect.poll(() => builtKeys(older), WAIT).toContain('farm');
  // An older window that wrote its own city on being left would drop the farm from the save here.
  await older.evaluate(
    "dispatchEvent(new Event('pagehide')), dispatchEvent(new Event('pageshow'))",
  );
  expect(await builtKeys(older)).toEqual(['cottage', 'farm']);

  // Left alone, it goes on with the newer city, although nobody has come back to it.
  await Promise.all([older.waitForEvent('load'), page.close()]);
  page = older;
  await cityStands(page);
  await tapButton(page, 'BUILD');
  // The menu speaks for the older window's own city, so this is the proof that it has taken over
  // the farm.
  expect(await rowOf(page, 'Farm').textContent()).toContain('ALREADY BUILT');
});

test('a slow download is told until the city is there, and a real error stays', async () => {
  // Any page of the game will do to get `page`. The city itself is opened further down, because
  // `openCity` waits for the load, which cannot end while the scripts are held back.
  await openCity({ page: 'licences.txt' });
  let letCome = () => {};
  // Every script waits for this one promise, so a single call of `letCome` releases them all.
  const download = new Promise<void>(resolve => (letCome = resolve));
  await page.route('**/assets/*.js', route => download.then(() => route.continue()));
  await page.clock.install();
  await page.goto(`${game.address}/play/${CITY_PAGE.page}`, { waitUntil: 'commit' });
  await page.waitForFunction('globalThis._sceneFirstFrame === false');
  // The page's clock is the test's, so eight seconds pass at once.
  await page.clock.fastForward(8000);
  await page.locator('#slow-start', { hasText: 'still on its way' }).waitFor();
  await page.evaluate("dispatchEvent(new ErrorEvent('error', { message: 'a model is broken' }))");

  letCome();
  // The notice about the slow start goes when the city is there, but the error reported in between
  // must outlast it.
  await page.locator('#slow-start').waitFor({ state: 'detached' });
  expect(await page.locator('#error-overlay.visible').textContent()).toContain('a model is broken');
});

test("a late phone's back button closes the topmost panel, then leaves, also without a city", async () => {
  await openCity({}, async () => {
    await page.clock.install();
    // No script from the assets arrives, so the back button has to work without the city's code.
    await page.route('**/assets/*.js', route => route.abort());
    await page.addInitScript(`addEventListener('DOMContentLoaded', () => {
      window.Capacitor ??= { Plugins: { App: { addListener: (_, press) => (window.pressBack = press) } } };
    })`);
  });
  // The plugin appears only with DOMContentLoaded. This second on the page's clock gives the page
  // time to find it and hand over its handler.
  await page.clock.fastForward(1000);

  const closed = await page.evaluate(`{
    const closed = [];
    for (const [id, entry] of [['building-panel', 'closeBuildingPanel'], ['recruit-overlay', 'closeRecruit']]) {
      const { classList } = document.getElementById(id);
      classList.add('visible');
      window[entry] = () => (classList.remove('visible'), closed.push(id));
    }
    pressBack();
    pressBack();
    closed;
  }`);
  expect(closed).toEqual(['recruit-overlay', 'building-panel']);
  // No panel is open any more, so this press leaves the page. Its address is enough, since the
  // assets are still cut off.
  await page.evaluate('pressBack()');
  await page.waitForURL(/index\.html$/, { waitUntil: 'commit' });
});

test('without WebGL the page says so, keeps the save, and leads back', async () => {
  const store = storedCity(2, 2);
  await openCity({ store }, () =>
    page.addInitScript(`{
      const get = HTMLCanvasElement.prototype.getContext;
      HTMLCanvasElement.prototype.getContext = function (kind) { return kind === '2d' ? get.call(this, kind) : null; };
    }`),
  );
  await page.locator('#error-overlay', { hasText: 'needs WebGL' }).waitFor();
  await page.locator('#back-btn').tap();
  await firstScreen(page);
  // Compared as text, down to the order of the fields and the `ts` of 0, so even a harmless
  // rewriting of the save would show.
  expect(JSON.stringify(await stored(CITY_KEY))).toBe(store[CITY_KEY]);
});
