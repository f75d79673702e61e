import { expect, test } from 'vitest';
import { DEFAULT_STATE } from '../../shell/ground/state/player-state';
import { passProgress } from './tiers';

test.each([
  [0, 0, 0],
  [12, 0, 48],
  [13, 1, 2],
  [375, 30, 0],
  [390, 30, 10],
])('%i points of the week are tier %i and %i points of the next', (weeklyXP, tier, rest) => {
  expect(passProgress({ ...DEFAULT_STATE, weeklyXP })).toMatchObject({
    currentTier: tier,
    xpInTier: rest,
  });
});
