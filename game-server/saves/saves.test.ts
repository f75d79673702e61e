/*
 * Drives the save server over HTTP, from storing and loading a save through restoring, deleting
 * and gifts to the boards, the parent's view and the class list. Most tests share one server, so
 * each takes keys and player codes of its own and leaves its saves behind. Tests that read whole
 * boards or class lists start a server for themselves, as rows from elsewhere would spoil the
 * exact lists they expect. Within a test the order of the saves matters: the server compares each
 * with what it holds, and a shorter game after a longer one is itself the case under test.
 */
import { mkdtemp, readFile, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { gunzipSync } from 'node:zlib';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startTestServer, type TestServer } from '../test-server';
import { currentMondays, weekBeganAt } from './current-week';

let server: TestServer;
beforeAll(async () => {
  server = await startTestServer();
});
afterAll(() => server.end());

test('a save comes back as it was sent, through either address, and survives a restart', async () => {
  const state = { name: 'Ada', money: 5, newField: [1, { deep: null }] };
  const mastery = { '6x7': 3 };
  const body = { user_key: 'device-1', name: 'Ada', state, mastery };
  expect(await server.post('/calcarion/api/sync.php', body)).toEqual({ ok: true });
  expect(await server.load('device-1')).toEqual({ ok: true, state, mastery });

  const { dataFolder } = server;
  await server.close();
  // The same folder is opened again, so what comes back has been read from disk. `server` is
  // assigned anew because the later tests and `afterAll` must reach the running one.
  server = await startTestServer({ dataFolder });
  expect(await server.load('device-1')).toEqual({ ok: true, state, mastery });
});

test('a key that could change a prototype is not handed on to other devices', async () => {
  // Written as text because `__proto__` in an object literal sets the prototype, and
  // `JSON.stringify` would then leave it out of the body.
  const state = '{"name":"Eve","__proto__":{"money":9},"srs":{"__proto__":{"box":1}}}';
  await server.post('/api/sync.php', `{"user_key":"eve","state":${state},"mastery":{}}`);
  const { state: stored } = await server.load('eve');
  expect(JSON.stringify(stored)).toBe('{"name":"Eve","srs":{}}');
});

const whole = (state: object | string) =>
  `{"user_key":"device-2","mastery":{},"state":${typeof state === 'string' ? state : JSON.stringify(state)}}`;
/**
 * Makes an object with `length` different keys, numbered in base 36: `counts(2, 'x')` is `{ x0: 1,
 * x1: 1 }`.
 */
const counts = (length: number, name = '') =>
  Object.fromEntries(Array.from({ length }, (_, i) => [`${name}${i.toString(36)}`, 1]));

// The large bodies stay below the 5 MiB limit of the route: a million zeros come to some 2 million
// characters. So it is what they hold that gets them refused, not their size.
test.each([
  ['no key', { user_key: '', state: {}, mastery: {} }],
  ['the key of nobody', { user_key: 'guest', state: {}, mastery: {} }],
  ['a key with half a sign', { user_key: 'a\ud83d', state: {}, mastery: {} }],
  ['a list for a state', { user_key: 'device-2', state: [], mastery: {} }],
  ['no mastery', { user_key: 'device-2', state: {} }],
  ['a code that hides its text', whole('{"playerCode":{"to\\u0053tring":1}}')],
  ['a million small values', whole({ srs: Array(1_000_000).fill(0) })],
  ['more new names than a game has', whole({ srs: [counts(70_001), counts(70_001, 'x')] })],
  ['more devices than a player has', whole({ deeds: counts(10_001) })],
  ['a list of gifts without end', whole({ given: { money: Array(10_001).fill(0) } })],
  ['broken JSON', '{"user_key":"device-2","state":{'],
  ['no body', ''],
])('%s is refused and changes nothing', async (_, body) => {
  // There has to be a save under `device-2` first, or a refused body that did erase or replace
  // something would go unnoticed.
  await server.save('device-2', { name: 'Kept' });
  expect(await server.post('/api/sync.php', body)).toEqual({ ok: false, error: 'bad_request' });
  expect((await server.load('device-2')).state).toEqual({ name: 'Kept' });
});

test('a key with no save is not found, so that nothing is written over it half', async () => {
  expect(await server.load('nobody')).toEqual({ ok: false, error: 'not_found' });
});

// Two players use one account key in turn, told apart by their player codes. Ada's game must
// outlive Ben's save and move to a key of its own as soon as her code is used.
test('the next player under a key does not destroy the save of the one before', async () => {
  const key = 'family@example.com';
  const account = { isGoogle: true, googleEmail: key };
  const owner = await server.bearer(key);
  const save = (state: object) => server.save(key, { ...account, ...state }, owner);
  await save({ name: 'Ada', playerCode: 'ADA1111', totalCorrect: 900 });
  await save({ name: 'Ben', playerCode: 'BEN2222', totalCorrect: 1 });

  const ada = await server.restore('ADA1111');
  expect(ada).toMatchObject({ ok: true, state: { name: 'Ada', totalCorrect: 900 } });
  expect(ada.user_key).not.toBe(key);
  // Signed in, her device would go back to the old key at its next start.
  expect(ada.state.isGoogle).toBe(false);
  // She plays on under the new key. Ben's save under the old one must not notice, and her code
  // must now lead to 901, not to the 900 that was set aside.
  await server.save(ada.user_key, { ...ada.state, totalCorrect: 901 });

  expect((await server.load(key, owner)).state.name).toBe('Ben');
  // Her game is the current one of its new key by now, so a second restore finds it there and does
  // not move it again.
  expect((await server.restore('ADA1111')).user_key).toBe(ada.user_key);
  expect((await server.restore('ADA1111')).state.totalCorrect).toBe(901);
});

// Name and code stay the same here, so the game with 2 right answers counts as the same player's.
// The restore brings back the 500 under the old key, without a move to a new one.
test('a new game under the same player code leaves the further one to be restored', async () => {
  await server.save('phone', { name: 'Cy', playerCode: 'CYY3333', totalCorrect: 500 });
  await server.save('phone', { name: 'Cy', playerCode: 'CYY3333', totalCorrect: 2 });
  const restored = await server.restore('CYY3333');
  expect(restored).toMatchObject({ user_key: 'phone', state: { totalCorrect: 500 } });
});

test('deleting erases the player, and works for one who never reached the server', async () => {
  await server.save('old-phone', { name: 'Dee', playerCode: 'DEE4444', totalCorrect: 9 });
  // The drop from 9 to 3 leaves a further game beside the current one. Deleting has to take both,
  // or the code would still restore the 9.
  await server.save('old-phone', { name: 'Dee', playerCode: 'DEE4444', totalCorrect: 3 });
  for (const key of ['old-phone', 'never-synced']) {
    expect(await server.post('/api/delete.php', { user_key: key })).toEqual({ ok: true });
  }
  expect((await server.load('old-phone')).error).toBe('not_found');
  expect((await server.restore('DEE4444')).error).toBe('not_found');
});

test('a friend who brings a player gets 1000 coins once', async () => {
  const friend = 'f0a1e2d3-friend';
  await server.save(friend, { name: 'Friend', money: 50 });
  // The code is the beginning of the friend's key, and capitals make no difference. The next claim
  // is a longer piece of the same key from the same newcomer, and the one after it is the friend's
  // own; neither pays. That leaves 60 + 1000 = 1060.
  await server.save('newcomer', { name: 'New' }, {}, { claim_ref: 'f0A1e2' });
  await server.save('newcomer', { name: 'New' }, {}, { claim_ref: 'F0A1E2D3FR' });
  await server.save(friend, { name: 'Friend', money: 60 }, {}, { claim_ref: 'F0A1E2' });
  expect((await server.load(friend)).state.money).toBe(1060);

  // A later player with a similar key neither takes the code nor spoils it.
  await server.save('f0a1e200-other', { name: 'Other', money: 0 });
  // With this save the friend's own copy holds the first gift. The second newcomer then makes it
  // 2060; 3060 would mean that the first gift was added again.
  await server.save(friend, { name: 'Friend', money: 1060 });
  await server.save('second', { name: 'Second' }, {}, { claim_ref: 'F0A1E2' });
  expect((await server.load('f0a1e200-other')).state.money).toBe(0);
  expect((await server.load(friend)).state.money).toBe(2060);
});

test('boards show each player once, in order, with this week apart from the last', async () => {
  const boards = await startTestServer();
  const [monday] = currentMondays(Date.now());
  const knight = { faction: 'knights', weekStart: monday, unlockedAchievements: ['first_win', 7] };
  await boards.save('a', { ...knight, name: 'Ann', totalCorrect: 30, weeklyXP: 3 });
  // The same player as a guest, before the sign-in.
  const bo = { ...knight, name: 'Bo', weeklyXP: 9, playerCode: 'B' };
  await boards.save('c', { ...bo, totalCorrect: 10 });
  // `guestSaves` ties key `c` to this account, and the code `B` fits the save there. Bo therefore
  // shows once, with the account's 20 and not the guest's 10.
  await boards.save('b', { ...bo, totalCorrect: 20, guestSaves: [{ key: 'c', code: 'B' }] });
  await boards.save('d', {
    name: 'Di',
    totalCorrect: 40,
    weeklyXP: 99,
    weekStart: 'Mon Jan 05 2015',
    unlockedAchievements: ['x'.repeat(10_000)],
  });
  // Without a name there is no row, though 99 would lead the board. Fay, whose count is a word and
  // not a number, is missing as well.
  await boards.save('e', { name: '', totalCorrect: 99 });
  await boards.save('f', { name: 'Fay', totalCorrect: 'many', weeklyXP: null });

  const read = (query: object) => boards.get('/api/sync.php', { ...query });
  const { leaderboard } = await read({ action: 'leaderboard' });
  expect(leaderboard.map((row: { name: string }) => row.name)).toEqual(['Di', 'Ann', 'Bo']);
  // Di's single achievement of 10,000 letters is longer than the 24 an id may have, so it is
  // dropped and her row stays short.
  expect(JSON.stringify(leaderboard[0]).length).toBeLessThan(300);
  expect(leaderboard[1]).toEqual({
    name: 'Ann',
    totalCorrect: 30,
    weeklyXP: 3,
    achievements: ['first_win'],
    faction: 'knights',
    dailyStreak: 0,
  });
  const week = await read({ action: 'leaderboard', scope: 'weekly' });
  expect(week.leaderboard.map((row: { name: string }) => row.name)).toEqual(['Bo', 'Ann']);
  // Ann's 3 and Bo's 9 make 12. Counting Bo's guest save too would give 21 and three members.
  expect((await read({ action: 'faction_war' })).factions).toEqual([
    { faction: 'knights', total_xp: 12, members: 2 },
  ]);
  await boards.end();
});

test('a parent sees five facts of the child', async () => {
  const child = { name: 'Kid', playerCode: 'KID5555', grade: '3', totalCorrect: 60, bestStreak: 8 };
  await server.save('kid', { ...child, dailyStreak: 2, googleEmail: 'kid@example.com' });
  const answer = await server.get('/api/sync.php', { action: 'parent_view', code: 'KID5555' });
  // `toEqual` also fails on a field too many, so the child's name, code or email could not slip
  // into the answer unseen.
  expect(answer).toEqual({
    ok: true,
    player: { totalCorrect: 60, dailyStreak: 2, bestStreak: 8, grade: '3', rank: 'Scholar' },
  });
});

// Two Mondays are current while the date line splits the world. At 11:59 UTC on Monday it is still
// 23:59 on Sunday at UTC-12; from 12:00 on the new week holds everywhere.
test.each([
  // It is Monday in the east already; in the west the old week runs on.
  ['2026-01-04T11:00:00Z', ['Mon Dec 29 2025', 'Mon Jan 05 2026'], '2025-12-28T10:00:00.000Z'],
  ['2026-01-05T11:59:00Z', ['Mon Dec 29 2025', 'Mon Jan 05 2026'], '2025-12-28T10:00:00.000Z'],
  ['2026-01-07T12:00:00Z', ['Mon Jan 05 2026'], '2026-01-04T10:00:00.000Z'],
])('at %s the current weeks began on %j', (time, mondays, began) => {
  expect(currentMondays(Date.parse(time))).toEqual(mondays);
  // The week is counted from where it begins first: 10:00 UTC on Sunday is midnight of Monday at
  // UTC+14. While two weeks run, the older one decides.
  expect(new Date(weekBeganAt(Date.parse(time))).toISOString()).toBe(began);
});

test('a device that was behind does not cost the player the furthest save, nor a gift', async () => {
  const eve = { name: 'Eve', playerCode: 'EVE6666', money: 10 };
  await server.save('e5e5e5-tablet', { ...eve, totalCorrect: 324 });
  await server.save('pupil', { name: 'New' }, {}, { claim_ref: 'E5E5E5' });
  // This copy is behind in right answers and knows nothing of the gift. Loading must still give
  // the 324, and 10 + 1000 coins.
  await server.save('e5e5e5-tablet', { ...eve, totalCorrect: 313 });
  // Loaded twice with no save in between, the gift is told both times and added once to the stored
  // 10. An answer lost on the way therefore costs nothing.
  for (const _ of [1, 2]) {
    expect(await server.load('e5e5e5-tablet')).toMatchObject({
      state: { totalCorrect: 324, money: 1010 },
      gift: 1000,
    });
  }
});

test('a copy from elsewhere is not overwritten unseen, and an older game passes for another device', async () => {
  const save = (state: object, merges = {}) =>
    server.save('two-homes', { name: 'Fin', playerCode: 'FIN8888', ...state }, {}, merges);
  await save({ money: 1500, deeds: { home: 501 } }, { merges: true });
  // More coins do not make this copy newer. It lacks the 501 deeds of `home` that the server
  // holds, so replacing the save would lose them.
  const behind = { money: 2000, deeds: { school: 1 } };
  expect(await save(behind, { merges: true })).toEqual({ ok: false, error: 'outdated' });
  expect((await server.load('two-homes')).state.money).toBe(1500);

  // Without `merges` the save is not checked for being outdated. What is stored afterwards has an
  // `uncounted` entry beside the deeds that were sent.
  await save({ money: 1490, deeds: { home: 501 } });
  const { deeds } = (await server.load('two-homes')).state;
  expect(deeds).toEqual({ home: 501, uncounted: 11 });
});

test("deleting an account erases its time as a guest, and nobody else's game", async () => {
  const code = 'GUS7777';
  await server.save('guest-phone', { name: 'Gus', playerCode: code, totalCorrect: 9 });
  await server.save('guest-phone', { name: 'Gus', playerCode: code, totalCorrect: 3 });
  // This device was Gus's before his sister took it over. His game there lives on only as an
  // earlier one, which has to go while hers stays.
  await server.save('passed-on', { name: 'Gus', playerCode: code, totalCorrect: 8 });
  await server.save('passed-on', { name: 'Sister', playerCode: 'SIS1111' });
  // The same code, but a key that Gus does not list. A shared code alone must not get a save
  // deleted.
  await server.save('stranger', { name: 'Same code', playerCode: code, totalCorrect: 1 });
  const [victim, gus] = ['victim@example.com', 'gus@example.com'];
  await server.save(victim, { name: 'Vic', playerCode: 'VIC1111' }, await server.bearer(victim));
  // The last entry names somebody else's account. Account keys are left out of such a list, so
  // that save must survive.
  const guestSaves = [
    { key: 'guest-phone', code },
    { key: 'passed-on', code },
    { key: victim, code: 'VIC1111' },
  ];
  const owner = await server.bearer(gus);
  await server.save(gus, { name: 'Gus', playerCode: code, guestSaves }, owner);

  await server.post('/api/delete.php', { user_key: gus }, owner);
  // Gus's games had 9 and 8 right answers, the stranger's only 1. That the code now leads to the
  // stranger shows that none of his are left.
  expect((await server.restore(code)).state.name).toBe('Same code');
  expect((await server.load('passed-on')).state.name).toBe('Sister');
  expect((await server.restore('VIC1111')).state.name).toBe('Vic');
});

test('boards stay small and plain, and the faction war follows every change', async () => {
  const boards = await startTestServer();
  const [weekStart] = currentMondays(Date.now());
  const read = (action: string) => boards.get('/api/sync.php', { action });
  // Of the 202 ids, 200 are control characters and fall out, and the two `first_win` become one.
  // Cutting to 80 before the filter would leave an empty list.
  await boards.save('a', {
    name: '\u202eAnn\u0007\n👩‍🚀',
    totalCorrect: 1,
    unlockedAchievements: [...Array(200).fill('\u0001'.repeat(40)), 'first_win', 'first_win'],
  });
  const [row] = (await read('leaderboard')).leaderboard;
  // The control signs and the line break are gone, while the joined emoji, which needs an
  // invisible joiner, is still whole.
  expect([row.name, row.achievements]).toEqual(['Ann 👩‍🚀', ['first_win']]);

  // A sum kept by adding and subtracting would break here: in floating point 1e300 + 7 - 1e300 is
  // 0, and the 7 of `b` would be lost once `a` changes sides.
  await boards.save('a', { faction: 'mages', weekStart, weeklyXP: 1e300 });
  await boards.save('b', { faction: 'mages', weekStart, weeklyXP: 7 });
  await boards.save('c', { faction: 'wizards', weekStart, weeklyXP: 5 });
  await boards.save('d', { faction: 'pirates', weekStart, weeklyXP: 5 });
  // Now `a` counts as a member of the knights but brings 0, as the XP are from a week long past.
  await boards.save('a', { faction: 'knights', weekStart: 'Mon Jan 05 2015', weeklyXP: 4 });
  await boards.post('/api/delete.php', { user_key: 'c' });
  // The wizards vanish with their only member instead of staying at 0, and `pirates` never gets a
  // row.
  expect((await read('faction_war')).factions).toEqual([
    { faction: 'knights', total_xp: 0, members: 1 },
    { faction: 'mages', total_xp: 7, members: 1 },
  ]);
  await boards.end();
});

test('a guest who has signed in shows once, and whoever shares a device or a code with her shows, too', async () => {
  const school = await startTestServer({ googleClientId: '' });
  // The player code is the name unless `more` says otherwise, as it is spread last.
  const save = (key: string, name: string, totalCorrect: number, more = {}) =>
    school.save(key, { name, playerCode: name, totalCorrect, classCode: 'CLASS1', ...more });
  const shown = async () => {
    const { class: list } = await school.get('/api/sync.php', { action: 'class', code: 'CLASS1' });
    return list.map((row: { name: string; totalCorrect: number }) => row.name + row.totalCorrect);
  };
  const guestSaves = [{ key: 'tablet', code: 'Ann' }];
  await save('tablet', 'Ann', 5);
  await save('ann@example.com', 'Ann', 6, { guestSaves });
  // Eve has Ann's code but is not among the account's `guestSaves`, so she keeps a row of her own.
  await save('stranger', 'Eve', 99, { playerCode: 'Ann' });
  expect(await shown()).toEqual(['Eve99', 'Ann6']);
  // The tablet plays on as the guest.
  await save('tablet', 'Ann', 7);
  // Of two saves that belong together the further one shows: the tablet's 7 before the account's
  // 6.
  expect(await shown()).toEqual(['Eve99', 'Ann7']);
  await save('tablet', 'Ben', 1);
  // The link asks for the code `Ann` on the tablet. With Ben's code there it no longer fits, and
  // both show.
  expect(await shown()).toEqual(['Eve99', 'Ann6', 'Ben1']);
  await school.post('/api/delete.php', { user_key: 'stranger' });

  // Kim signs in where her sister's game is further, and then goes on with her own by its code.
  const both = { guestSaves: [...guestSaves, { key: 'phone', code: 'Kim' }] };
  await save('phone', 'Kim', 2);
  await save('ann@example.com', 'Ann', 8, both);
  expect(await shown()).toEqual(['Ann8', 'Ben1']);
  await save('phone', 'Kim', 3);
  // The account still lists the phone, yet Kim's game has gone on since the sign-in and must show
  // again beside Ann's.
  await save('ann@example.com', 'Ann', 9, both);
  expect(await shown()).toEqual(['Ann9', 'Kim3', 'Ben1']);
  await school.end();
});

test('after an upgrade everybody shows, and the next save tells again who belongs together', async () => {
  // Ann and her teacher have signed in, Sam and Tom have drawn the same player code.
  const dataFolder = await mkdtemp(join(tmpdir(), 'calcarion-'));
  const old = await readFile(new URL('before-guest-links.db.gz', import.meta.url));
  // The old database has to lie in the folder before the server starts, since the upgrade happens
  // on opening it.
  await writeFile(join(dataFolder, 'calcarion.db'), gunzipSync(old));
  const school = await startTestServer({ dataFolder, googleClientId: '' });
  const shown = async () => {
    const { class: list } = await school.get('/api/sync.php', { action: 'class', code: 'OLD222' });
    return list.map((row: { name: string; isTeacher?: true }) => row.name + (row.isTeacher ?? ''));
  };
  // Ann and the teacher show twice, as guest and as account. `Ms Leetrue` is the row with
  // `isTeacher` set.
  expect((await shown()).sort()).toEqual(['Ann', 'Ann', 'Ms Lee', 'Ms Leetrue', 'Sam', 'Tom']);
  for (const key of ['ann@example.com', 'lee@example.com']) {
    // Each account sends back just what it loaded. That is enough to link its guest save, while
    // Sam and Tom stay two players despite their common code.
    expect(await school.save(key, (await school.load(key)).state)).toEqual({ ok: true });
  }
  expect((await shown()).sort()).toEqual(['Ann', 'Ms Leetrue', 'Sam', 'Tom']);
  await school.end();
});
