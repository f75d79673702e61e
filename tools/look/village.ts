/*
 * Lists the views of the 3D village. Each waits until the village stands and then plays a few
 * steps, through taps like a player's or through the page's own hooks. The given name is added to
 * a common prefix, so '-gate' becomes 'world3d-village-gate'.
 */
import type { Page } from 'playwright-core';
import {
  answerTo,
  findAndTap,
  PLACES,
  solveOnPage,
  tapPlace,
  tapRoomKeys,
  VILLAGE,
  villageStands,
} from '../../test/browser/village-player';
import type { View } from './views';

const village = (name: string, play: (page: Page) => Promise<unknown>): View => ({
  name: `world3d-village${name}`,
  player: 'middle',
  visit: VILLAGE,
  async open(page) {
    await villageStands(page);
    await play(page);
  },
});

async function passGates(page: Page, count: number): Promise<void> {
  await page.evaluate('__quest.start()');
  for (let step = 0; step < count; step++) {
    await page.evaluate('__quest.open(), __quest.solve()');
    // The next gate is opened only when the page of the last one is gone.
    await page.locator('#page').waitFor({ state: 'hidden' });
  }
  // Waits until the pop-up has stopped moving, so that the view is at rest.
  await page.waitForFunction('document.getElementById("room-pop").getAnimations().length === 0');
}

export const VILLAGE_VIEWS: View[] = [
  village('-start', page => page.evaluate('__dbg.bark()')),
  village('-palette', page => page.locator('#bld-btn').tap()),
  village('-placing', async page => {
    await page.locator('#bld-btn').tap();
    await page.locator('#bld-palette button').last().tap();
    await findAndTap(page, [7, -5]);
  }),
  village('-page', async page => {
    await findAndTap(page, PLACES.farm);
    await page.locator('#room-page').tap();
    await solveOnPage(page, 1);
  }),
  village('-gate', async page => {
    await tapPlace(page, PLACES.portal);
    await page.evaluate('__quest.open()');
  }),
  village('-road', page => passGates(page, 2)),
  village('-tale-end', page => passGates(page, 4)),
  village('-room', async page => {
    await findAndTap(page, PLACES.farm);
    // The answer is fetched before the first key is tapped. No ✓ follows it, so the second entry
    // is left standing.
    await tapRoomKeys(page, `1✓${await answerTo(page, 'room-scenario')}`);
  }),
];
