import { randomUUID } from 'node:crypto';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { startTestServer, type TestServer } from '../test-server';

const refusal = (error: string) => ({ ok: false, error });
let server: TestServer;
beforeAll(async () => {
  server = await startTestServer();
});
afterAll(() => server.end());

test.each([
  ['GET', '/api/sync.php?key=a'],
  ['GET', '/calcarion/api/sync.php?key=a&secret=wrong'],
  ['POST', '/api/sync.php'],
  ['POST', '/api/delete.php'],
  ['POST', '/api/classroom.php'],
  ['POST', '/api/telemetry.php'],
  ['POST', '/api/feedback.php'],
])('%s %s needs the app secret', async (method, path) => {
  const response = await fetch(server.address + path, {
    method,
    ...(method === 'POST' && { body: '{}' }),
  });
  expect(response.status).toBe(403);
  expect(await response.json()).toEqual(refusal('unauthorized'));
});

test('an e-mail address opens a save only until its owner has signed in once', async () => {
  const key = 'child@example.com';
  expect(await server.save('Child@Example.com', { name: 'Kim' })).toEqual({ ok: true });
  expect((await server.load(key)).state.name).toBe('Kim');

  const signedIn = await server.load(key, await server.bearer('CHILD@example.com'));
  expect(signedIn.session).toMatch(/^[0-9a-f]{64}$/);
  const session = { 'X-Session': signedIn.session };

  expect(await server.load(key)).toEqual(refusal('sign_in_required'));
  expect(await server.save(key, { name: 'Thief' })).toEqual(refusal('sign_in_required'));
  const deletion = await server.post('/api/delete.php', { user_key: key });
  expect(deletion).toEqual(refusal('sign_in_required'));
  const classes = { action: 'join_class', user_key: key, code: 'ABCDEF' };
  expect(await server.post('/api/classroom.php', classes)).toEqual(refusal('sign_in_required'));

  // After a restart the device has no token, but still the session.
  expect(await server.save(key, { name: 'Kim', playerCode: 'KIM1234' }, session)).toEqual({
    ok: true,
  });
  expect((await server.load(key, session)).state.name).toBe('Kim');
  const other = { 'X-Session': 'f'.repeat(64) };
  expect(await server.load(key, other)).toEqual(refusal('sign_in_required'));

  // The player code opens the account on a new device.
  const restored = await server.restore('KIM1234');
  expect((await server.load(key, { 'X-Session': restored.session })).state.name).toBe('Kim');
});

test('a first sign-in, before there is a save, does not lock the player out', async () => {
  const key = 'new@example.com';
  const { error, session } = await server.load(key, await server.bearer(key));
  expect(error).toBe('not_found');
  expect(await server.save(key, { name: 'Nia' }, { 'X-Session': session })).toEqual({ ok: true });
});

test('a token that proves nothing counts as none, and refuses no save', async () => {
  const key = 'max@example.com';
  const stranger = await startTestServer();
  const useless = [
    await server.bearer('other@example.com'),
    await server.bearer(key, { email_verified: false }),
    await server.bearer(key, { aud: 'another-app' }),
    await server.bearer(key, { iss: 'https://elsewhere.test' }),
    await stranger.bearer(key),
    { Authorization: 'Bearer nonsense' },
  ];
  await stranger.end();
  for (const headers of useless) {
    expect(await server.save(key, { name: 'Max' }, headers)).toEqual({ ok: true });
  }
  expect((await server.load(key)).ok).toBe(true);
});

test('codes and keys cannot be guessed one after another', async () => {
  let now = Date.now();
  const school = await startTestServer({ unknownCodeLimit: 3, unknownKeyLimit: 3, now: () => now });
  await school.save('known', { name: 'Zoe', playerCode: 'ZOE7777' });
  for (const code of ['AAA0001', 'AAA0002', 'AAA0003']) await school.restore(code);
  for (const key of ['x', 'y', 'z']) await school.load(key);
  expect(await school.restore('ZOE7777')).toEqual(refusal('too_many'));
  const parent = await school.get('/api/sync.php', { action: 'parent_view', code: 'ZOE7777' });
  expect(parent).toEqual(refusal('too_many'));
  expect(await school.load('known')).toEqual(refusal('too_many'));
  // Claiming codes would tell as well, by who then shows on the boards. Known players' progress is kept.
  for (const key of ['known', 'new']) {
    expect(await school.save(key, { playerCode: 'AAA0004' })).toEqual(refusal('too_many'));
  }
  expect(await school.save('known', { name: 'Zoe', playerCode: 'ZOE7777' })).toEqual({ ok: true });

  now += 600_001;
  expect((await school.restore('ZOE7777')).ok).toBe(true);
  expect((await school.load('known')).ok).toBe(true);
  await school.end();
});

test('neither a forged header nor a neighbouring address gives more guesses', async () => {
  const proxied = await startTestServer({ trustProxy: true, unknownCodeLimit: 3 });
  const guess = async (code: string, forwardedFor: string) => {
    const headers = { 'X-Forwarded-For': forwardedFor };
    return (await proxied.get('/api/sync.php', { action: 'parent_view', code }, headers)).error;
  };
  for (const i of [1, 2, 3]) await guess(`AAA000${i}`, `10.0.0.${i}, 2001:db8:1:2::${i}`);
  expect(await guess('AAA0004', '10.0.0.4, 2001:db8:1:2:3:4:5:6')).toBe('too_many');
  expect(await guess('AAA0004', '2001:db8:1:3::1')).toBe('not_found');
  await proxied.end();
});

test('a production start refuses the issuer that signs test tokens', async () => {
  vi.stubEnv('NODE_ENV', 'production');
  await expect(startTestServer()).rejects.toThrow('test issuer');
  vi.unstubAllEnvs();
});

test("a session from before the owner's first sign-in ends with it", async () => {
  const key = 'late@example.com';
  await server.save(key, { name: 'Thief', playerCode: 'THF1234' });
  const stolen = { 'X-Session': (await server.restore('THF1234')).session };
  await server.load(key, await server.bearer(key));
  expect(await server.load(key, stolen)).toEqual(refusal('sign_in_required'));
});

const toClassroom = (to: TestServer, action: string, fields: object) =>
  to.post('/api/classroom.php', { action, user_key: 'pupil', stats: {}, ...fields });

test.each<[string, (to: TestServer, i: number) => Promise<{ error?: string }>]>([
  [
    'keys by class statistics',
    (to, i) => toClassroom(to, 'sync_class_stats', { user_key: `k${i}` }),
  ],
  ['one player code under many keys', to => to.save(randomUUID(), { playerCode: 'ONE1111' })],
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
  const limited = await startTestServer({ unknownCodeLimit: 3, unknownKeyLimit: 3 });
  const refused = [];
  for (const i of [1, 2, 3, 4]) refused.push((await attempt(limited, i)).error === 'too_many');
  expect(refused).toEqual([false, false, false, true]);
  await limited.end();
});

test('a large school gets in, and a random key is never kept from its save', async () => {
  const pupils = Array.from({ length: 300 }, async (_, i) => {
    await server.load(`phone-${i}`);
    return (await server.save(`phone-${i}`, { playerCode: `PUP${i}` })).ok;
  });
  expect(new Set(await Promise.all(pupils))).toEqual(new Set([true]));

  const full = await startTestServer({ unknownKeyLimit: 1 });
  const key = randomUUID();
  await full.save(key, { name: 'Ida' });
  expect(await full.load('guessed')).toEqual(refusal('too_many'));
  expect((await full.load(key)).ok).toBe(true);
  expect(await full.post('/api/delete.php', { user_key: key })).toEqual({ ok: true });
  await full.end();
});
