import type { Page } from 'playwright-core';
import { readAnswer, tapAnswer } from '../../test/browser/adventure-player';
import { DESKTOP, PHONE, TestGame, type Visit } from '../../test/browser/game';
import { paintCount } from '../../test/browser/paint';
import { framesPass, heroArrives, WORLD } from '../../test/browser/world3d';
import { FULL_KINGDOM } from '../look/full-kingdom';
import { type BenchRow, middleOf } from './row';

const FRAMES = 120;
/** A middling mobile connection, on which it shows what the hero has to wait for. */
const LINE = {
  offline: false,
  latency: 40,
  downloadThroughput: 1_000_000,
  uploadThroughput: 250_000,
};
const SETTLED_MS = 5000;
const CANCELLED = 50;

// Drawing begins with the scene's matrices, so the time up to that call is the game's own.
const FRAME_TIMES = `new Promise(resolve => {
  const scene = __ecs.query('renderable')[0].comps.renderable.mesh.parent;
  const request = requestAnimationFrame;
  const times = [];
  let start = 0;
  window.requestAnimationFrame = step => request(now => { start = performance.now(); step(now); });
  scene.updateMatrixWorld = function (force) {
    if (start) times.push(performance.now() - start);
    start = 0;
    Object.getPrototypeOf(this).updateMatrixWorld.call(this, force);
    if (times.length < ${FRAMES}) return;
    delete scene.updateMatrixWorld;
    window.requestAnimationFrame = request;
    resolve(times);
  };
})`;

const megabytes = (bytes: number) => `${(bytes / 1e6).toFixed(2)} MB`;

async function settle(page: Page): Promise<Page> {
  await heroArrives(page);
  await page.waitForLoadState('networkidle');
  await framesPass(page, 30);
  await page.waitForFunction(`performance.now() > ${SETTLED_MS}`);
  return page;
}

async function benchDownload(game: TestGame): Promise<BenchRow[]> {
  const page = await (await game.device(WORLD)).newPage();
  const network = await page.context().newCDPSession(page);
  await network.send('Network.enable');
  await network.send('Network.emulateNetworkConditions', LINE);
  await page.goto(`${game.address}/play/${WORLD.page}${WORLD.query}`);
  await settle(page);
  const files = await page.evaluate<{ name: string; responseEnd: number; transferSize: number }[]>(
    'performance.getEntries().filter(entry => entry.transferSize).map(entry => entry.toJSON())',
  );
  await page.context().close();
  const heroMs = files.find(file => file.name.includes('hero_v2'))?.responseEnd ?? Number.NaN;
  const bytesUntil = (ms: number) =>
    files.reduce((sum, file) => sum + (file.responseEnd <= ms ? file.transferSize : 0), 0);
  return [
    {
      name: '3D world, downloaded until the hero walks',
      value: megabytes(bytesUntil(heroMs)),
      aim: '1.5 MB',
    },
    {
      name: '3D world, downloaded until all stands',
      value: megabytes(bytesUntil(Infinity)),
      aim: '4 MB',
    },
  ];
}

/** The desktop's window sees the most, and a walking hero costs the most. */
async function benchFrame(
  page: Page,
  name: string,
  aims: (string | undefined)[],
): Promise<BenchRow[]> {
  await page.keyboard.down('a');
  const times = await page.evaluate<number[]>(FRAME_TIMES);
  await page.keyboard.up('a');
  const drawn = [];
  for (const size of [PHONE, DESKTOP]) {
    await page.setViewportSize(size);
    await framesPass(page, 5);
    drawn.push(await page.evaluate<{ calls: number; ktris: number }>('__dbg.info'));
  }
  const [phone, desktop] = drawn;
  return [
    {
      name: `${name}, script of one frame`,
      value: `${middleOf(times).toFixed(1)} ms`,
      aim: aims[0],
    },
    {
      name: `${name}, draw calls (phone, desktop)`,
      value: `${phone.calls}, ${desktop.calls}`,
      aim: aims[1],
    },
    {
      name: `${name}, triangles (phone, desktop)`,
      value: `${phone.ktris}k, ${desktop.ktris}k`,
      aim: aims[2],
    },
  ];
}

async function overviewCalls(page: Page): Promise<BenchRow> {
  await page.evaluate('__dbg.frame(22, 9, 35)');
  await framesPass(page, 5);
  const value = String(await page.evaluate('__dbg.info.calls'));
  return {
    name: '3D world, full kingdom, draw calls from farthest away (desktop)',
    value,
    aim: '300',
  };
}

async function gather(page: Page): Promise<void> {
  await page.evaluate('{ const { x, z } = __adv.walkTo("wood"); __adv.ctxProbe(x, z); }');
  await page.locator('#advq.open').waitFor();
  await tapAnswer(page, await readAnswer(page));
  await page.locator('#advq').waitFor({ state: 'hidden' });
}

async function buildCottage(page: Page): Promise<void> {
  await page.evaluate('__adv.gold(1000), __adv.ctxProbe(-12, 20), __adv.startBuild("cottage")');
  await framesPass(page, 30);
  // Chance has scattered the trees, so it takes a few tries to find room.
  await page.waitForFunction('__adv.placeAt(-7, 20 + 20 * Math.random()).placed > 0');
  await page.waitForFunction('__upgrades.list.length > 0');
  // Behind it, so that it is drawn as glass too.
  await page.evaluate('{ const [{ x, z }] = __upgrades.list; __adv.ctxProbe(x - 4, z - 4); }');
  await framesPass(page, 30);
}

async function meetAnomaly(page: Page): Promise<void> {
  await page.evaluate(
    '{ const { x, z } = __adv.cam().hero; __threat.spawnAt(x + 2, z, x + 3, z); }',
  );
  await framesPass(page, 30);
  await page.evaluate('__threat.deflect(__threat.list[0])');
  await page.locator('#ltr-x').click();
}

async function lateShaders(page: Page): Promise<BenchRow> {
  const before = await paintCount(page);
  for (const play of [gather, buildCottage, meetAnomaly]) await play(page);
  const value = String((await paintCount(page)).programs - before.programs);
  return {
    name: '3D world, shaders compiled over a gather, a building and an anomaly',
    value,
    aim: '0',
  };
}

async function heldMemory(page: Page): Promise<BenchRow> {
  const cancel = (times: number) =>
    page.evaluate<number>(`(async () => {
      for (let i = 0; i < ${times}; i++) {
        __adv.startBuild(i % 2 ? 'oak_rampart' : 'cottage');
        await new Promise(requestAnimationFrame);
        __dbg.frame();
        document.getElementById('bld-x').click();
      }
      // What has never been in sight is not held yet, and would count as growth.
      __dbg.free(0, 0, 150);
      const { geos, texs } = __dbg.info;
      return geos + texs;
    })()`);
  const before = await cancel(4);
  const value = String((await cancel(CANCELLED)) - before);
  return {
    name: `3D world, geometries and textures gained by ${CANCELLED} cancelled placements`,
    value,
    aim: '0',
  };
}

/** Counts work rather than frames a second, since the machine that measures may lack a graphics chip. */
export async function benchWorld(): Promise<BenchRow[]> {
  const game = await TestGame.start();
  const visit = async (more: Visit) =>
    settle(await game.visit({ ...WORLD, size: DESKTOP, touch: true, ...more }));
  try {
    const rows = await benchDownload(game);
    const fresh = await visit({});
    rows.push(...(await benchFrame(fresh, '3D world, fresh', ['1.5 ms', '150', '600k'])));
    rows.push(await lateShaders(fresh), await heldMemory(fresh));
    await fresh.context().close();
    const full = await visit({ store: FULL_KINGDOM });
    rows.push(...(await benchFrame(full, '3D world, full kingdom', ['3 ms', '300'])));
    return [...rows, await overviewCalls(full)];
  } finally {
    await game.close();
  }
}
