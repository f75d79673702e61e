/*
 * Lists the pictures to take of the adventure. Each view waits until the hero has arrived, then
 * brings the page to one moment, mostly through scripts that call the page's own global objects.
 * Moments that would end by themselves are held by swapping the page's `setTimeout` before or
 * during the scene.
 */
import type { Page } from 'playwright-core';
import { ADVENTURE, heroArrived, readAnswer, tapAnswer } from '../../test/browser/adventure-player';
import type { View } from './views';

/**
 * With this key in the store the coach stays away; only the first-steps view does without it.
 */
const COACHED = { ...ADVENTURE, store: { ...ADVENTURE.store, zq_coach_v1: '1' } };

const view = (
  name: string,
  open: (page: Page) => Promise<unknown>,
  visit = COACHED as typeof ADVENTURE,
): View => ({
  name: `adventure-${name}`,
  player: 'new',
  visit,
  open: page => heroArrived(page).then(() => open(page)),
});

const run = (script: string) => (page: Page) => page.evaluate(script);

const challenge = (op: string, kind: string) =>
  run(`__mathMode('${op}'), __adv.challenge('${kind}')`);

/** Painting a frame takes longer than what is to be seen, so the timers that end it never fire. */
const holdTimers = (fromMs: number) =>
  run(`{
    const later = setTimeout;
    window.setTimeout = (step, ms, ...values) => (ms >= ${fromMs} ? 0 : later(step, ms, ...values));
  }`);

/**
 * The timers are held before the script runs, because the swap affects only those set after it.
 * Then comes the wait for the title or the avatar's scene, and `glideMs` more for the movement to
 * settle.
 */
const beat = (script: string, glideMs: number) => async (page: Page) => {
  await holdTimers(3000)(page);
  await page.evaluate(script);
  await page.locator('#cine.show-title, #avatar-evo.show').waitFor();
  await page.waitForTimeout(glideMs);
};

const raise = (rung: number) =>
  `__adv.jump(${rung}); __adv.quest.build.pos = [-15, 17]; __adv.grant(99, 99); __adv.build();`;

export const ADVENTURE_VIEWS: View[] = [
  view('first-steps', page => page.locator('#coach').waitFor(), ADVENTURE),
  view('multiply', challenge('multiply', 'wood')),
  view('divide', challenge('divide', 'food')),
  view('subtract', challenge('subtract', 'wood')),
  view('add', challenge('add', 'food')),
  view('count', challenge('count', 'food')),
  view('miss', async page => {
    await challenge('multiply', 'wood')(page);
    // Held only once the challenge is open, so the timers of its opening run as usual.
    await holdTimers(1500)(page);
    await tapAnswer(page, (await readAnswer(page)) + 1);
  }),
  view('site', run('__adv.grant(10, 6)')),
  view('settlement', beat(raise(0), 2400)),
  view('shrine', beat(raise(4), 3000)),
  view('region', beat('for (let i = 0; i < 5; i++) __sectors.master();', 2800)),
  view('last-region', beat('__enterRegion(5);', 3000)),
  view('evolution', beat('__avatar.set(20000);', 0)),
];
