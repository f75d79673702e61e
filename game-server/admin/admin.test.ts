/*
 * Tests the operator's actions from the outside, by requests to a running test server, together
 * with what a player's device then loads, saves and restores. One server and its stored players
 * are shared by the tests, so their order matters: the totals expected in the search test hold
 * only while no earlier test has saved a player there. The later tests use a key of their own
 * each, and follow a correction from the operator's request to the device that has to take it
 * over.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { ADMIN_KEY, OPERATOR, startTestServer, type TestServer } from '../test-server';

const FORBIDDEN = { ok: false, error: 'forbidden — sign in again as the operator' };
let server: TestServer;
let operator: Record<string, string>;
beforeAll(async () => {
  server = await startTestServer();
  operator = { 'X-Admin-Key': ADMIN_KEY, ...(await server.bearer(OPERATOR)) };
});
afterAll(() => server.end());

/**
 * Sends the operator's headers unless a test passes others, so the tests of access can leave out
 * or replace one part.
 */
const ask = (action: string, fields: object = {}, headers = operator) =>
  server.post('/api/admin.php', { action, ...fields }, headers);

test('only the operator with the key is served, and nobody where one is unset', async () => {
  const { Authorization } = operator as { Authorization: string };
  const player = await server.bearer('player@example.com');
  // Each set lacks or spoils one half of the proof, the key or the operator's token, and the first
  // lacks both. The last has a good token, but of another person.
  for (const headers of [
    {},
    { Authorization },
    { 'X-Admin-Key': ADMIN_KEY },
    { 'X-Admin-Key': 'wrong', Authorization },
    { 'X-Admin-Key': ADMIN_KEY, ...player },
  ]) {
    expect(await ask('stats', {}, headers as Record<string, string>)).toEqual(FORBIDDEN);
  }
  // Settings are given at the start, so each round needs its own server. It is ended in the loop,
  // since afterAll ends just the shared one.
  for (const setting of ['adminKey', 'adminEmail', 'googleClientId'] as const) {
    const unset = await startTestServer({ [setting]: '' });
    const headers = { 'X-Admin-Key': setting === 'adminKey' ? '' : ADMIN_KEY };
    const token = await unset.bearer(setting === 'adminEmail' ? '' : OPERATOR);
    expect(
      await unset.post('/api/admin.php', { action: 'stats' }, { ...headers, ...token }),
    ).toEqual(FORBIDDEN);
    await unset.end();
  }
});

test('the operator finds players by a part of name, e-mail or key, newest first', async () => {
  // One more than a page holds: page 1 gets 20 players and page 2 the last. As the newest come
  // first, that last one is Many 1, who was saved first.
  for (let i = 1; i <= 21; i++) await server.save(`key-${i}`, { name: `Many ${i}`, grade: '4' });
  await server.save('ZÖE-KEY', { name: 'Zöe 100%', googleEmail: 'zoe@example.com', money: 7 });
  const names = async (fields: object) =>
    (await ask('list_users', fields)).users.map((user: { name: string }) => user.name);
  // In turn a name in other case, a part of the e-mail, a part of the key, and a percent sign. The
  // sign has to be taken literally: as a wildcard of SQL it would match all 22 players.
  for (const search of ['zöe', 'ZOE@ex', 'öe-k', '%']) {
    expect(await names({ page: 1, search })).toEqual(['Zöe 100%']);
  }
  expect(await names({ page: 1, search: 'many' })).toHaveLength(20);
  expect(await names({ page: 2, search: 'many' })).toEqual(['Many 1']);
  expect(await names({ page: 3, search: 'many' })).toEqual([]);
  expect(await ask('stats')).toEqual({
    ok: true,
    total_users: 22,
    total_correct: 0,
    total_gold: 7,
  });
});

test('what the operator gives reaches a player who goes on playing', async () => {
  const user_key = 'gold';
  await server.save(user_key, { name: 'Gil', money: 100, totalCorrect: 5 });
  expect(await ask('give_gold', { user_key, amount: 1000 })).toEqual({
    ok: true,
    new_balance: 1100,
  });
  // The 3D world looks in, and the device, which knows nothing of the gift yet, saves its own balance.
  expect((await server.load(user_key, {})).state.money).toBe(100);
  // The device has earned 20 on its old balance of 100. The gift is added to what it sends, 120 +
  // 1000 = 1120, and is not lost under the save.
  await server.save(user_key, { name: 'Gil', money: 120, totalCorrect: 6 });
  const loaded = await server.load(user_key);
  expect(loaded.state.money).toBe(1120);
  expect(loaded.adjust).toBeUndefined();
  // By now the device has the gift in its own balance, so 1130 stands as sent. Adding the gift
  // again would make it 2130.
  await server.save(user_key, { name: 'Gil', money: 1130, totalCorrect: 7 });
  expect((await server.load(user_key)).state.money).toBe(1130);
});

test('what a device would undo is told to it in so many words, once', async () => {
  const user_key = 'fair';
  const state = {
    name: 'Flo',
    playerCode: 'FLO1111',
    money: 100,
    totalCorrect: 50,
    dailyStreak: 2,
  };
  await server.save(user_key, state);
  // A balance stops at 0, so taking 5000 from 100 takes 100, and that is the difference the device
  // is told below.
  expect((await ask('give_gold', { user_key, amount: -5000 })).new_balance).toBe(0);
  expect((await ask('give_points', { user_key, amount: -20 })).new_total).toBe(30);
  await ask('set_streak', { user_key, streak: 9 });

  // The 3D world reads the save without the header, and must not swallow the news.
  expect(await server.load(user_key, {})).toEqual({ ok: true, state, mastery: {} });
  // The device saves its old numbers once more before it has heard of the corrections, which must
  // outlast this.
  await server.save(user_key, state);
  // Money and points are differences, while the streak is the new value itself.
  const adjust = { money: -100, totalCorrect: -20, dailyStreak: 9 };
  expect(await server.load(user_key)).toEqual({ ok: true, state, mastery: {}, adjust });

  // What the device holds after applying the news: 100 - 100 = 0, 50 - 20 = 30, and a streak of 9.
  // Saving this settles the corrections, so the next load brings no adjust.
  const corrected = { ...state, money: 0, totalCorrect: 30, dailyStreak: 9 };
  await server.save(user_key, corrected);
  const stored = await server.load(user_key);
  expect(stored).toMatchObject({ state: corrected });
  expect(stored.adjust).toBeUndefined();
  // The taken points do not come back with the player code.
  expect((await server.restore('FLO1111')).state).toMatchObject(corrected);
});

test('a restored game has every correction in it', async () => {
  const user_key = 'moved';
  await server.save(user_key, { name: 'Mo', playerCode: 'MOO2222', money: 10, totalCorrect: 5 });
  await ask('give_gold', { user_key, amount: 90 });
  await ask('give_points', { user_key, amount: 5 });
  const { state } = await server.restore('MOO2222');
  // The gifts are already in the restored numbers: 10 + 90 = 100 and 5 + 5 = 10.
  expect(state).toMatchObject({ money: 100, totalCorrect: 10 });
  // A restart before the first save is told nothing a second time.
  expect(await server.load(user_key)).toEqual({ ok: true, state, mastery: {} });
  // Saving the restored state must not add the gifts a second time, which would turn 100 into 190.
  await server.save(user_key, state);
  expect((await server.load(user_key)).state).toMatchObject({ money: 100, totalCorrect: 10 });
});

test('a removed player is gone, and an unknown one is not found', async () => {
  await server.save('leaver', { name: 'Lee' });
  expect(await ask('remove_user', { user_key: 'leaver' })).toEqual({ ok: true, deleted: 1 });
  // The key just removed serves as the unknown one. No amount or streak is sent, because the
  // player is looked up before those are read.
  for (const action of ['remove_user', 'give_gold', 'give_points', 'set_streak']) {
    expect(await ask(action, { user_key: 'leaver' })).toEqual({ ok: false, error: 'not_found' });
  }
});
