/*
 * Lists the views of the tile island. Each waits until the island is ready and then takes its own
 * steps, if it has some, by clicks or by calling the page's functions. One flag picks both the
 * player and the stored state, so a settled island goes with the 'middle' player and an empty
 * store with the 'new' one.
 */
import type { Page } from 'playwright-core';
import {
  askWorld,
  ISLAND_PAGE,
  islandReady,
  SETTLED_ISLAND,
  screenPointOf,
} from '../../test/browser/tile-island';
import type { View } from './views';

const view = (name: string, settled: boolean, open?: (page: Page) => Promise<unknown>): View => ({
  name: `tiles-${name}`,
  player: settled ? 'middle' : 'new',
  store: settled ? SETTLED_ISLAND : {},
  visit: { page: ISLAND_PAGE, sparePaint: true },
  async open(page) {
    await islandReady(page);
    await open?.(page);
  },
});

const openFarm = (page: Page) => page.evaluate(`ZQonBuildingTap('farm_3')`);

export const TILE_WORLD_VIEWS: View[] = [
  view('start', false),
  view('menu', false, page => page.click('#nav-build')),
  view('placing', false, async page => {
    await askWorld(page, `devBuild('school')`);
    await page.click('#nav-build');
    await page.click('.card[data-id=cottage]');
    // The point is worked out after the card is chosen, and the mouse only moves there. No click
    // follows, so the cottage is still being placed.
    await page.mouse.move(...(await screenPointOf(page, 35, 32)));
  }),
  view('town', true),
  view('island', true, async page => {
    await askWorld(page, 'debugRevealMap()');
    // The wheel turns wherever the mouse is, so the mouse has to move first.
    await page.mouse.move(200, 300);
    await page.mouse.wheel(0, 400);
  }),
  view('villager', true, page => askWorld(page, `selectVillager('v4')`)),
  view('building', true, openFarm),
  view('mission', true, async page => {
    await openFarm(page);
    await page.click('.mission[data-id=farm_split]');
    await page.fill('#mm-input', '1');
    await page.click('#mm-submit');
  }),
  view('builders', true, page => page.click('#nav-villagers')),
  view('log', true, async page => {
    await askWorld(page, 'debugRevealMap()');
    await page.click('#discbtn');
  }),
];
