/*
 * Makes one view of the 3D world for each place in a table, with the hero and the camera set at
 * the same spot.
 */
import { heroArrives, WORLD } from '../../test/browser/world3d';
import type { View } from './views';

/** Where the hero is set down, and the camera. He faces +z. */
const PLACES = {
  bridge: [9.5, -5.5, 'iso'],
  'bridge-ahead': [9, -13, 'third'],
  beach: [-50, -8, 'third'],
  'river-mouth': [-49, 4, 'iso'],
  woods: [40, 55, 'first'],
};

export const LAND_VIEWS: View[] = Object.entries(PLACES).map(([name, [x, z, camera]]) => ({
  name: `land-${name}`,
  player: 'middle',
  visit: WORLD,
  async open(page) {
    await heroArrives(page);
    // Both must be truthy, so a birch count of 0 keeps it waiting.
    await page.waitForFunction('window.__birchCount && window.__terrainInfo');
    await page.evaluate(
      `__murk.toggle(false), __adv.ctxProbe(${x}, ${z}), __adv.setCam(${x}, ${z}, 12), __view('${camera}')`,
    );
  },
}));
