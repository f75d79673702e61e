import { readdir, readFile } from 'node:fs/promises';
import { type BuildOptions, build, type Metafile } from 'esbuild';
import { loadEnv } from 'vite';
import { forOlderBrowsers } from './older-browsers.ts';

/**
 * The scripts that meet on the main page by global names. They are whole in
 * themselves and have fixed file names, because a phone app that is already
 * installed can receive a newer copy of the replaceable ones.
 */
export const PAGE_SCRIPTS = {
  'js/modules.js': { entry: 'src/main-view/modules.ts', replaceable: false },
  'js/empire-iso.js': { entry: 'src/empire/iso/main.ts', replaceable: true },
  'js/game.js': { entry: 'src/main-view/game.ts', replaceable: true },
  'js/arcade-games.js': { entry: 'src/arcade/games/main.ts', replaceable: false },
} as const;
export type PageScript = keyof typeof PAGE_SCRIPTS;

/**
 * Of the shipped files. Those for installed apps get theirs from `build:live`: the web copy's own
 * would not know the apps' server. The game server reads it out of the text, so it comes after minifying.
 */
export const WEB_VERSION = '6.4.0';
/** Hosts number their live sets as they like, so a page runs only those that were built after it. */
const BUILT_AT = Date.now();
const webVersionStamp = (version: string) =>
  `var WEB_VERSION='${version}',WEB_BUILT_AT=${BUILT_AT};`;

/** Server addresses and the like, from the environment or `.env`, as Vite hands them to the other pages. */
const BUILD_SETTINGS = JSON.stringify(loadEnv('production', process.cwd(), 'VITE_'));

/** The oldest browsers that the game is built for: older Chromes and Firefoxes lack `:has()`, older Safaris container queries. */
export const BROWSERS = ['chrome105', 'safari16', 'firefox121'];

const COMMON: BuildOptions = {
  bundle: true,
  write: false,
  format: 'iife',
  target: BROWSERS,
  charset: 'utf8',
  legalComments: 'none',
  logLevel: 'warning',
  define: { 'import.meta.env': BUILD_SETTINGS, 'import.meta.env.BUILT_AT': String(BUILT_AT) },
};

export interface BuiltScript {
  text: string;
  /** Source files that went into the script. */
  sources: string[];
}

/** Folders of pictures that only other pages show. */
const NOT_OF_THE_MAIN_VIEW = /^img\/(icon-options|empire\/(iso|concepts))\//;

/** What `isShipped` knows. */
async function findPictures(): Promise<string[]> {
  const names = await readdir('public/img', { recursive: true });
  return names
    .map(name => `img/${name.replaceAll('\\', '/')}`)
    .filter(file => /\.(png|jpg|webp)$/.test(file) && !NOT_OF_THE_MAIN_VIEW.test(file))
    .sort();
}

export async function buildPageScript(
  name: PageScript,
  options: { minify: boolean; webVersion?: string },
): Promise<BuiltScript> {
  const result = await build({
    ...COMMON,
    entryPoints: [PAGE_SCRIPTS[name].entry],
    minify: options.minify,
    metafile: true,
    sourcemap: options.minify ? false : 'inline',
    define: {
      ...COMMON.define,
      'import.meta.env.DEV': String(!options.minify),
      SHIPPED_PICTURES: JSON.stringify(await findPictures()),
    },
  });
  const text = result.outputFiles?.[0]?.text ?? '';
  const stamp = name === 'js/game.js' ? webVersionStamp(options.webVersion ?? WEB_VERSION) : '';
  return { text: stamp + text, sources: sourcesOf(result.metafile) };
}

/** What has gone into the scripts that stand in the pages themselves. */
export const inlineSources = new Set<string>();

/** A script that stands in the page itself. */
export async function buildInlineScript(entry: string): Promise<string> {
  const result = await build({ ...COMMON, entryPoints: [entry], minify: true, metafile: true });
  for (const source of sourcesOf(result.metafile)) inlineSources.add(source);
  // A closing tag inside a text would end the script element.
  return (result.outputFiles?.[0]?.text ?? '').replaceAll('</script', '<\\/script');
}

/** The main view's sheet holds the common one, so that a live update replaces both together. */
export const SHEETS = {
  'style.css': 'src/main-view/style.css',
  'common.css': 'src/shared/styles/common.css',
} as const;
export type Sheet = keyof typeof SHEETS;

export async function buildStyle(name: Sheet, minify: boolean): Promise<string> {
  const result = await build({
    ...COMMON,
    entryPoints: [SHEETS[name]],
    minify,
    // Pictures and fonts keep their fixed addresses beside the page.
    external: ['img/*', 'fonts/*'],
    plugins: [forOlderBrowsers],
  });
  return result.outputFiles?.[0]?.text ?? '';
}

/** The viewer element reads packed models only once it has been given a decoder's address. */
export const DEVELOPER_LIBRARIES = {
  'js/model-viewer.js': '@google/model-viewer/dist/model-viewer.min.js',
  'js/meshopt-decoder.js': 'meshoptimizer/meshopt_decoder.cjs',
};

export const LIBRARY_FILES = {
  ...DEVELOPER_LIBRARIES,
  'fonts/calistoga.woff2': '@fontsource/calistoga/files/calistoga-latin-400-normal.woff2',
  'fonts/lexend.woff2': '@fontsource-variable/lexend/files/lexend-latin-wght-normal.woff2',
  'js/lottie.js': 'lottie-web/build/player/lottie_light.min.js',
  'js/phaser.js': 'phaser/dist/phaser-arcade-physics.min.js',
};

/** Files that the page takes from packages as they are, under names of its own. */
export const readLibraryFiles = async (): Promise<[string, Buffer][]> =>
  Promise.all(
    Object.entries(LIBRARY_FILES).map(async ([name, file]) => {
      const data = await readFile(`node_modules/${file}`);
      return [name, data] as [string, Buffer];
    }),
  );

const sourcesOf = (metafile: Metafile | undefined) => Object.keys(metafile?.inputs ?? {});
