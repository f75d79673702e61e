/*
 * Takes the pictures of the game's views, each in one or more screen sizes, and saves them under
 * `.look`. The words of the command line choose views and sizes; then the app is built, a test
 * game started and its school filled, and each view is opened in a page of its own.
 */
import { mkdir, rm } from 'node:fs/promises';
import { DESKTOP, firstScreen, PHONE, TestGame } from '../../test/browser/game';
import { takePicture } from '../../test/browser/paint';
import { buildApp } from '../build/build';
import { PLAYERS } from './players';
import { fillSchool } from './school';
import { VIEWS } from './views';

const FOLDER = '.look';
const SIZES = {
  phone: PHONE,
  lying: { width: 844, height: 390 },
  small: { width: 360, height: 640 },
  tablet: { width: 768, height: 1024 },
  desktop: DESKTOP,
};

/** Settles the question about a rating, which would cover the first pictures of a new world. */
const RATED = { zq_social_v1: JSON.stringify({ alreadyRated: true }) };

/** `npm run look`: every view on phone and desktop. `npm run look shop small tablet`: one view, sizes by name. */
const words = process.argv.slice(2);
/**
 * Words that name a size go here, all others choose views by a part of their name: `shop small
 * tablet` gives two sizes and the views with "shop" in their name.
 */
const sizes = Object.entries(SIZES).filter(([name]) => words.includes(name));
const names = words.filter(word => !(word in SIZES));
const shownSizes =
  sizes.length > 0 ? sizes : Object.entries(SIZES).filter(([name]) => /phone|desktop/.test(name));
const views = VIEWS.filter(
  view => names.length === 0 || names.some(name => view.name.includes(name)),
);

// A run for chosen views keeps the other pictures of an earlier run.
if (names.length === 0) await rm(FOLDER, { recursive: true, force: true });
await mkdir(FOLDER, { recursive: true });
await buildApp('dist');
const game = await TestGame.start();
await fillSchool(game.address);
for (const view of views) {
  for (const [sizeName, size] of shownSizes) {
    const { player, visit } = view;
    // The view's own entries win over the rating. A `store` inside `visit` replaces this whole
    // object, since `visit` is spread last.
    const store = { ...RATED, ...view.store };
    const page = await game.visit({ player: PLAYERS[player], size, store, ...visit });
    page.on('pageerror', error => console.error(`${view.name}: ${error.message}`));
    try {
      if (!visit?.page) await firstScreen(page);
      await view.open?.(page);
      await page.waitForTimeout(600);
    } catch (error) {
      // A view that fails is reported by the first line of its error and still gets its picture,
      // which shows how far it came.
      console.error(`${view.name} (${sizeName}): ${(error as Error).message.split('\n')[0]}`);
    }
    await takePicture(page, `${FOLDER}/${view.name}-${sizeName}.png`);
    await page.context().close();
  }
  console.log(`${FOLDER}/${view.name}`);
}
await game.close();
