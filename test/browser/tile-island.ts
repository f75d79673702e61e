/*
 * Gives tests of the tile island a way to wait for it, to question it, to find its tiles on the
 * screen and to start it with a ready town. Questions go as text to the page's global ZQWorld, so
 * they can be asked only after islandReady. The saved town is built from one table, in which a row
 * with a role also yields a villager two tiles further along gy.
 */
import type { Page } from 'playwright-core';
import { gridToWorld } from '../../src/previews/tileworld/map/grid';

export const ISLAND_PAGE = 'empire2.html';
export const ISLAND_SAVE = 'zq_iso_world_v5';

export const islandReady = (page: Page) => page.waitForFunction('globalThis.ZQWorld');

/** Asks the published world, as in `askWorld(page, 'getGold()')`. */
export const askWorld = <T = unknown>(page: Page, question: string): Promise<T> =>
  page.evaluate(`ZQWorld.${question}`);

/** Where on the screen a tile answers to a press. */
export function screenPointOf(page: Page, tx: number, ty: number): Promise<[number, number]> {
  // Half a tile is added to aim at the middle: tile 34, 32 becomes 34.5, 32.5.
  const { x, y } = gridToWorld(tx + 0.5, ty + 0.5);
  // The camera zooms about the middle of its view. In a view 800 wide at zoom 0.5, a point 100 to
  // the right of the middle lands at 450.
  return page.evaluate(`{
    const { scrollX, scrollY, width, height, zoom } = _zqGame.scene.getScene('iso-world').cameras.main;
    [(${x} - scrollX - width / 2) * zoom + width / 2, (${y} - scrollY - height / 2) * zoom + height / 2];
  }`);
}

// biome-ignore format: a table
const TOWN: [id: string, ox: number, oy: number, worker?: string][] = [
  ['townhall', 28, 32], ['cottage', 33, 29, 'explorer'], ['market', 35, 32, 'merchant'],
  ['farm', 24, 29, 'farmer'], ['school', 31, 36, 'scholar'], ['mine', 25, 31, 'miner'],
  ['cottage', 38, 32, 'explorer'], ['farm', 33, 39, 'farmer'], ['cottage', 28, 26, 'explorer'],
  ['school', 31, 26, 'scholar'], ['market', 25, 34, 'merchant'], ['mine', 35, 26, 'miner'],
];

/** Twelve buildings round the village, and their people. */
export const SETTLED_ISLAND = {
  [ISLAND_SAVE]: JSON.stringify({
    res: { gold: 2480, food: 1312, wood: 46, tools: 87 },
    placed: TOWN.map(([id, ox, oy], i) => ({ id, ox, oy, uid: `${id}_${i}`, built: true })),
    villagers: [
      { role: 'hero', name: 'Mira', isHero: true, heroAvatarId: 'knight_f', gx: 32, gy: 33 },
      ...TOWN.flatMap(([, gx, gy, role]) => (role ? [{ role, gx, gy: gy + 2 }] : [])),
    ],
  }),
};
