/*
 * Lists the pictures to take of the 3D city, from empty ground to a full town, with its menu and
 * panels. Every view waits for the city to stand, goes through its own steps, and slows the page's
 * frames last.
 */
import type { Page } from 'playwright-core';
import {
  CITY_PAGE,
  CITY_PLAN,
  chooseBuilding,
  cityStands,
  openBuilding,
  storedCity,
  tapButton,
} from '../../test/browser/city3d-player';
import type { Visit } from '../../test/browser/game';

/**
 * Placing and opening use the same spot, so the tap finds the building just placed.
 */
const COTTAGE = { x: 16, z: 24 };

const view = (
  name: string,
  store: Record<string, string>,
  open?: (page: Page) => Promise<unknown>,
  visit?: Visit,
) => ({
  name: `city3d-${name}`,
  player: 'adult' as const,
  store,
  visit: { ...CITY_PAGE, ...visit },
  // The frames are slowed after the view's own steps, which therefore run at the page's usual
  // pace, unless they change it themselves as the menu does.
  async open(page: Page) {
    await cityStands(page);
    await open?.(page);
    // Only one frame is painted, and only a slow one is sure to draw the shadows.
    await page.evaluate('void (requestAnimationFrame = step => setTimeout(step, 50))');
  },
});

async function visitCottage(page: Page): Promise<void> {
  await chooseBuilding(page, 'Cottage', COTTAGE);
  await tapButton(page, 'PLACE');
  await openBuilding(page, COTTAGE);
}

export const CITY_3D_VIEWS = [
  view('new', {}),
  view('town', storedCity(8, 6)),
  view(
    'full',
    storedCity(CITY_PLAN.length, 15, 12_345),
    async page => {
      // The toast has to appear before the mouse wheel moves the view.
      await page.locator('.toast', { hasText: 'Wizard Tower' }).waitFor();
      await page.mouse.move(200, 300);
      await page.mouse.wheel(0, 1000);
    },
    { query: '?lvl=4&rank=5' },
  ),
  view('menu', storedCity(2, 0, 130), async page => {
    // The menu's pictures need real paint, which the city behind them would use up.
    await page.evaluate('__paint.spared = false; requestAnimationFrame = () => 0');
    await tapButton(page, 'BUILD');
    // Counted from 0, so this is the twentieth picture; painting that many may take up to two
    // minutes.
    await page.locator('#build-list img').nth(19).waitFor({ timeout: 120_000 });
  }),
  view('placing', storedCity(3, 0), page => chooseBuilding(page, 'Bakery', { x: -20, z: -8 })),
  view('panel', {}, visitCottage),
  view('study', {}, async page => {
    await visitCottage(page);
    await page.locator('#bp-study').tap();
  }),
  view('recruit', storedCity(1, 1, 78), page => tapButton(page, 'VILLAGERS')),
];
