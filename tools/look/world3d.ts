/*
 * Lists views of the 3D world that differ by a short script run in the page. The script waits for
 * the hero and for a quiet network, and the view is done when the pop-up is at rest. An empty
 * script changes nothing, as in '-start'.
 */
import type { Page } from 'playwright-core';
import { heroArrives, WORLD } from '../../test/browser/world3d';
import { FULL_KINGDOM } from './full-kingdom';
import type { View } from './views';

/** The 3D world once all of it stands, after a few calls of its hooks. */
const world = (name: string, script = '', store = WORLD.store): View => ({
  name: `world3d${name}`,
  player: 'middle',
  visit: { ...WORLD, store },
  async open(page: Page) {
    await heroArrives(page);
    await page.waitForLoadState('networkidle');
    await page.evaluate(script);
    await page.waitForFunction('document.getElementById("room-pop").getAnimations().length === 0');
  },
});

/**
 * Gives text, not an action, so it can follow other calls after a comma within one script.
 */
const lookAt = (x: number, z: number, size: number) =>
  `__adv.freezeCam(), __adv.setCam(${x}, ${z}, ${size})`;

export const WORLD_VIEWS: View[] = [
  world('-start'),
  world('-behind', '__view("third")'),
  world('-eyes', '__view("first")'),
  world('-bridge', `__adv.ctxProbe(9.5, -5.5), ${lookAt(10, -6, 7)}`),
  world('-beach', `__murk.revealAll(), __adv.ctxProbe(-50, 20), ${lookAt(-52, 14, 16)}`),
  world('-overview', '__cam.toggle()', FULL_KINGDOM),
  world(
    '-beat',
    'cineMoment({ t1: "The Harvest", t2: "Marketplace", tx: 15, tz: 2, dur: 500, hold: 60000 })',
  ),
  world('-sound', 'document.getElementById("sound-btn").click()'),
];
