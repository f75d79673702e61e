/*
 * Holds the server to its access rules by sending requests to a running one, and tests the
 * throttle alone with a clock set by hand. Account tests lead an e-mail key from unproven to
 * proven, and one of them on through its deletion, checking at each stage what the bare key still
 * opens. Guessing tests use up a small limit and then expect `too_many`, even for a right answer.
 * Tests that need limits, a clock or old data start servers of their own; the others share
 * `server`, so their keys must differ.
 */
import { randomUUID } from 'node:crypto';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { startTestServer, type TestServer } from '../test-server';
import { makeThrottle } from './throttle';

const refusal = (error: string) => ({ ok: false, error });
/**
 * Takes `unknown` rather than a number so that a matcher such as `expect.any(Number)` fits, too,
 * where the real clock runs.
 */
const tooMany = (seconds: unknown) => ({ ...refusal('too_many'), retry_after: seconds });
let server: TestServer;
beforeAll(async () => {
  server = await startTestServer();
});
afterAll(() => server.end());

test.each([
  ['GET', '/api/sync.php?key=a'],
  ['GET', '/calcarion/api/sync.php?key=a&secret=wrong'],
  // A save is megabytes long, so nobody reads it before.
  ['POST', '/api/sync.php', '{"broken'],
  ['POST', '/api/delete.php'],
  ['POST', '/api/classroom.php'],
  ['POST', '/api/telemetry.php'],
  ['POST', '/api/feedback.php'],
])('%s %s needs the app secret, and a line without it ends', async (method, path, body = '{}') => {
  // `fetch` throws on a GET that has a body, so the default body goes out with POST only.
  const response = await fetch(server.address + path, {
    method,
    ...(method === 'POST' && { body }),
  });
  expect(response.status).toBe(403);
  expect(await response.json()).toEqual(refusal('unauthorized'));
  expect(response.headers.get('connection')).toBe('close');
});

/** A server as it is once it knows sign-ins, with a save from before that. */
async function startWithOldSave(key: string, state: object): Promise<TestServer> {
  // The first server has to make this save: one that knows sign-ins refuses to begin anything
  // under an e-mail address without one.
  const old = await startTestServer({ googleClientId: '' });
  expect(await old.save(key, { ...state })).toEqual({ ok: true });
  await old.close();
  return startTestServer({ dataFolder: old.dataFolder });
}

test('an old save lies open to its e-mail address only until the owner has signed in once', async () => {
  const key = 'child@example.com';
  // Three spellings of one address run through this test: the save is made under this one, read
  // under lower case, and signed in for with CHILD in capitals. All must meet at the same key.
  const school = await startWithOldSave('Child@Example.com', { name: 'Kim' });
  expect(await school.save(key, { name: 'Kim', money: 5 })).toEqual({ ok: true });
  expect((await school.load(key)).state.money).toBe(5);
  // A class of a stranger's making would show the teacher's pupils to him.
  expect(await toClassroom(school, 'create_class', { user_key: key })).toEqual(
    refusal('sign_in_required'),
  );
  expect(await school.save(key, { isTeacher: true, teacherCode: 'THIEF1' })).toEqual(
    refusal('sign_in_required'),
  );

  // This load proves the account and opens a session, 32 random bytes that make 64 hex digits.
  // From here on the bare address is refused, even for the loading and saving that worked a moment
  // ago.
  const signedIn = await school.load(key, await school.bearer('CHILD@example.com'));
  expect(signedIn.session).toMatch(/^[0-9a-f]{64}$/);
  const session = { 'X-Session': signedIn.session };

  expect(await school.load(key)).toEqual(refusal('sign_in_required'));
  expect(await school.save(key, { name: 'Thief' })).toEqual(refusal('sign_in_required'));
  const deletion = await school.post('/api/delete.php', { user_key: key });
  expect(deletion).toEqual(refusal('sign_in_required'));
  expect(await toClassroom(school, 'join_class', { user_key: key, code: 'ABCDEF' })).toEqual(
    refusal('sign_in_required'),
  );

  // After a restart the device has no token, but still the session.
  expect(await school.save(key, { name: 'Kim', playerCode: 'KIM1234' }, session)).toEqual({
    ok: true,
  });
  expect((await school.load(key, session)).state.name).toBe('Kim');
  // It has the right form but was never opened, so a session must be found in the store and not
  // just look like one.
  const other = { 'X-Session': 'f'.repeat(64) };
  expect(await school.load(key, other)).toEqual(refusal('sign_in_required'));

  // The player code opens the account on a new device.
  const restored = await school.restore('KIM1234');
  expect((await school.load(key, { 'X-Session': restored.session })).state.name).toBe('Kim');
  await school.end();
});

test('whoever knows an address alone begins nothing under it, before a sign-in or after a deletion', async () => {
  const key = 'eva@example.com';
  // Covers the three things that can begin under a key: a save, a class and a place in a class.
  const tryAll = async (headers = {}) => [
    await server.save(key, { playerCode: 'EVE0001', totalCorrect: 1 }, headers),
    await toClassroom(server, 'create_class', { user_key: key }),
    await toClassroom(server, 'join_class', { user_key: key, code: 'ABCDEF' }),
  ];
  const allRefused = Array(3).fill(refusal('sign_in_required'));
  // No class has the code ABCDEF, yet the answer is not `invalid_code`: access is decided before
  // the code is looked up, so the refusal tells nothing about classes.
  expect(await tryAll()).toEqual(allRefused);

  const token = await server.bearer(key);
  const made = await server.post(
    '/api/classroom.php',
    { action: 'create_class', user_key: key },
    token,
  );
  expect(made.ok).toBe(true);
  const session = { 'X-Session': made.session };
  const own = { name: 'Eva', playerCode: 'EVA1111', isTeacher: true, teacherCode: 'EVACLS' };
  expect(await server.save(key, own, session)).toEqual({ ok: true });

  const erase = () => server.post('/api/delete.php', { user_key: key }, session);
  expect(await erase()).toEqual({ ok: true });
  // The same session let the save through before the deletion. It has to end with the account, or
  // `hasSession` would admit all three again.
  expect(await tryAll(session)).toEqual(allRefused);
  // The first answer may have been lost on its way.
  expect(await erase()).toEqual({ ok: true });
});

test('a first sign-in, before there is a save, does not lock the player out', async () => {
  const key = 'new@example.com';
  // The sign-in marks the account as proven although nothing is stored yet, and from then on the
  // bare key is shut. The session must therefore come along with `not_found`, or the save that
  // follows could show only a token.
  const { error, session } = await server.load(key, await server.bearer(key));
  expect(error).toBe('not_found');
  expect(await server.save(key, { name: 'Nia' }, { 'X-Session': session })).toEqual({ ok: true });
});

test('a token that proves nothing counts as none, and refuses no save', async () => {
  const key = 'max@example.com';
  const old = await startWithOldSave(key, { name: 'Max' });
  const useless = [
    await old.bearer('other@example.com'),
    await old.bearer(key, { email_verified: false }),
    await old.bearer(key, { aud: 'another-app' }),
    await old.bearer(key, { iss: 'https://elsewhere.test' }),
    await server.bearer(key),
    { Authorization: 'Bearer nonsense' },
  ];
  for (const headers of useless) {
    expect(await old.save(key, { name: 'Max' }, headers)).toEqual({ ok: true });
  }
  // Had one of the tokens above counted as the owner's, the account would be proven by now and
  // this load without headers refused. It shows that they left no trace, where the loop shows only
  // that they did no harm to the save.
  expect((await old.load(key)).ok).toBe(true);
  await old.end();
});

test('codes and keys cannot be guessed one after another', async () => {
  let now = Date.now();
  const school = await startTestServer({ unknownCodeLimit: 3, unknownKeyLimit: 3, now: () => now });
  await school.save('known', { name: 'Zoe', playerCode: 'ZOE7777' });
  // Codes and keys are counted apart, so each limit of 3 has to be used up by guesses of its own
  // kind.
  for (const code of ['AAA0001', 'AAA0002', 'AAA0003']) await school.restore(code);
  for (const key of ['x', 'y', 'z']) await school.load(key);
  now += 300_000;
  expect(await school.restore('ZOE7777')).toEqual(tooMany(300));
  const parent = await school.get('/api/sync.php', { action: 'parent_view', code: 'ZOE7777' });
  expect(parent).toEqual(tooMany(300));
  expect(await school.load('known')).toEqual(tooMany(300));
  // Nor can more games begin, under a known key or a new one. Known players' progress is kept.
  for (const key of ['known', 'new']) {
    expect(await school.save(key, { playerCode: 'AAA0004' })).toEqual(tooMany(300));
  }
  // Key and player code belong together here, so the save goes on and costs no guess. In the loop
  // above, the code AAA0004 makes a new player even under the known key, and that one has to be
  // counted.
  expect(await school.save('known', { name: 'Zoe', playerCode: 'ZOE7777' })).toEqual({ ok: true });

  // The clock runs in ms and `retry_after` in seconds: 300 s had passed with 300 s left, and this
  // step brings the total to 600,001 ms, just beyond the end of the wait.
  now += 300_001;
  expect((await school.restore('ZOE7777')).ok).toBe(true);
  expect((await school.load('known')).ok).toBe(true);
  await school.end();
});

// The function gives the address for guess `i`, and the last column one that must count as
// somebody else. In the second row the guesses come from 2001:db8:1:1::1 to 2001:db8:1:4::1, which
// share their first three groups and so one count; 2001:db8:2:1::1 differs in the third.
test.each<[string, (i: number) => string, string]>([
  ['a neighbouring address', i => `2001:db8:1:2::${i}`, '2001:db8:2:2::1'],
  ['another net of a network that costs nothing', i => `2001:db8:1:${i}::1`, '2001:db8:2:1::1'],
  ['another port', i => `1.2.3.4:5000${i}`, '1.2.3.5:50001'],
  ['another port of a long address', i => `[::ffff:1.2.3.4]:500${i}`, '[::ffff:1.2.3.5]:5001'],
])('neither a forged header nor %s gives more guesses', async (_, addressOf, stranger) => {
  const limits = { unknownCodeLimit: 3, unknownKeyLimit: 3 };
  const proxied = await startTestServer({ trustProxy: true, ...limits });
  const guess = async (code: string, forwardedFor: string) => {
    const headers = { 'X-Forwarded-For': forwardedFor };
    const answers = [
      await proxied.get('/api/sync.php', { action: 'parent_view', code }, headers),
      await proxied.save(randomUUID(), { name: 'Invented' }, headers),
    ];
    return answers.map(({ error }) => error);
  };
  // A proxy appends the address it sees at the end of the header, so what stands before it is only
  // what the sender claims. The front part changes with each guess here and must not bring a fresh
  // count.
  for (const i of [1, 2, 3]) await guess(`AAA000${i}`, `10.0.0.${i}, ${addressOf(i)}`);
  expect(await guess('AAA0004', `10.0.0.4, ${addressOf(4)}`)).toEqual(['too_many', 'too_many']);
  // The stranger's code is just as wrong, but it is looked up, and the save is accepted and so has
  // no `error`.
  expect(await guess('AAA0004', stranger)).toEqual(['not_found', undefined]);
  await proxied.end();
});

test('a household at its limit is refused before anything is looked up, or the time would tell', () => {
  const codes = makeThrottle(2, () => 0);
  const look = vi.fn(() => false);
  // With a limit of 2, `a` and `b` are looked up, found unknown and counted. `c` is refused
  // without a look, and so is `a`, although it was admitted before: two looks for four questions.
  const admitted = ['a', 'b', 'c', 'a'].map(code => codes.admit('home', code, look));
  expect([admitted, look.mock.calls.length]).toEqual([[true, true, false, false], 2]);
});

test('a clock that was a day ahead refuses nobody for a day once it is put right', () => {
  let now = 86_400_000;
  const codes = makeThrottle(1, () => now);
  codes.admit('home');
  expect(codes.admit('home')).toBe(false);
  // The count was begun a day later than the clock now says. It has to be dropped, since waiting
  // for its end would take that day as well.
  now = 0;
  expect([codes.secondsLeft('home'), codes.admit('home')]).toEqual([0, true]);
});

test('a network is one, whether or not its addresses spell out the zeros', () => {
  const codes = makeThrottle(1, () => 0);
  // Written out, the first address is 2001:db8:1:0:0:0:0:1, so it shares the groups 2001:db8:1
  // with the second and uses up the limit of 1 for both. The third begins with 2001:db8:2 and is
  // counted apart.
  const addresses = ['2001:db8:1::1', '2001:db8:1:0:a:b:c:d', '2001:db8:2::1'];
  expect(addresses.map(address => codes.admit(address))).toEqual([true, false, true]);
});

const VICTIM = {
  name: 'Vic',
  playerCode: 'VIC1111',
  totalCorrect: 900,
  isTeacher: true,
  teacherCode: 'OFFLNE',
};

test.each<[string, object, (to: TestServer, key: string) => Promise<unknown>]>([
  ['the boards', {}, to => to.get('/api/sync.php', { action: 'leaderboard' })],
  ['the faction war', {}, to => to.get('/api/sync.php', { action: 'faction_war' })],
  [
    "the list of one's own class",
    { classCode: 'MINE22' },
    to => to.get('/api/sync.php', { action: 'class', code: 'MINE22' }),
  ],
  [
    "the list of the player's class",
    { isTeacher: true, teacherCode: 'OFFLNE' },
    to => to.get('/api/sync.php', { action: 'class', code: 'OFFLNE' }),
  ],
  [
    'a class of the same code',
    { isTeacher: true, teacherCode: 'OFFLNE' },
    async (to, user_key) =>
      (await toClassroom(to, 'create_class', { user_key })).class.joinCode === 'OFFLNE',
  ],
])(
  "%s does not tell whether somebody has the player code of one's own save",
  async (_, more, look) => {
    const school = await startTestServer();
    await school.save(randomUUID(), VICTIM);
    const seen = [];
    // One code is somebody's and the other nobody's, while the rest of the player's own save stays
    // the same. The two views are compared with each other only, so it does not matter what they
    // show.
    for (const playerCode of ['VIC1111', 'NOB0000']) {
      const key = randomUUID();
      await school.save(key, {
        name: 'Me',
        totalCorrect: 5,
        faction: 'mages',
        playerCode,
        ...more,
      });
      seen.push(await look(school, key));
      // Without the deletion the first save would still be listed during the second pass, and the
      // views would differ for that reason alone.
      await school.post('/api/delete.php', { user_key: key });
    }
    expect(seen[0]).toEqual(seen[1]);
    await school.end();
  },
);

test('a production start refuses the issuer that signs test tokens', async () => {
  vi.stubEnv('NODE_ENV', 'production');
  await expect(startTestServer()).rejects.toThrow('test issuer');
  // Later tests in this file start servers with the test issuer, which would be refused if the
  // variable stayed set.
  vi.unstubAllEnvs();
});

test("a session from before the owner's first sign-in ends with it", async () => {
  const key = 'late@example.com';
  const old = await startWithOldSave(key, { name: 'Thief', playerCode: 'THF1234' });
  const stolen = { 'X-Session': (await old.restore('THF1234')).session };
  // As the first proof of this address it makes `markProven` delete the sessions opened until
  // then, among them the one that `restore` has just given.
  await old.load(key, await old.bearer(key));
  expect(await old.load(key, stolen)).toEqual(refusal('sign_in_required'));
  await old.end();
});

/**
 * `fields` is spread last, so a `user_key` in it replaces `pupil`. The tests above may use this
 * constant because they run only after the whole module has been evaluated.
 */
const toClassroom = (to: TestServer, action: string, fields: object) =>
  to.post('/api/classroom.php', { action, user_key: 'pupil', stats: {}, ...fields });

test.each<[string, (to: TestServer, i: number) => Promise<{ error?: string }>]>([
  [
    'keys by class statistics',
    (to, i) => toClassroom(to, 'sync_class_stats', { user_key: `k${i}` }),
  ],
  ['one player code under many keys', to => to.save(randomUUID(), { playerCode: 'ONE1111' })],
  [
    "player codes by saving them as one's own first",
    async (to, i) => {
      // The save makes the code a real one, yet `restore` counts right codes like wrong ones, so
      // the fifth is refused all the same.
      await to.save(randomUUID(), { playerCode: `OWN${i}` });
      return to.restore(`OWN${i}`);
    },
  ],
  [
    'one key again and again, deleted each time',
    async to => {
      const user_key = '10000000-0000-4000-8000-000000000000';
      // After each deletion the next save begins a new player, which counts although the key has
      // been used before. Only the save's own answer is returned, as the limit shows there.
      const saved = await to.save(user_key, {});
      await to.post('/api/delete.php', { user_key });
      return saved;
    },
  ],
  [
    'a key that two players take from each other, who are restored',
    (to, i) =>
      i === 3 || i === 5
        ? to.restore(`TWO${i}`)
        : to.save('family', { playerCode: i === 2 ? 'TWO5' : 'TWO3' }),
  ],
  [
    'pupils that nobody is',
    (to, i) =>
      i === 1
        ? to.save('teacher', { isTeacher: true, teacherCode: 'CLASS1' })
        : toClassroom(to, 'join_class', { user_key: randomUUID(), code: 'CLASS1' }),
  ],
  ["friends' codes", (to, i) => to.save('friend', {}, {}, { claim_ref: `FRIEND${i}` })],
  [
    'class codes by the list',
    (to, i) => to.get('/api/sync.php', { action: 'class', code: `C${i}` }),
  ],
  [
    "class codes by saving them as one's own first",
    (to, i) => to.save('pretender', { isTeacher: true, teacherCode: `C${i}` }),
  ],
  ['class codes by joining', (to, i) => toClassroom(to, 'join_class', { code: `CODE${i}` })],
])('trying %s has an end', async (_, attempt) => {
  // All three limits are 4, so whichever count a row runs into, attempts 1 to 4 pass and the fifth
  // is refused.
  const limits = { unknownClassLimit: 4, unknownCodeLimit: 4, unknownKeyLimit: 4 };
  const limited = await startTestServer(limits);
  const refused = [];
  for (const i of [1, 2, 3, 4, 5]) refused.push((await attempt(limited, i)).error === 'too_many');
  expect(refused).toEqual([false, false, false, false, true]);
  await limited.end();
});

test('a large school joins its class on one morning, though every tenth pupil mistypes', async () => {
  // One more than there are: a new player counts once, whatever comes first.
  const school = await startTestServer({ unknownKeyLimit: 304 });
  // Altogether 303 keys turn up in this test: 300 phones, `teacher`, `colleague` and `pupil`.
  const makeClass = async (key: string) =>
    (await toClassroom(school, 'create_class', { user_key: key })).class.joinCode;
  const join = async (key: string, code: string) =>
    (await toClassroom(school, 'join_class', { user_key: key, code })).error;
  const code = await makeClass('teacher');
  const pupils = Array.from({ length: 300 }, async (_, i) => {
    const key = `phone-${i}`;
    await school.load(key);
    // Odd pupils join before their first save and even ones after it, so both orders are counted.
    // Neither may cost a pupil more than one place within the limit.
    if (i % 2) await join(key, code);
    const saved = await school.save(key, { playerCode: `PUP${i}` });
    // Thirty of the 300 send a wrong code; the others get the expected word filled in so that all
    // results read alike. An `error` that is undefined becomes empty text in `join()`, which gives
    // `,invalid_code,` when the save and the right code both succeed.
    const mistyped = i % 10 === 0 ? await join(key, `TYPO${i}`) : 'invalid_code';
    return [saved.error, mistyped, await join(key, code)].join();
  });
  expect(new Set(await Promise.all(pupils))).toEqual(new Set([',invalid_code,']));
  expect((await school.restore('PUP7')).ok).toBe(true);

  // Not even a household that has tried too many codes keeps a teacher from her own class.
  await Promise.all(Array.from({ length: 100 }, (_, i) => join('pupil', `GUESS${i}`)));
  expect(await join('pupil', code)).toBe('too_many');
  const second = { isTeacher: true, teacherCode: await makeClass('colleague') };
  // The class codes of this address are used up, so the save passes only because a class already
  // made under her key does not count as a new one.
  expect(await school.save('colleague', second)).toEqual({ ok: true });
  await school.end();
});

test('an address that stores huge saves comes to an end, and everyday ones go on', async () => {
  const small = await startTestServer({ unknownKeyLimit: 10 });
  const save = (key: string, length: number) => small.save(key, { srs: 'x'.repeat(length) });
  const keys = ['a', 'b', 'c'].map(() => randomUUID());
  const old = await startTestServer({ dataFolder: small.dataFolder });
  // Each server keeps counts of its own, so this long save gets into the shared data folder
  // without using any of the room that `small` grants.
  await old.save('long-game', { srs: 'x'.repeat(5e5) });
  await old.close();
  // The same save again takes no more room.
  const answers = [];
  // A save of 500,000 bytes fills four whole units of 120,000. The first key takes 4 of the 10,
  // its repetition 0, the second key 4 more, and the third finds only 2 left.
  for (const key of [keys[0], keys[0], keys[1], keys[2]]) answers.push(await save(`${key}`, 5e5));
  expect(answers.map(({ error }) => error)).toEqual([undefined, undefined, undefined, 'too_many']);
  expect(await save(`${keys[2]}`, 1e5)).toEqual({ ok: true });
  // One byte more stays within the same four units, so growth costs nothing even though the room
  // is used up.
  expect(await save('long-game', 5e5 + 1)).toEqual({ ok: true });
  await small.end();
});

test('a random key is never kept from its save', async () => {
  const full = await startTestServer({ unknownKeyLimit: 1 });
  const key = randomUUID();
  await full.save(key, { name: 'Ida' });
  // The random key's first save has used the only place, so a key of another form is refused.
  // Loading and deleting under the random key go on, because `admitKey` lets such keys pass
  // uncounted.
  expect(await full.load('guessed')).toEqual(tooMany(expect.any(Number)));
  expect((await full.load(key)).ok).toBe(true);
  expect(await full.post('/api/delete.php', { user_key: key })).toEqual({ ok: true });
  await full.end();
});
