import { Buffer } from 'node:buffer';
import { mkdir } from 'node:fs/promises';
import { fileURLToPath } from 'node:url';
import { build } from 'esbuild';
import { chromium } from 'playwright-core';
import sharp, { type Sharp } from 'sharp';
import { BUILDING_DATA } from '../../src/empire/catalogue/building-data';
import { SPRITE_NAME_MAP } from '../../src/empire/catalogue/sprite-names';
import { findChromium } from '../chromium.mjs';

/**
 * Paints the pictures of the build palette with the painters of the 2D city, so that a card
 * shows what will stand on the map: `npx tsx tools/icons/make-icons.ts`. Run it after a
 * building has got a new look.
 */
const FOLDER = 'public/img/empire/buildings';
const SIDE = 176;

const page = fileURLToPath(new URL('icon-page.ts', import.meta.url));
const bundle = await build({ entryPoints: [page], bundle: true, format: 'iife', write: false });
const browser = await chromium.launch({ executablePath: findChromium() });
const studio = await browser.newPage();
await studio.addScriptTag({ content: bundle.outputFiles[0]?.text });

for (const [id, { art }] of Object.entries(BUILDING_DATA)) {
  const folder = `${FOLDER}/${art?.slug ?? SPRITE_NAME_MAP[id]}`;
  await mkdir(folder, { recursive: true });
  await save(await painted(id, true), `${folder}/icon.png`);
  if (art?.hasMystery) {
    const outline = (await painted(id, false)).linear([0, 0, 0, 1], [6, 16, 24, 0]);
    await save(outline, `${folder}/mystery.png`);
  }
}
await browser.close();

async function painted(id: string, withLife: boolean): Promise<Sharp> {
  const address = await studio.evaluate(`paintBuilding('${id}', ${withLife})`);
  const picture = Buffer.from(String(address).split(',')[1] ?? '', 'base64');
  const cut = await sharp(picture).trim().toBuffer();
  const fit = { fit: 'contain', position: 'bottom', background: '#0000' } as const;
  return sharp(await sharp(cut).resize(SIDE, SIDE, fit).png().toBuffer());
}

async function save(picture: Sharp, file: string): Promise<void> {
  await picture.png({ palette: true, colours: 128, effort: 10 }).toFile(file);
}
