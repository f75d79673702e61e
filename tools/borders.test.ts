/** Who may import what. Cycles are Biome's to find. */
import { readdirSync, readFileSync } from 'node:fs';
import { posix } from 'node:path';
import { expect, test } from 'vitest';

const COMMON = ['contract', 'src/shared', 'src/shared-3d', 'src/platform', 'src/missions'];
const GROUND = [...COMMON, 'src/shell/ground'];
const FEATURES = [
  'src/practice',
  'src/rewards',
  'src/mentor',
  'src/online',
  'src/empire',
  'src/arcade',
];
const ROOF = [...GROUND, ...FEATURES, 'src/shell/roof'];
const MAIN_VIEW = [...ROOF, 'src/main-view'];
const WORLD_3D = [...COMMON, 'src/world3d/engine', 'src/world3d/page'];

const sameFor = (folders: readonly string[], mayImport: readonly string[]) =>
  Object.fromEntries(folders.map(folder => [folder, mayImport]));

/**
 * What the files of a folder may import, besides each other. The innermost row counts, so a new
 * folder needs one only where it lies in none of these, or where it may import more or less.
 */
const BORDERS: Record<string, readonly string[]> = {
  ...sameFor(COMMON, COMMON),
  'src/shell/ground': GROUND,
  ...sameFor(FEATURES, [...GROUND, ...FEATURES]),
  'src/shell/roof': ROOF,
  'src/main-view': MAIN_VIEW,
  // They name types of the storeys above, and no code.
  'src/shell/ground/view.ts': MAIN_VIEW,
  'src/shell/ground/state/player-state.ts': ROOF,
  'src/shell/ground/state/run-variables.ts': ROOF,
  'src/shell/ground/standing/grades.ts': ROOF,

  'src/world3d': COMMON,
  // The engine imports neither game: they fill its `slots.ts`.
  ...sameFor(['src/world3d/engine', 'src/world3d/page', 'src/world3d/village'], WORLD_3D),
  'src/world3d/adventure': [...WORLD_3D, 'src/world3d/village/tale/start-tale'],
  'src/previews/city3d': COMMON,
  'src/previews/tileworld': COMMON,
  'src/previews/devpages': [...COMMON, 'src/arcade/room/room'],

  'game-server': [
    'contract',
    'src/shared',
    'src/platform/local-secret',
    'src/shell/ground/standing/ranks',
  ],
  // Tests play the whole game through it.
  'game-server/saves/walk-page.ts': ['contract', 'game-server', 'src'],
};

/** Rules know no renderer and no page. */
const RULES = [
  /^src\/missions\//,
  /^src\/previews\/tileworld\/(map|rules)\//,
  /^src\/previews\/city3d\/city\.ts/,
  /^src\/previews\/city3d\/economy\/(adjacency|eras|production|purse|yields)\.ts/,
  /^src\/previews\/city3d\/\w+\/(catalogue|construction|records|problems|topics|roles|staff|walking)\.ts/,
  /^src\/world3d\/.*-(rules|table|problems|grid)\.ts/,
  /^src\/world3d\/engine\/(world-layout|solid-circles|navigation|occupancy)\.ts/,
  /^src\/world3d\/adventure\/(.*\/)?(wallet|treasury|prices|commissions|regions|weakness-map|save-record|story-lines)\.ts/,
];
const DRAWING = /^(three|phaser|lit-html)(\/|$)/;

const isIn = (folder: string, file: string) => `${file}/`.startsWith(`${folder}/`);

const homeOf = (file: string): string | undefined =>
  Object.keys(BORDERS)
    .filter(folder => isIn(folder, file))
    .sort((a, b) => b.length - a.length)[0];

function isAllowed(file: string, from: string): boolean {
  if (!from.startsWith('.')) return !DRAWING.test(from) || !RULES.some(rule => rule.test(file));
  const home = homeOf(file);
  const imported = posix.join(posix.dirname(file), from);
  return home !== undefined && [home, ...BORDERS[home]!].some(folder => isIn(folder, imported));
}

test('every file imports only what its folder may know', () => {
  const files = ['contract', 'src', 'game-server'].flatMap(folder =>
    readdirSync(folder, { recursive: true, encoding: 'utf8' })
      .map(name => posix.join(folder, name.replaceAll('\\', '/')))
      .filter(name => name.endsWith('.ts') && !name.endsWith('.test.ts')),
  );
  const trespasses = files.flatMap(file =>
    [...readFileSync(file, 'utf8').matchAll(/\b(?:from|import)\s*\(?\s*'([^']+)'/g)]
      .filter(([, from]) => !isAllowed(file, from!))
      .map(([, from]) => `${file} imports ${from}`),
  );
  expect(trespasses).toEqual([]);
});
