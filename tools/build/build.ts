import { mkdir, readdir, readFile, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';
import { build as buildPages, mergeConfig, type Rolldown } from 'vite';
import { viteSettings } from '../../vite.config';
import { checkScripts } from './checks';
import { readLicences } from './licences';
import {
  type BuiltScript,
  buildPageScript,
  buildStyle,
  inlineSources,
  LIBRARY_FILES,
  PAGE_SCRIPTS,
  type PageScript,
  readLibraryFiles,
} from './page-scripts';
import { DEVELOPER_PAGES, PAGES } from './pages';

const LARGE_FILE = 500_000;

/** Builds everything that the game server serves. */
export async function buildApp(folder = 'dist', webVersion?: string): Promise<void> {
  await buildFiles(folder, { ...PAGES, ...DEVELOPER_PAGES }, webVersion);
  await packFiles(folder);
}

/** These pages, the files with fixed names, and all of `public/`. */
export async function buildFiles(
  folder: string,
  pages: Record<string, string>,
  webVersion?: string,
): Promise<void> {
  const own = {
    configFile: false,
    logLevel: 'warn',
    build: {
      outDir: folder,
      emptyOutDir: true,
      // On a slow machine it would tell whoever starts the game how long each step took.
      rolldownOptions: { checks: { pluginTimings: false } },
    },
  };
  const { output } = (await buildPages(
    mergeConfig(viteSettings(pages), own),
  )) as Rolldown.RolldownOutput;

  const names = Object.keys(PAGE_SCRIPTS) as PageScript[];
  const scripts = new Map<PageScript, BuiltScript>();
  for (const name of names) {
    scripts.set(name, await buildPageScript(name, { minify: true, webVersion }));
  }
  const style = await buildStyle('style.css', true);
  checkScripts(scripts, style);

  const shippedFiles = [
    ...output.flatMap(file => (file.type === 'chunk' ? file.moduleIds : [])),
    ...[...scripts.values()].flatMap(script => script.sources),
    ...inlineSources,
    ...Object.values(LIBRARY_FILES).map(file => `node_modules/${file}`),
  ];
  const files: [string, string | Buffer][] = [
    ...[...scripts].map(([name, script]) => [name, script.text] as [string, string]),
    ['style.css', style],
    ['common.css', await buildStyle('common.css', true)],
    ['licences.txt', await readLicences(shippedFiles)],
    ...(await readLibraryFiles()),
  ];
  for (const [name, data] of files) {
    const file = join(folder, name);
    await mkdir(dirname(file), { recursive: true });
    await writeFile(file, data);
  }
}

/** The server hands these out as they are: to pack them for each visitor takes too long. */
export async function packFiles(folder: string): Promise<void> {
  const names = await readdir(folder, { recursive: true });
  const files = names.filter(name => /\.(html|css|js|json|svg|txt|glb)$/.test(name));
  await Promise.all(
    files.map(async name => {
      const file = join(folder, name);
      const data = await readFile(file);
      // Over plain HTTP, browsers take no other.
      await writeFile(`${file}.gz`, await promisify(gzip)(data, { level: 9 }));
      // It packs models hardly any tighter.
      if (name.endsWith('.glb')) return;
      // The last step takes twenty times as long, which only the main view's first screen is worth.
      const quality = data.length < LARGE_FILE ? 11 : 9;
      const params = { [constants.BROTLI_PARAM_QUALITY]: quality };
      await writeFile(`${file}.br`, await promisify(brotliCompress)(data, { params }));
    }),
  );
}

if (import.meta.filename === process.argv[1]) await buildApp(process.argv[2]);
