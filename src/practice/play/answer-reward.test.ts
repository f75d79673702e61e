import { expect, test } from 'vitest';
import { DEFAULT_STATE } from '../../shell/ground/state/player-state';
import { answerGain } from './answer-reward';

const always = () => 0;
const never = () => 0.99;

test.each([
  [{ currentWorld: 'village' }, 1, 1, never, 6],
  [{ currentWorld: 'plains' }, 1, 1, never, 7], // 12 × 0.6
  [{ currentWorld: 'plains' }, 1, 2, never, 14],
  [{ currentWorld: 'village' }, 6, 1, never, 12], // two combos of 5 coins
  [{ currentWorld: 'village', upgrades: { banner: 1 } }, 6, 1, never, 15],
  [{ currentWorld: 'village', upgrades: { banner: 1 } }, 2, 1, never, 9],
  [{ currentWorld: 'village', upgrades: { magnet: 3 } }, 1, 1, never, 15],
  [{ currentWorld: 'village', upgrades: { charm: 1 } }, 1, 1, always, 12],
  [{ currentWorld: 'village', upgrades: {} }, 1, 1, always, 6],
  [{ currentWorld: 'guildhall' }, 9, 2, never, 68], // 56.5 is 57, and that × 1.2
  [{ currentWorld: 'cosmos' }, 1, 1, never, 18],
  [{ currentWorld: 'caves', adultMode: true }, 1, 1, never, 3], // 15 × 0.3 × 0.6
  [{ currentWorld: 'cosmos', adultMode: true }, 1, 1, never, 18],
  [{ currentWorld: 'a world of old' }, 1, 1, never, 6],
])('%j, streak %i, multiplier %f pays %#', (player, streak, multiplier, random, coins) => {
  expect(answerGain({ ...DEFAULT_STATE, ...player }, streak, multiplier, random)).toBe(coins);
});
