// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { mergeCopies } from '../../shared/copies/merge-copies';
import { resetPlayer, state } from '../../shell/ground/state/player-state';
import { run } from '../../shell/ground/state/run-variables';
import { saveState } from '../../shell/ground/state/save';
import { _onEmpireCollect, collectAllResources } from '../screen/collecting';
import type { BuildingItem } from './city-records';
import { _checkFarmProduction, _tickProduction } from './production';

const NOW = 1_700_000_000_000;
const MINUTE = 60_000;
const HOUR = 60 * MINUTE;

const building = (id: string, fields: Partial<BuildingItem> = {}): BuildingItem => ({
  id,
  gx: 10,
  gy: 10,
  level: 1,
  status: 'complete',
  progress: 0,
  totalWork: 1,
  storedGold: 0,
  storedKP: 0,
  lastCollect: NOW,
  ...fields,
});

beforeEach(() => {
  vi.useFakeTimers({ now: NOW });
  resetPlayer();
  localStorage.clear();
  document.body.innerHTML =
    '<div id="dispatch"><i id="dispatch-icon"></i><b id="dispatch-msg"></b></div>';
  Object.assign(run, { pendingDispatch: [], dispatchTimer: null });
});
afterEach(() => vi.useRealTimers());

const toast = () =>
  `${document.getElementById('dispatch-icon')?.textContent} ${document.getElementById('dispatch-msg')?.textContent}`;

test.each([
  ['a mill makes a coin in two and a half minutes', 'farm', {}, 100 * MINUTE, 40, 0, 100],
  ['less than a coin waits', 'farm', {}, MINUTE, 0, 0, 0],
  ['a full store loses what comes', 'farm', { storedGold: 290 }, 100 * MINUTE, 300, 0, 100],
  ['an overfull store keeps all', 'farm', { storedGold: 700 }, 100 * MINUTE, 700, 0, 100],
  ['an upgrade does not stop work', 'farm', { status: 'upgrading' }, 100 * MINUTE, 40, 0, 100],
  ['a site makes nothing', 'farm', { status: 'building' }, 100 * MINUTE, 0, 0, 0],
  ['an academy makes knowledge', 'kp_lab', {}, HOUR, 0, 14, 60],
  ['fish is stored as coins', 'fishing_dock', {}, HOUR, 18, 0, 60],
  ['after the clock was set back, work goes on from now', 'farm', {}, -HOUR, 0, 0, -60],
] as const)('%s', (_name, id, fields, waited, gold, kp, minutes) => {
  const worked = building(id, fields);
  _tickProduction(worked, NOW + waited);
  expect(worked).toMatchObject({ storedGold: gold, storedKP: kp });
  expect(worked.lastCollect - NOW).toBeCloseTo(minutes * MINUTE);
});

test('what one device has collected pays no other one, whatever was bought there', () => {
  const empireBuildings = [building('farm', { storedGold: 260 })];
  const there = { ...structuredClone({ ...state, empireBuildings }), hintScrolls: 1 };
  Object.assign(state, { empireBuildings, deeds: { here: 5 } });
  saveState();
  collectAllResources();
  mergeCopies(state, {}, { ...there, deeds: { here: 5, there: 9999 } }, {});
  expect(state).toMatchObject({
    hintScrolls: 1,
    money: 260,
    empireBuildings: [{ storedGold: 0 }],
  });
});

test('a night away fills the stores for eight hours, and the next look adds the rest', () => {
  const mill = building('farm', { lastCollect: NOW - 10 * HOUR });
  const academy = building('kp_lab', { lastCollect: NOW - 2 * HOUR });
  const site = building('farm', { status: 'upgrading', lastCollect: NOW - 10 * HOUR });
  state.empireBuildings = [mill, academy, site];
  _checkFarmProduction();
  expect([mill.storedGold, academy.storedKP, site.storedGold]).toEqual([192, 28, 0]);
  expect(toast()).toBe(' ');
  vi.advanceTimersByTime(2000);
  expect(toast()).toBe('🏠 While you were away: 💰 192 gold, 📚 28 KP — tap COLLECT ALL!');
  _tickProduction(mill, NOW);
  expect(mill.storedGold).toBe(240);
});

test('collecting pays what the purse can hold, leaves the rest and tells no more', () => {
  const dock = building('fishing_dock', { storedGold: 300 });
  const academy = building('kp_lab', { storedKP: 5 });
  state.empireBuildings = [dock, academy];
  Object.assign(state, { money: 4900, kp: 500 });
  _onEmpireCollect('fishing_dock', 10, 10);
  expect([state.money, dock.storedGold]).toEqual([5000, 200]);
  expect(toast()).toBe('💰 +100 gold from Fishing Dock!');

  _onEmpireCollect('kp_lab', 10, 10);
  collectAllResources();
  expect([state.money, dock.storedGold, state.kp, academy.storedKP]).toEqual([5000, 200, 500, 5]);
  expect(run.pendingDispatch.map(({ msg }) => msg)).toEqual([
    'Your treasury has no room for 5 KP!',
    'Your treasury has no room for 200 gold, 5 KP!',
  ]);

  state.money = 4950;
  collectAllResources();
  expect(run.pendingDispatch.at(-1)?.msg).toBe('Collected from 1 building: +50 gold');
});

test('all finished buildings are collected at once', () => {
  state.empireBuildings = [
    building('farm', { storedGold: 30 }),
    building('kp_lab', { storedKP: 5 }),
    building('market', { storedGold: 50, status: 'upgrading' }),
    building('cottage'),
  ];
  collectAllResources();
  expect(state).toMatchObject({ money: 30, kp: 5 });
  expect(toast()).toBe('💰 Collected from 2 buildings: +30 gold, +5 KP');
  vi.advanceTimersByTime(10_000);
  collectAllResources();
  expect(toast()).toBe('💰 Nothing to collect yet!');
});
