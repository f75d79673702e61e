/** Plays the village with a finger. Hooks only tell it where things are on the screen. */
import type { Page } from 'playwright-core';
import { MISSIONS } from '../../src/missions/building-missions';
import { seededRandom } from '../../src/shared/random';
import { QUEST } from '../../src/world3d/village/tale/geese-swans';
import { textOf } from './adventure-player';
import type { Visit } from './game';
import { heroArrives, WORLD } from './world3d';

/**
 * The empty query replaces the one in WORLD, so nothing is added to the address.
 */
export const VILLAGE: Visit = { ...WORLD, query: '', touch: true };

/** A point of the ground, and a height above it. */
export type Place = readonly [x: number, z: number, above?: number];

export const PLACES = {
  portal: [-5, 7, 2.4],
  school: [1, -15, 2],
  market: [17, 1, 2],
  mine: [-15, 1, 2],
  farm: [-10, 13, 2],
  cottage: [13, 13, 1.2],
} as const satisfies Record<string, Place>;

/**
 * The stops lie along the line z = 0 in the order of the tale, gates first and the final one last.
 * Tests rely on this order when they pick a stop by its index.
 */
export const ROAD: Place[] = [...QUEST.gates, QUEST.final].map(({ x }) => [x, 0, 0.5]);

export async function villageStands(page: Page): Promise<void> {
  await heroArrives(page);
  await page.waitForLoadState('networkidle');
}

/**
 * A place is written into the call as its bare numbers, so [-5, 7, 2.4] becomes three arguments
 * and a pair leaves out the height. The finger goes down only if the topmost element there is the
 * one with the id c, so that a tap on a control cannot pass for one on the ground.
 */
export async function tapPlace(page: Page, place: Place): Promise<void> {
  const { x, y } = await page.evaluate<{ x: number; y: number }>(`__dbg.onScreen(${place})`);
  const under = await page.evaluate(`document.elementFromPoint(${x}, ${y})?.id`);
  if (under !== 'c') throw new Error(`${place} is out of sight or under a control`);
  await page.touchscreen.tap(x, y);
}

/**
 * The view is moved first, so this also works for places that are out of sight.
 */
export async function findAndTap(page: Page, place: Place): Promise<void> {
  await page.evaluate(`__dbg.frame(14, ${place})`);
  await tapPlace(page, place);
}

/** Looks the story up among all that can be told. That each is true, their own tests show. */
export async function answerTo(page: Page, id: 'mq' | 'room-scenario'): Promise<number> {
  // The page does not give the answer away, so stories are made with the game's own generators
  // until one ends the shown text. The seed is fixed, so each call goes through the same stories,
  // and a text that none of them produces ends in an error instead of a wrong answer.
  const shown = await textOf(page, id);
  const random = seededRandom(1);
  for (let i = 0; i < 50_000; i++) {
    const told = [
      ...Object.values(MISSIONS).flatMap(set => set.map(({ gen }) => gen(3, random))),
      ...[...QUEST.gates, QUEST.final].map(({ gen }) => gen(random)),
    ].find(({ story }) => shown.endsWith(story));
    if (told) return told.answer;
  }
  throw new Error(`Nobody tells this story: ${shown}`);
}

export async function solveOnPage(page: Page, answer: number | string): Promise<void> {
  await page.locator('#ans').fill(String(answer));
  await page.locator('#m-go').tap();
}

export async function tapRoomKeys(page: Page, keys: string): Promise<void> {
  // Each character is one key, so 12✓ means three taps.
  for (const key of keys) await page.locator('#rpad button', { hasText: key }).tap();
}
