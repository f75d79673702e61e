/*
 * Plays the arcade in a browser by finger and by keyboard, and checks when the game draws in 3D,
 * loads its files and refuses to open. A test begins with `visit`, which puts a new page and an
 * empty error list into `page` and `errors`; `shows` and `paints` then work on that page. The hook
 * after a test closes the page's context and expects the list to be empty, so an uncaught
 * exception in the page fails a test whose own expectations held. The game in `game` is started
 * once and serves the whole run.
 */
import type { Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import { PLAYERS } from '../../tools/look/players';
import {
  arcadeIsHere,
  enterRoom,
  memoryPairs,
  openPicker,
  shownQuestion,
  solve,
  startGame,
  swipe,
} from './arcade-player';
import { atRest, firstScreen, PHONE, TestGame, type Visit } from './game';
import { paintCount } from './paint';

let game: TestGame;
let page: Page;
let errors: string[];

beforeAll(async () => {
  game = await TestGame.start();
});
afterAll(() => game.close());
// The context is closed before the errors are judged, so that a failing check leaves no page open
// behind it.
afterEach(async () => {
  await page.context().close();
  expect(errors).toEqual([]);
});

/**
 * The page exists before `prepare` runs and goes to the game only afterwards, so routes and init
 * scripts set there already hold for the first load. The test's settings come last and can replace
 * the defaults.
 */
async function visit(settings: Visit, prepare?: () => Promise<unknown>): Promise<void> {
  page = await (await game.device({ sparePaint: true, touch: true, ...settings })).newPage();
  errors = [];
  page.on('pageerror', error => errors.push(error.message));
  await prepare?.();
  await page.goto(`${game.address}/play/`);
}

const shows = (selector: string, hasText?: string) => page.locator(selector, { hasText }).waitFor();

/** Whether anything is drawn in 3D over the next few frames. */
async function paints(): Promise<boolean> {
  const before = await paintCount(page);
  // Each round ends with a frame of the page, so six frames lie between the two counts. A loop
  // that has stopped leaves `calls` as it was.
  for (let i = 0; i < 6; i++) await page.evaluate('new Promise(requestAnimationFrame)');
  return (await paintCount(page)).calls > before.calls;
}

test('a finger browses the room, is refused at a locked cabinet, and wins a board of Memory', async () => {
  await visit({ player: PLAYERS.new }, () => page.route('**/*_divide.glb', route => route.abort()));
  const next = () => swipe(page, [340, 500], [200, 500], [76, 500]);
  await enterRoom(page);
  await next();
  await shows('#arcade-cab-label.locked', 'SUBTRACTION');
  await page.touchscreen.tap(20, 700);
  await shows('#dispatch.show', 'SUBTRACTION — reach 20 correct answers to unlock!');
  expect(await paints()).toBe(true);

  await next();
  // What a second tap would meet is looked up at once: a busy machine could not tap in time.
  await page.evaluate(`addEventListener('pointerup', ({ clientX, clientY }) => {
    window.met = document.elementFromPoint(clientX, clientY).className;
  }, { once: true })`);
  // The listener has to be in place before this tap, and it hears only this one.
  await page.touchscreen.tap(100, 300);
  await shows('#screen-arcade-game.active .arc-picker h1', 'MULTIPLICATION');
  // On release the topmost element under the finger was the shield, so a quick second tap lands
  // there and not on a button of the new picker.
  expect(await page.evaluate('met')).toBe('tap-shield');
  expect(await paints()).toBe(false);
  await page.getByText('MEMORY MATCH').tap();
  // A card found is a question with the place of its answer, so no move is wasted and four pairs
  // take four moves. Waiting for place 2 * found proves the newest pair: after the second pair
  // (found = 1) it is the third finished card, which the first pair alone cannot supply.
  for (const [found, pair] of (await memoryPairs(page)).entries()) {
    for (const card of pair) await page.locator('.arc-pair').nth(card).tap();
    await page
      .locator('.arc-pair.done')
      .nth(2 * found)
      .waitFor();
  }
  await shows('.arc-over', 'Done in 4 moves');
  expect(await page.evaluate('localStorage.zq_arc_memory_multiply')).toBe('4');

  await page.keyboard.press('Escape');
  await shows('#screen-arcade.active #arcade-cab-label', 'MULTIPLICATION');
  // The model of this one never came, and still its lock holds.
  await next();
  // This label comes without `locked`, unlike the one of SUBTRACTION, so the refusal has to come
  // from the tap itself.
  await shows('#arcade-cab-label:not(.locked)', 'DIVISION');
  await page.touchscreen.tap(200, 400);
  await shows('#dispatch.show', 'DIVISION — reach 50');
});

test('the keyboard alone leads into Number Blast, plays it and leads out again', async () => {
  // The stored best is no number. NEW BEST at the end shows that it does not stand in the way of a
  // real score.
  await visit({ player: PLAYERS.middle, store: { zq_arc_easy: '1', zq_arc_blast_divide: 'x' } });
  await enterRoom(page);
  // Three steps lead from the first cabinet to DIVISION, Enter opens its picker, and the last two
  // keys choose and start the game.
  for (const key of ['ArrowRight', 'ArrowRight', 'ArrowRight', 'Enter', 'ArrowDown', 'Enter']) {
    await page.keyboard.press(key);
  }
  await shows('.arc-game h1', 'DIVISION • BLAST');
  const answer = async () => String(solve(await shownQuestion(page)));
  await page.keyboard.type(await answer());
  await shows('.arc-head .chip', '★ 12');
  // Until the old tile is gone, the tiles and the question read below could belong to different
  // rounds.
  await page.locator('.arc-answer.correct').waitFor({ state: 'detached' });

  const tiles = await page.locator('.arc-answer').allTextContents();
  // The second question is to be answered wrongly. The first press selects the first tile, so a
  // second press is needed only if that one is right. Three wrong answers end the game with the 12
  // from before.
  const steps = tiles[0] === (await answer()) ? 2 : 1;
  for (let i = 0; i < steps; i++) await page.keyboard.press('ArrowRight');
  for (let i = 0; i < 3; i++) await page.keyboard.press('Enter');
  await shows('.arc-over', 'NEW BEST');
  expect(await page.evaluate('localStorage.zq_arc_blast_divide')).toBe('12');

  await page.keyboard.press('Escape');
  await shows('#screen-arcade.active');
  await page.keyboard.press('Escape');
  await shows('#screen-worldmap.active');
  expect(await paints()).toBe(false);
});

test('every game fits a small phone, upright and on its side, and swipes move the stones', async () => {
  await visit({ player: PLAYERS.middle, reducedMotion: true, store: { zq_wpb: '' } });
  await shows('#web-preview-banner');
  for (const size of [
    { width: 360, height: 640 },
    { width: 844, height: 390 },
  ]) {
    await page.setViewportSize(size);
    for (const id of ['blast', 'snake', 'gp', 'judge', 'memory', 't2048'] as const) {
      await openPicker(page, 'multiply', 'MULTIPLICATION');
      await startGame(page, id);
      await atRest(page.locator('.arc-game'));
      // Collects the class names of parts that reach past the right or lower edge, so a failure
      // names them. One pixel is allowed for fractions: at a width of 360 a right edge of 360.6
      // passes and 361.4 does not.
      const cut = await page.locator('.arc-game > *, .arc-problem > *').evaluateAll(parts =>
        parts.flatMap(part => {
          const box = part.getBoundingClientRect();
          return box.right > innerWidth + 1 || box.bottom > innerHeight + 1 ? [part.className] : [];
        }),
      );
      expect(cut, `${id} at ${size.width}`).toEqual([]);
      const board = page.locator('.arc-board');
      if (await board.count()) expect((await board.boundingBox())?.width).toBeGreaterThan(300);
    }
  }
  // The loop ends with `t2048`, which is still on the screen for the swipes.
  await page.setViewportSize(PHONE);
  // Left and then right, so that one of the two moves something even if the stones already lie
  // against an edge.
  await swipe(page, [200, 600], [100, 600]);
  await swipe(page, [200, 600], [300, 600]);
  await page.waitForFunction(() => {
    const stones = [...document.querySelectorAll('[data-value]')];
    return stones.length > 2 || stones.some(stone => Number(stone.textContent) > 4);
  });
});

test('the hero comes after the first screen, and walks only while it is seen', async () => {
  // Notes the time at which a screen first became active; `??=` keeps later screens from moving
  // it.
  await visit({}, () =>
    page.addInitScript(`new MutationObserver(() => {
      if (document.querySelector('.screen.active')) globalThis.stoodAt ??= performance.now();
    }).observe(document, { subtree: true, attributeFilter: ['class'] })`),
  );
  await page.waitForFunction('window.Arcade && window.Avatar3D?._dbg().x > 0.1');
  // Only files whose loading began before that moment are listed, and none of the heavy ones may
  // be among them.
  const early = await page.evaluate<string[]>(
    "performance.getEntriesByType('resource').filter(file => file.startTime < stoodAt).map(file => file.name)",
  );
  expect(early.filter(name => /arcade|room|avatar-3d|three|\.glb/.test(name))).toEqual([]);
  expect(await page.locator('.welcome-walker-img').isVisible()).toBe(false);

  await page.evaluate("showScreen('grade')");
  expect(await paints()).toBe(false);
  await page.evaluate("showScreen('welcome')");
  expect(await paints()).toBe(true);
});

test('without WebGL the hero stays flat and the arcade says why it stays shut', async () => {
  await visit({ player: PLAYERS.middle }, () =>
    page.addInitScript(`{
      const { getContext } = HTMLCanvasElement.prototype;
      HTMLCanvasElement.prototype.getContext = function (kind, settings) {
        return kind === '2d' ? getContext.call(this, kind, settings) : null;
      };
    }`),
  );
  // `enterRoom` would wait for the label of a room that does not open here.
  await firstScreen(page);
  await arcadeIsHere(page);
  await page.getByRole('button', { name: 'ENTER THE ARCADE' }).tap();
  await shows('#dispatch.show', 'The arcade needs 3D graphics');
  await shows('#screen-worldmap.active');
  await page.waitForFunction('window.Avatar3D');
  // From here on console errors fail the test too, through the check after it. Those from the
  // start without WebGL do not count.
  page.on('console', message => message.type() === 'error' && errors.push(message.text()));
  await page.evaluate("showScreen('welcome')");
  await shows('.is-2d-fallback .welcome-walker-img');
});
