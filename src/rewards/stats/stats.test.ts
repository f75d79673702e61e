/*
 * Checks the rules behind the statistics screen without drawing it: the way to the next rank, the
 * count of mastered facts, the price of a faction and the codes for friends.
 */
import { expect, test } from 'vitest';
import { chooseFaction } from '../../shell/ground/standing/factions';
import { getRankFor } from '../../shell/ground/standing/ranks';
import { DEFAULT_STATE } from '../../shell/ground/state/player-state';
import { codeFault, inviteCode, shareCode } from './friend-codes';
import { tableProgress } from './mastery-grid';
import { nextRank } from './next-rank';

// At 349 the bar already rounds to 100 with one answer missing; at 350 it starts from 0 for the
// next rank.
test.each([
  [0, 'Village Apprentice', 'Scholar', 50, 0],
  [300, 'Architect', 'Builder', 50, 75],
  [349, 'Architect', 'Builder', 1, 100],
  [350, 'Builder', 'Master Builder', 300, 0],
  [2500, 'Imperial Legend', undefined, undefined, undefined],
])('%i right answers make a %s', (correct, name, next, need, percent) => {
  expect(getRankFor(correct).name).toBe(name);
  expect(nextRank(correct)).toEqual(next && { name: next, need, percent });
});

test('only the 144 products count for the times table', () => {
  // 6x7 and 7x6 count apart, 12x12 is one level short, and the last two lie outside the table. 2
  // of 144 is 1.39 per cent, rounded to 1.
  const mastery = { '6x7': 5, '7x6': 10, '12x12': 4, '13x2': 5, '3+4': 5 };
  expect(tableProgress(mastery)).toEqual({ count: 2, percent: 1 });
});

test.each([
  ['', 0, 'joined', 0],
  ['mages', 499, 'poor', 499],
  ['mages', 500, 'joined', 0],
  ['knights', 900, 'same', 900],
])('from "%s" with %i coins to the knights: %s', (faction, money, outcome, left) => {
  // A fresh object for each case, because `chooseFaction` takes the coins from the one it is
  // given.
  const player = { ...DEFAULT_STATE, faction, money };
  expect(chooseFaction(player, 'knights')).toBe(outcome);
  expect(player.money).toBe(left);
});

// The first loses its dash and just reaches 4 signs. The third becomes MIRAEX, as do the first six
// letters of the player's own key.
test.each([
  ['ab-12', null],
  ['abc', 'short'],
  ['mira.ex', 'own'],
  ['friend', 'used'],
])('the code %s has the fault %s', (typed, fault) => {
  const own = inviteCode('mira@example.org');
  expect(codeFault(inviteCode(typed), own, ['FRIEND'])).toBe(fault);
});

test('codes come from the letters and digits of the cloud key', () => {
  expect([inviteCode('a1-b2_c3d4e5f6'), shareCode('a1-b2_C3d4e5f6')]).toEqual([
    'A1B2C3',
    'a1b2C3d4e5',
  ]);
  expect([inviteCode(null), shareCode(undefined)]).toEqual(['', 'calcarion']);
});
