/*
 * Feeds partly damaged records to the loaders and compares what cityText and villagersText write
 * afterwards, so that each round trip covers both reading and writing.
 */
import { expect, test } from 'vitest';
import { makeCity } from '../city';
import { cityText, loadEmpire, loadVillagersFromSave, villagersText } from './records';

test('a bad entry of a stored city is skipped, and the rest is written back as it was read', () => {
  const farm = { key: 'farm', x: 1.23456, z: -30, rot: Math.PI, note: 'kept' };
  const school = { key: 'school', x: 40, z: 0 };
  // Null is no record, the zoo is not in the catalogue, '3' is no number, 9e12 lies beyond the
  // land, and the second farm repeats a key already built. The first farm and the school remain.
  const built = [
    null,
    farm,
    { key: 'zoo', x: 0, z: 0 },
    { key: 'market', x: '3', z: 0 },
    { key: 'market', x: 0, z: 9e12 },
    { ...farm, x: 9 },
    school,
  ];
  const yields = { gold: 12.5, food: 'much', production: -4, gems: 3 };
  const city = makeCity(1);

  expect(loadEmpire(city, JSON.stringify({ built, yields, lifetime: { knowledge: 300 } }))).toBe(
    true,
  );
  // The school's missing rot becomes undefined, which JSON leaves out. Unusable amounts keep the
  // new city's 0, and gems is no known yield.
  expect(JSON.parse(cityText(city, 7))).toEqual({
    built: [farm, school],
    yields: { gold: 12.5, knowledge: 0, food: 0, production: 0 },
    lifetime: { gold: 0, knowledge: 300, food: 0, production: 0 },
    ts: 7,
  });
});

test.each([null, '{"built":', '[1]', '{"built":7}', '{"built":[{}],"yields":{"gold":0}}'])(
  '%s starts a new city with 100 gold',
  text => {
    const city = makeCity(1);
    expect([loadEmpire(city, text), city._gameYields.gold]).toEqual([false, 100]);
  },
);

test('all stored villagers stay in the list, above the cap and before any figure has come', () => {
  const miners = [1, 2, 3, 4].map(x => ({ role: 'miner', assignedKey: 'goldmine', x, z: -0.25 }));
  const city = makeCity(1);
  const stored = [
    ...miners,
    { role: 'constructor' },
    5,
    { role: 'guard', assignedKey: 7, x: null },
  ];
  // The constructor is no known role and 5 is no record, so both go. The guard's x is unusable, so
  // it gets the arrival spot, which is 6, 0 when random answers 0.
  loadVillagersFromSave(city, JSON.stringify(stored), () => 0);
  expect(JSON.parse(villagersText(city))).toEqual([
    ...miners,
    { role: 'guard', assignedKey: null, x: 6, z: 0 },
  ]);
});
