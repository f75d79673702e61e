// Runs before anything is installed, so it uses nothing but Node itself.
import { mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { Worker } from 'node:worker_threads';

const LOOK_EVERY_MS = 200;
const MAX_LOOKS_WITHOUT_PULSE = 25;

/**
 * Does the work while no other program holds the same lock file. One without a pulse is taken over.
 * The number of its holder would not tell whether that one has ended: in a container, the next has the same.
 * @template Result
 * @param {string} lockFile
 * @param {() => Result | Promise<Result>} work
 */
export async function oneAtATime(lockFile, work) {
  mkdirSync(dirname(lockFile), { recursive: true });
  if (!tryToLock(lockFile)) await waitForLock(lockFile);
  const pulse = new Worker(new URL('./pulse.mjs', import.meta.url), { workerData: lockFile });
  try {
    return await work();
  } finally {
    await pulse.terminate();
    rmSync(lockFile, { force: true });
  }
}

/** @param {string} lockFile */
function tryToLock(lockFile) {
  try {
    writeFileSync(lockFile, String(Date.now()), { flag: 'wx' });
    return true;
  } catch (error) {
    if (/** @type {NodeJS.ErrnoException} */ (error).code === 'EEXIST') return false;
    throw error;
  }
}

/** @param {string} lockFile */
async function waitForLock(lockFile) {
  console.log('Another start is at work in this folder, or was broken off. Waiting …');
  let seen = '';
  let looks = 0;
  do {
    const found = read(lockFile);
    looks = found === seen ? looks + 1 : 0;
    seen = found;
    if (looks > MAX_LOOKS_WITHOUT_PULSE) rmSync(lockFile, { force: true });
    await pause(LOOK_EVERY_MS);
  } while (!tryToLock(lockFile));
}

/** @param {string} lockFile */
function read(lockFile) {
  try {
    return readFileSync(lockFile, 'utf8');
  } catch {
    // Its holder has just given it back.
    return '';
  }
}
