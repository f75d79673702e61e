/*
 * Pins down the rules of building with worked numbers: gold and prices, where a building may
 * stand, how walls join, and how the folk are fed. Many cases set the scene by filling the lists
 * that the game's modules share, then ask the rule itself. Those lists are emptied after each
 * test, so no case sees another's houses or deposits.
 */
import { Group } from 'three';
import { afterEach, expect, test } from 'vitest';
import { placeHero } from '../../engine/hero/hero-model';
import { SOLIDS } from '../../engine/solid-circles';
import { liftSiphon, siphon } from '../actors/siphon';
import {
  DEPOSITS,
  type Deposit,
  type GatherNode,
  gatherNodes,
  questBuilds,
} from '../adventure-state';
import { makeRoomFor } from '../gathering/make-room';
import { getMaxGold } from '../treasury';
import type { SlotId } from './building-registry';
import { heroIsAt } from './doors';
import { footprintOf } from './footprints';
import { type PlacedBuilding, placedBuildings } from './kingdom';
import { regToDef } from './placement-definition';
import { advCanPlace } from './placement-rules';
import { balanceUnderCap, incomeAtLevel, incomePayment, upgradeCost } from './prices';
import { foodBalance, stepSpirits } from './village-food';
import { cellAt, cellLine, maskAmong, WALL_SHAPES } from './wall-grid';

// Emptied in place, because the modules under test hold these very arrays; a new array would not
// reach them.
afterEach(() => {
  SOLIDS.length = DEPOSITS.length = gatherNodes.length = 0;
  questBuilds.length = placedBuildings.length = 0;
});

// The cap limits only what is gained: 995 held and 10 more stops at 1000, while 5000 already held
// can still be spent down to 4900. Fractions are cut off, and a balance never falls below 0.
test.each([
  [1005, 995, 1000],
  [5010, 5000, 5000], // more than the cap was brought along: it neither grows nor shrinks
  [4900, 5000, 4900],
  [-40, 200, 0],
  [12.9, 200, 12],
])('wanting %d with %i held under a cap of 1000 leaves %i', (wanted, held, balance) => {
  expect(balanceUnderCap(wanted, held, 1000)).toBe(balance);
});

// Every level adds 1500: 2800, 4300, 5800.
test('each level of a town hall makes room for gold', () => {
  const rooms = [1, 2, 3].map(level => {
    // Replaces the hall at the front of the list; the first time the list is empty, and this
    // simply adds one.
    placedBuildings.splice(0, 1, { id: 'town_hall', level } as PlacedBuilding);
    return getMaxGold();
  });
  expect(rooms).toEqual([2800, 4300, 5800]);
});

// A rate of 5 still pays 1, but a building that produces nothing pays nothing.
test('any production pays something every time', () => {
  expect([0, 5, 18, 30].map(incomePayment)).toEqual([0, 1, 2, 3]);
});

// Each price is 1.7 times the one before: a mine of 250 asks 425, then 722. Income grows by 0.6 of
// the base rate a level, so 30 becomes 48, then 66. A hall without income stays at 0.
test.each<[SlotId, number[], number[]]>([
  ['town_hall', [850, 1445, 2456, 4176], [0, 0, 0, 0]],
  ['gold_mine', [425, 722, 1228, 2088], [30, 48, 66, 84]],
  ['farm', [255, 433, 737, 1253], [12, 19, 26, 34]],
])('prices and incomes of the %s', (id, prices, incomes) => {
  const levels = [1, 2, 3, 4].map(level => ({ def: regToDef(id), level }));
  expect(levels.map(upgradeCost)).toEqual(prices);
  expect(levels.map(incomeAtLevel)).toEqual(incomes);
});

test('a siphon is undone once, and not at all after an upgrade has undone it', () => {
  const cottage = { def: regToDef('cottage'), level: 1, productionRate: 10, x: 0, z: 0 };
  siphon(cottage);
  expect(cottage.productionRate).toBe(8);
  liftSiphon(cottage);
  liftSiphon(cottage);
  expect(cottage.productionRate).toBe(10);

  // The upgrade sets a new rate while the siphon is still on. Putting the old rate back would undo
  // the upgrade, so lifting must leave 16 alone.
  siphon(cottage);
  Object.assign(cottage, { level: 2, productionRate: 16 });
  liftSiphon(cottage);
  expect(cottage.productionRate).toBe(16);
});

test.each([
  [95, 0, 'Outside the world'],
  [3, -3, 'on the water'],
  [3, -0.5, 'close to the river'],
  [20, 32, 'Something’s already here'],
  [0, 35.1, 'A building is already here'],
  [0, 35.3, ''],
  [-20, 33, 'A resource tree'],
])('a cottage at %d, %d: "%s"', (x, z, reason) => {
  // The bush is not ready to be gathered, yet it still holds its ground against a cottage 3 away.
  const bush = new Group().translateX(-20).translateZ(30);
  // The `_b` mark makes the second circle count as a building, which changes the reason given. Its
  // middle is at z 30, so a cottage is refused at a distance of 5.1 and allowed at 5.3.
  SOLIDS.push({ x: 20, z: 30, r: 1 }, { x: 0, z: 30, r: 4, _b: 1 });
  gatherNodes.push({ g: bush, ready: false } as GatherNode);

  expect(advCanPlace(regToDef('cottage'), { x, z })).toMatchObject({
    ok: !reason,
    reason: expect.stringContaining(reason),
  });
});

// The room needed depends on what is being built: beside the same farm a cottage is refused at 13,
// where a rampart may already stand at 10.
test.each<[SlotId, number, number, string]>([
  ['cottage', 13, 60, 'A building is already here'],
  ['cottage', 15, 60, ''],
  ['oak_rampart', 8, 60, 'A building is already here'],
  ['oak_rampart', 10, 60, ''],
  ['well', -20, 64, 'Something’s already here'],
  ['cottage', -20, 9, 'on the water'],
  ['cottage', -20, 13, ''],
])('a %s at %d, %d beside a quest’s farm, a wall and the river: "%s"', (id, x, z, reason) => {
  questBuilds.push({ glb: 'farm_warm.glb', foot: 5, x: 0, z: 60, group: new Group() });
  SOLIDS.push({ x: -20, z: 60, r: 1.1 });

  // An empty pattern would match any reason, so a case that expects none must ask for an empty
  // string.
  expect(advCanPlace(regToDef(id), { x, z }).reason).toMatch(reason ? RegExp(reason) : /^$/);
});

// The mine is tried at the deposit itself, wherever `makeRoomFor` has left it, with the house
// standing.
test('gold next to which a house is built moves to where its mine still has room', () => {
  const g = new Group().translateX(20).translateZ(40);
  DEPOSITS.push({ kind: 'gold', x: 20, z: 40, occupied: false, g } as Deposit);
  const house = { def: regToDef('cottage'), x: 27, z: 40, ry: 0 } as PlacedBuilding;
  makeRoomFor(footprintOf(house, house.def.foot));
  placedBuildings.push(house);

  expect(advCanPlace(regToDef('gold_mine'), DEPOSITS[0])).toMatchObject({ ok: true });
});

test('a mine is drawn onto a free gold deposit nearby', () => {
  const deposit = { kind: 'gold', x: 20, z: 30, occupied: false } as Deposit;
  const mineAt = (x: number) => advCanPlace(regToDef('gold_mine'), { x, z: 30 });
  // The stone lies nearer to both points but is passed over, since a mine wants gold. The pull
  // reaches 3.5 from the gold, not 3.7.
  DEPOSITS.push({ ...deposit, kind: 'stone', x: 23 }, deposit);

  expect(mineAt(23.5)).toMatchObject({ ok: true, x: 20 });
  expect(mineAt(23.7)).toMatchObject({ reason: '⛏ Move onto a gold deposit', x: 23.7 });
  // The stone is a copy, so this marks only the gold as taken.
  deposit.occupied = true;
  expect(mineAt(20).ok).toBe(false);
});

test('walls lie on their own grid, run in straight lines and join their neighbours', () => {
  expect([cellAt(-1, -1), cellAt(-3, 1)].join(' ')).toBe('0,0 -1,1');
  // The line moves over to the next row at its middle, and both ends belong to it.
  expect(cellLine([0, 0], [4, 1]).join(' ')).toBe('0,0 1,0 2,0 3,1 4,1');
  expect(cellLine([0, 0], [-2, 2]).join(' ')).toBe('0,0 -1,1 -2,2');
  // However far the drag goes, a line is cut at 400 cells.
  expect(cellLine([0, 0], [0, 5000])).toHaveLength(400);
  // The neighbour at 1,1 touches only by a corner and does not count; the other three make the
  // tee.
  expect(WALL_SHAPES[maskAmong(new Set(['-1,0', '0,-1', '1,0', '1,1']), [0, 0])].name).toBe(
    'tee_N',
  );
});

test('hunger is told at the fifth lean step and then at every fourth', () => {
  const spirits = { happiness: 100, leanSteps: 0 };
  const { net } = foodBalance([{ id: 'cottage', level: 1 }], 2);
  const steps = Array.from({ length: 13 }, (_, step) => step + 1);

  // The filter is used to call `stepSpirits` thirteen times in order; `spirits` carries the count
  // of lean steps from call to call.
  expect(steps.filter(() => stepSpirits(spirits, net))).toEqual([5, 9, 13]);
});

test('a harvest that just feeds the folk is no loss', () => {
  // `toBe` tells 0 from -0, so the balance must be a plain 0.
  expect(foodBalance([{ id: 'well', level: 3 }], 2).net).toBe(0);
});

test('a hero whose model is late already stands in the house in which he will appear', () => {
  placeHero(40, 40);
  expect(heroIsAt({ x: 41, z: 40, r: 3 })).toBe(true);
});
