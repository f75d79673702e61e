import { installPackages, runTool } from './install.mjs';
import { keptGame } from './kept-builds.mjs';
import { oneAtATime } from './one-at-a-time.mjs';

const APP_DIR = await oneAtATime('.cache/start.lock', () => {
  installPackages();
  return keptGame();
});
runTool('tsx', ['game-server/start.ts'], { env: { ...process.env, APP_DIR } });
