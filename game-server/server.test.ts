import { spawn, spawnSync } from 'node:child_process';
import { createHash, randomUUID } from 'node:crypto';
import { once } from 'node:events';
import { access, mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises';
import { type AddressInfo, connect, type Socket } from 'node:net';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { gzipSync } from 'node:zlib';
import Database from 'better-sqlite3';
import fastify from 'fastify';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { openDatabase } from './database';
import { endFullLines } from './full-lines';
import { makePace } from './pace';
import { makeReportStore } from './reports/report-store';
import { startTestServer, type TestServer } from './test-server';

type Params = Record<string, string>;
/** A busy machine takes its time. */
const WAIT = { timeout: 20_000 };
let server: TestServer;
let folder: string;
beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'calcarion-files-'));
  await write('app/index.html', '<title>Calcarion</title>');
  await write('app/prototype_3d_empire/index.html', '<title>The 3D world</title>');
  await write('app/js/game.js', "var WEB_VERSION='6.4.0';old()");
  await write('app/js/empire-iso.js', 'city()');
  await write('app/style.css', 'body{color:“é”}');
  await write('app/assets/buildings/v1/castle.glb', 'model');
  await write('secret.txt', 'secret');
  server = await startTestServer({
    appFolder: join(folder, 'app'),
    liveFolder: join(folder, 'live'),
  });
});
afterAll(async () => {
  await server.end();
  await rm(folder, { recursive: true });
});

async function write(name: string, text: string): Promise<void> {
  await mkdir(dirname(join(folder, name)), { recursive: true });
  await writeFile(join(folder, name), text);
}
const fetchText = async (path: string) => (await fetch(server.address + path)).text();
const sha256 = (text: string) => createHash('sha256').update(text).digest('hex');

test.each([
  ['/?ref=ABC123', '/play/?ref=ABC123', 'Calcarion'],
  ['/play?ref=ABC123', '/play/?ref=ABC123', 'Calcarion'],
  ['/play/prototype_3d_empire?mode=adventure', '/play/prototype_3d_empire/?mode=adventure', '3D'],
  ['/assets/buildings/v1/castle.glb', '/assets/buildings/v1/castle.glb', 'model'],
])('%s opens at %s', async (typed, opened, content) => {
  const response = await fetch(server.address + typed);
  expect(response.url).toBe(server.address + opened);
  expect(await response.text()).toContain(content);
});

test.each([
  ['assets/late-Ab3_x-9Z.js', 'max-age=31536000, immutable'],
  ['js/arcade-games.js', 'no-cache'],
])('%s is kept as long packed as plain', async (name, caching) => {
  await write(`app/${name}`, 'plain');
  await write(`app/${name}.br`, 'packed');
  await write(`app/${name}.gz`, 'packed');
  // To pack a file anew for each visitor would fill the memory.
  for (const [asked, given] of Object.entries({ br: 'br', gzip: 'gzip', deflate: null })) {
    const { headers } = await fetch(`${server.address}/play/${name}`, {
      headers: { 'Accept-Encoding': asked },
    });
    expect([headers.get('content-encoding'), headers.get('cache-control')]).toEqual([
      given,
      caching,
    ]);
  }
});

test('a newer live set is offered once it is whole, to updates alone', async () => {
  const built = await server.get('/version.json');
  expect(built).toMatchObject({ min_version: '0.0.0', version: '7.0.0', web_version: '6.4.0' });
  expect(built.integrity.css).toBe(sha256(await fetchText('/play/style.css?t=1')));

  await write('live/version.json', '{"version":"7.1.0","apk_url":"https://example.com/a","x":1}');
  await write('live/js/game.js', "var WEB_VERSION='6.6.0',WEB_BUILT_AT=12;fresh()");
  await write('live/style.css', 'body{}');
  expect((await server.get('/version.json')).web_version).toBe('6.4.0');
  expect(await fetchText('/play/js/game.js?t=1')).toContain('old()');

  await write('live/js/empire-iso.js', 'newCity()');
  const published = await server.get('/version.json');
  expect(published).toEqual({
    min_version: '0.0.0',
    version: '7.1.0',
    web_version: '6.6.0',
    web_built_at: 12,
    apk_url: 'https://example.com/a',
    integrity: {
      js: sha256(await fetchText('/play/js/game.js?t=1')),
      iso: sha256('newCity()'),
      css: sha256('body{}'),
    },
  });
  expect(await fetchText('/play/js/game.js?v=705')).toContain('old()');
});

test.each([
  ['/play/js/missing.js', 404],
  ['/api/missing.php', 404],
  ['/play/..%2f..%2fsecret.txt', 404],
  ['/assets/buildings/v1/..%2f..%2f..%2f..%2fsecret.txt', 404],
])('%s fails as plain text, which no game takes for an answer', async (path, status) => {
  const response = await fetch(server.address + path);
  expect(response.status).toBe(status);
  expect(response.headers.get('content-type')).toMatch(/^text\/plain/);
  expect(await response.text()).toMatch(/^\w[\w ]+$/);
});

test('a save can be megabytes long, but not without end', async () => {
  const send = (path: string, length: number) =>
    fetch(server.address + path, {
      method: 'POST',
      headers: { 'X-App-Secret': 'test_secret1' },
      body: `{"user_key":"big","state":{"name":"${'x'.repeat(length)}"},"mastery":{}}`,
    });
  expect(await (await send('/api/sync.php', 4_000_000)).json()).toEqual({ ok: true });
  for (const refused of [
    await send('/api/sync.php', 6_000_000),
    await send('/api/delete.php', 20_000),
  ]) {
    expect(refused.status).toBe(413);
    expect(refused.headers.get('content-type')).toMatch(/^text\/plain/);
  }
  expect((await server.load('big')).state.name).toHaveLength(4_000_000);
});

test('a page from another origin may ask, with all headers that the game sends', async () => {
  const response = await fetch(`${server.address}/api/log_error.php`, {
    method: 'OPTIONS',
    headers: { Origin: 'https://localhost', 'Access-Control-Request-Method': 'POST' },
  });
  const { headers } = response;
  expect(response.ok).toBe(true);
  expect(headers.get('access-control-allow-origin')).toBe('https://localhost');
  expect(headers.get('access-control-allow-credentials')).toBe('true');
  for (const name of [
    'Content-Type',
    'X-App-Secret',
    'Authorization',
    'X-Admin-Key',
    'X-Session',
  ]) {
    expect(headers.get('access-control-allow-headers')).toContain(name);
  }
});

test('reports are kept without anything that opens a game or a class', async () => {
  const error = {
    type: 'uncaught',
    message: 'a\nb ?class_uid=kims&user_key=kim@x.org&secret=s',
    playerId: 'KIM1234',
  };
  await server.post('/api/log_error.php', { ...error, extra: { url: '?code=KIM1234' } }, {});
  const data = { event_type: 'class_code_shared', event_data: { code: 'ABCDEF', at: 'hq' } };
  await server.post('/api/telemetry.php', data);
  const feedback = { type: 'bug', message: ' Help me ', userKey: 'kim-key' };
  expect(await server.post('/api/feedback.php', feedback)).toEqual({ ok: true });
  expect((await server.post('/api/feedback.php', { message: ' no  ' })).ok).toBe(false);

  const db = new Database(join(server.dataFolder, 'calcarion.db'), { readonly: true });
  const all = (table: string) => JSON.stringify(db.prepare(`select * from ${table}`).all());
  expect(all('error_reports')).toContain('a b ?class_uid=…&user_key=…&secret=…');
  expect(all('telemetry')).toContain('hq');
  expect(all('feedback')).toContain('Help me');
  for (const table of ['error_reports', 'telemetry', 'feedback']) {
    expect(all(table)).not.toMatch(/KIM1234|kim|ABCDEF/);
  }
  await server.post('/api/delete.php', { user_key: 'kim-key' });
  expect(all('feedback')).toBe('[]');
  db.close();
});

test('a save that was answered outlives a killed server', async () => {
  const dataFolder = join(folder, 'data');
  const env = { ...process.env, PORT: '0', DATA_DIR: dataFolder, APP_SECRET: 'test_secret1' };
  const program = spawn(process.execPath, ['--import', 'tsx', 'game-server/start.ts'], { env });
  const [line] = await once(program.stdout, 'data');
  const address = /http:\S+(?=\/play\/)/.exec(String(line))?.[0];
  const response = await fetch(`${address}/api/sync.php`, {
    method: 'POST',
    headers: { 'X-App-Secret': 'test_secret1' },
    body: '{"user_key":"a","state":{"money":7},"mastery":{}}',
  });
  expect(await response.json()).toEqual({ ok: true });
  program.kill('SIGKILL');
  await once(program, 'exit');

  const next = await startTestServer({ dataFolder });
  expect((await next.load('a')).state).toEqual({ money: 7 });
  await next.close();
});

test.each([
  ['nested without end', `{"extra":${'['.repeat(7500)}${']'.repeat(7500)}}`, {}],
  ['packed', new Uint8Array(gzipSync('{"type":"packed"}')), { 'Content-Encoding': 'gzip' }],
])('a body that is %s is a bad request', async (_, body, more) => {
  const headers = { 'Content-Type': 'application/json', ...more };
  const response = await fetch(`${server.address}/api/log_error.php`, {
    method: 'POST',
    headers,
    body,
  });
  expect(await response.json()).toEqual({ ok: false, error: 'bad_request' });
});

test('brackets inside a text are no nesting', async () => {
  expect(await server.save('brackets', { name: `"\\${'['.repeat(99)}` })).toEqual({ ok: true });
});

test('a line on which nothing moves is ended, and a slow one is not', async () => {
  const impatient = await startTestServer({ longestSilenceMs: 300 });
  const body = '{"user_key":"slow","state":{"money":7},"mastery":{}}';
  const send = (text: string) => {
    const line = connect(impatient.port, 'localhost').resume();
    const head = `X-App-Secret: test_secret1\r\nContent-Type: a/b\r\nContent-Length: ${body.length}`;
    line.write(`POST /api/sync.php HTTP/1.1\r\nHost: a\r\n${head}\r\n\r\n${text}`);
    return line;
  };
  await once(send('{'), 'close');

  const slow = send('');
  const answer = once(slow, 'data');
  for (const part of body.match(/.{1,8}/g) ?? []) {
    await pause(100);
    slow.write(part);
  }
  expect(String(await answer)).toContain('{"ok":true}');
  await impatient.end();
});

test('full lines end where most is waiting, and neither the longest nor one that asks ahead', async () => {
  const app = fastify({ forceCloseConnections: true, trustProxy: true });
  endFullLines(app, 30_000_000);
  app.get('/:length', async request => 'x'.repeat(Number((request.params as Params).length)));
  await app.listen({ host: '127.0.0.1', port: 0 });
  const { port } = app.server.address() as AddressInfo;
  const ask = (length: number, from: string, times = 1) => {
    const line = connect(port, '127.0.0.1').pause();
    const question = `GET /${length} HTTP/1.1\r\nHost: a\r\nX-Forwarded-For: ${from}\r\n\r\n`;
    line.write(question.repeat(times));
    return line;
  };
  const greedy = [ask(14_000_000, 'elsewhere'), ask(14_000_000, 'elsewhere')];
  for (const line of greedy) {
    await once(line.resume(), 'data');
    line.pause();
  }
  const child = ask(20_000_000, 'home');
  expect(String(await once(child.resume(), 'data'))).toContain('200 OK');
  // Its whole answer comes, while one of the others is cut off.
  let length = 0;
  child.on('data', part => (length += part.length));
  await vi.waitFor(() => expect(length).toBeGreaterThan(19_000_000), WAIT);
  const ends = greedy.map(line => new Promise(done => line.resume().once('close', done)));
  await Promise.race(ends);

  const answers: string[] = [];
  const ahead = ask(1, 'home', 20)
    .on('data', part => answers.push(String(part)))
    .resume();
  await vi.waitFor(() => expect(answers.join('').match(/200 OK/g)).toHaveLength(20), WAIT);
  await once(ask(1, 'home', 1000).resume(), 'close');
  for (const line of [child, ahead, ...greedy]) line.destroy();
  await app.close();
});

test('a school of long-time players is let in at once, and strangers in between', async () => {
  const app = fastify();
  const pace = makePace(app);
  const order: string[] = [];
  const come = async (name: string, from: string) => {
    await pace(from, 390_000);
    for (const start = performance.now(); performance.now() < start + 5; );
    order.push(name);
  };
  const school = Array.from({ length: 300 }, (_, i) => come('pupil', `2001:db8:1:${i}::1`));
  const file = access(folder).then(() => order.push('file'));
  await Promise.all([...school, file, come('stranger', '2001:db8:2::1')]);
  expect(order.slice(0, 2)).toEqual(['pupil', 'stranger']);
  expect(order.indexOf('file')).toBeLessThan(60);
  await app.close();
});

test('requests of one network do not wait without end, and leave with their sender', async () => {
  await server.save('huge', { name: 'x'.repeat(4_000_000) });
  // Whoever asks for the headers alone makes as much work.
  const question = 'HEAD /api/sync.php?key=huge&secret=test_secret1 HTTP/1.1\r\nHost: a\r\n\r\n';
  const lines = Array.from({ length: 300 }, () => connect(server.port, 'localhost'));
  const isRefused = (line: Socket) =>
    new Promise<void>(done => line.on('data', part => String(part).includes(' 429 ') && done()));
  const refusal = Promise.race(lines.map(isRefused));
  for (const line of lines) line.write(question.repeat(20));
  await refusal;
  for (const line of lines) line.destroy();
  await vi.waitFor(async () => expect((await server.load('huge')).ok).toBe(true), WAIT);
});

test('a server that stops refuses the saves that wait, and has nothing to complain about', async () => {
  const complain = vi.spyOn(console, 'error');
  const school = await startTestServer();
  const srs = 'x'.repeat(390_000);
  const saves = Array.from({ length: 60 }, () => school.save(randomUUID(), { srs }));
  await Promise.race(saves);
  await school.end();
  const kept = (await Promise.allSettled(saves)).filter(({ status }) => status === 'fulfilled');
  expect(kept.length).toBeLessThan(60);
  await pause(500);
  expect(complain).not.toHaveBeenCalled();
  complain.mockRestore();
});

const START = ['--import', 'tsx', 'game-server/start.ts'];

test.each<[string, string[], () => Params, RegExp]>([
  [
    'a start on a taken port',
    START,
    () => ({ PORT: `${server.port}` }),
    /^Port \d+ is taken.*PORT/,
  ],
  [
    'a start without a folder to write to',
    START,
    () => ({ PORT: '0', DATA_DIR: join(folder, 'secret.txt') }),
    /^Nothing can be saved in .*DATA_DIR/,
  ],
  [
    'a backup over another file',
    ['tools/backup.mjs', 'package.json'],
    () => ({ DATA_DIR: server.dataFolder }),
    /^package.json is there already.*new name/,
  ],
])('%s ends with one sentence that helps', (_, program, settings, advice) => {
  const env = { ...process.env, DATA_DIR: join(folder, 'never'), ...settings() };
  const { status, stderr } = spawnSync(process.execPath, program, { env, encoding: 'utf8' });
  expect(stderr.trim()).toMatch(advice);
  expect([status, stderr.trim().split('\n').length]).toEqual([1, 1]);
});

test('a second start leaves the data of the running server as they are', async () => {
  const dataFolder = join(folder, 'never-made');
  await expect(startTestServer({ dataFolder, port: server.port })).rejects.toThrow('EADDRINUSE');
  await expect(access(dataFolder)).rejects.toThrow('ENOENT');
});

test('a report table keeps its newest rows, and an event stays small', async () => {
  const db = openDatabase(join(folder, 'reports'));
  const whenOpened = db.pragma('synchronous');
  const reports = makeReportStore(db, { error_reports: 2, telemetry: 2, feedback: 2 });
  for (const type of ['a', 'b', 'c']) reports.keepEvent(type, '{}', 0);
  expect(db.prepare('select type from telemetry').pluck().all()).toEqual(['b', 'c']);
  // Nobody waits until the disk has an event, but saves are on it before they are answered.
  expect(() => reports.keepEvent('d', null as never, 0)).toThrow('NOT NULL');
  expect(db.pragma('synchronous')).toEqual(whenOpened);
  db.close();

  await server.post('/api/telemetry.php', {
    event_type: 'fat',
    event_data: { x: 'x'.repeat(9000) },
  });
  const served = new Database(join(server.dataFolder, 'calcarion.db'), { readonly: true });
  expect(served.prepare("select data from telemetry where type = 'fat'").pluck().get()).toBe('{}');
  served.close();
});
