// @vitest-environment happy-dom
import { beforeEach, expect, test } from 'vitest';
import { resetPlayer, state } from '../../shell/ground/state/player-state';
import { run } from '../../shell/ground/state/run-variables';
import type { BuildingItem } from './city-records';
import { _advanceConstruction } from './construction';
import { getMaxGold, getMaxKP } from './storage-caps';

/**
 * `fields` is spread last, so it overrides the defaults. All buildings share tile 0,0, which is
 * harmless as long as a test does not look one up by its place.
 */
const building = (id: string, status: BuildingItem['status'], fields = {}): BuildingItem => ({
  id,
  status,
  gx: 0,
  gy: 0,
  level: 1,
  progress: 0,
  totalWork: 20,
  storedGold: 0,
  storedKP: 0,
  lastCollect: 0,
  ...fields,
});

beforeEach(() => {
  resetPlayer();
  localStorage.clear();
  document.body.innerHTML =
    '<div id="dispatch"><i id="dispatch-icon"></i><b id="dispatch-msg"></b></div><div id="builder-progress-hud"></div>';
  // The toast queue and its timer live in a module and would otherwise outlast the test that
  // filled them.
  Object.assign(run, { pendingDispatch: [], dispatchTimer: null });
});

/**
 * Squeezes the line breaks of the templates into single spaces, so that the texts can be compared
 * whole.
 */
const text = (id: string) => document.getElementById(id)?.textContent?.replace(/\s+/g, ' ').trim();

test('as many constructions advance as there are builders, and a finished one makes room', () => {
  // The order matters: two finished huts give two builders, who take the farm and the market and
  // leave the cottage waiting.
  state.empireBuildings = [
    building('builder_hut', 'complete'),
    building('builder_hut', 'complete'),
    building('farm', 'building', { progress: 19 }),
    building('market', 'upgrading', { level: 2, _upgradingToLevel: 3 }),
    building('cottage', 'building'),
  ];
  _advanceConstruction(1);
  const [, , farm, market, cottage] = state.empireBuildings;
  expect(farm).toMatchObject({ status: 'complete', progress: 20, level: 1 });
  expect(farm?.lastCollect).toBeGreaterThan(0);
  expect([market?.progress, cottage?.progress]).toEqual([1, 0]);
  // One toast carries both messages, in the order of the city.
  expect(text('dispatch-msg')).toBe('GRAIN MILL COMPLETE! · 🔨 Antiquarian Market 1/20');
  expect(text('builder-progress-hud')).toContain('Upgrading: Antiquarian Market Lv2→3 1/20 (5%)');

  // The farm is done, so its builder moves on: the market goes from 1 to 20, and the cottage gets
  // all 19 units as well.
  _advanceConstruction(19);
  expect(market).toMatchObject({ status: 'complete', level: 3 });
  expect(market).not.toHaveProperty('_upgradingToLevel');
  expect(cottage?.progress).toBe(19);
});

test('without a construction nothing happens', () => {
  _advanceConstruction(1);
  expect(text('dispatch-msg')).toBe('');
  // Nothing was saved either, as the call returns before it reaches the save.
  expect(localStorage.getItem('imperial_v3')).toBeNull();
});

// An upgrading hall still counts at its old level. In the last row 5000 and 30,000 coins add up,
// and the unfinished store gives nothing.
test.each([
  ['no city', [], 5000, 500],
  [
    'a town hall on its way to level 3',
    [building('townhall', 'upgrading', { level: 2 })],
    15_000,
    1500,
  ],
  [
    'stores, of which one is not finished',
    [
      building('townhall', 'complete'),
      building('gold_storage', 'complete', { level: 2 }),
      building('gold_storage', 'building'),
      building('kp_lab', 'complete'),
    ],
    35_000,
    700,
  ],
])('the purse holds what the city can store: %s', (_, city, gold, kp) => {
  state.empireBuildings = city;
  expect([getMaxGold(), getMaxKP()]).toEqual([gold, kp]);
});
