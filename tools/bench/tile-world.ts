/*
 * Measures the tile world on a fully revealed, settled island: script time and draw calls of a
 * frame, first at the start zoom and then zoomed out, and the total size of its pictures on disk.
 * Both zoom levels are measured on the same page by the same function, so the map is revealed
 * before the first of them.
 */
import { readdirSync, statSync } from 'node:fs';
import type { Page } from 'playwright-core';
import { DESKTOP, TestGame } from '../../test/browser/game';
import { paintCount } from '../../test/browser/paint';
import { askWorld, ISLAND_PAGE, islandReady, SETTLED_ISLAND } from '../../test/browser/tile-island';
import { type BenchRow, middleOf } from './row';

const PICTURES = 'public/img/empire/iso';
const FRAMES = 180;

/** From the start of the engine's step to the end of its drawing. */
async function frames(page: Page): Promise<string> {
  const before = await paintCount(page);
  // Listeners on the engine's own events time each frame. As push returns the new length, the
  // 180th drawing removes both listeners and hands over the list.
  const times: number[] = await page.evaluate(`new Promise(resolve => {
    const times = [];
    let start;
    const begin = () => { start = performance.now(); };
    const end = () => {
      if (times.push(performance.now() - start) < ${FRAMES}) return;
      _zqGame.events.off('prestep', begin).off('postrender', end);
      resolve(times);
    };
    _zqGame.events.on('prestep', begin).on('postrender', end);
  })`);
  // The counter keeps running, so only its growth is used: 9000 more calls over 180 frames make 50
  // for each.
  const calls = ((await paintCount(page)).calls - before.calls) / FRAMES;
  return `${middleOf(times).toFixed(1)} ms, ${Math.round(calls)} draw calls`;
}

/** Script time of a frame with everything revealed and twelve buildings. */
export async function benchTileWorld(): Promise<BenchRow[]> {
  const game = await TestGame.start();
  const page = await game.visit({
    page: ISLAND_PAGE,
    store: SETTLED_ISLAND,
    size: DESKTOP,
    sparePaint: true,
  });
  await islandReady(page);
  await askWorld(page, 'debugRevealMap()');
  const near = await frames(page);
  // The wheel turns where the pointer is, so the pointer has to be over the map first.
  await page.mouse.move(700, 400);
  await page.mouse.wheel(0, 400);
  const far = await frames(page);
  await game.close();
  const pictures = readdirSync(PICTURES, { recursive: true, encoding: 'utf8' }).filter(file =>
    file.endsWith('.png'),
  );
  const bytes = pictures.reduce((sum, file) => sum + statSync(`${PICTURES}/${file}`).size, 0);
  return [
    { name: 'Tile world, one frame at start zoom', value: near, aim: '3 ms' },
    { name: 'Tile world, one frame at the farthest zoom', value: far, aim: '3 ms' },
    {
      name: `Tile world, its ${pictures.length} pictures`,
      value: `${Math.round(bytes / 1024)} kB`,
      aim: '2000 kB',
    },
  ];
}
