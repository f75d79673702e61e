import { mkdir, writeFile } from 'node:fs/promises';
import { loadEnv } from 'vite';
import { APP_VERSION_NAME } from '../../src/main-view/native-build';
import { compareVersions } from '../../src/shared/version';
import { packFiles } from './build';
import { buildPageScript, buildStyle, PAGE_SCRIPTS, type PageScript } from './page-scripts';

function stop(reason: string): never {
  console.error(reason);
  process.exit(1);
}

/** `npm run build:live 6.6.0`: newer files for installed apps, which the server offers with `LIVE_DIR=live`. */
async function buildLiveFiles(version = ''): Promise<void> {
  if (!loadEnv('production', process.cwd(), 'VITE_').VITE_GAME_SERVER) {
    stop('Set VITE_GAME_SERVER as for the app: without it, updated apps would lose their server.');
  }
  if (!/^\d+\.\d+\.\d+$/.test(version) || compareVersions(version, APP_VERSION_NAME) <= 0) {
    stop(`Name a version above ${APP_VERSION_NAME}: npm run build:live 6.6.0`);
  }
  await mkdir('live/js', { recursive: true });
  for (const [name, { replaceable }] of Object.entries(PAGE_SCRIPTS)) {
    if (!replaceable) continue;
    const script = await buildPageScript(name as PageScript, { minify: true, webVersion: version });
    await writeFile(`live/${name}`, script.text);
  }
  await writeFile('live/style.css', await buildStyle('style.css', true));
  await packFiles('live');
  console.log(`live: version ${version}`);
}

await buildLiveFiles(process.argv[2]);
