/** Plays the adventure as a child does: it looks at the screen and taps. Hooks only tell it where things are. */
import type { Page } from 'playwright-core';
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
  for (const key of keys) await page.locator('#advq-nums button', { hasText: key }).tap();
}
