/** Plays the adventure as a child does: it looks at the screen and taps. Hooks only tell it where things are. */
import type { Page } from 'playwright-core';
import {
  nextWaypoint,
  walkingDistance,
} from '../../src/world3d/adventure/gathering/river-crossing';
import type { WorldPoint } from '../../src/world3d/engine/world-layout';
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
export async function tapGround(page: Page, point: WorldPoint): Promise<boolean> {
  const { x, y } = await onScreen(page, point);
  // A finger that lands beside a button presses the button.
  const isClear = await page.evaluate<boolean>(
    `[[0, 0], [16, 0], [-16, 0], [0, 16], [0, -16]].every(([dx, dy]) =>
      document.elementFromPoint(${x} + dx, ${y} + dy)?.id === 'c')`,
  );
  if (isClear) await page.touchscreen.tap(x, y);
  return isClear;
}

export const challengeIsOpen = (page: Page): Promise<boolean> => page.locator('#advq').isVisible();

/** Taps the nearest ready node of a kind, or while that is out of sight the grass on the way there. */
async function tapTowards(page: Page, kind: string): Promise<void> {
  const { hero } = await viewOf(page);
  const nodes = await page.evaluate<WorldPoint[]>(
    `__adv.nodes.filter(node => node.ready && node.kind === '${kind}').map(node => ({ ...node.g.position }))`,
  );
  const [node] = nodes.sort((a, b) => walkingDistance(hero, a) - walkingDistance(hero, b));
  if (!node || (await tapGround(page, node))) return;
  const to = nextWaypoint(hero, node);
  const heading = Math.atan2(to.x - hero.x, to.z - hero.z);
  for (const step of [5, 4, 3, 2]) {
    const ahead = { x: hero.x + Math.sin(heading) * step, z: hero.z + Math.cos(heading) * step };
    if (await tapGround(page, ahead)) return;
  }
}

export async function walkToChallenge(page: Page, kind: string): Promise<void> {
  while (!(await challengeIsOpen(page))) {
    await tapTowards(page, kind);
    await page.waitForTimeout(400);
  }
}

/** What the quest still lacks; nothing once its needs are met. */
export const lacking = (page: Page): Promise<string | undefined> =>
  page.evaluate(`['wood', 'food'].find(kind => __adv.RES[kind] < __adv.quest.need[kind])`);

/** Taps round the hero until a site is accepted, then its ring. Answers how many were refused. */
export async function raiseByTaps(page: Page): Promise<number> {
  for (let refused = 0, turn = 0; turn < 200; turn++) {
    const { target } = await viewOf(page);
    const out = 3 + (turn % 9);
    const site = {
      x: target.x + Math.sin(2.4 * turn) * out,
      z: target.z + Math.cos(2.4 * turn) * out,
    };
    if (!(await tapGround(page, site))) continue;
    if (!(await textOf(page, 'qc-now')).includes('glowing circle')) {
      refused++;
      continue;
    }
    // The camera brings the ring to the middle.
    while ((await textOf(page, 'qc-now')).includes('glowing circle')) {
      await tapGround(page, (await viewOf(page)).target);
    }
    return refused;
  }
  throw new Error(`No site was accepted: ${await textOf(page, 'room-pop')}`);
}
