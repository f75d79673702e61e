/*
 * Tests the list of villagers and their walking on plain city data, without figures or a scene.
 * Recruiting and release are checked by the gold and the head count they leave, walking by the
 * places passed through. The walks advance in tenths of a second by `stroll`, apart from one huge
 * step.
 */
import { expect, test } from 'vitest';
import { seededRandom } from '../../../shared/random';
import { type City, distance, makeCity, type Villager } from '../city';
import { cityWith } from '../sample-city';
import { addVillager, assign, recruit, refundOf, release } from './staff';
import { walkVillager } from './walking';

/**
 * Shared by all the tests here, so adding or reordering draws in one changes the walks in those
 * after it.
 */
const random = seededRandom(3);
const HALL = { name: 'town_hall', x: 0, z: 0, r: 15 };

/** All the places at which the villager stood, ten a second. */
const stroll = (city: City, villager: Villager, seconds: number) =>
  Array.from({ length: seconds * 10 }, () => {
    walkVillager(city, villager, 0.1, random);
    return { x: villager.x, z: villager.z };
  });

test('recruits are paid and counted at once, before their figures have come', () => {
  const city = makeCity(1);
  city._gameYields.gold = 274;
  const answers = (['builder', 'farmer', 'trader', 'miner'] as const).map(role =>
    recruit(city, role, random),
  );
  // Builder, farmer and trader cost 75 + 50 + 100, which leaves 49 of 274. The fourth finds the
  // three places of level 1 taken, and that is reported before the missing gold.
  expect([answers[3], city._gameYields.gold]).toEqual(['full', 49]);
  city.level = 2;
  expect(recruit(city, 'miner', random)).toBe('poor');

  const builder = answers[0] as Villager;
  // The second release finds nobody and pays nothing: 49 + 38 is 87, the 38 being half of 75
  // rounded up. Refunds do not count as lifetime gold.
  for (const _twice of [1, 2]) release(city, builder, refundOf('builder'));
  expect([city._villagers.length, city._gameYields.gold, city._lifetimeYields.gold]).toEqual([
    2, 87, 0,
  ]);
});

test('ten minutes in the background are one short step', () => {
  const city = makeCity(1);
  const villager = addVillager(city, 'guard', { x: 10, z: 0 });
  villager.target = { x: 20, z: 0 };
  walkVillager(city, villager, 600, random);
  expect(villager.x).toBeGreaterThan(10);
  expect(villager.x).toBeLessThan(11);
});

test('a worker walks round the Town Hall and into the workplace', () => {
  const city = cityWith('farm');
  city.buildings.unshift(HALL);
  const villager = addVillager(city, 'farmer', { x: -20, z: 3 });
  assign(city, villager, 'farm', random);
  const way = stroll(city, villager, 180);
  // The straight way from x = -20 to the farm would cross the hall, so an empty list here means a
  // real detour.
  expect(way.filter(spot => distance(spot, HALL) < HALL.r)).toEqual([]);
  expect(distance(villager, { x: 30, z: 0 })).toBeLessThan(5.5);
});

test('a target inside a building is given up, and so is a workplace that is gone', () => {
  const city = makeCity(4);
  city.buildings.push(HALL);
  const villager = addVillager(city, 'miner', { x: 18, z: 0 }, 'goldmine');
  // Nine from the centre of a hall with radius 15, so this target cannot be reached. No goldmine
  // was built either.
  villager.target = { x: 9, z: 0 };
  const way = stroll(city, villager, 120);
  expect(villager.assignedKey).toBeNull();
  expect(way.some(spot => distance(spot, { x: 15, z: 0 }) > 10)).toBe(true);
});
