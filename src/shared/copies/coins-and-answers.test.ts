/*
 * Checks that two copies of one player's game can be joined without paying an occasion twice,
 * without growing for ever and without harm from damaged tallies.
 */
import { expect, test } from 'vitest';
import { payOnce, takeSums } from './coins-and-answers';

const COINS = 10;

/** A copy that was rewarded on each of these days. */
function rewardedOn(first: number, last: number, copy = { money: 0 }) {
  // Seven digits for every day used here, so the order of the names as text is that of the days.
  for (let day = first; day <= last; day++) payOnce(copy, `${1_000_000 + day} visit`, COINS);
  return copy;
}

test('an occasion pays once, on whichever devices, and later only what it pays more', () => {
  // Days 3 to 5 are on both, so the phone's 50 coins grow only by days 6 and 7, to 70.
  const [phone, tablet] = [rewardedOn(1, 5), rewardedOn(3, 7)];
  expect([takeSums(phone, tablet), phone.money]).toEqual([true, 7 * COINS]);
  const paid = [COINS, COINS + 3].map(coins => payOnce(phone, '1000007 visit', coins));
  expect([...paid, takeSums(phone, tablet)]).toEqual([0, 3, false]);
});

test('what every copy has forgotten is not paid again, and the record stops growing', () => {
  const tablet = rewardedOn(1, 100);
  // Starts with the tablet's 100 days, which drop out of its tally as later ones fill the 200
  // places.
  const phone = rewardedOn(101, 1000, structuredClone(tablet));
  expect(takeSums(phone, tablet)).toBe(false);
  const { length } = JSON.stringify(phone);
  const growth = JSON.stringify(rewardedOn(1001, 2000, phone)).length - length;
  expect([phone.money, growth]).toEqual([2000 * COINS, 0]);
});

// Parsed from text because a literal `__proto__` would set the prototype instead of a key, and
// 1e999 becomes infinite.
test.each([
  '{"won":{"constructor":5}}',
  '{"won":{"__proto__":5}}',
  '{"won":{"tablet":1e999}}',
  '{"won":{"tablet":-5},"spent":["many"],"once":7}',
])('the damaged tallies %s cost nothing', coins => {
  const phone = { money: 100 };
  takeSums(phone, { coins: JSON.parse(coins) });
  expect(phone.money).toBe(100);
});

test('no balance falls below 0', () => {
  const phone = { money: 100 };
  expect(takeSums(phone, { coins: { spent: { tablet: 900 } } })).toBe(true);
  expect(phone.money).toBe(0);
});
