/*
 * Checks the finished catalogue and the town hall's limits against numbers written out by hand.
 * Turning a knob in the economy's tuning therefore breaks the price and yield rows, which must
 * then be worked out anew.
 */
import { expect, test } from 'vitest';
import { getBuildingArtSlug, getBuildingLevelData, getUpgradeCost } from './building-data';
import { EMPIRE_BUILDINGS, getBuildingMaxCount, getBuildingMaxLevel } from './town-hall';

// The `library` entry's 9000 coins become 6750, and the nearest 100 is 6800.
test.each([
  ['farm', 1, { cost: 750, costKP: 0, goldPerHour: 24, capacity: 300 }],
  ['gold_storage', 1, { cost: 1100, goldStorage: 10_000 }],
  ['market', 1, { cost: 1900, goldPerHour: 48 }],
  ['library', 1, { cost: 6800, costKP: 75 }],
  ['library', 3, { kpPerHour: 25, kpCapacity: 500 }],
  ['cottage', 3, { costKP: 38 }],
  ['archer_tower', 3, { costKP: 263 }],
  ['townhall', 5, { cost: 240_000, costKP: 3750, kpStorage: 30_000 }],
  ['throne', 4, { cost: 900_000, buildWork: 800 }],
  ['builder_hut', 1, { cost: 0, costKP: 0 }],
])('%s at level %i costs and yields its tuned share', (id, level, row) => {
  // Compares only the fields named in the row.
  expect(getBuildingLevelData(id, level)).toMatchObject(row);
});

test('the top level, level 0 and foreign ids have no row', () => {
  expect(getUpgradeCost('townhall', 1)).toEqual({ gold: 9000, kp: 0, buildWork: 50 });
  expect([getUpgradeCost('townhall', 5), getBuildingLevelData('farm', 0)]).toEqual([null, null]);
  // Every plain object inherits `toString`, so a lookup that did not ask for own keys would find
  // something here.
  expect([getBuildingLevelData('toString', 1), getBuildingArtSlug('mine')]).toEqual([null, 'mine']);
});

// Town hall level 0 reads as level 1, while 6 has no table and allows nothing.
test.each([
  ['farm', 0, 1, 2],
  ['market', 1, 0, 0],
  ['cottage', 5, 6, 4],
  ['throne', 4, 0, 0],
  ['throne', 6, 0, 0],
  ['wizard_tower', 3, 0, 0],
])('%s at town hall level %i: %i up to level %i', (id, townHall, count, maxLevel) => {
  expect([getBuildingMaxCount(id, townHall), getBuildingMaxLevel(id, townHall)]).toEqual([
    count,
    maxLevel,
  ]);
});

test('each building knows the town hall that opens it', () => {
  const idsOf = (isWanted: (building: (typeof EMPIRE_BUILDINGS)[number]) => boolean) =>
    EMPIRE_BUILDINGS.filter(isWanted).map(({ id }) => id);
  expect(idsOf(({ thLevel }) => thLevel === 4)).toEqual(['basilica', 'army']);
  // Judged at town hall level 5, where each of these may stand once.
  expect(idsOf(({ multi }) => !multi)).toEqual([
    'townhall',
    'castle',
    'basilica',
    'army',
    'throne',
  ]);
});
