/*
 * Lists the pictures to take of a kingdom in which everything is built. Each view loads the same
 * stored game, waits until it is ready, runs one script against the page's global objects and then
 * taps the given controls.
 */
import type { Page } from 'playwright-core';
import { ADVENTURE, heroArrived } from '../../test/browser/adventure-player';
import { FULL_KINGDOM } from './full-kingdom';
import type { View } from './views';

/** A view of the full kingdom: a script for the page, then presses on its controls. */
const view = (name: string, script: string, ...presses: string[]): View => ({
  name: `kingdom-${name}`,
  player: 'middle',
  visit: { ...ADVENTURE, store: { ...FULL_KINGDOM, zq_shared_coins: '340' } },
  async open(page: Page) {
    await heroArrived(page);
    await page.waitForFunction('__upgrades.list.length > 0');
    await page.waitForLoadState('networkidle');
    // The camera is frozen before the script, which may then place it. The closing `null` is the
    // value handed back, whatever the script's last call returns, so nothing has to be carried out
    // of the page.
    await page.evaluate(`__murk.revealAll(); __adv.freezeCam(); ${script}; null`);
    for (const control of presses) await page.tap(control);
    // The camera's rise and the pad's teaching steps.
    await page.waitForTimeout(900);
  },
});

/**
 * A delayed step in a script must fit into the 900 ms before the picture, as the 500 ms in
 * `wall-run` do.
 */
export const KINGDOM_VIEWS: View[] = [
  view('full', '__adv.setCam(9, 35, 30)'),
  view('palette', '', '#bld-btn'),
  view('placing', '__adv.startBuild("cottage")'),
  view(
    'wall-run',
    `__adv.startBuild("oak_rampart"); __wall.setAnchor(-41, 29); __wall.lineTo(-29, 29);
      setTimeout(__adv.setCam, 500, -35, 30)`,
  ),
  view('upgrade', '__adv.setCam(-7, 25); __upgrades.open(__upgrades.list[1])'),
  view('village', '__workers.fill(0); __workers.fill(1); __adv.setCam(0, 12)', '#stat-btn'),
  view('anomaly', '__adv.setCam(-7, 25); __threat.spawnAt(-7, 24, -7, 25)'),
  view('strike', '__ltr.show(47, 38)'),
  view(
    'strike-decimal',
    '__ltr.show(0.45, 0.67, null, { mode: "decimal" }); __ltr.key("1"); __ltr.submit()',
  ),
  view('strike-fraction', '__ltr.show(0, 0, null, { mode: "fraction", f: [[2, 3], [3, 4]] })'),
];
