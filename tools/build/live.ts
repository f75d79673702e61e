import { mkdir, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { loadEnv } from 'vite';
import { APP_VERSION_NAME } from '../../src/main-view/native-build';
import { compareVersions } from '../../src/shared/version';
import { buildPageScript, buildStyle, PAGE_SCRIPTS, type PageScript } from './page-scripts';

function stop(reason: string): never {
  console.error(reason);
  process.exit(1);
}

/** `npm run build:live 6.6.0`: newer files for apps that are installed already. The server offers them from `LIVE_DIR`. */
async function buildLiveFiles(version = '', folder = 'live'): Promise<void> {
  if (!loadEnv('production', process.cwd(), 'VITE_').VITE_GAME_SERVER) {
    stop('Set VITE_GAME_SERVER as for the app: without it, updated apps would lose their server.');
  }
  if (!/^\d+\.\d+\.\d+$/.test(version) || compareVersions(version, APP_VERSION_NAME) <= 0) {
    stop(`Name a version above ${APP_VERSION_NAME}: npm run build:live 6.6.0`);
  }
  await mkdir(join(folder, 'js'), { recursive: true });
  for (const [name, { replaceable }] of Object.entries(PAGE_SCRIPTS)) {
    if (!replaceable) continue;
    const script = await buildPageScript(name as PageScript, { minify: true, webVersion: version });
    await writeFile(join(folder, name), script.text);
  }
  await writeFile(join(folder, 'style.css'), await buildStyle('style.css', true));
  console.log(`${folder}: version ${version}`);
}

await buildLiveFiles(process.argv[2], process.argv[3]);
