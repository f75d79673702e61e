/*
 * Checks prices, limits and the wait for free coins on plain player objects, without drawing the
 * shop. A purchase changes the object it is given, so the tests look at the refusal and then at
 * that same object.
 */
import { expect, test } from 'vitest';
import { DEFAULT_STATE } from '../../shell/ground/state/player-state';
import { COIN_RUSH, HINT_SCROLL, STREAK_FREEZE } from './consumables';
import { freeCoinsWaitMs } from './free-coins';
import { buyConsumable, buyNextLevel, upgradePrice } from './purchases';
import { UPGRADES } from './upgrades';

const upgrade = (id: string) => UPGRADES.find(row => row.id === id)!;
const NOW = 1_000_000;

// Each price is rounded from the exact power, not from the rounded price before it: the pickaxe's
// last level is 100 × 1.8⁴ = 1049.76, so 1050.
test.each([
  ['pickaxe', [100, 180, 324, 583, 1050]],
  ['charm', [200, 400, 800]],
  ['crown', [300, 510, 867, 1474, 2506]],
  ['magnet', [250, 400, 640]],
])('levels of the %s cost %j', (id, prices) => {
  const priceAt = (level: number) =>
    upgradePrice({ ...DEFAULT_STATE, upgrades: { [id]: level } }, upgrade(id));
  expect(prices.map((_, level) => priceAt(level))).toEqual(prices);
});

test('a level is bought with the last coin, not with one too few, and not above the top', () => {
  // The spread is shallow; an `upgrades` object of its own keeps the purchase from writing into
  // the one in `DEFAULT_STATE`.
  const player = { ...DEFAULT_STATE, money: 1049, upgrades: { pickaxe: 4 } };
  expect(buyNextLevel(player, upgrade('pickaxe'))).toBe('poor');
  player.money = 1050;
  expect(buyNextLevel(player, upgrade('pickaxe'))).toBeNull();
  expect(player).toMatchObject({ money: 0, upgrades: { pickaxe: 5 } });
  expect(buyNextLevel(player, upgrade('pickaxe'))).toBe('full');
});

test.each([
  ['full comes before poor', STREAK_FREEZE, { streakFreezes: 3 }, 'full', {}],
  ['the fifth scroll fits', HINT_SCROLL, { money: 250, hintScrolls: 4 }, null, { hintScrolls: 5 }],
  ['a running rush', COIN_RUSH, { money: 900, goldRushExpiry: NOW + 1 }, 'full', { money: 900 }],
  [
    'a rush after one that ran out of time',
    COIN_RUSH,
    { money: 500, goldRushExpiry: NOW, goldRushAnswers: 3 },
    null,
    { money: 0, goldRushAnswers: 20, goldRushExpiry: NOW + 3_600_000, goldRushUsed: 1 },
  ],
] as const)('%s', (_, item, fields, refusal, after) => {
  const player = { ...DEFAULT_STATE, ...fields };
  expect(buyConsumable(player, item, NOW)).toBe(refusal);
  // Compares just the fields listed, so an empty `after` leaves the refusal as the whole check.
  expect(player).toMatchObject(after);
});

test('the next free coins are ready five minutes after the last', () => {
  const player = { ...DEFAULT_STATE, lastRewardAdAt: NOW };
  // 241 of 300 seconds have passed; the 59 left round up to one minute.
  expect(Math.ceil(freeCoinsWaitMs(player, NOW + 241_000) / 60_000)).toBe(1);
  expect(freeCoinsWaitMs(player, NOW + 300_000)).toBe(0);
  expect(freeCoinsWaitMs(DEFAULT_STATE, Date.now())).toBeLessThan(0);
});
