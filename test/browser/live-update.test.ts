import { cp, mkdir, mkdtemp, readFile, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { PLAYERS } from '../../tools/look/players';
import { BUILT_GAME, firstScreen, TestGame } from './game';

const NEWER = '6.10.0';
let game: TestGame;
let liveFolder: string;

/** Publishes the built files as a newer set, with a change in the main script. */
async function publish(change: (script: string) => string): Promise<void> {
  await mkdir(join(liveFolder, 'js'), { recursive: true });
  for (const name of ['style.css', 'js/empire-iso.js'])
    await cp(join(BUILT_GAME, name), join(liveFolder, name));
  const script = await readFile(join(BUILT_GAME, 'js/game.js'), 'utf8');
  const newer = script.replace(/WEB_VERSION='[^']+'/, `WEB_VERSION='${NEWER}'`);
  await writeFile(join(liveFolder, 'js/game.js'), change(newer));
}

beforeAll(async () => {
  liveFolder = await mkdtemp(join(tmpdir(), 'calcarion-live-'));
  game = await TestGame.start({ liveFolder });
});
afterAll(() => game.close());

const running = (page: Page) =>
  page.evaluate(() => {
    const { _liveJsActive, WEB_VERSION } = window as unknown as Record<string, unknown>;
    return { live: _liveJsActive === true, version: WEB_VERSION };
  });

/** On a busy machine, the page may have loaded anew before a test could wait for that event. */
const liveSetRuns = (page: Page) => page.waitForFunction('window._liveJsActive');

test('a newer set is downloaded, checked and run; a damaged copy gives way to the shipped files', async () => {
  const page = await game.visit({ player: PLAYERS.middle });
  await firstScreen(page);
  expect(await running(page)).toEqual({ live: false, version: '6.4.0' });

  await publish(script => script);
  await page.reload();
  await liveSetRuns(page);
  await firstScreen(page);
  expect(await running(page)).toEqual({ live: true, version: NEWER });
  // The cards are there: the newer script finds the modules that load after it.
  await page.locator('.world-card').first().waitFor();

  for (let start = 2; start <= 5; start++) {
    await page.reload();
    await firstScreen(page);
    expect((await running(page)).live, `start ${start}`).toBe(true);
  }

  await page.evaluate(() => localStorage.setItem('zq_live_js', 'alert("not ours")'));
  await page.reload();
  await firstScreen(page);
  expect(await running(page)).toEqual({ live: false, version: '6.4.0' });
});

test('after an upgrade of the game its own files run, and an older set is neither run nor fetched', async () => {
  await publish(script => script);
  const device = await game.device({ player: PLAYERS.middle });
  const page = await device.newPage();
  await page.goto(`${game.address}/play/`);
  await liveSetRuns(page);

  await device.route(/\/play\/$/, async route => {
    const text = await (await route.fetch()).text();
    const body = text.replace(/BUILT_AT=\w+/, `BUILT_AT=${Date.now()}`);
    await route.fulfill({ body, contentType: 'text/html' });
  });
  await page.reload();
  await firstScreen(page);
  expect(await running(page)).toEqual({ live: false, version: '6.4.0' });

  const stored = await page.evaluate(`
    localStorage.removeItem('zq_live_js_ver');
    checkForUpdate().then(() => localStorage.getItem('zq_live_js_ver'))`);
  expect(stored).toBe(null);
});

test('a build that is too old meets a wall, and no key leads behind it', async () => {
  const device = await game.device({ player: PLAYERS.middle });
  await device.route('**/version.json?*', route =>
    route.fulfill({ json: { min_version: '7.0.1' } }),
  );
  const page = await device.newPage();
  await page.goto(`${game.address}/play/`);
  await firstScreen(page);
  const wall = page.getByRole('dialog', { name: 'Update required' });
  expect(await wall.innerText()).toContain('(v7.0.1)');
  for (const key of ['Escape', 'Escape', 'Escape']) await page.keyboard.press(key);
  await page.locator('.ruv-topbar-icon').focus();
  expect(await wall.evaluate(element => element.contains(document.activeElement))).toBe(true);
});

test('a set that crashes while it loads leaves the player on the shipped files, until they fetch a sound one', async () => {
  // In the script's very last step, when all its names are on the window.
  await publish(script => script.replace('addEventListener("DOMContentLoaded"', 'broken(0'));
  const page = await game.visit({ player: PLAYERS.middle });
  // Until the set has crashed, the page does not know that there is one.
  await page.waitForFunction('window._liveJsActive === false');
  await firstScreen(page);
  await page.locator('.world-card').first().waitFor();

  await publish(script => script);
  await page.locator('#nav-profile').click();
  await page.getByText('Check for Update').click();
  await liveSetRuns(page);
  await firstScreen(page);
});
