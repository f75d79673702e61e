/*
 * Checks the rules of the economy on small cities held in memory. The tests feed yields, villagers
 * and neighbours into a city, run production, purchases or the adjacency pass, and compare the
 * stored amounts, offers and panel lines with numbers worked out by hand.
 */
import { expect, test } from 'vitest';
import { BUILD_CATALOG } from '../buildings/catalogue';
import { buyBuilding, offerOf } from '../buildings/construction';
import { panelLines } from '../buildings/panel-lines';
import { type BuildingMeta, makeCity } from '../city';
import { cityWith, entryOf } from '../sample-city';
import type { Role } from '../villagers/roles';
import { recruit } from '../villagers/staff';
import { computeAdjacency } from './adjacency';
import { produce } from './production';
import { earn } from './purse';
import { oneDecimal } from './yields';

const SPOT = { x: 30, z: 0, rot: 0 };

// Halves must go up even where binary numbers fall just short: 1.7 * 1.5 is held as slightly less
// than 2.55 and must still read 2.6. The 0.449 row guards against lifting too much.
test.each([
  [0.3 * 1.5, '0.5'],
  [1.7 * 1.5, '2.6'],
  [0.2 * 1.25, '0.3'],
  [0.449, '0.4'],
  [3, '3.0'],
])('%f reads %s', (rate, text) => {
  expect(oneDecimal(rate)).toBe(text);
});

test("workers' boosts add up, a whole absence is credited, and one still on the way adds nothing", () => {
  const city = cityWith('farm', 'farmer', 'guard', 'farmer');
  // This farmer keeps the assignment but must not count, which would push the factor above 1.75.
  city._villagers[2]!.present = false;
  produce(city, 600);
  // One call pays the full 600 seconds: 1.5 * 1.75 * 600 = 1575 food.
  expect(city._gameYields.food).toBeCloseTo(1.5 * 1.75 * 600);
  expect(city._gameYields.gold).toBeCloseTo(0.3 * 1.75 * 600);
  expect(city._lifetimeYields).toEqual(city._gameYields);
});

// Without a bonus the bracket is left out. For the fountain, 0.9 * 1.5 = 1.35 reads 1.4.
test.each<[string, Role[], string[]]>([
  ['cottage', [], ['+0.3 💰/s', '+0.4 🥖/s']],
  ['goldstorage', ['trader'], ['+4.5 💰/s  (base 3.0 +50%)', '👥 1 worker assigned (+50%)']],
  ['fountain', ['guard', 'miner'], ['+1.4 💰/s  (base 0.9 +50%)', '👥 2 workers assigned (+50%)']],
])('the panel of a %s with %j', (key, workers, lines) => {
  const city = cityWith(key, ...workers);
  expect(panelLines(city, city.pickables[0]!.meta)).toEqual(lines);
});

test('partners within 22 units and auras raise both the rate and the panel', () => {
  const city = cityWith('bakery');
  const bakery = city.pickables[0]!.meta;
  // The empty yields make each addition a producer, so that computeAdjacency considers it, without
  // a rate of its own.
  const add = (title: string, z: number, aura?: BuildingMeta['aura']) =>
    city.pickables.push({
      root: { position: { x: 30, z } },
      meta: { ...bakery, title, yields: {}, aura },
    });
  // A distance of exactly 22 still counts, and 22.1 does not. The hyphen and capitals must not
  // spoil the match with windmill.
  add('Old Wind-Mill', 22);
  add('Watermill', -22.1);
  add('Shrine', 40, { range: 40, multiplier: 0.1 });
  computeAdjacency(city.pickables);

  // Food gets partner and aura, 1.6 * (1 + 0.25 + 0.1) = 2.16, while gold gets the aura alone.
  expect(panelLines(city, bakery)).toEqual([
    '+0.4 💰/s  (base 0.4 +10%)',
    '+2.2 🥖/s  (base 1.6 +35%)',
    '⚡ +25% food from Old Wind-Mill',
    '✨ +10% all yields (Shrine aura)',
  ]);
  // The bonus goes both ways, so the mill has it too.
  expect(city.pickables[1]!.meta._adjacencyBonuses).toEqual({ food: 0.25 });
});

test('the starter gold buys one of six buildings', () => {
  const city = makeCity(1);
  city._gameYields.gold = 100;
  const offered = BUILD_CATALOG.filter(entry => offerOf(city, entry) === 'affordable');
  expect(offered.map(entry => entry.key)).toEqual([
    'cottage',
    'farm',
    'market',
    'school',
    'goldmine',
    'builderhut',
  ]);
});

test('an era opens with the 300th knowledge ever earned, and spending does not close it', () => {
  const city = makeCity(1);
  city._gameYields.gold = 5000;
  // Half a unit short keeps the era shut; the next 0.5 makes exactly 300, which is enough.
  earn(city, 'knowledge', 299.5);
  expect(offerOf(city, entryOf('library'))).toBe('locked');
  earn(city, 'knowledge', 0.5);
  buyBuilding(city, entryOf('library'), SPOT);
  // The library took 30 knowledge. With 270 left, the academy is still on offer, because the era
  // looks at lifetime earnings.
  expect(city._gameYields.knowledge).toBe(270);
  const offers = ['library', 'academy', 'observatory'].map(key => offerOf(city, entryOf(key)));
  expect(offers).toEqual(['built', 'affordable', 'locked']);
  expect(buyBuilding(city, entryOf('library'), SPOT)).toBeUndefined();
});

test('a building whose gold went to a recruit meanwhile is refused, and nothing is taken', () => {
  const city = makeCity(1);
  // The recruit costs 50 gold, which leaves 44.99, too little for the bakery. The refusal must
  // leave the gold and the food as they were.
  Object.assign(city._gameYields, { gold: 94.99, food: 10 });
  recruit(city, 'farmer', Math.random);
  expect(buyBuilding(city, entryOf('bakery'), SPOT)).toBeUndefined();
  expect(city._gameYields.gold).toBeCloseTo(44.99);
  expect([city._gameYields.food, city._builtBuildings]).toEqual([10, []]);
});
