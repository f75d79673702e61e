/*
 * Loads the world once as the adventure and once as the village, and checks what each shows and
 * which files it asks for. `open` collects addresses and faults from before the first request
 * until the test reads them. Each mode must leave the other's scenery unasked for, which the two
 * patterns decide.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { TestGame } from './game';
import { framesPass, heroArrives, heroSpot, WORLD } from './world3d';

const VILLAGE_SCENERY = /textures\/trees\/|village-tree-cards/;
const ADVENTURE_SCENERY =
  /billboards\/|assets\/(height|splat)map|sand_|tree_birch|swan_opt|deer_|footbridge/;

let game: TestGame;

beforeAll(async () => {
  game = await TestGame.start();
});
afterAll(() => game.close());

async function open(query: string) {
  const page = await (await game.device({ ...WORLD, size: { width: 390, height: 720 } })).newPage();
  // Two separate lists, returned while the listeners still fill them, so later checks see later
  // entries.
  const [asked, faults]: string[][] = [[], []];
  page.on('request', request => asked.push(request.url()));
  page.on('pageerror', error => faults.push(error.message));
  page.on('console', message => {
    if (/\[TerrainSystem\]|\[Models\]|Shader Error/.test(message.text()))
      faults.push(message.text());
  });
  await page.goto(`${game.address}/play/${WORLD.page}${query}`);
  await heroArrives(page);
  return { page, asked, faults };
}

/**
 * Half a minute, as scenery may go on loading after the hero has arrived.
 */
const until = (page: Page, condition: string) =>
  page.waitForFunction(condition, undefined, { timeout: 30_000 });

test('the country is dressed, and the hero crosses the river on the deck of the bridge', async () => {
  const { page, asked, faults } = await open('?mode=adventure');
  // Names that may not exist yet are read through `window`, where they give undefined instead of
  // throwing.
  await until(
    page,
    'window.__splatFirs > 0 && window.__firCount && window.__birchCount && __wildlife.deer > 3',
  );
  expect(
    await page.evaluate(
      '[__firCount, __birchCount, __grassCount, __wildlife.birds, __reseatScatter()]',
    ),
  ).toEqual([200, 130, 6000, 5, 0]);
  // Nothing that the land does while it settles is news to a child.
  expect(await page.locator('#room-pop').textContent()).not.toMatch(/Terrain|crew clears/);

  // From behind him, forward is along +z: from the far bank's steps to the near one's.
  await page.evaluate('__adv.ctxProbe(9, -10.5), __view("third")');
  await page.keyboard.down('w');
  // Two waits in order: first he must be up on the deck, then past it. Wading through below would
  // fail the first.
  await until(page, '(({ hero }) => hero.z > -7 && hero.y > 0.5)(__ZQ_GET_STATE())');
  await until(page, '__ZQ_GET_STATE().hero.z > -1');
  await page.keyboard.up('w');
  await framesPass(page, 10);
  // Back on low ground, after some frames for him to settle.
  expect((await heroSpot(page)).y).toBeLessThan(0.55);

  expect(asked.filter(address => VILLAGE_SCENERY.test(address))).toEqual([]);
  expect(faults).toEqual([]);
  await page.context().close();
});

test("the village has its painted trees and none of the adventure's scenery", async () => {
  const { page, asked, faults } = await open('');
  await expect.poll(() => asked.filter(address => /trees\/.*webp/.test(address))).toHaveLength(4);
  // A few more frames let a stray request show itself before the list is judged.
  await framesPass(page, 10);
  expect(asked.filter(address => ADVENTURE_SCENERY.test(address))).toEqual([]);
  expect(faults).toEqual([]);
  await page.context().close();
});
