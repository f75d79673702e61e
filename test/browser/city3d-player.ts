import type { Page } from 'playwright-core';
import { BUILD_CATALOG } from '../../src/previews/city3d/buildings/catalogue';
import type { Spot } from '../../src/previews/city3d/city';
import { CITY_KEY, VILLAGERS_KEY } from '../../src/previews/city3d/save/records';
import { camSizeOf } from '../../src/previews/city3d/scene/view-size';
import { ROLES } from '../../src/previews/city3d/villagers/roles';
import { atRest, type Visit } from './game';

export const CITY_PAGE: Visit = { page: 'empire-3d.html', sparePaint: true, touch: true };

/** A place for each row of the catalogue: eight round the Town Hall, twelve further out, clear of the castles. */
export const CITY_PLAN = BUILD_CATALOG.map(({ key }, i) => {
  const [radius, turns] = i < 8 ? [31, i / 8] : [62, (i - 8) / 15.3 - 0.04];
  const angle = turns * 2 * Math.PI;
  return { key, x: Math.cos(angle) * radius, z: Math.sin(angle) * radius, rot: 0 };
});

/** The store of a city with so many of the plan's buildings and so many villagers. */
export function storedCity(buildings: number, villagers: number, each = 500) {
  const yields = { gold: each, knowledge: each, food: each, production: each };
  const built = CITY_PLAN.slice(0, buildings);
  const people = Array.from({ length: villagers }, (_, i) => ({
    role: ROLES[i % ROLES.length],
    assignedKey: i % 2 ? built[i]?.key : null,
    x: 15 * Math.cos(i + 1),
    z: 15 * Math.sin(i + 1),
  }));
  return {
    [CITY_KEY]: JSON.stringify({ built, yields, lifetime: yields, ts: 0 }),
    [VILLAGERS_KEY]: JSON.stringify(people),
  };
}

/** Waits until the save has been read and the buildings' files have come. */
export async function cityStands(page: Page): Promise<void> {
  await page.waitForFunction(key => {
    const built = JSON.parse(localStorage.getItem(key) ?? '{}').built ?? [];
    const come = performance
      .getEntriesByType('resource')
      .filter(({ name }) => name.includes('/bld_'));
    return document.getElementById('y-gold')?.textContent !== '0' && come.length > built.length;
  }, CITY_KEY);
}

/** Taps a point of the world, as long as nobody has moved the camera. */
export function tapWorld(page: Page, { x, z }: Spot, height: number | 'from above'): Promise<void> {
  const size = page.viewportSize()!;
  const [zoom, tilt, y] =
    height === 'from above'
      ? [0.45, Math.PI / 2, 0]
      : [1, Math.atan2(81, 85 * Math.SQRT2), height - 4];
  const pixels = (zoom * size.height) / 2 / camSizeOf(size);
  const up = y * Math.cos(tilt) - ((x + z) / Math.SQRT2) * Math.sin(tilt);
  return page.touchscreen.tap(
    size.width / 2 + ((x - z) / Math.SQRT2) * pixels,
    size.height / 2 - up * pixels,
  );
}

export const tapButton = (page: Page, name: string): Promise<void> =>
  page.getByRole('button', { name, exact: true }).tap();

export const rowOf = (page: Page, title: string) =>
  page.locator('.visible .build-row', { has: page.getByText(title, { exact: true }) });

/** From the build menu to a ghost on this spot. */
export async function chooseBuilding(page: Page, title: string, spot: Spot): Promise<void> {
  await tapButton(page, 'BUILD');
  await rowOf(page, title).tap();
  // A tap on the land that follows at once passes for the second half of a double tap.
  await atRest(page.locator('#placement-bar.visible'));
  await tapWorld(page, spot, 'from above');
}

/** Models and cameras come a frame after the tap that asked for them, so it taps until the panel answers. */
export async function openBuilding(page: Page, spot: Spot): Promise<void> {
  const panel = page.locator('#building-panel.visible');
  for (let tries = 0; tries < 50 && !(await panel.isVisible()); tries++) {
    await tapWorld(page, spot, 4);
    await page.evaluate(() => new Promise(requestAnimationFrame));
  }
  if (!(await panel.isVisible())) throw new Error(`No panel opens at ${spot.x}, ${spot.z}`);
}
