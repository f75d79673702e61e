/*
 * Checks the shelf of kept builds and the lock around a start against real files and real
 * processes. Each test gets a fresh temporary folder, which serves as the shelf, as a source
 * folder for the fingerprint or as the place of the lock. Process numbers stand for the users of a
 * build: this process, its parent, and one that cannot exist.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdirSync, mkdtempSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { fingerprint, keptBuild } from './kept-builds.mjs';
import { oneAtATime } from './one-at-a-time.mjs';

/** Higher than any system counts its processes. */
const ENDED = 2 ** 30;

let shelf: string;
beforeEach(() => {
  shelf = mkdtempSync(join(tmpdir(), 'calcarion-builds-'));
});
afterEach(() => rmSync(shelf, { recursive: true }));

test('a build is made once, and stays for as long as another program serves it', () => {
  const build = vi.fn((folder: string) => mkdirSync(folder));
  const served = keptBuild(shelf, 'served', build);
  expect(keptBuild(shelf, 'served', build)).toBe(served);
  expect(build).toHaveBeenCalledTimes(1);

  // The parent is running and is not this process, so its mark must keep the build through the
  // clean-up that the next call makes.
  writeFileSync(join(shelf, `served.${process.ppid}`), '');
  // The last program in a container had the number of this one.
  for (const [name, user] of Object.entries({ ended: ENDED, before: process.pid })) {
    mkdirSync(join(shelf, name));
    writeFileSync(join(shelf, `${name}.${user}`), '');
  }
  keptBuild(shelf, 'new', build);
  expect(readdirSync(shelf).sort()).toEqual([
    'new',
    `new.${process.pid}`,
    'served',
    `served.${process.ppid}`,
  ]);
});

test('a build that was broken off is made anew', () => {
  const breakOff = (folder: string) => {
    mkdirSync(folder);
    throw new Error('The console was closed');
  };
  // The mark is written only after the build returns, so the throw leaves a folder without one,
  // and the second call has to build again.
  expect(() => keptBuild(shelf, 'one', breakOff)).toThrow('closed');
  const build = vi.fn();
  keptBuild(shelf, 'one', build);
  expect(build).toHaveBeenCalledOnce();
});

test('a changed file or setting asks for a new build', () => {
  const prints = [fingerprint([shelf])];
  writeFileSync(join(shelf, 'a.ts'), '1');
  prints.push(fingerprint([shelf]), fingerprint([shelf]));
  vi.stubEnv('VITE_GAME_SERVER', 'https://example.com');
  prints.push(fingerprint([shelf]));
  vi.unstubAllEnvs();
  // Four prints give three values: the empty folder, the folder with a file, taken twice, and the
  // same folder with the setting.
  expect(new Set(prints).size).toBe(3);
});

/** Keeps its thread as busy as an installation does. */
const BUSY_START = `
  import('./tools/one-at-a-time.mjs').then(({ oneAtATime }) =>
    oneAtATime(process.argv[1], () => {
      console.log('begin');
      Atomics.wait(new Int32Array(new SharedArrayBuffer(4)), 0, 0, 6000);
      console.log('end');
    }));
`;

test('a start waits for the end of another, however busy that one is', async () => {
  const lock = join(shelf, 'lock');
  const other = spawn(process.execPath, ['-e', BUSY_START, lock]);
  const said: string[] = [];
  other.stdout.on('data', data => said.push(String(data).trim()));
  // The first output comes from inside the lock, so the other process is sure to hold it before
  // this one asks.
  await once(other.stdout, 'data');
  await oneAtATime(lock, () => expect(said).toEqual(['begin', 'end']));
});

test('the lock of a start that was broken off stops nobody, whatever its number', async () => {
  const lock = join(shelf, 'lock');
  writeFileSync(lock, String(process.pid));
  let running = 0;
  const start = () =>
    oneAtATime(lock, async () => {
      // Were both starts inside together, the count would be 2 when the first pause ends.
      running++;
      await pause(300);
      expect(running--).toBe(1);
    });
  await Promise.all([start(), start()]);
});
