/*
 * Turns command-line words into a list of cells, hands it to a browser page together with the
 * model files, and writes the PNG that comes back. Each word picks models by plain substring of
 * their path, and each match is repeated for every turn and, with `--clip`, for every moment. The
 * page draws nothing by itself: it waits for the `drawSheet` call made here.
 */
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { basename, dirname, join } from 'node:path';
import { parseArgs } from 'node:util';
import { KIT } from './fingerprint';
import { bytesOf, openPage } from './page';

/**
 * A quick look at finished models, toon-lit and with the hero beside them:
 *
 *     npm run sheet izba well@8          every .glb with such a word in its path; @8 shows it 8 wide
 *     npm run sheet hero_v2 -- --clip Jog,Chop      six moments of each clip
 *     npm run sheet izba -- --turn 30,200 --up 35 --cell 600 --out .look/izba.png
 */

export interface Cell {
  file: string;
  label: string;
  turnDegrees: number;
  width?: number;
  clip?: { name: string; phase: number };
}

export interface Sheet {
  cells: Cell[];
  columns: number;
  cellSize: number;
  upDegrees: number;
  withHero: boolean;
}

const PUBLIC = join(KIT, '../../public');
const HERO = 'prototype_3d_empire/characters/hero_v2.glb';
const MOMENTS = 6;

const { values: options, positionals: words } = parseArgs({
  allowPositionals: true,
  options: {
    clip: { type: 'string' },
    turn: { type: 'string', default: '30' },
    up: { type: 'string', default: '20' },
    cell: { type: 'string' },
    alone: { type: 'boolean', default: false },
    out: { type: 'string', default: '.look/sheet.png' },
  },
});

const models = readdirSync(PUBLIC, { recursive: true, encoding: 'utf8' })
  .filter(path => path.endsWith('.glb'))
  .sort();
/**
 * Phases run 0, 1/6 and so on to 5/6; 1 is left out because a looping clip is back at its start
 * there.
 */
const moments = options.clip
  ?.split(',')
  .flatMap(name => Array.from({ length: MOMENTS }, (_, i) => ({ name, phase: i / MOMENTS })));
/**
 * `well@8` splits into the part `well` and width 8. A file that matches two words appears twice.
 */
const cells = words.flatMap(word => {
  const [part, width] = word.split('@');
  return models
    .filter(file => file.includes(part))
    .flatMap(file =>
      options.turn.split(',').flatMap(turn =>
        (moments ?? [undefined]).map(
          (clip): Cell => ({
            file,
            label: clip?.name ?? basename(file, '.glb'),
            turnDegrees: Number(turn),
            width: width ? Number(width) : undefined,
            clip,
          }),
        ),
      ),
    );
});
if (!cells.length) throw new Error('No model in public/ has one of these words in its path');

/**
 * With clips each row holds the six moments of one clip. Otherwise the sheet is nearly square: 7
 * cells give 3 columns of 533 pixels.
 */
const columns = moments ? MOMENTS : Math.ceil(Math.sqrt(cells.length));
const sheet: Sheet = {
  cells,
  columns,
  cellSize: Number(options.cell ?? Math.min(640, Math.floor(1600 / columns))),
  upDegrees: Number(options.up),
  withHero: !options.alone && !moments,
};
/**
 * The page asks for the hero under this fixed name, whatever its real path.
 */
const files = new Map<string, Uint8Array>([['hero.glb', readFileSync(join(PUBLIC, HERO))]]);
for (const { file } of cells) files.set(file, readFileSync(join(PUBLIC, file)));
const { page, close } = await openPage('sheet-page.ts', files);
try {
  mkdirSync(dirname(options.out), { recursive: true });
  writeFileSync(options.out, bytesOf(await page.evaluate(all => window.drawSheet(all), sheet)));
  console.log(options.out);
} finally {
  // Runs also when drawing or writing fails.
  await close();
}
