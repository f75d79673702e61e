import type { Page, Request, Route } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { PLAYERS } from '../../tools/look/players';
import { firstScreen, TestGame } from './game';

let game: TestGame;
beforeAll(async () => {
  game = await TestGame.start();
});
afterAll(() => game.close());

interface Wanted {
  what: string;
  isIt(request: Request): boolean;
  /** What a player taps to get it. */
  ask(page: Page): Promise<void>;
  /** The player's way back to the map while it has not come. */
  leave(page: Page): Promise<void>;
  isThere(page: Page): Promise<unknown>;
}

const inWorld = (page: Page) => page.frameLocator('#empire3d-frame');

const WORLD = {
  ask: (page: Page) => page.locator('#nav-empire').click(),
  leave: (page: Page) => page.getByRole('button', { name: 'KEEP PLAYING' }).click(),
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
    isIt: request =>
      request.url().endsWith('.js') &&
      request.headers()['referer']?.includes('/prototype_3d_empire/') === true,
    ...WORLD,
  },
  {
    what: 'a model',
    isIt: request => request.url().includes('/tree_spruce.glb'),
    ask: WORLD.ask,
    async leave(page) {
      await WORLD.isThere(page);
      await inWorld(page).locator('#btn-study').click();
    },
    isThere: page => page.frame({ url: /prototype_3d/ })!.waitForFunction('window.__firCount'),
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

const FAILURES: Record<string, (route: Route) => unknown> = {
  'is refused': route => route.abort(),
  hangs: () => {},
  "brings a stranger's page": route =>
    route.fulfill({ contentType: 'text/html', body: '<title>Free Wi-Fi</title><h1>Log in</h1>' }),
};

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
      if (!isIt(route.request())) return route.fallback();
      failures++;
      return fail(route);
    });
    await page.goto(`${game.address}/play/`);
    await firstScreen(page);
    await ask(page);
    await leave(page);
    await page.getByRole('button', { name: 'Grass Plains' }).click();
    await page.locator('#game-back').click();
    expect(failures).toBeGreaterThan(0);

    await page.unrouteAll({ behavior: 'ignoreErrors' });
    await ask(page);
    await isThere(page);
    await page.context().close();
  },
);
