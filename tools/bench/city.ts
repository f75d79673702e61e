import { build } from 'esbuild';
import { chromium, type Page } from 'playwright-core';
import { Pathfinding } from '../../src/empire/pathfinding';
import { findChromium } from '../chromium.mjs';
import { makeTerrain } from '../terrain/terrain';
import { type BenchRow, middleOf } from './row';

/** A phone of the better kind: the largest canvas that the city paints. */
const PHONE = { viewport: { width: 390, height: 844 }, deviceScaleFactor: 2.5 };
const FRAMES = 120;
const ROUTES = 50;
const NOTCHES_TO_FARTHEST = 36;

/** Every type of building at its own place round the town hall, and some walls. */
const CITY = [
  ['townhall', 44, 44, 4],
  ['cottage', 48, 44, 3],
  ['cottage', 48, 47, 1],
  ['farm', 44, 48, 2],
  ['market', 47, 50, 3],
  ['library', 41, 44, 2],
  ['barracks', 41, 47, 2],
  ['castle', 50, 40, 2],
  ['cathedral', 44, 40, 3],
  ['basilica', 40, 40, 3],
  ['army', 36, 44, 2],
  ['throne', 36, 47, 2],
  ['archer_tower', 51, 45, 2],
  ['mine', 54, 44, 3],
  ['garden', 52, 48, 4],
  ['fountain', 41, 50, 3],
  ['greenhouse', 50, 51, 3],
  ['gold_storage', 48, 41, 1],
  ['kp_lab', 54, 48, 2],
  ['fishing_dock', 44, 51, 3],
  ['builder_hut', 54, 52, 1],
].map(([id, gx, gy, level]) => ({ id, gx, gy, level, status: 'complete', storedGold: 50 }));
const WALLS = Array.from({ length: 40 }, (_, i) => ({ gx: 34 + i, gy: 38, tier: i % 3, hp: 100 }));

/** Script time of the city's frames, and of its walkers' search for a way. */
export async function benchCity(): Promise<BenchRow[]> {
  const browser = await chromium.launch({ executablePath: findChromium() });
  const page = await browser.newPage(PHONE);
  await openCity(page);
  const start = await frameMs(page);
  await page.mouse.move(195, 422);
  for (let i = 0; i < NOTCHES_TO_FARTHEST; i++) await page.mouse.wheel(0, 100);
  await page.evaluate('EmpireIso.resize()');
  await page.waitForTimeout(1500);
  const farthest = await frameMs(page);
  await browser.close();
  return [
    { name: 'City, one frame at start zoom', value: `${start.toFixed(1)} ms`, aim: '4 ms' },
    {
      name: 'City, one frame at the farthest zoom',
      value: `${farthest.toFixed(1)} ms`,
      aim: '12 ms',
    },
    { name: 'City, a route across the map', value: `${searchMs().toFixed(1)} ms` },
  ];
}

/** The renderer and the path search on a page of their own, with the shipped map. */
async function openCity(page: Page): Promise<void> {
  const { outputFiles } = await build({
    stdin: {
      contents: `import './src/empire/iso/main';
        import { Pathfinding } from './src/empire/pathfinding';
        Object.assign(globalThis, { Pathfinding });`,
      resolveDir: process.cwd(),
    },
    bundle: true,
    minify: true,
    write: false,
    format: 'iife',
  });
  await page.route('**/*', route => {
    const { pathname } = new URL(route.request().url());
    if (pathname === '/') return route.fulfill({ contentType: 'text/html', body: STAGE });
    if (pathname.endsWith('.json')) return route.fulfill({ json: { rows: makeTerrain() } });
    return route.fulfill({ status: 404 });
  });
  await page.goto('http://city.test/');
  await page.addScriptTag({ content: outputFiles[0]?.text ?? '' });
  await page.evaluate(`EmpireIso.init('stage', ${JSON.stringify(CITY)});
    EmpireIso.setWalls(${JSON.stringify(WALLS)})`);
  await page.waitForTimeout(1500);
}

const STAGE = '<div id="stage" style="position: fixed; inset: 0"></div>';

/**
 * Times what the city's script does in each frame. On a canvas of one pixel, because phones
 * fill the real one by their graphics chip, which the machine that measures may lack.
 */
async function frameMs(page: Page): Promise<number> {
  await page.evaluate("Object.assign(document.querySelector('canvas'), { width: 1, height: 1 })");
  const times = await page.evaluate(
    frames =>
      new Promise<number[]>(resolve => {
        const request = globalThis.requestAnimationFrame;
        const list: number[] = [];
        globalThis.requestAnimationFrame = callback =>
          request(now => {
            const start = performance.now();
            callback(now);
            list.push(performance.now() - start);
            if (list.length < frames) return;
            globalThis.requestAnimationFrame = request;
            resolve(list);
          });
      }),
    FRAMES,
  );
  return middleOf(times);
}

/** From corner to corner, round two long walls. */
function searchMs(): number {
  const isBlocked = (x: number, y: number) => (x === 30 && y < 80) || (x === 60 && y > 10);
  const times = Array.from({ length: ROUTES }, () => {
    const start = performance.now();
    Pathfinding.findPath(2, 2, 87, 87, isBlocked);
    return performance.now() - start;
  });
  return middleOf(times);
}
