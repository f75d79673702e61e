/*
 * Opens every page of the build in one or more typical states and demands that it runs without an
 * error, a foreign host or a missing file. Each opening says what the device has stored and how to
 * tell that the page stands; the shared test then presses a key, waits for the requests to end and
 * reads the faults. Two further tests keep the list complete and check how the files are packed.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { PAGES } from '../../tools/build/pages';
import { FULL_KINGDOM } from '../../tools/look/full-kingdom';
import { PLAYERS } from '../../tools/look/players';
import { enterRoom } from './arcade-player';
import { cityStands, storedCity } from './city3d-player';
import { watchFaults } from './faults';
import { firstScreen, TestGame, type Visit } from './game';
import { islandReady } from './tile-island';
import { heroArrives } from './world3d';

/**
 * How long no request may have started before a page counts as done.
 */
const QUIET_MS = 2500;

interface Opening extends Visit {
  name: string;
  /** Waits until the page has done its work. */
  stands: (page: Page) => Promise<unknown>;
}

async function cityOpens(page: Page): Promise<void> {
  await firstScreen(page);
  await page.locator('#empire-btn-wm').click();
  await page.locator('#empire-iso-canvas').waitFor();
}

async function kingdomOpens(page: Page): Promise<void> {
  await firstScreen(page);
  await page.locator('#nav-empire').click();
  const frame = await (await page.waitForSelector('#empire3d-frame')).contentFrame();
  // The kingdom runs in a frame inside the game, so the wait for the hero is given that frame and
  // not the page.
  await heroArrives(frame!);
}

/** The developers' pages have a test of their own. */
const OPENINGS: Record<string, Opening[]> = {
  'index.html': [
    { name: 'a first start', stands: page => page.locator('#screen-welcome canvas').waitFor() },
    { name: 'the city', player: PLAYERS.rich, stands: cityOpens },
    { name: 'the arcade', player: PLAYERS.rich, stands: enterRoom },
    { name: 'a first visit to the kingdom', player: PLAYERS.middle, stands: kingdomOpens },
  ],
  'prototype_3d_empire/index.html': [
    { name: 'a full kingdom', query: '?mode=adventure', store: FULL_KINGDOM, stands: heroArrives },
    { name: 'the village', stands: heroArrives },
  ],
  'empire-3d.html': [{ name: 'a full city', store: storedCity(20, 6), stands: cityStands }],
  'empire-3d-test.html': [{ name: 'a small city', store: storedCity(1, 0), stands: cityStands }],
  'empire2.html': [{ name: 'the island', stands: islandReady }],
};

let game: TestGame;
beforeAll(async () => {
  game = await TestGame.start();
});
afterAll(() => game.close());

// A page added to the build makes this fail until it gets an opening above.
test('no page of the build is left out here', () => {
  expect(Object.keys(OPENINGS).sort()).toEqual(Object.keys(PAGES).sort());
});

// Over plain HTTP, browsers ask for gzip alone.
test.each(['gzip', 'gzip, br'])('no file is packed anew for who takes %s', async taken => {
  for (const name of ['', 'js/game.js', 'img/ui/crown.svg', 'img/hero_walk.glb']) {
    const headers = { 'Accept-Encoding': taken };
    const response = await fetch(`${game.address}/play/${name}`, { headers });
    expect(response.headers.get('content-encoding'), name).toMatch(/gzip|br/);
    // What is packed on its way has no length.
    expect(Number(response.headers.get('content-length')), name).toBeGreaterThan(0);
    // The body is read to its end, so no answer is left half fetched on its connection.
    await response.arrayBuffer();
  }
});

test.each(
  Object.entries(OPENINGS).flatMap(([page, openings]) => openings.map(row => ({ page, ...row }))),
)('$page, $name: no error, no other host, no missing file', async ({ stands, ...visit }) => {
  const device = await game.device({ ...visit, sparePaint: true });
  // Listens on the whole device before a page exists, so nothing from the first moment is missed.
  const faults = watchFaults(device, game.address);
  let lastRequestAt = 0;
  device.on('request', () => (lastRequestAt = Date.now()));
  const page = await device.newPage();
  await page.goto(`${game.address}/play/${visit.page}${visit.query ?? ''}`);
  await stands(page);
  // Sounds are asked for at the first key or tap.
  await page.keyboard.press('Shift');
  // Every request starts the count anew, so sounds asked for by the key press are waited for, and
  // so is whatever they lead to.
  await expect.poll(() => Date.now() - lastRequestAt).toBeGreaterThan(QUIET_MS);
  await device.close();
  expect(faults).toEqual([]);
});
