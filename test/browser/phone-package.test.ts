/*
 * Builds the phone package into a temporary folder and runs it in a browser as a phone's web view
 * would. Requests to the app's own origin are answered from that folder, and an imitation of the
 * Capacitor bridge passes downloads on to a real game server. Two lists record what the package
 * lacked and what the server handed out, and the tests judge by these. The server must run before
 * the build, which is given its address.
 */
import { execFile } from 'node:child_process';
import { mkdtemp, readdir, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { promisify } from 'node:util';
import type { BrowserContext } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import { DEVELOPER_PAGES, PAGES } from '../../tools/build/pages';
import { CITY_PAGE } from './city3d-player';
import { firstScreen, TestGame, type Visit } from './game';
import { heroArrives, WORLD } from './world3d';

/** The phone's web view serves the package at the root of an origin of its own. */
const APP = 'http://localhost:1234';

// A text, because the tools' compiler would put helpers of its own into a function.
const BRIDGE = `{
  const files = new Map();
  globalThis.Capacitor = {
    isNativePlatform: () => true,
    convertFileSrc: path => 'data:application/octet-stream;base64,' + files.get(path),
    Plugins: {
      CapacitorHttp: { get: request => phoneGet(request), post: async () => ({ status: 503, data: '' }) },
      Filesystem: {
        stat: async ({ path }) => (files.has(path) ? { uri: path } : Promise.reject(new Error('no file'))),
        mkdir: async () => {},
        writeFile: async ({ path, data }) => files.set(path, data),
        rename: async ({ from, to }) => files.set(to, files.get(from)),
      },
    },
  };
}`;

let game: TestGame;
/**
 * Set by openApp and closed after each test. It is still undefined after the first test, which
 * opens no page.
 */
let device: BrowserContext | undefined;
let folder: string;
let packed: string[];

beforeAll(async () => {
  game = await TestGame.start();
  folder = await mkdtemp(join(tmpdir(), 'calcarion-phone-'));
  const env = { ...process.env, NODE_ENV: 'production', VITE_GAME_SERVER: game.address };
  const command = ['--import', 'tsx', 'tools/build/phone.ts', folder];
  // The promise rejects when the build exits with an error, so no test runs on a half-made
  // package. The separate process keeps the production setting away from the tests.
  await promisify(execFile)(process.execPath, command, { env });
  // The names are relative to the folder. With forward slashes on every system they can be
  // compared with the paths of requests.
  packed = (await readdir(folder, { recursive: true })).map(name => name.replaceAll('\\', '/'));
}, 120_000);

afterEach(() => device?.close());

afterAll(async () => {
  await game.close();
  await rm(folder, { recursive: true, force: true });
});

/**
 * Prepares routes and bridge before the first page opens, because the page asks for files and
 * looks for the bridge as soon as it starts.
 */
async function openApp(visit: Visit) {
  device = await game.device(visit);
  /** Asked of the package, which lacks them. */
  const lacking: string[] = [];
  /** What the game server has handed out, to the phone or to its web view. */
  const served: string[] = [];
  await device.route(`${APP}/**`, route => {
    const name = new URL(route.request().url()).pathname.slice(1);
    if (packed.includes(name)) return route.fulfill({ path: join(folder, name) });
    lacking.push(name);
    return route.fulfill({ status: 404 });
  });
  // Lets the request through to the server and notes its path only if the answer was a success.
  await device.route(`${game.address}/assets/**`, async route => {
    const response = await route.fetch();
    if (response.ok()) served.push(new URL(response.url()).pathname);
    await route.fulfill({ response });
  });
  // Runs in Node, where the route above does not see the request, so it keeps its own note. Only
  // plain values can cross into the page, hence base64 for bytes.
  await device.exposeFunction('phoneGet', async (ask: { url: string; responseType?: string }) => {
    const answer = await fetch(ask.url);
    if (answer.ok) served.push(new URL(ask.url).pathname);
    const body = Buffer.from(await answer.arrayBuffer());
    const data = body.toString(ask.responseType === 'arraybuffer' ? 'base64' : 'utf8');
    return { status: answer.status, data };
  });
  await device.addInitScript(BRIDGE);
  const page = await device.newPage();
  await page.goto(`${APP}/${visit.page ?? 'index.html'}${visit.query ?? ''}`);
  return { page, lacking, served };
}

test('the package holds the pages of the game, and nothing that only developers or servers need', () => {
  expect(packed).toEqual(expect.arrayContaining(Object.keys(PAGES)));
  // Comparing the filtered list with an empty one makes a failure name the needless files.
  const needless =
    /\.(br|gz)$|model-viewer|concepts|icon-options|characters3d|empire\/buildings\/.*\.glb/;
  expect(packed.filter(name => name in DEVELOPER_PAGES || needless.test(name))).toEqual([]);
});

test('the main view starts from the package alone', async () => {
  const { page, lacking } = await openApp({ sparePaint: true });
  await firstScreen(page);
  // Both globals must exist before the list is judged, or files not yet asked for would go
  // unnoticed.
  await page.waitForFunction('globalThis.Arcade && globalThis.Avatar3D');
  expect(lacking).toEqual([]);

  // This build names no Google client, so its phone project has no plugin for signing in.
  await page.locator('#google-btn').click();
  await page.getByText('made without Google Sign-In').waitFor();
});

// The route covers /assets/ alone, so a path under /play/ can enter the list only through
// phoneGet. Finding the models there shows that they came over the bridge.
test('the 3D world gets its models from the game server', async () => {
  const { page, lacking, served } = await openApp(WORLD);
  await heroArrives(page);
  const models = ['characters/hero_v2.glb', 'buildings/tree_spruce.glb'];
  await expect
    .poll(() => served, { timeout: 30_000 })
    .toEqual(expect.arrayContaining(models.map(name => `/play/prototype_3d_empire/${name}`)));
  expect(lacking).toEqual([]);
});

test('the 3D city gets its large buildings from the game server', async () => {
  const { lacking, served } = await openApp({ ...CITY_PAGE, query: '?rank=5' });
  await expect.poll(() => served, { timeout: 40_000 }).toContain('/assets/buildings/v1/castle.glb');
  expect(lacking).toEqual([]);
});
