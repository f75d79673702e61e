import { installPackages } from './install.mjs';
import { keptGame } from './kept-builds.mjs';
import { oneAtATime } from './one-at-a-time.mjs';

const PARENT = process.ppid;

/**
 * @param {NodeJS.ErrnoException} error
 * @returns {never}
 */
function giveUp(error) {
  if (error.code !== 'ENOSPC') throw error;
  console.error('The disk is full, or nearly so. Make 100 MB free, and start again.');
  process.exit(1);
}

const APP_DIR = await oneAtATime('.cache/start.lock', () => {
  installPackages();
  return keptGame();
}).catch(giveUp);

// In this process, so that whoever ends it ends the server.
process.env.APP_DIR = APP_DIR;
const { tsImport } = await import('tsx/esm/api');
await tsImport('../game-server/start.ts', import.meta.url);

// npm ends with a signal that it hands to the shell between them, and this does not pass it on.
if (process.env.npm_lifecycle_event) {
  setInterval(() => process.ppid !== PARENT && process.emit('SIGTERM'), 200).unref();
}
