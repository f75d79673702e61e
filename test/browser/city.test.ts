/*
 * Plays the city map with a mouse on a desktop screen: building, drawing walls, visiting the
 * market and pausing the picture. The tests share one page and depend on their order, since only
 * the first opens the city and the others go on from there. Places on the map are reckoned from
 * tile numbers by `placeOf`, while results are mostly read from the game's own state.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { APP_VERSION_NAME } from '../../src/main-view/native-build';
import { PLAYERS } from '../../tools/look/players';
import { DESKTOP, firstScreen, TestGame } from './game';

let game: TestGame;
let page: Page;
beforeAll(async () => {
  game = await TestGame.start();
  page = await game.visit({
    player: PLAYERS.mayor,
    size: DESKTOP,
    store: { early_access_shown_v: APP_VERSION_NAME },
  });
  await firstScreen(page);
});
afterAll(() => game.close());

async function openCity(): Promise<void> {
  await page.getByText('MY CITY').click();
  await page.locator('#empire-iso-canvas').waitFor();
}

/** Where a tile lies on the screen as long as nobody has moved the map. */
async function placeOf(gx: number, gy: number): Promise<{ x: number; y: number }> {
  const box = await page.locator('#empire-iso-canvas').boundingBox();
  if (!box) throw new Error('The map is not on the screen');
  // Must match the view in which the map opens. Tile (45, 48) then lies 3 * 64 * 0.92 = 176.64
  // pixels left of the middle and 3 * 32 * 0.92 = 88.32 pixels below the line at 38% of the
  // height.
  const zoom = 0.92;
  return {
    x: box.x + box.width / 2 + (gx - gy) * 64 * zoom,
    y: box.y + box.height * 0.38 + (gx + gy - 90) * 32 * zoom,
  };
}

/**
 * `upPx` lifts the click above the tile, to reach what is drawn over it.
 */
async function tapMap(gx: number, gy: number, upPx = 0): Promise<void> {
  const { x, y } = await placeOf(gx, gy);
  await page.mouse.click(x, y - upPx);
}

const cottage = () =>
  page.evaluate('state.empireBuildings.find(b => b.gx === 45 && b.gy === 48)') as Promise<object>;

test('a building is chosen, placed, finished by answers and raised on the map', async () => {
  await openCity();
  await page.evaluate('_advanceConstruction(500)');
  await page.locator('#empire-build-btn').click();
  await page.getByRole('button', { name: 'Cottage' }).click();
  await tapMap(45, 48);
  expect(await cottage()).toMatchObject({ id: 'cottage', status: 'building', totalWork: 12 });

  // Exactly the cottage's total work, so it is finished and the next tap can open its popup.
  await page.evaluate('_advanceConstruction(12)');
  // Half a tile on along both axes keeps x and moves the click 29.44 pixels down, from the tile's
  // corner to its middle.
  await tapMap(45.5, 48.5);
  // Its popup stands above the roof, and takes a press only after a moment.
  await page.waitForTimeout(400);
  await tapMap(45.5, 48.5, 149);
  expect(await cottage()).toMatchObject({ status: 'upgrading', level: 1, totalWork: 25 });
});

test('a wall is drawn, and the market opens its door', async () => {
  const countWalls = () => page.evaluate('state.empireWalls.length');
  const before = Number(await countWalls());
  await page.locator('#empire-build-btn').click();
  await page.getByRole('button', { name: 'WALLS' }).click();
  // Both ends count, so tiles 46, 47 and 48 make three walls. The mouse jumps from the first to
  // the last in one move, and the game has to fill in 47 itself.
  const [from, to] = [await placeOf(46, 53), await placeOf(48, 53)];
  await page.mouse.move(from.x, from.y);
  await page.mouse.down();
  await page.mouse.move(to.x, to.y);
  await page.mouse.up();
  expect(await countWalls()).toBe(before + 3);
  // Ends the drawing, so that the next click is meant for the market and not for a wall.
  await page.locator('#empire-place-cancel').click();

  await tapMap(49.5, 44.5);
  await page.getByText('Solve grocery problems to earn gold!').waitFor();
  // Going back may close only the market; the city has to stay on the screen.
  await page.evaluate('handleBackButton()');
  expect(await page.locator('#building-interior-overlay').count()).toBe(0);
  expect(await page.locator('#screen-empire').isVisible()).toBe(true);
});

test('the map moves, but not while the 3D world lies over it', async () => {
  const picture = () =>
    page.evaluate("document.getElementById('empire-iso-canvas').toDataURL()") as Promise<string>;
  const moves = async () => {
    const before = await picture();
    await page.waitForTimeout(300);
    return (await picture()) !== before;
  };
  await page.evaluate('_e3dActive = true');
  expect(await moves()).toBe(false);
  await page.evaluate('_e3dActive = false');
  // Asked repeatedly, because the first pair of pictures may still be alike while the drawing
  // starts again.
  await expect.poll(moves).toBe(true);
});
