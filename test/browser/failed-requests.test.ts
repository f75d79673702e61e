/*
 * Breaks chosen requests in several ways and checks that the player can go on, and that what was
 * missing comes once the connection is back. The first table says what to break and how a player
 * asks for it, gets away and sees it; each entry is combined with every kind of failure. Later
 * tests cover links that leave the page, a logout without a connection, and parts that fail once
 * while a page starts.
 */
import type { Page, Request, Route } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { PLAYERS } from '../../tools/look/players';
import { atRest, firstScreen, TestGame, type Visit } from './game';

let game: TestGame;
beforeAll(async () => {
  game = await TestGame.start();
});
afterAll(() => game.close());

/**
 * The order is ask and leave while the requests fail, then ask again and isThere once they get
 * through.
 */
interface Wanted {
  what: string;
  /**
   * May match several requests; each of them fails until the routes are removed.
   */
  isIt(request: Request): boolean;
  /** What a player taps to get it. */
  ask(page: Page): Promise<void>;
  /** The player's way back to the map while it has not come. */
  leave(page: Page): Promise<void>;
  isThere(page: Page): Promise<unknown>;
}

const inWorld = (page: Page) => page.frameLocator('#empire3d-frame');

async function keepPlaying(page: Page): Promise<void> {
  const button = page.getByRole('button', { name: 'KEEP PLAYING' });
  // The button is tapped only after it has come to rest.
  await atRest(button);
  await button.click();
}

const WORLD = {
  ask: (page: Page) => page.locator('#nav-empire').click(),
  leave: keepPlaying,
  isThere: (page: Page) => inWorld(page).locator('.world:not(.loading)').waitFor(),
};

const WANTED: Wanted[] = [
  {
    what: "the world's page",
    isIt: request => request.url().includes('/prototype_3d_empire/index.html'),
    ...WORLD,
  },
  {
    what: "the world's first script",
    // The script's own address does not tell which page wants it, so the referring page decides. A
    // request without that header does not match.
    isIt: request =>
      request.url().endsWith('.js') &&
      request.headers()['referer']?.includes('/prototype_3d_empire/') === true,
    ...WORLD,
  },
  {
    what: 'a model',
    isIt: request => request.url().includes('/tree_spruce.glb'),
    ask: WORLD.ask,
    // A missing model does not keep the world from opening, so there is no message to close; the
    // way back is the world's own button.
    async leave(page) {
      await WORLD.isThere(page);
      await inWorld(page).locator('#btn-study').click();
    },
    isThere: page => page.frame({ url: /prototype_3d/ })!.waitForFunction('window.__firCount'),
  },
  {
    what: 'a picture of the map',
    isIt: request => request.url().includes('/img/worlds/plains.svg'),
    // The map asks for its pictures itself. On the second round nothing is tapped either, so the
    // picture has to come by the page's own doing.
    ask: async () => {},
    leave: async () => {},
    isThere: page =>
      page.waitForFunction(() => {
        const card = [...document.querySelectorAll('button')].find(({ textContent }) =>
          textContent.includes('Grass Plains'),
        );
        // A broken picture has the width 0, which keeps the wait going until a real one is there.
        return card?.querySelector('img')?.naturalWidth;
      }),
  },
  {
    what: 'the arcade',
    isIt: request => /\/assets\/(index|room)-/.test(request.url()),
    ask: page => page.getByRole('button', { name: 'ENTER THE ARCADE' }).click(),
    leave: page => page.locator('#screen-arcade.active button').click(),
    async isThere(page) {
      await page.waitForFunction('window.Arcade');
      // The game may have said meanwhile to tap once more.
      await page.evaluate('openArcade()');
      await page.locator('#arcade-cab-label b').waitFor();
    },
  },
];

/**
 * The stranger's page arrives with a status of success, as from a network that wants a login
 * first, so checking the status alone would not notice it.
 */
const FAILURES: Record<string, (route: Route) => unknown> = {
  'is refused': route => route.abort(),
  // The route is never answered, so the request stays open without an error.
  hangs: () => {},
  "brings a stranger's page": route =>
    route.fulfill({ contentType: 'text/html', body: '<title>Free Wi-Fi</title><h1>Log in</h1>' }),
};

/**
 * Five wanted things and three failures make 15 cases. The two texts in front fill the title; the
 * rest is for the test itself.
 */
const cases = WANTED.flatMap(wanted =>
  Object.entries(FAILURES).map(([how, fail]) => [wanted.what, how, fail, wanted] as const),
);

test.each(cases)(
  '%s %s: play goes on, and it comes once the connection is back',
  async (...row) => {
    const [, , fail, { isIt, ask, leave, isThere }] = row;
    const visit = { player: PLAYERS.middle, sparePaint: true, spareShaders: true };
    const page = await (await game.device(visit)).newPage();
    let failures = 0;
    await page.route('**', route => {
      // The route sees every request, and whatever is not wanted is passed on to the other routes
      // or the network.
      if (!isIt(route.request())) return route.fallback();
      failures++;
      return fail(route);
    });
    await page.goto(`${game.address}/play/`);
    await firstScreen(page);
    await ask(page);
    await leave(page);
    // Entering a level and coming back shows that the game still works, not just that the map is
    // visible.
    await page.getByRole('button', { name: 'Grass Plains' }).click();
    await page.locator('#game-back').click();
    // Without this, a pattern that no longer matches anything would let the test pass with nothing
    // broken.
    expect(failures).toBeGreaterThan(0);

    // Errors of handlers still at work are ignored, since the requests they belong to may be gone
    // by now.
    await page.unrouteAll({ behavior: 'ignoreErrors' });
    await ask(page);
    await isThere(page);
    await page.context().close();
  },
);

const WAYS: [way: string, visit: Visit, control: string, goal: string][] = [
  ['STUDY in the tile world', { page: 'empire2.html' }, '#nav-quests', 'index.html'],
  ['BACK in the 3D city', { page: 'empire-3d.html' }, '#back-btn', 'index.html'],
  ['Study in the village', { page: 'prototype_3d_empire/' }, '#btn-study', ''],
  ['MY CITY', { store: { zq_empire3d: '1' } }, '#empire-btn-wm', 'empire-3d.html'],
];

test.each(WAYS)('%s leaves for no page that does not answer', async (_, visit, way, goal) => {
  const store = { hasSeenIntro: 'true', ...visit.store };
  // The merged store comes last, as the visit's own would otherwise replace it and bring the intro
  // back.
  const page = await game.visit({ player: PLAYERS.middle, spareShaders: true, ...visit, store });
  // All the failures happen one after another on the same page, so each has to leave the control
  // fit for the next tap.
  for (const fail of Object.values(FAILURES)) {
    await page.route(`${game.address}/play/${goal}`, fail);
    await page.locator(way).click();
    await keepPlaying(page);
    await page.unrouteAll({ behavior: 'ignoreErrors' });
  }
  await page.locator(way).click();
  await page.waitForURL(`${game.address}/play/${goal}`);
  await page.context().close();
});

test('nobody is logged out without a connection, and a tab that is cut off follows a logout later', async () => {
  const device = await game.device({ player: PLAYERS.middle, sparePaint: true });
  const open = async () => {
    const tab = await device.newPage();
    await tab.goto(`${game.address}/play/`);
    await firstScreen(tab);
    return tab;
  };
  const [tab, other] = [await open(), await open()];
  // Without a listener the browser driver would dismiss a dialog, which means no to a question.
  tab.on('dialog', dialog => dialog.accept());
  await device.setOffline(true);
  // With `void` the call returns at once and does not wait for the logout to end.
  await tab.evaluate('void logoutPlayer()');
  await tab.getByText('YOU ARE STILL LOGGED IN').waitFor();
  await keepPlaying(tab);
  expect(await other.evaluate('state.name')).toBe('Mira');

  await device.setOffline(false);
  // Only the page's own address is blocked. The tab can still hear of the logout, but cannot load
  // itself again.
  await other.route('**/play/', route => route.abort());
  await tab.evaluate('void logoutPlayer()');
  await tab.locator('#screen-welcome.active').waitFor();
  await other.getByText('WAITING FOR THE INTERNET').waitFor();
  await other.unrouteAll();
  // No tap is needed: the tab gets there by itself once its page can be loaded.
  await other.locator('#screen-welcome.active').waitFor();
  await device.close();
});

const VILLAGE = 'prototype_3d_empire/';
/**
 * The property has no value until the stylesheet is there, so it serves as a sign that the file
 * has come.
 */
const hasStyle = (name: string) => `getComputedStyle(document.body).getPropertyValue('${name}')`;
/** What stands in a page itself, and how one sees that it has come. */
const FIRST_PARTS: [page: string, part: string, isThere: string][] = [
  ['', 'js/game.js', 'window.DB && window._mainScriptRan'],
  ['', 'js/modules.js', 'window.DB && window._mainScriptRan'],
  ['', 'style.css', hasStyle('--page')],
  [VILLAGE, 'assets/index-', 'document.querySelector(".world:not(.loading)")'],
  [VILLAGE, 'common.css', hasStyle('--page')],
  ['empire-3d.html', 'assets/lit-html-', 'window._sceneFirstFrame'],
  ['empire2.html', 'assets/empire2-', 'window.ZQWorld'],
];

// Two failures for each of the seven parts make 14 cases; a request that hangs is not among them.
test.each(
  ['is refused', "brings a stranger's page"].flatMap(how =>
    FIRST_PARTS.map(row => [how, ...row] as const),
  ),
)('%s once at the start of /play/%s: %s comes by itself', async (how, address, part, isThere) => {
  const store = { hasSeenIntro: 'true' };
  const visit = { player: PLAYERS.middle, sparePaint: true, spareShaders: true, store };
  const page = await (await game.device(visit)).newPage();
  // Only the first matching request fails, so a second try by the page gets the real file.
  await page.route(`**/${part}*`, FAILURES[how]!, { times: 1 });
  // Returns as soon as the page begins to arrive. The load event is not waited for, and the sign
  // in the row decides alone.
  await page.goto(`${game.address}/play/${address}`, { waitUntil: 'commit' });
  await page.waitForFunction(isThere);
  await page.context().close();
});
