// Runs before anything is installed, so it uses nothing but Node itself.
import { mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';

/** @param {number} id */
export function isRunning(id) {
  try {
    return process.kill(id, 0);
  } catch (error) {
    // Somebody else's process may not be signalled, but it is there.
    return /** @type {NodeJS.ErrnoException} */ (error).code === 'EPERM';
  }
}

/**
 * Does the work while no other program holds the same lock file. The lock of one that has ended is taken over.
 * @template Result
 * @param {string} lockFile
 * @param {() => Result | Promise<Result>} work
 */
export async function oneAtATime(lockFile, work) {
  mkdirSync(dirname(lockFile), { recursive: true });
  while (!tryToLock(lockFile)) await pause(200);
  try {
    return await work();
  } finally {
    rmSync(lockFile, { force: true });
  }
}

/** @param {string} lockFile */
function tryToLock(lockFile) {
  try {
    writeFileSync(lockFile, String(process.pid), { flag: 'wx' });
    return true;
  } catch (error) {
    if (/** @type {NodeJS.ErrnoException} */ (error).code !== 'EEXIST') throw error;
  }
  const holder = Number(readFileSync(lockFile, { encoding: 'utf8', flag: 'a+' }));
  // An empty file is a lock whose holder is just writing it, or was ended at that moment.
  if (holder ? !isRunning(holder) : emptyLooks++ > 10) rmSync(lockFile, { force: true });
  return false;
}

let emptyLooks = 0;
