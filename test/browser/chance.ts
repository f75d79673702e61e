import type { BrowserContext } from 'playwright-core';
import { seededRandom } from '../../src/shared/random';

/** Decides all that is left to chance in the pages of one test file. */
export const CHANCE = Number(process.env.CHANCE) || Math.ceil(Math.random() * 1e6);

/** Every device, and every page that it loads, draws other numbers, and the same ones in a replay. */
export const seedChance = (device: BrowserContext, number: number): Promise<unknown> =>
  device.addInitScript(`if (location.protocol === 'http:') {
    const loads = Number(/loads=(\\d+)/.exec(document.cookie)?.[1] ?? 0);
    document.cookie = 'loads=' + (loads + 1) + '; path=/';
    Math.random = (${seededRandom})(${CHANCE + 1000 * number} + loads);
  }`);
