import { createHash } from 'node:crypto';
import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { join } from 'node:path';
import { runTool } from './install.mjs';
import { isRunning } from './one-at-a-time.mjs';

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
 * of its own, so a running server keeps its files; those that no program uses any more are dropped.
 * @param {string} shelf
 * @param {string} print
 * @param {(folder: string) => void} build
 */
export function keptBuild(shelf, print, build) {
  mkdirSync(shelf, { recursive: true });
  const folder = join(shelf, print);
  if (!existsSync(folder)) {
    build(`${folder}.half`);
    renameSync(`${folder}.half`, folder);
  }
  writeFileSync(`${folder}.${process.pid}`, '');

  const entries = readdirSync(shelf).map(name => name.split('.'));
  const used = entries.filter(([, user]) => Number(user) && isRunning(Number(user)));
  for (const entry of entries) {
    const stays = entry[1] ? used.includes(entry) : used.some(([name]) => name === entry[0]);
    if (!stays) rmSync(join(shelf, entry.join('.')), { recursive: true, force: true });
  }
  return folder;
}

/** The folder with the game as its sources stand now. Whoever asks holds `start.lock`. */
export const keptGame = () =>
  keptBuild('.cache/builds', fingerprint(BUILT_FROM), folder => {
    console.log('Building the game …');
    // A test run calls itself a test, and would get a developer's build.
    const env = { ...process.env, NODE_ENV: 'production' };
    runTool('tsx', ['tools/build/build.ts', folder], { env });
  });
