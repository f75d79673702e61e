import { installPackages, runTool } from './install.mjs';
import { fingerprint, keptBuild } from './kept-builds.mjs';
import { oneAtATime } from './one-at-a-time.mjs';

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

const APP_DIR = await oneAtATime('.cache/start.lock', () => {
  installPackages();
  return keptBuild('.cache/builds', fingerprint(BUILT_FROM), folder => {
    console.log('Building the game …');
    runTool('tsx', ['tools/build/build.ts', folder]);
  });
});
runTool('tsx', ['game-server/start.ts'], { env: { ...process.env, APP_DIR } });
