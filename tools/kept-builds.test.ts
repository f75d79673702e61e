import { existsSync, mkdirSync, mkdtempSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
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

test('a build is made once, and stays for as long as somebody serves it', () => {
  mkdirSync(join(shelf, 'old'));
  writeFileSync(join(shelf, `old.${ENDED}`), '');
  const build = vi.fn((folder: string) => mkdirSync(folder));
  const first = keptBuild(shelf, 'one', build);
  expect(keptBuild(shelf, 'one', build)).toBe(first);
  expect(build).toHaveBeenCalledTimes(1);

  keptBuild(shelf, 'two', build);
  expect(existsSync(first)).toBe(true);
  expect(readdirSync(shelf).filter(name => name.startsWith('old'))).toEqual([]);
});

test('a changed file or setting asks for a new build', () => {
  const prints = [fingerprint([shelf])];
  writeFileSync(join(shelf, 'a.ts'), '1');
  prints.push(fingerprint([shelf]), fingerprint([shelf]));
  vi.stubEnv('VITE_GAME_SERVER', 'https://example.com');
  prints.push(fingerprint([shelf]));
  vi.unstubAllEnvs();
  expect(new Set(prints).size).toBe(3);
});

test('two starts take turns, and the lock of a killed one stops nobody', async () => {
  const lock = join(shelf, 'lock');
  writeFileSync(lock, String(ENDED));
  const steps: string[] = [];
  const start = () =>
    oneAtATime(lock, async () => {
      steps.push('begin');
      await pause(300);
      steps.push('end');
    });
  await Promise.all([start(), start()]);
  expect(steps).toEqual(['begin', 'end', 'begin', 'end']);
});
