/*
 * Plays one game apart on two devices, joins the copies and checks the streak, freezes and coins
 * that come out. Players start from the same 13 days, make their visits through payDailyVisit, and
 * then takeDays works the days of one copy into the other. Where coins count too, takeSums goes
 * before takeDays and payJoinedDays after it.
 */
import { expect, test, vi } from 'vitest';
import { payDailyVisit, payJoinedDays } from '../../rewards/daily-login/daily-visit';
import { DEFAULT_STATE, type PlayerState } from '../../shell/ground/state/player-state';
import { takeSums } from './coins-and-answers';
import { takeDays } from './days-in-a-row';
import { give } from './gifts';

// Here 1 November 2026, which is after(5), has 25 hours, so counting days in steps of 24 hours
// would go wrong.
vi.stubEnv('TZ', 'America/New_York');

/** Some days after 27 October. */
const after = (days: number) => new Date(2026, 9, 27 + days, 8);

/** A copy that knew of 13 days until 27 October, played on since on the given days. */
function playedOn(days: number[], streakFreezes = 0): PlayerState {
  // The tally of days gets its entry of 13 for 2026-10-27 from lastLogin and dailyStreak.
  const before = { lastLogin: 'Tue Oct 27 2026', dailyStreak: 13, streakFreezes };
  const player = { ...structuredClone(DEFAULT_STATE), ...before };
  // The clocks change on 1 November.
  for (const day of days) payDailyVisit(player, after(day));
  return player;
}

// With a freeze, [2, 4] here and [1] there: the freeze first covers day 1. The visit there sets it
// free, and it covers day 3 instead, so 13 and three played days make 16, with none left.
test.each([
  // days played on the device of which the copy stays, its freezes, those elsewhere with freezes, streak, freezes left
  ['every day there, one day here', [6], 0, [1, 2, 3, 4, 5], 0, 19, 0],
  ['every day here, one day there', [1, 2, 3, 4, 5], 0, [6], 0, 19, 0],
  ['here and there in turn', [1, 3, 5, 7], 0, [2, 4, 6, 8], 0, 21, 0],
  ['the same day on both', [1, 2], 0, [2], 0, 15, 0],
  ['a day missed by all', [1], 0, [3, 4], 0, 2, 0],
  ['a day missed by all, with a freeze here', [1], 1, [3], 0, 15, 0],
  ['a day missed by all, with a freeze used there', [1, 2], 0, [4], 1, 16, 0],
  ['a freeze spared by a day there', [2], 1, [1], 0, 15, 1],
  ['a freeze spared by a day there, for one that was missed later', [2, 4], 1, [1], 0, 16, 0],
  ['nothing new there', [1, 2, 3], 0, [], 0, 16, 0],
] as const)('days in a row: %s', (_, here, freezes, there, freezesThere, streak, left) => {
  const copy = playedOn([...here], freezes);
  // Day 10 is later than any day in the table, so takeDays leaves none out as lying ahead.
  takeDays(copy, playedOn([...there], freezesThere), after(10));
  expect([copy.dailyStreak, copy.streakFreezes]).toEqual([streak, left]);
  const last = Math.max(...here, ...there);
  expect(payDailyVisit(copy, after(last))).toBeNull();
  payDailyVisit(copy, after(last + 1));
  expect(copy.dailyStreak).toBe(streak + 1);
});

// One day ahead, the tablet's day 6 still counts as tomorrow on day 5: 13 + 6 = 19. Days further
// ahead are left out, and the phone's own five make 18.
test.each([
  ['a day', 1, 19],
  ['some years', 1000, 18],
])('a clock that is %s ahead breaks no streak', (_, ahead, streak) => {
  const [phone, tablet] = [playedOn([]), playedOn([])];
  for (let day = 1; day <= 5; day++) {
    payDailyVisit(phone, after(day));
    payDailyVisit(tablet, after(day + ahead));
    takeDays(phone, { ...tablet }, after(day));
    takeDays(tablet, { ...phone }, after(day));
  }
  expect(phone.dailyStreak).toBe(streak);
});

test('a streak that the operator has set does not come back with the days before', () => {
  const [phone, tablet] = [playedOn([1, 2]), playedOn([1])];
  // 15 and 14 become 5 and 4. The gift also deletes the days before, from which takeDays would
  // otherwise count up to 15 again.
  for (const copy of [phone, tablet]) give(copy, { money: 0, totalCorrect: 0, dailyStreak: -10 });
  takeDays(phone, tablet, after(2));
  payDailyVisit(phone, after(3));
  expect(phone.dailyStreak).toBe(6);
});

test('the days of both copies have paid once, and each what the whole streak deserves', () => {
  const [phone, tablet] = [playedOn([1, 3]), playedOn([2])];
  // The 14th day has paid 1000. After it both streaks seemed broken: 50 each, and 150 for coming back.
  expect([phone.money, tablet.money]).toEqual([1200, 200]);
  // The spreads are made before the loop starts, so the tablet joins the phone as it was before
  // its own joining, and no coins go back and forth.
  for (const [copy, other] of [
    [phone, { ...tablet }],
    [tablet, { ...phone }],
  ] as const) {
    takeSums(copy, other);
    takeDays(copy, other, after(3));
    payJoinedDays(copy);
    expect(copy).toMatchObject({ money: 1400, dailyStreak: 16 });
  }
});

test('a day on which a streak was won back has paid as a first one, and spared no freeze', () => {
  const player = playedOn([2]);
  // By five right answers.
  player.dailyStreak = 13;
  payDailyVisit(player, after(3));
  const { money } = player;
  payJoinedDays(player);
  expect([player.dailyStreak, player.money]).toEqual([14, money]);
  // Day 1 fills the gap: 13 + 3 = 16. No more freezes come back than streakFreezeUsed counts,
  // however the gap was bridged.
  takeDays(player, playedOn([1]), after(3));
  expect([player.dailyStreak, player.streakFreezes]).toEqual([16, 0]);
});
