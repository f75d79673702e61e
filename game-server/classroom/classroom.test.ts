/*
 * Plays through a class as its teacher and pupils see it, with requests to a test server that
 * starts anew before each test. Players are nothing but keys here: post and get speak to the
 * classroom address, while server.save, server.restore and the delete address change the saves
 * behind it. A class comes from create_class or from a teacher's saved code, and pupils enter by
 * join_class or by a saved class code; the roster then shows what came of it. The server reads the
 * shared clock, so a test moves time by adding to now between requests.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { startTestServer, type TestServer } from '../test-server';

const DAY_MS = 86_400_000;
let server: TestServer;
let now: number;
beforeEach(async () => {
  // A Wednesday, so 'Mon Jan 05 2026' in a save further down names the Monday of the current week.
  now = Date.parse('2026-01-07T12:00:00Z');
  // The server gets a function and not the number, so adding to now within a test counts from the
  // next request on.
  server = await startTestServer({ now: () => now });
});
afterEach(() => server.end());

/**
 * Action and key stand after the spread, so nothing in fields can replace them.
 */
const post = (user_key: string, action: string, fields: object = {}) =>
  server.post('/api/classroom.php', { ...fields, action, user_key });
const get = (user_key: string, action: string, class_uid: string) =>
  server.get('/api/classroom.php', { class_uid, action, user_key });
const sendStats = (user_key: string, stats: object) =>
  post(user_key, 'sync_class_stats', { stats });
const refusal = (error: string) => ({ ok: false, error });

test('a class from its making to the first roster', async () => {
  const { class: own } = await post('teacher', 'create_class', { name: "Ms Lee's Class" });
  // Six signs without I, O, 0 and 1, which are easily mistaken for each other.
  expect(own.joinCode).toMatch(/^[A-HJ-NP-Z2-9]{6}$/);
  // A key that already has a class gets the same one back, whatever name comes along.
  expect((await post('teacher', 'create_class', { name: 'Again' })).class).toEqual(own);
  // A class without pupils is answered without a dashboard, not with one full of zeros.
  expect(await get('teacher', 'class_dashboard', own.classUid)).toEqual({ ok: true });

  const join = (key: string, code: string, display_name: string) =>
    post(key, 'join_class', { code, display_name, grade_level: '4' });
  // Line break, bell and space become one space, and the name ends after 20 signs: 'Ann the Very
  // Long Na'.
  const joined = await join('ann', own.joinCode, 'Ann\n\u0007 the Very Long Name Indeed');
  expect(joined).toMatchObject({ ok: true, status: 'active', class: { name: "Ms Lee's Class" } });
  await join('ben', own.joinCode, 'Ben');
  // A refused code does not cost Ben the place he has: the roster below still lists him.
  expect(await join('ben', 'WRONG2', 'Ben')).toEqual(refusal('invalid_code'));
  expect(await join('teacher', own.joinCode, 'T')).toEqual(
    refusal('teacher_cannot_join_own_class'),
  );

  const week = { weekly_points: 12, improvement_score: 12, current_streak: 3 };
  await sendStats('ann', {
    ...week,
    total_correct: 40,
    accuracy_pct: 50,
    mastery: { add: 90, divide: 20 },
  });
  // Ben has solved nothing, so his accuracy of 0 is no sign of trouble. He is flagged 'active',
  // and the average below stays at 50 instead of falling to 25.
  await sendStats('ben', { total_correct: 0, accuracy_pct: 0, mastery: {} });
  expect((await get('teacher', 'class_roster', own.classUid)).roster).toEqual([
    {
      safeDisplayName: 'Ann the Very Long Na',
      status: 'active',
      totalCorrect: 40,
      accuracy: 50,
      streak: 3,
      flag: 'needs_help',
      weeklyPoints: 12,
    },
    expect.objectContaining({ safeDisplayName: 'Ben', flag: 'active', accuracy: 0 }),
  ]);
  // Only Ann's numbers shape this: 40 + 0 problems, 'divide' as her lowest topic with 20 against
  // 90, and no place for Ben's improvement of 0.
  expect((await get('teacher', 'class_dashboard', own.classUid)).dashboard).toEqual({
    totalStudents: 2,
    activeThisWeek: 2,
    problemsSolved: 40,
    averageAccuracy: 50,
    hardestTopic: 'divide',
    mostImproved: [{ name: 'Ann the Very Long Na', score: 12 }],
    needsHelp: [{ name: 'Ann the Very Long Na', reason: 'low_accuracy' }],
  });

  // Eight days lead past a whole week and into the next one, so neither pupil is active and Ann's
  // old improvement no longer counts.
  now += 8 * DAY_MS;
  const { dashboard } = await get('teacher', 'class_dashboard', own.classUid);
  expect(dashboard).toMatchObject({ activeThisWeek: 0, mostImproved: [] });
  // One reason for each child: Ann's accuracy is still 50, but 'inactive' now takes the place of
  // 'low_accuracy'.
  expect(dashboard.needsHelp.map((child: { reason: string }) => child.reason)).toEqual([
    'inactive',
    'inactive',
  ]);
});

test('only its teacher sees into a class, also with a new key', async () => {
  const { class: own } = await post('teacher', 'create_class');
  const { class: joined } = await post('ann', 'join_class', { code: own.joinCode });
  // A class has two uids. Pupils receive the public one, which must not open what the teacher's
  // opens.
  expect(joined.classUid).not.toBe(own.classUid);
  // A pupil with the uid she was given, a pupil with the teacher's uid, and the teacher with the
  // pupils' uid: key and uid have to fit together.
  for (const [key, uid] of [
    ['ann', joined.classUid],
    ['ann', own.classUid],
    ['teacher', joined.classUid],
  ]) {
    expect(await get(key, 'class_roster', uid)).toEqual(refusal('not_owner'));
    expect(await get(key, 'class_dashboard', uid)).toEqual(refusal('not_owner'));
    expect(await post(key, 'update_class', { class_uid: uid })).toEqual(refusal('not_owner'));
  }
  // A saved teacher's game that holds the teacher's uid opens the class to a key that did not make
  // it.
  await server.save('new-phone', { name: 'T', isTeacher: true, classUid: own.classUid });
  expect((await get('new-phone', 'class_roster', own.classUid)).roster).toHaveLength(1);
  // As in readUserKey, 'guest' names no player, so the request itself is refused before ownership
  // matters.
  expect(await get('guest', 'class_roster', own.classUid)).toEqual(refusal('bad_request'));
});

test('a class made and joined without a connection is there once both have saved', async () => {
  expect(await sendStats('ann', {})).toEqual(refusal('not_in_class'));
  await server.save('ann', { name: 'Ann', grade: '5', classCode: 'OFFLNE' });
  // The saved code alone is not enough while no teacher has saved the same one.
  expect(await sendStats('ann', {})).toEqual(refusal('not_in_class'));

  await server.save('teacher', { name: 'T', isTeacher: true, teacherCode: 'OFFLNE' });
  // Ann never calls join_class: her saved code puts her into the class once the teacher's save is
  // there.
  expect(await sendStats('ann', { total_correct: 7 })).toEqual({ ok: true });
  const { class: own } = await post('teacher', 'create_class');
  // The answer is the class of the saved code, not a new one with a code of the server's making.
  expect(own.joinCode).toBe('OFFLNE');
  const { roster } = await get('teacher', 'class_roster', own.classUid);
  expect(roster).toMatchObject([{ safeDisplayName: 'Ann', totalCorrect: 7 }]);

  // This list is read from the saves, so the 7 sent as statistics does not show and Ann stands at
  // 0. The teacher is in it too, marked as such.
  const list = await server.get('/api/sync.php', { action: 'class', code: 'OFFLNE' });
  expect(list.class).toEqual([
    { name: 'Ann', grade: '5', totalCorrect: 0, dailyStreak: 0, weeklyXP: 0 },
    { name: 'T', grade: '', totalCorrect: 0, dailyStreak: 0, weeklyXP: 0, isTeacher: true },
  ]);
});

test('a teacher reads the name that a pupil has now, as long as the key is that of the pupil', async () => {
  const { class: own } = await post('teacher', 'create_class');
  const { joinCode: code } = own;
  await post('ann', 'join_class', { code, display_name: 'asdf' });
  const names = async () => {
    const { roster } = await get('teacher', 'class_roster', own.classUid);
    return roster.map((row: { safeDisplayName: string }) => row.safeDisplayName);
  };
  expect(await names()).toEqual(['asdf']);
  // The save carries the code of the class, and its name goes before the one typed on joining.
  await server.save('ann', { name: 'Ann', classCode: code });
  expect(await names()).toEqual(['Ann']);
  // Another player's game now lies under the key, without the class code. The roster falls back to
  // the name from joining and does not show the brother.
  await server.save('ann', { name: 'Her brother', playerCode: 'BRO1111' });
  expect(await names()).toEqual(['asdf']);
});

test('what a pupil saves after the last statistics counts for the class', async () => {
  const { class: own } = await post('teacher', 'create_class');
  await post('ann', 'join_class', { code: own.joinCode });
  await sendStats('ann', {});
  const ann = { name: 'Ann', playerCode: 'ANN1111', classCode: own.joinCode };
  // Three right answers out of four give the accuracy of 75 expected below.
  const played = { ...ann, totalCorrect: 9, weeklyXP: 9, recentAnswers: [true, true, true, false] };
  const row = async () => (await get('teacher', 'class_roster', own.classUid)).roster[0];

  await server.save('ann', { ...played, weekStart: 'Mon Jan 05 2026' });
  expect(await row()).toMatchObject({ totalCorrect: 9, accuracy: 75, weeklyPoints: 9 });
  // The brother's 50 must not reach Ann's row, although it comes under her key.
  await server.save('ann', { name: 'Her brother', playerCode: 'BRO1111', totalCorrect: 50 });
  expect(await row()).toMatchObject({ totalCorrect: 9 });
  // It has waited on a device without a connection.
  await server.save('ann', { ...played, totalCorrect: 10, weekStart: 'Mon Dec 29 2025' });
  // The total of 10 counts whatever its week, but the 9 weekly points belong to a past Monday, so
  // statsOfSave sets them to 0.
  expect(await row()).toMatchObject({ totalCorrect: 10, weeklyPoints: 0 });
});

test('deleting an account takes its class and its place in one along', async () => {
  const { class: own } = await post('teacher', 'create_class');
  await post('ann', 'join_class', { code: own.joinCode });
  await server.save('ann', { name: 'Ann' });
  await server.post('/api/delete.php', { user_key: 'ann' });
  expect((await get('teacher', 'class_roster', own.classUid)).roster).toEqual([]);
  // The teacher has never saved a game here; her class goes all the same, and its code with it.
  await server.post('/api/delete.php', { user_key: 'teacher' });
  expect(await post('ben', 'join_class', { code: own.joinCode })).toEqual(refusal('invalid_code'));
});

test('the code of a deleted class belongs to nobody but its teacher', async () => {
  const { class: own } = await post('phone', 'create_class');
  const claim = { isTeacher: true, teacherCode: own.joinCode };
  // The teacher's uid is all that tells her claim from the pupil's.
  const lee = { ...claim, classUid: own.classUid };
  await server.save('pupil', claim);
  await server.save('phone', lee);
  const { class: joined } = await post('ann', 'join_class', { code: own.joinCode });
  // Ann's save keeps code and public uid, which is what could bring her back later.
  await server.save('ann', { name: 'Ann', classCode: own.joinCode, classUid: joined.classUid });
  await server.post('/api/delete.php', { user_key: 'phone' });

  expect(await sendStats('ann', {})).toEqual(refusal('not_in_class'));
  // The public uid is known to every pupil who joined, so it does not win the retired code.
  await server.save('pupil', { ...claim, classUid: joined.classUid });
  expect((await post('pupil', 'create_class')).class.joinCode).not.toBe(own.joinCode);
  expect(await sendStats('ann', {})).toEqual(refusal('not_in_class'));
  // Her laptop still has the game, and saves it again.
  await server.save('laptop', lee);
  // The teacher's uid in the laptop's save brings the class back, and Ann's saved code puts her in
  // again without joining.
  expect(await sendStats('ann', {})).toEqual({ ok: true });
  expect((await get('laptop', 'class_roster', own.classUid)).roster).toHaveLength(1);
});

test('a teacher sees into her class again after an older backup was put back', async () => {
  // The server has given out neither this code nor this uid, just as if its data were older than
  // the class.
  const lee = { isTeacher: true, teacherCode: 'NEWER2', classUid: 'f'.repeat(32) };
  await server.save('teacher', lee);
  await server.save('ann', { name: 'Ann', classCode: 'NEWER2' });
  expect(await sendStats('ann', { total_correct: 7 })).toEqual({ ok: true });
  expect(await get('teacher', 'class_roster', lee.classUid)).toMatchObject({
    roster: [{ safeDisplayName: 'Ann', totalCorrect: 7 }],
  });
  // Ann's save is no teacher's, so even the right uid opens nothing to her.
  expect(await get('ann', 'class_roster', lee.classUid)).toEqual(refusal('not_owner'));
});

test('a teacher keeps her class when her game moves to another key', async () => {
  const lee = { isTeacher: true, teacherCode: 'OFFLNE', playerCode: 'LEE1111' };
  // Asking by create_class shows who owns what: an owner gets her old code back, anybody else a
  // new one.
  const ownCode = async (key: string) => (await post(key, 'create_class')).class.joinCode;
  await server.save('phone', lee);
  // The first pupil brings the class into being.
  await post('ann', 'join_class', { code: 'OFFLNE' });
  now += 1000;
  // Naming the phone's key links the two saves. The player code alone would prove little, as it
  // can be guessed.
  await server.save('laptop', { ...lee, guestSaves: [{ key: 'phone', code: 'LEE1111' }] });
  expect(await ownCode('laptop')).toBe('OFFLNE');

  // The next player on the laptop pushes her game aside.
  await server.save('laptop', { playerCode: 'TOM2222' });
  // The laptop's key now belongs to Tom, so the restored game gets a key of its own, and the class
  // must follow it there.
  const { user_key } = await server.restore('LEE1111');
  expect(user_key).not.toBe('laptop');
  expect(await ownCode(user_key)).toBe('OFFLNE');
});

test('a pupil who goes on under another key has one place in the class', async () => {
  const { class: own } = await post('teacher', 'create_class');
  const ann = { name: 'Ann', playerCode: 'ANN1111', classCode: own.joinCode };
  const play = async (key: string, totalCorrect: number, more = {}) => {
    await server.save(key, { ...ann, totalCorrect, ...more });
    await sendStats(key, { total_correct: totalCorrect });
  };
  // Totals only, so the length of the list shows how many places Ann takes up.
  const roster = async () =>
    (await get('teacher', 'class_roster', own.classUid)).roster.map(
      (row: { totalCorrect: number }) => row.totalCorrect,
    );
  await play('tablet', 4);
  const guestSaves = [{ key: 'tablet', code: 'ANN1111' }];
  await server.save('phone', { ...ann, totalCorrect: 5, guestSaves });
  // The phone's save of 5 does not move the place yet; that happens when the phone sends
  // statistics.
  expect(await roster()).toEqual([4]);
  await play('phone', 6, { guestSaves });
  expect(await roster()).toEqual([6]);
  // Going back to the first device moves the place again and adds no second row.
  await play('tablet', 7);
  expect(await roster()).toEqual([7]);
});

test('a pupil cannot claim the code that the teacher made without a connection', async () => {
  const claim = { isTeacher: true, teacherCode: 'OFFLNE' };
  await server.save('teacher', { ...claim, name: 'T', playerCode: 'TEA1111' });
  now += 1000;
  await server.save('pupil', { ...claim, name: 'P', playerCode: 'PUP2222' });
  now += 1000;
  // The teacher's save is now the newest as well as the first. What counts is the first, since the
  // pupil's came in between.
  await server.save('teacher', { ...claim, name: 'T', playerCode: 'TEA1111' });

  // The pupil asks before the teacher does, so being quicker here must not win the code either.
  expect((await post('pupil', 'create_class')).class.joinCode).not.toBe('OFFLNE');
  expect((await post('teacher', 'create_class')).class.joinCode).toBe('OFFLNE');
  const list = await server.get('/api/sync.php', { action: 'class', code: 'OFFLNE' });
  expect(list.class.filter((row: { isTeacher?: true }) => row.isTeacher)).toMatchObject([
    { name: 'T' },
  ]);
});
