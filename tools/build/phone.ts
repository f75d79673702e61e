import { readdir, readFile, rm, rmdir, stat } from 'node:fs/promises';
import { join, sep } from 'node:path';
import { loadEnv } from 'vite';
import { buildFiles } from './build';
import { DEVELOPER_LIBRARIES } from './page-scripts';
import { PAGES } from './pages';

/** What a phone fetches from the game server at its first use, and never from its package. */
const STREAMED = [/^prototype_3d_empire\/.*\.(glb|gltf)$/, /^assets\/buildings\/v1\//];

async function developerFiles(): Promise<Set<string>> {
  const art = JSON.parse(await readFile('tools/art/sets/devpages/built.json', 'utf8'));
  return new Set(Object.keys({ ...art, ...DEVELOPER_LIBRARIES }));
}

/** Takes out the files that `unwanted` names, and the folders that this leaves empty. Answers the bytes that stay. */
async function thinOut(folder: string, unwanted: (name: string) => boolean): Promise<number> {
  let bytes = 0;
  // Backward, so that a folder comes after what it holds.
  for (const name of (await readdir(folder, { recursive: true })).sort().reverse()) {
    const path = join(folder, name);
    const found = await stat(path);
    if (found.isDirectory()) {
      if ((await readdir(path)).length === 0) await rmdir(path);
    } else if (unwanted(name.replaceAll(sep, '/'))) await rm(path);
    else bytes += found.size;
  }
  return bytes;
}

/** `npm run build:phone`: what goes into the phone app's package. */
async function buildPhoneApp(folder = 'dist-phone'): Promise<void> {
  if (!loadEnv('production', process.cwd(), 'VITE_').VITE_GAME_SERVER) {
    console.error(
      'Set VITE_GAME_SERVER: the app keeps its saves there and fetches its models from it.',
    );
    process.exit(1);
  }
  await buildFiles(folder, PAGES);
  const forDevelopers = await developerFiles();
  const bytes = await thinOut(
    folder,
    name => forDevelopers.has(name) || STREAMED.some(pattern => pattern.test(name)),
  );
  console.log(`${folder}: ${(bytes / 1e6).toFixed(1)} MB`);
}

await buildPhoneApp(process.argv[2]);
