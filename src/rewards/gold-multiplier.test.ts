/*
 * Checks the factor on coins and how a coin rush is used up. Each case hands takeGoldMultiplier
 * its own player and time, so neither the clock nor the shared state matters. The function writes
 * to the player it gets, which the rush tests read back afterwards.
 */
import { expect, test } from 'vitest';
import { DEFAULT_STATE } from '../shell/ground/state/player-state';
import { takeGoldMultiplier } from './gold-multiplier';

const SUNDAY = new Date(2026, 0, 4, 12);
const MONDAY = new Date(2026, 0, 5, 12);
const FRIDAY = new Date(2026, 0, 9, 12);

// Upgrades add up first, then the theme and the standing 2 multiply: (1 + 0.45 + 0.2) × 1.5 × 2 =
// 4.95.
test.each([
  [MONDAY, { currentMode: 'add' }, 2],
  [MONDAY, { currentMode: 'multiply', upgrades: { pickaxe: 3, crown: 2 } }, 4.95],
  [SUNDAY, { currentMode: 'multiply' }, 3],
  [SUNDAY, { currentMode: 'divide' }, 3],
  [SUNDAY, { currentMode: 'add_sub' }, 2],
  [MONDAY, { currentMode: 'divide' }, 2],
  [FRIDAY, { currentMode: 'percent' }, 4],
])('on %s %j earns %f times', (now, fields, factor) => {
  expect(takeGoldMultiplier({ ...DEFAULT_STATE, ...fields }, now).factor).toBeCloseTo(factor);
});

test('a coin rush doubles twenty answers and says once that it ends', () => {
  // A copy, so that counting down does not touch DEFAULT_STATE.
  const player = {
    ...DEFAULT_STATE,
    currentMode: 'add',
    goldRushAnswers: 20,
    goldRushExpiry: MONDAY.getTime() + 1,
  };
  const answers = Array.from({ length: 21 }, () => takeGoldMultiplier(player, MONDAY));
  expect(answers.map(answer => answer.factor)).toEqual([...Array(20).fill(4), 2]);
  // Index 19 is the twentieth answer, the last one doubled.
  expect(answers.map(answer => answer.rushEnded).indexOf(true)).toBe(19);
  expect(player.goldRushExpiry).toBe(0);
});

// The expiry equals the present moment, which already counts as over.
test('a coin rush whose hour is over doubles nothing and keeps its answers', () => {
  const player = {
    ...DEFAULT_STATE,
    currentMode: 'add',
    goldRushAnswers: 8,
    goldRushExpiry: MONDAY.getTime(),
  };
  expect(takeGoldMultiplier(player, MONDAY)).toEqual({ factor: 2, rushEnded: false });
  expect(player.goldRushAnswers).toBe(8);
});
