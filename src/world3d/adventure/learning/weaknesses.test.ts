/*
 * Checks how attempts at a pair of numbers turn into a weakness, and how the map of them travels
 * to and from the cloud save. The first tests use plain maps, which the functions change in place.
 * The later ones run push and pull against a server in memory that records what is written, so a
 * save that must not happen shows as an empty list.
 */
import { expect, test } from 'vitest';
import type { CloudSaveRecord } from '../../../../contract/sync-messages';
import { makeWeaknessCloud } from './weakness-cloud';
import { logAttempt, takeFurther, type WeaknessMap, weakestPairOf } from './weakness-map';

/**
 * An average of 1 second is under the slow limit, so in these tests only the misses make a score.
 */
const entry = (n: number, failCount = 0) => ({ failCount, responseTimeAvg: 1, n });

test('misses and slow answers make a pair weak, whichever number came first', () => {
  const map: WeaknessMap = {};
  logAttempt(map, [7, 12], false, 2);
  expect(weakestPairOf(map)).toBeNull();

  // The average is (2 + 6) / 2 = 4, which is not above the limit of 4, and an answer both wrong
  // and slow counts as one fail. The pair scores 10.
  expect(logAttempt(map, [12, 7], true, 6)).toEqual({ failCount: 1, responseTimeAvg: 4, n: 2 });
  logAttempt(map, [20, 30], true, 1);
  expect(weakestPairOf(map)).toEqual([7, 12]);

  // Right but slow: one fail gives 10 and the average of 5 seconds adds 2, so 12 beats the two
  // pairs that stand at 10.
  logAttempt(map, [0.67, 0.45], false, 5);
  expect(weakestPairOf(map)).toEqual([0.45, 0.67]);
});

test('of a foreign map only sound, further records count, and only sums that fit the pad are posed', () => {
  const map = { '11+2': entry(5, 1), '3+14': entry(5) };
  takeFurther(map, {
    '11+2': entry(5, 9),
    '3+14': entry(6),
    '4+5': entry(1, 9),
    '9000+9000': entry(1, 9),
    'a+b': entry(1, 9),
    '5+6': null,
  });

  expect(map).toEqual({
    '11+2': entry(5, 1),
    '3+14': entry(6),
    '4+5': entry(1, 9),
    '9000+9000': entry(1, 9),
  });
  // `4+5` and `9000+9000` score 90 each but are passed over, one as a pair of single digits, the
  // other because 18000 needs five digits. That leaves `11+2` with 10.
  expect(weakestPairOf(map)).toEqual([11, 2]);
});

function cloudWith(load: () => Promise<unknown>, key = 'device-1') {
  const stored: CloudSaveRecord[] = [];
  const store = async (record: CloudSaveRecord) => stored.push(record);
  return {
    stored,
    ...makeWeaknessCloud(
      { load, store },
      () => key,
      () => {},
    ),
  };
}

test('the cloud save keeps all else, and of maps that pile up only the last is sent', async () => {
  const save = { ok: true, state: { name: 'Mia', money: 9 }, mastery: { '6x7': 2 } };
  const cloud = cloudWith(async () => save);
  // The first push occupies the server; 2, 3 and 4 arrive meanwhile and each replaces the one
  // waiting. The first call also awaits the follow-up, so both writes are done when this resolves.
  await Promise.all([1, 2, 3, 4].map(n => cloud.push({ '1+2': entry(n) })));

  expect(cloud.stored).toEqual(
    [1, 4].map(n => ({
      user_key: 'device-1',
      name: 'Mia',
      state: { ...save.state, cognitiveWeaknesses: { '1+2': entry(n) } },
      mastery: save.mastery,
    })),
  );
});

// The refusing server and the guest both come with a usable state, so only `ok: false` or the
// guest key can be what stops the write.
test.each([
  ['there is no save', async () => ({ ok: true }), 'device-1'],
  ['the server refuses', async () => ({ ok: false, state: {} }), 'device-1'],
  ['the server is away', () => Promise.reject(new Error('offline')), 'device-1'],
  ['the player is a guest', async () => ({ ok: true, state: {} }), 'guest'],
])('nothing is written or taken when %s', async (_, load, key) => {
  const cloud = cloudWith(load, key);
  await cloud.push({ '1+2': entry(1) });

  expect(cloud.stored).toEqual([]);
  expect(await cloud.pull()).toBeNull();
});
