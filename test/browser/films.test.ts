/*
 * Checks that films play, stop and stay out of the way: the intro, the mentor's film and the loop
 * of a room. `open` starts a new device for each test, notes the names of the films it asks for
 * and can hold them all back. Playing is read from the video elements themselves, and the device
 * is closed after every test.
 */
import type { Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import { TestGame, type Visit } from './game';
import { findAndTap, PLACES, VILLAGE, villageStands } from './village-player';
import { heroArrives, WORLD } from './world3d';

let game: TestGame;
let page: Page;
let filmsAsked: string[];

beforeAll(async () => {
  game = await TestGame.start();
});
afterEach(() => page.context().close());
afterAll(() => game.close());

/** With `stalled`, no film ever arrives. */
async function open(visit: Visit, stalled = false): Promise<void> {
  page = await (await game.device(visit)).newPage();
  filmsAsked = [];
  // Noted from before the page opens, so a film fetched at the very start is caught. Other
  // requests give no match and add nothing.
  page.on('request', request => filmsAsked.push(...(request.url().match(/\w+\.mp4/) ?? [])));
  if (stalled) await page.route(/\.mp4/, () => {});
  // A film that never arrives can hold back the load event, so it is not waited for.
  await page.goto(`${game.address}/play/${visit.page}${visit.query}`, { waitUntil: 'commit' });
}

const video = (id: string) => `document.getElementById('${id}')`;
/**
 * Time has to pass and a picture has to be decoded. An element that does not exist yet just keeps
 * the wait going.
 */
const plays = (id: string) =>
  page.waitForFunction(`${video(id)}?.currentTime > 0.3 && ${video(id)}.videoWidth > 0`);

test('the intro plays to its end on the first visit, and is remembered', async () => {
  // The empty store replaces the one in WORLD, so the page meets a visitor it does not know.
  await open({ ...WORLD, store: {} });
  await plays('introvid');
  // Jumps close to the end, so the real ending runs without the whole film being watched.
  await page.evaluate(`${video('introvid')}.currentTime = ${video('introvid')}.duration - 0.3`);
  await page.locator('#intro').waitFor({ state: 'hidden' });
  expect(await page.evaluate('localStorage.hasSeenIntro')).toBe('true');
});

test('who has seen the intro fetches no film unasked, and hears one at a time', async () => {
  await open(WORLD);
  await heroArrives(page);
  expect(filmsAsked).toEqual([]);

  await page.locator('#btn-vasilisa').click();
  await plays('mentorvid');
  expect(await page.evaluate('bgm.paused')).toBe(true);
  await page.locator('#mentor-x').click();
  await page.waitForFunction('!bgm.paused');

  // She would cover what the player opens next.
  await page.locator('#btn-vasilisa').click();
  await page.locator('#bld-btn').click();
  expect(await page.locator('#mentor').isVisible()).toBe(false);

  await page.locator('#btn-vasilisa').click();
  await page.locator('#btn-story').click();
  await plays('introvid');
  // The mentor and the music both have to be silent while the intro is heard.
  expect(await page.evaluate('[mentorvid.paused, bgm.paused]')).toEqual([true, true]);
});

test('the world loads behind an intro that never arrives, and Skip leads into it', async () => {
  await open({ ...WORLD, store: {} }, true);
  // The hero is waited for before Skip is pressed, which shows that the world does not wait for
  // the film.
  await heroArrives(page);
  await page.locator('#intro-skip').click();
  await page.locator('#intro').waitFor({ state: 'hidden' });
});

test('a room plays its loop', async () => {
  await open(VILLAGE);
  await villageStands(page);
  await findAndTap(page, PLACES.farm);
  // Being visible is not enough for a loop, so it is first seen to move.
  await plays('room-vid');
  expect(await page.locator('#room-vid').isVisible()).toBe(true);
});
