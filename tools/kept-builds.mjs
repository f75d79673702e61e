import { createHash } from 'node:crypto';
import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  rmSync,
  statfsSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { join } from 'node:path';
import { runTool } from './install.mjs';

const BUILT_FROM = [
  'src',
  'contract',
  'public',
  'tools/build',
  'index.html',
  'vite.config.ts',
  'package-lock.json',
  '.env',
  '.env.local',
  '.env.production',
];

/** In bytes. */
const BUILD_SIZE = 60_000_000;

/**
 * Changes with any of these files and folders, and with the settings of a build.
 * @param {string[]} paths
 */
export function fingerprint(paths) {
  const hash = createHash('sha256');
  /** @param {string} path */
  const add = path => {
    if (!existsSync(path)) return;
    if (!statSync(path).isDirectory()) hash.update(path).update(readFileSync(path));
    else for (const name of readdirSync(path).sort()) add(join(path, name));
  };
  paths.forEach(add);
  const settings = Object.entries(process.env).filter(([name]) => name.startsWith('VITE_'));
  return hash.update(JSON.stringify(settings.sort())).digest('hex').slice(0, 16);
}

/**
 * The folder with the build of this fingerprint, built if it is not there. Each build has a folder
 * of its own, so a running server keeps its files. Beside it lies a mark for each program that uses
 * it, which tells a whole build from one that was broken off; those that nobody uses any more are dropped.
 * @param {string} shelf
 * @param {string} print
 * @param {(folder: string) => void} build
 */
export function keptBuild(shelf, print, build) {
  mkdirSync(shelf, { recursive: true });
  const folder = join(shelf, print);
  const isWhole = readdirSync(shelf).some(name => name.startsWith(`${print}.`));
  if (!isWhole) build(folder);
  const own = `${print}.${process.pid}`;
  writeFileSync(join(shelf, own), '');

  const names = readdirSync(shelf);
  const marks = names.filter(name => name === own || isOfAnother(name));
  const stay = new Set(marks.flatMap(mark => [mark, mark.split('.')[0]]));
  // Marks go first, so that a build which is half dropped is no whole one.
  for (const name of names.sort().reverse()) {
    if (!stay.has(name)) rmSync(join(shelf, name), { recursive: true, force: true });
  }
  return folder;
}

/**
 * Whether the mark is that of another running program. One with the number of this program was left
 * by an earlier one: in a container, each start may get the same.
 * @param {string} mark
 */
function isOfAnother(mark) {
  const id = Number(mark.split('.')[1]);
  return id > 0 && id !== process.pid && isRunning(id);
}

/** @param {number} id */
function isRunning(id) {
  try {
    return process.kill(id, 0);
  } catch (error) {
    // Somebody else's process may not be signalled, but it is there.
    return /** @type {NodeJS.ErrnoException} */ (error).code === 'EPERM';
  }
}

/** The build itself would end in a page of errors. */
function makeSureOfRoom() {
  const { bavail, bsize } = statfsSync('.cache');
  if (bavail * bsize < BUILD_SIZE) throw Object.assign(new Error('Disk full'), { code: 'ENOSPC' });
}

/** The folder with the game as its sources stand now. Whoever asks holds `start.lock`. */
export const keptGame = () =>
  keptBuild('.cache/builds', fingerprint(BUILT_FROM), folder => {
    makeSureOfRoom();
    console.log('Building the game …');
    // A test run calls itself a test, and would get a developer's build.
    const env = { ...process.env, NODE_ENV: 'production' };
    runTool('tsx', ['tools/build/build.ts', folder], { env });
  });
