/*
 * Drives the 3D world in a browser and judges it from outside, by hero position, camera, pixels,
 * sound and notices. One `TestGame` serves all tests, while `open` gives each a fresh device, page
 * and error list. A test must therefore go through `open`, directly or by way of
 * `standOnTheBeach`, before it uses `page`. Steps wait on the game's own state instead of on a
 * clock, and after each test the list of faults has to be empty.
 */
import type { Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import { PLAYERS } from '../../tools/look/players';
import { firstScreen, TestGame, type Visit } from './game';
import { paintCount } from './paint';
import { framesPass, heroArrives, heroSpot, WORLD } from './world3d';

/**
 * Taps and drags below are pixels of this view, so another size would send them to other spots on
 * the ground.
 */
const SIZE = { width: 390, height: 720 };
/** Open sand, where no tree or deposit that chance has scattered can take a tap. */
const BEACH = '-46, -60';

let game: TestGame;
let page: Page;
let errors: string[];

beforeAll(async () => {
  game = await TestGame.start();
});
afterEach(async () => {
  // Closing comes first, so that a failed check of the errors leaves no context open.
  await page.context().close();
  expect(errors).toEqual([]);
});
afterAll(() => game.close());

async function open(visit: Visit, prepare?: (page: Page) => Promise<unknown>): Promise<void> {
  // A visit may bring its own `size`, since its keys are spread last.
  page = await (await game.device({ size: SIZE, ...visit })).newPage();
  errors = [];
  page.on('pageerror', error => errors.push(error.message));
  // Only the world's own prefixes and shader errors count. The browser also logs downloads that
  // fail, and some tests here make them fail on purpose.
  page.on(
    'console',
    message =>
      /^\[(Frame|ECS|World)\]|Shader Error/.test(message.text()) && errors.push(message.text()),
  );
  // Routes and init scripts act only on what loads after them, so they have to be in place before
  // `goto`.
  await prepare?.(page);
  await page.goto(`${game.address}/play/${visit.page ?? ''}${visit.query ?? ''}`);
}

async function standOnTheBeach(visit: Visit = {}): Promise<void> {
  await open({ ...WORLD, ...visit });
  await heroArrives(page);
  // `BEACH` is pasted in as two arguments, x and z. The 12 is the zoom from which the pinch and
  // the wheel start below.
  await page.evaluate(`__adv.ctxProbe(${BEACH}), __adv.setCam(${BEACH}, 12)`);
}

/** Waits until something holds of `hero` and `camera`. */
const until = (condition: string) =>
  page.waitForFunction(`(({ hero, camera }) => ${condition})(__ZQ_GET_STATE())`);

/**
 * Gives a point in the view, as touch events need it. An element that is not visible has no box,
 * and the error then names its selector.
 */
async function middleOf(selector: string) {
  const box = await page.locator(selector).boundingBox();
  if (!box) throw new Error(`${selector} is not on the screen`);
  return { x: box.x + box.width / 2, y: box.y + box.height / 2 };
}

test('fingers walk the hero by tap and stick, make him jump, and pinch the map', async () => {
  await standOnTheBeach({ touch: true });
  // Playwright's touchscreen can only tap; holding, sliding and using two fingers takes raw events
  // of the DevTools protocol, which ties this test to Chromium.
  const screen = await page.context().newCDPSession(page);
  // Each event lists the fingers that are on the glass, so `touchEnd` without points lifts them
  // all.
  const touch = (
    type: 'touchStart' | 'touchMove' | 'touchEnd',
    ...touchPoints: { x: number; y: number }[]
  ) => screen.send('Input.dispatchTouchEvent', { type, touchPoints });

  // From this camera the tap meets the ground at (-45, -57), about 3.2 units from where he stands.
  await page.touchscreen.tap(150, 400);
  await until('Math.hypot(hero.x + 45, hero.z + 57) < 0.07');
  // One digit means a difference below 0.05: he stands on the ground, neither sunk nor floating.
  expect((await heroSpot(page)).y).toBeCloseTo(await page.evaluate('__terrainH(-45, -57)'), 1);

  // Down and to the left on the screen is along the shore. The other thumb jumps meanwhile.
  const stick = await middleOf('#joy');
  const thumb = { x: stick.x - 30, y: stick.y + 30 };
  await touch('touchStart', stick);
  await touch('touchMove', thumb);
  await until('hero.z > -55 && __animDbg().running');
  // The wait starts together with the press, because a jump may be over before a later wait looks.
  // The first thumb is listed again, as it still holds the stick.
  await Promise.all([
    until('hero.y > 0.3'),
    touch('touchStart', thumb, await middleOf('#btn-jump')),
  ]);
  await touch('touchEnd');
  await until('hero.y <= 0');
  const resting = await heroSpot(page);
  // Within 0.5 of the x he had before: the stick moved him along z alone.
  expect(resting.x).toBeCloseTo(-45, 0);

  // The fingers go from 100 to 150 pixels apart, so the zoom falls from 12 to 12 × 100 / 150 = 8.
  await touch('touchStart', { x: 150, y: 380 }, { x: 250, y: 380 });
  await touch('touchMove', { x: 125, y: 380 }, { x: 275, y: 380 });
  await until('camera.zoom === 8');
  await touch('touchEnd');
  // A pinch mistaken for a tap would set him walking, and ten frames give that time to show.
  await framesPass(page, 10);
  expect(await heroSpot(page)).toMatchObject({ x: resting.x, z: resting.z });

  // On a panel the same fingers neither enlarge the page nor leaf back out of the game.
  await page.tap('#sound-btn');
  const { x, y } = await middleOf('#sound-panel');
  // The gap grows from 40 to 100 and then 180 pixels, which would enlarge a page that let the
  // browser have the gesture.
  await touch('touchStart', { x, y: y - 20 }, { x, y: y + 20 });
  for (const gap of [50, 90]) await touch('touchMove', { x, y: y - gap }, { x, y: y + gap });
  await touch('touchEnd');
  // A swipe of 300 pixels to the right. Had it led back in the history, `__cam` would be gone.
  await touch('touchStart', { x: x - 60, y });
  for (const way of [40, 140, 240]) await touch('touchMove', { x: x + way, y });
  await touch('touchEnd');
  await framesPass(page, 30);
  expect(await page.evaluate('[visualViewport.scale, typeof __cam]')).toEqual([1, 'object']);
});

test('keys and mouse walk, turn, drag and zoom, through all three cameras', async () => {
  await standOnTheBeach();
  await page.mouse.move(200, 380);
  await page.mouse.down();
  await page.mouse.move(260, 380, { steps: 3 });
  await page.mouse.up();
  await page.mouse.click(100, 400, { button: 'right' });
  await page.mouse.wheel(0, 250);
  // Dragging to the right pulls the land along, so the camera's target moves to a smaller x. The
  // hero must not take the drag or the clicks for an order to walk.
  await until('camera.zoom === 15 && camera.target.x < -47');
  expect(await heroSpot(page)).toMatchObject({ x: -46, z: -60 });

  await page.keyboard.press('Tab');
  await until('camera.zoom === 22');
  await page.keyboard.press('v');
  expect(await page.locator('#view-btn').textContent()).toBe('🧍 3rd-person');
  expect(await page.evaluate('__cam.mode')).toBe('micro');

  await page.keyboard.down('w');
  await until('hero.z > -58 && hero.x === -46');
  // The key is never released here. A window that loses focus hears no keyup, so the blur alone
  // has to stop him.
  await page.evaluate('dispatchEvent(new Event("blur"))');
  const stopped = await heroSpot(page);
  await page.keyboard.press('f');
  expect(await page.locator('#room-pop').textContent()).toBe('👁 First-person');
  await page.keyboard.press('f');
  await page.keyboard.press('q');
  await until('Math.abs(camera.position.x - camera.target.x) < 0.5');
  // Compared exactly, so he may not have crept on through the changes of camera.
  expect(await heroSpot(page)).toEqual(stopped);
});

test('the world is painted, and neither draws nor sounds behind the main view', async () => {
  // A short clip stands in for the long loops.
  await open({ player: PLAYERS.middle, store: WORLD.store, sparePaint: true }, page =>
    page.route(/score_adventure|ambient_meadow/, route =>
      route.fulfill({ path: 'public/audio/empire_open.mp3' }),
    ),
  );
  await firstScreen(page);
  await page.locator('#nav-empire').click();
  await page.frameLocator('#empire3d-frame').locator('#sound-btn').click();
  const world = page.frame({ url: /prototype_3d_empire/ });
  if (!world) throw new Error('The Empire tab has opened no world');
  await heroArrives(world);
  await world.getByRole('switch', { name: 'Effects' }).click();
  // Switched off inside the frame but read from the outer page: both use the same `localStorage`.
  expect(await page.evaluate('JSON.parse(localStorage.zq_snd_v1).sfx')).toBe(false);

  // Paints and copies within one script, as a WebGL canvas may be emptied once its frame is shown.
  // Of every four bytes the second is green, with red before and blue after it; 0.3 of the 400
  // pixels means more than 120 greenish ones.
  const greenShare = await world.evaluate(`(() => {
    __paint.wanted = true;
    __dbg.frame();
    const pen = new OffscreenCanvas(20, 20).getContext('2d');
    pen.drawImage(c, 0, 0, 20, 20);
    const { data } = pen.getImageData(0, 0, 20, 20);
    return data.filter((green, i) => i % 4 === 1 && green > data[i - 1] && green > data[i + 1]).length / 400;
  })()`);
  expect(greenShare).toBeGreaterThan(0.3);

  // Both loops must be heard first, or finding them paused later would prove nothing.
  expect(await world.evaluate('[bgm.paused, amb.paused]')).toEqual([false, false]);
  await world.locator('#btn-study').click();
  const { calls } = await paintCount(world);
  // Counted on the outer page, since a hidden frame may be given no animation frames.
  await framesPass(page, 30);
  expect((await paintCount(world)).calls).toBe(calls);
  expect(await world.evaluate('[bgm.paused, amb.paused]')).toEqual([true, true]);

  // Each poll asks for the tab again and then reads the flag, so an early request that is ignored
  // does no harm.
  await expect.poll(() => page.evaluate('ruvNav("empire"), _e3dActive')).toBe(true);
  await world.waitForFunction(`__paint.calls > ${calls} && !bgm.paused`);
  // Its one real picture is painted without a graphics chip.
}, 120_000);

test('a phone says that the hero is late, and he is fetched again', async () => {
  // The first three requests for the model are cut off and the fourth goes through.
  let failures = 3;
  await open({ ...WORLD, spareShaders: true }, page =>
    page.route('**/hero_v2.glb*', route => (failures-- > 0 ? route.abort() : route.continue())),
  );
  await page.getByText('Your hero is not here yet').waitFor();
  await page.waitForFunction('window.__save');
  // Saving has to work while he is absent, and must write a proper place for him.
  const saved = await page.evaluate('__save(), JSON.parse(localStorage.zq_adv_save_v2).hero');
  expect(saved).toEqual({ x: -4, z: 9 });
  await heroArrives(page);
  expect(await page.locator('#no-hero').isVisible()).toBe(false);
});

test('with every other model, picture and list broken the hero still walks', async () => {
  // The lookahead spares the index and the hero. Everything else arrives with status 200 and a
  // useless body, so it fails when it is read, not when it is fetched.
  await open(WORLD, page =>
    page.route(/prototype_3d_empire\/(?!index|characters\/hero_v2)/, route =>
      route.fulfill({ body: 'broken' }),
    ),
  );
  await heroArrives(page);
  await page.keyboard.down('a');
  await until('hero.x < -6');

  // The extension is kept on `window`, because a lost context no longer hands it out and
  // `restoreContext` needs it.
  await page.evaluate(
    'window.loss = c.getContext("webgl2").getExtension("WEBGL_lose_context"), loss.loseContext()',
  );
  await page.getByText('has lost its picture').waitFor();
  await page.evaluate('loss.restoreContext()');
  await page.locator('#no-world').waitFor({ state: 'hidden' });
});

test('a device without WebGL is told so without a film behind the words, and Study leads back', async () => {
  // The empty store drops `hasSeenIntro`, so the film would be due here.
  await open({ ...WORLD, player: PLAYERS.middle, store: {} }, page =>
    page.addInitScript(`{
      const { getContext } = HTMLCanvasElement.prototype;
      HTMLCanvasElement.prototype.getContext = function (kind, ...rest) {
        return kind.includes('webgl') ? null : getContext.call(this, kind, ...rest);
      };
    }`),
  );
  await page.getByText('This device cannot show the 3D kingdom').waitFor();
  expect(await page.evaluate('introvid.paused')).toBe(true);
  await page.locator('#no-world').getByRole('button', { name: 'Study' }).click();
  await firstScreen(page);
  // The player's money shows that the way back leads to the same saved game.
  expect(await page.evaluate('state.money')).toBe(PLAYERS.middle.state.money);
});
