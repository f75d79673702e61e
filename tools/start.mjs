import { installPackages } from './install.mjs';
import { keptGame } from './kept-builds.mjs';
import { oneAtATime } from './one-at-a-time.mjs';

const PARENT = process.ppid;

const APP_DIR = await oneAtATime('.cache/start.lock', () => {
  installPackages();
  return keptGame();
});

// In this process, so that whoever ends it ends the server.
process.env.APP_DIR = APP_DIR;
const { tsImport } = await import('tsx/esm/api');
await tsImport('../game-server/start.ts', import.meta.url);

// npm ends with a signal that it hands to the shell between them, and this does not pass it on.
if (process.env.npm_lifecycle_event) {
  setInterval(() => process.ppid !== PARENT && process.emit('SIGTERM'), 200).unref();
}
