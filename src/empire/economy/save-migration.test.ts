// @vitest-environment happy-dom
import { beforeEach, expect, test } from 'vitest';
import { resetPlayer, state } from '../../shell/ground/state/player-state';
import { takeStoredRecord } from '../../shell/ground/state/stored-record';
import { BUILDING_DATA, getBuildingData } from '../catalogue/building-data';
import type { BuildingItem } from './city-records';
import { _migrateEmpireBuildings } from './save-migration';

beforeEach(() => {
  resetPlayer();
  localStorage.clear();
});

const NOW = 1_700_000_000_000;
const places = () => state.empireBuildings.map(({ id, gx, gy }) => `${id} ${gx},${gy}`);
const ids = () => state.empireBuildings.map(({ id }) => id).sort();

/** Opens the city of a save as some version left it: each field may be missing. */
function load(empireBuildings: unknown[], version: number, more = {}): void {
  const save = JSON.stringify({ empireBuildings, _infraVersion: version, ...more });
  takeStoredRecord(state, JSON.parse(save));
  _migrateEmpireBuildings(NOW);
}

const old = (id: string, gx: number, gy: number, more = {}) => ({ id, gx, gy, level: 1, ...more });

test('a new player finds a town hall, two huts and a reward for earlier answers', () => {
  load([], 0, { totalCorrect: 33 });
  expect(places()).toEqual(['townhall 44,44', 'builder_hut 16,16', 'builder_hut 16,22']);
  expect(state).toMatchObject({ kp: 16, _infraVersion: 4 });

  state.empireBuildings[2]!.gx = 70;
  state.kp = 0;
  _migrateEmpireBuildings(NOW + 1000);
  expect(places()[2]).toBe('builder_hut 70,22');
  expect(state.kp).toBe(0);
});

test.each([
  ['the oldest form, a list of ids', ['farm', 'market'], 0, ['market 6,6', 'farm 86,86']],
  [
    'the map of 100 tiles',
    [old('townhall', 50, 50), old('farm', 60, 40), old('builder_hut', 80, 80)],
    0,
    ['farm 54,36', 'builder_hut 72,72', 'builder_hut 16,22'],
  ],
  [
    'the map of 100 tiles with its huts',
    [old('townhall', 50, 50), old('farm', 60, 40)],
    2,
    ['farm 54,36'],
  ],
  ['the map of 45 tiles', [old('townhall', 21, 21), old('farm', 30, 5)], 3, ['farm 60,10']],
  ['today', [old('townhall', 50, 60), old('farm', 30, 5)], 4, ['farm 30,5']],
])('buildings keep their place from %s', (_name, buildings, version, expected) => {
  load(buildings, version);
  expect(places()).toEqual(expect.arrayContaining(expected));
  expect(state._infraVersion).toBe(4);
});

test.each([
  ['ids alone', Object.keys(BUILDING_DATA).filter(id => id !== 'townhall'), 0],
  ['all on one spot', Object.keys(BUILDING_DATA).map(id => old(id, 50, 50)), 0],
  ['all on one spot of the later map', Object.keys(BUILDING_DATA).map(id => old(id, 9, 9)), 3],
])('nothing that was built is lost or shares its ground: %s', (_name, buildings, version) => {
  load(buildings, version);
  expect(new Set(ids())).toEqual(new Set(Object.keys(BUILDING_DATA)));
  expect(state.empireBuildings.length).toBeGreaterThanOrEqual(buildings.length);
  const tiles = state.empireBuildings.flatMap(tilesOf);
  expect(new Set(tiles).size).toBe(tiles.length);
});

function tilesOf({ id, gx, gy }: BuildingItem): string[] {
  const { gridW, gridH } = getBuildingData(id)!;
  return Array.from(
    { length: gridW * gridH },
    (_, i) => `${gx + (i % gridW)},${gy + Math.floor(i / gridW)}`,
  );
}

test('records get what they lack and keep what they have', () => {
  load(
    [
      old('townhall', 44, 44, { level: undefined }),
      old('farm', 10, 10, { storedGold: 20, storedFood: 7 }),
      old('market', 20, 20, { level: 2, status: 'upgrading', progress: 5, totalWork: 110 }),
      old('lost_wonder', 30, 30),
    ],
    4,
    { empireWalls: [{ gx: 5, gy: 6, tier: 1, hp: 250 }] },
  );
  const [hall, farm, market, wonder] = state.empireBuildings;
  expect(hall).toMatchObject({ level: 1, status: 'complete', totalWork: 1, lastCollect: NOW });
  expect(farm).toMatchObject({ storedGold: 23, storedFood: 0, storedKP: 0, totalWork: 15 });
  expect(market).toMatchObject({ status: 'upgrading', progress: 5, totalWork: 110 });
  expect(wonder).toMatchObject({ gx: 30, status: 'complete' });
  expect(state.empireWalls).toEqual([{ gx: 5, gy: 6, tier: 1, hp: 250 }]);
});

test('walls move with the ground, and the dearer of two buildings stays', () => {
  load([old('farm', 10, 10), old('market', 10, 10), old('townhall', 21, 21)], 3, {
    empireWalls: [{ gx: 5, gy: 6, tier: 0, hp: 100 }],
  });
  expect(state.empireWalls).toMatchObject([{ gx: 10, gy: 12 }]);
  expect(places()).toEqual(['townhall 44,44', 'market 20,20', 'farm 43,47']);
});
