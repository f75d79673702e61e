/** Plays the adventure as a child does: it looks at the screen and taps. Hooks only tell it where things are. */
import type { Page } from 'playwright-core';
import {
  nextWaypoint,
  walkingDistance,
} from '../../src/world3d/adventure/gathering/river-crossing';
import { groundDistance, type WorldPoint } from '../../src/world3d/engine/world-layout';
import type { Visit } from './game';

export const ADVENTURE: Visit = {
  page: 'prototype_3d_empire/index.html',
  query: '?mode=adventure',
  store: { hasSeenIntro: 'true' },
  sparePaint: true,
  touch: true,
};

export const textOf = async (page: Page, id: string): Promise<string> =>
  ((await page.locator(`#${id}`).textContent()) ?? '').trim();

export const heroArrived = (page: Page): Promise<unknown> =>
  page.waitForFunction('window.__adv?.cam().hero', null, { timeout: 60_000 });

/** With a faster clock and faster timers, the same walks and beats take less of the test's time. */
export const hurry = (page: Page): Promise<unknown> =>
  page.evaluate(`{
    const real = performance.now.bind(performance);
    const from = real();
    performance.now = () => from + 3 * (real() - from);
    const later = setTimeout;
    setTimeout = (step, ms, ...values) => later(step, ms / 3, ...values);
  }`);

/** Works the answer out from what the panel shows. */
export async function readAnswer(page: Page): Promise<number> {
  const [, a, sign, b] = /(\d+) ([×÷−]) (\d+)/.exec(await textOf(page, 'advq-row')) ?? [];
  if (sign === '×') return Number(a) * Number(b);
  if (sign === '÷') return Number(a) / Number(b);
  if (sign === '−') return Number(a) - Number(b);
  return page.locator('#advq-row .heap i').count();
}

export async function tapAnswer(page: Page, answer: number): Promise<void> {
  const keys = [...String(answer), ...((await page.locator('#mult-disp').count()) ? ['✓'] : [])];
  // Once the first key has come to rest, so have the others.
  for (const [index, key] of keys.entries())
    await page.locator('#advq-nums button', { hasText: key }).tap({ force: index > 0 });
}

interface View {
  target: WorldPoint;
  viewSize: number;
  hero: WorldPoint;
}

const viewOf = (page: Page) => page.evaluate<View>('__adv.cam()');

/** Where the unturned map camera shows a point of the ground. */
async function onScreen(page: Page, point: WorldPoint) {
  const { target, viewSize } = await viewOf(page);
  const { width, height } = page.viewportSize()!;
  const [dx, dz] = [point.x - target.x, point.z - target.z];
  const pixels = height / (2 * viewSize);
  return {
    x: width / 2 + ((dx - dz) / Math.SQRT2) * pixels,
    y: height / 2 + ((dx + dz) / Math.sqrt(6)) * pixels,
  };
}

/** Answers false when the point is off the screen or under a control. */
export async function tapGround(
  page: Page,
  point: WorldPoint,
  tap = (x: number, y: number) => page.touchscreen.tap(x, y),
): Promise<boolean> {
  const { x, y } = await onScreen(page, point);
  // A finger that lands beside a button presses the button.
  const isClear = await page.evaluate<boolean>(
    `[[0, 0], [16, 0], [-16, 0], [0, 16], [0, -16]].every(([dx, dy]) =>
      document.elementFromPoint(${x} + dx, ${y} + dy)?.id === 'c')`,
  );
  if (isClear) await tap(x, y);
  return isClear;
}

export const challengeIsOpen = (page: Page): Promise<boolean> => page.locator('#advq').isVisible();

/** No step of the story takes a child nearly as long, even on a busy machine. */
const PATIENCE_MS = 100_000;
/** After two taps that did nothing, she tries the grass beside the way, ever farther from it. */
const WAYS_RAD = [0, 0, 0.8, -0.8, 1.6, -1.6, 2.4, -2.4];

const whereItStands = (page: Page): Promise<string> =>
  page.evaluate(`JSON.stringify({
    ...__adv.cam(), ...__adv.state, wallet: __adv.RES,
    asked: document.getElementById('qc-now').textContent, toast: document.getElementById('room-pop').textContent,
  })`);

async function solve(page: Page): Promise<void> {
  await tapAnswer(page, await readAnswer(page));
  if (await challengeIsOpen(page)) throw new Error(`Refused: ${await textOf(page, 'advq-row')}`);
}

/** Taps until something holds. `vain` counts the taps in a row that moved nobody. */
async function playUntil(
  page: Page,
  holds: () => Promise<boolean>,
  tap: (vain: number, turn: number) => Promise<unknown>,
): Promise<void> {
  const end = Date.now() + PATIENCE_MS;
  let [vain, at] = [0, { x: 0, z: 0 }];
  for (let turn = 0; !(await holds()); turn++) {
    if (Date.now() > end) throw new Error(`No way on: ${await whereItStands(page)}`);
    const { hero } = await viewOf(page);
    vain = groundDistance(hero, at) < 0.2 ? vain + 1 : 0;
    at = hero;
    // Also a tap that was meant for the grass may open a sum.
    if (await challengeIsOpen(page)) await solve(page);
    else await tap(vain, turn);
    await page.waitForTimeout(400);
  }
}

/** Taps the nearest ready node of a kind, or while that is out of sight the grass on the way there. */
async function tapTowards(page: Page, kind: string, vain: number): Promise<void> {
  const { hero } = await viewOf(page);
  const nodes = await page.evaluate<WorldPoint[]>(
    `__adv.nodes.filter(node => node.ready && node.kind === '${kind}').map(node => ({ ...node.g.position }))`,
  );
  const [node] = nodes.sort((a, b) => walkingDistance(hero, a) - walkingDistance(hero, b));
  const aside = WAYS_RAD[vain % WAYS_RAD.length]!;
  if (!node || (aside === 0 && (await tapGround(page, node)))) return;
  const to = nextWaypoint(hero, node);
  const heading = Math.atan2(to.x - hero.x, to.z - hero.z) + aside;
  for (const most of [5, 4, 3, 2]) {
    const step = Math.min(most, groundDistance(hero, to));
    const ahead = { x: hero.x + Math.sin(heading) * step, z: hero.z + Math.cos(heading) * step };
    if (await tapGround(page, ahead)) return;
  }
  // Waiting workers can cover the whole way. Their badges go once they are helped, or when the view moves on.
  const badge = page.locator('.worker-badge:visible').first();
  await badge.tap({ timeout: 1000 }).catch(() => {});
}

/** What the quest still lacks; nothing once its needs are met. */
const lacking = (page: Page): Promise<string | undefined> =>
  page.evaluate(`['wood', 'food'].find(kind => __adv.RES[kind] < __adv.quest.need[kind])`);

export const gatherByTaps = (page: Page): Promise<void> =>
  playUntil(
    page,
    async () => !(await lacking(page)),
    async vain => tapTowards(page, (await lacking(page))!, vain),
  );

export const wallet = (page: Page): Promise<Record<string, number>> =>
  page.evaluate('({ ...__adv.RES })');

/** Taps round the hero until a site is accepted, then its ring. Answers what the child held just before. */
export async function raiseByTaps(page: Page): Promise<Record<string, number>> {
  const ringWaits = async () => (await textOf(page, 'qc-now')).includes('glowing circle');
  /** Turns of the golden angle try all sides. */
  const tapRound = async (turn: number, out: number) => {
    const { target } = await viewOf(page);
    const site = {
      x: target.x + Math.sin(2.4 * turn) * out,
      z: target.z + Math.cos(2.4 * turn) * out,
    };
    await tapGround(page, site);
  };
  await playUntil(page, ringWaits, (_, turn) => tapRound(turn, 3 + (turn % 9)));
  let held = await wallet(page);
  // The camera brings the ring to the middle, where somebody may stand before it.
  await playUntil(
    page,
    async () => !(await ringWaits()),
    async (_, turn) => {
      held = await wallet(page);
      await tapRound(turn, (turn % 4) * 0.6);
    },
  );
  return held;
}
