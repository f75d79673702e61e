import type { Frame, Page } from 'playwright-core';
import type { Visit } from './game';

/** The adventure on a page of its own, for a player who has seen the film. */
export const WORLD: Visit = {
  page: 'prototype_3d_empire/index.html',
  query: '?mode=adventure',
  sparePaint: true,
  store: { hasSeenIntro: 'true' },
};

export interface Spot {
  x: number;
  y: number;
  z: number;
}

export const heroArrives = (world: Page | Frame): Promise<unknown> =>
  world.waitForFunction('globalThis.__animDbg?.().heroBones > 0', undefined, { timeout: 40_000 });

export const heroSpot = (world: Page | Frame): Promise<Spot> =>
  world.evaluate('__ZQ_GET_STATE().hero');

/** Waits for frames of the page rather than for a time, which a busy machine would miss. */
export const framesPass = (world: Page | Frame, count: number): Promise<unknown> =>
  world.evaluate(
    `(async () => { for (let i = 0; i < ${count}; i++) await new Promise(requestAnimationFrame); })()`,
  );
