/*
 * Plays the 3D kingdom in a browser and checks that building, demolishing, quests and sums leave
 * the right coins, messages and save, often by reloading the page and looking again. A test begins
 * with `visit` or `visitMeadow`, which fill the store of a new device, open the page and set the
 * shared `page` and `errors`. The other helpers read these two, so the tests have to run one after
 * another. Real taps are mixed with calls to globals of the page such as `__adv`, which set up a
 * scene or read its numbers. After each test, an uncaught error in the page fails it.
 */
import type { Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import { LOCAL_APP_SECRET } from '../../src/platform/local-secret';
import type { WorldPoint } from '../../src/world3d/engine/world-layout';
import {
  ADVENTURE,
  heroArrived,
  hurry,
  readAnswer,
  tapAnswer,
  tapGround,
  textOf,
} from './adventure-player';
import { atRest, handRests, TestGame, tapTwice } from './game';
import { framesPass } from './world3d';

const SAVE_KEY = 'zq_adv_save_v2';
/** Each frame is a sixtieth of a second: in the long frames of a busy machine he slips through walls. */
const EVEN_FRAMES = `{
  let now = performance.now();
  performance.now = () => now;
  const frame = () => { now += 1000 / 60; requestAnimationFrame(frame); };
  frame();
}`;
/**
 * Looks once a frame and keeps the text of each toast and tiding, so a test can still ask for one
 * that has long gone. The set is lost at a reload.
 */
const NOTE_MESSAGES = `{
  window.told = new Set();
  const look = () => {
    for (const { innerText } of document.querySelectorAll('#room-pop, .tidings > *')) told.add(innerText);
    requestAnimationFrame(look);
  };
  look();
}`;
/** Open meadow, where nothing is scattered. */
const MEADOW = { x: 1, z: 61 };
const PATIENT = { timeout: 15_000 };

let game: TestGame;
let page: Page;
let errors: string[];
beforeAll(async () => {
  game = await TestGame.start();
});
// The device is closed first, so that it does not stay open when the check for errors fails.
afterEach(async () => {
  await page.context().close();
  expect(errors).toEqual([]);
});
afterAll(() => game.close());

const welcomed = () => page.waitForFunction('window.__adv?.cam().target.z > 50');
const econ = () => page.evaluate<Record<string, number>>('__adv.econ()');
const pool = () => page.evaluate(() => Number(localStorage.getItem('zq_shared_coins')));

/**
 * Later entries win: `more` can replace the 900 coins, as the test with the mine does with 1000.
 * `script` runs before the page's own scripts, early enough to change the timers they will use.
 */
async function visit(save: string, more: Record<string, string> = {}, script = ''): Promise<void> {
  const store = {
    ...ADVENTURE.store,
    zq_coach_v1: '1',
    zq_shared_coins: '900',
    [SAVE_KEY]: save,
    ...more,
  };
  const device = await game.device({ ...ADVENTURE, store, spareShaders: true });
  await device.addInitScript(script);
  page = await device.newPage();
  await page.goto(`${game.address}/play/${ADVENTURE.page}${ADVENTURE.query}`);
  errors = [];
  page.on('pageerror', error => errors.push(error.message));
  await page.evaluate(NOTE_MESSAGES);
  await heroArrived(page);
}

/**
 * The hero starts 6 off in both directions, at 7, 67, and leaves the spot itself free. The camera
 * is fixed only after the welcome, so that screen points such as 195, 350 meet known ground.
 */
async function visitMeadow(buildings: object[], more?: Record<string, string>): Promise<void> {
  await visit(
    JSON.stringify({ v: 2, hero: { x: MEADOW.x + 6, z: MEADOW.z + 6 }, buildings }),
    more,
  );
  await welcomed();
  await page.evaluate(`__adv.freezeCam(), __adv.setCam(${MEADOW.x}, ${MEADOW.z}, 16)`);
}

const tap = async (point: WorldPoint) => expect(await tapGround(page, point)).toBe(true);

async function pick(id: string): Promise<void> {
  await page.tap('#bld-btn');
  await page.tap(`.bld-card[data-id=${id}]`);
  await page.getByText(/Tap ✓ to build|already here/).waitFor();
}

test('what is paid for is kept though the page is left while it rises, and earns after the reload', async () => {
  await visitMeadow([]);
  await pick('windmill');
  await page.touchscreen.tap(195, 350);
  await page.tap('#bld-rot');
  await page.tap('#bld-ok');
  expect(await econ()).toMatchObject({ placed: 1, maxGold: 1300, goldPerMin: 18 });

  await pick('oak_rampart');
  // From -11 to 9 are 20 units, a piece stands every 2, and both ends count: 20 / 2 + 1 = 11. At
  // 120 each that makes the 1320 of the hint. The purse pays for five of them, and less than 120
  // is left.
  await page.evaluate('__wall.setAnchor(-11, 75), __wall.lineTo(9, 75)');
  expect(await textOf(page, 'hint')).toContain('11 segments · 1320');
  await page.tap('#bld-ok');
  expect(await textOf(page, 'room-pop')).toBe(
    '🔨 Raising 5 wall segments…\n🪙 Out of gold after 5 segments',
  );
  expect(await pool()).toBeLessThan(120);

  await page.reload();
  await welcomed();
  expect(await econ()).toMatchObject({ placed: 6, maxGold: 2800, goldPerMin: 18, producers: 1 });
  expect(await page.evaluate('__upgrades.list[0].ry')).toBe(1.571);
  // An end piece has one neighbour and so one bit, 2 or 8. The three between them have both, 2 + 8
  // = 10.
  expect(await page.evaluate('Object.values(__adv.wallTiles()).map(tile => tile.mask)')).toEqual([
    2, 10, 10, 10, 8,
  ]);
});

test('a quest’s building and its reward stay, though its model never comes and the game is closed at once', async () => {
  const RES = { wood: 20, food: 9, know: 3 };
  await visit(JSON.stringify({ v: 2, questIdx: 4, RES, hero: MEADOW }));
  await welcomed();
  await page.getByText('Tap the ground to place it').waitFor();
  // The route outlives the reload, so the model is missing then too. What is found afterwards must
  // come from what `build()` had already saved.
  await page.route('**/temple_ancestors_opt.glb*', route => route.abort());
  await page.evaluate('__adv.build()');
  await page.reload();
  await welcomed();
  expect(await textOf(page, 'qc-heart')).toContain('0 raised');
  // Of 20 wood 4 are left, so 16 were paid, and knowledge has gone from 3 to 11. A second payment
  // or reward after the reload would show here.
  expect(await page.evaluate('[__enterables(), __adv.RES.wood, __adv.RES.knowledge]')).toEqual([
    1, 4, 11,
  ]);
  // No bare doorway waits for it.
  expect(await page.evaluate('__occlSrc()[0].children.length')).toBe(0);
});

test('a site becomes a house, which a right answer inside wakes while its twin sleeps on', async () => {
  await visitMeadow([{ id: 'cottage', x: -21, z: 61 }]);
  await pick('cottage');
  await hurry(page);
  await page.evaluate(`__adv.placeAt(${MEADOW.x}, ${MEADOW.z})`);
  await page.waitForFunction('__upgrades.list.length === 2', null, { timeout: 60_000 });
  // Reads the red of the first toon mesh in each house: 0.55 while it sleeps, 1 once awake. The
  // order is that of the list, with the saved twin first and the new house second.
  const brightness = `__upgrades.list.map(({ group }) => 
    group.getObjectsByProperty('isMesh', true).find(mesh => mesh.material.isMeshToonMaterial).material.color.r)`;
  await expect.poll(() => page.evaluate(brightness), PATIENT).toEqual([0.55, 0.55]);

  await page.evaluate(`__adv.ctxProbe(${MEADOW.x}, ${MEADOW.z + 4.5})`);
  expect(await textOf(page, 'btn-act')).toContain('ENTER');
  await page.tap('#btn-act');
  // With the clock hurried, the next toast can take this one's place between two looks.
  await page.evaluate(`{
    const toast = document.getElementById('room-pop');
    window.toasts = [];
    new MutationObserver(changes => toasts.push(...changes.map(({ addedNodes }) => addedNodes[0]?.data)))
      .observe(toast, { childList: true });
  }`);
  await tapAnswer(page, await readAnswer(page));
  await expect.poll(() => page.evaluate('toasts')).toContain('📜 Memory 1 / 14 recovered');
  expect(await page.evaluate(brightness)).toEqual([0.55, 1]);

  await page.tap('#bld-btn');
  await page.evaluate('__adv.challenge("wood")');
  expect(await page.getAttribute('#bld-palette', 'hidden')).not.toBeNull();
});

test('a tap opens a building without buying anything; torn down, it pays back half and earns no more', async () => {
  await visitMeadow([{ id: 'gold_mine', ...MEADOW, level: 3 }], { zq_shared_coins: '1000' });
  expect(await page.evaluate('__upgrades.states()')).toMatchObject([{ prod: 66, marker: true }]);
  await page.evaluate('__adv.gold(1300), __adv.setCam(-12, 48, 12)');
  await page.tap('#bld-btn');
  // The finger comes down where the panel's button is about to appear.
  await page.addStyleTag({ content: '.hud { display: none !important }' });
  await page.touchscreen.tap(195, 795);
  await page.getByText('Level 3').waitFor();
  expect(await page.getAttribute('#bld-palette', 'hidden')).not.toBeNull();
  // The tap that opened the panel must not press the button that appears under the finger; an
  // upgrade would have left less than 1300.
  expect(await pool()).toBe(1300);
  await handRests(page);
  await page.getByText('UPGRADE').click();
  await page.getByText('+84 Gold / min').waitFor();
  // He jumps, and buys nothing more.
  await page.keyboard.press(' ');
  await page.keyboard.press(' ');
  // A clicked button keeps the focus, and a space would press it again. Level 4, one above the
  // saved 3, shows that both spaces went elsewhere.
  expect(await page.evaluate('__upgrades.list[0].level')).toBe(4);
  await handRests(page);
  await page.getByText('UPGRADE').tap();
  await page.getByText('TREASURY DEPLETED').waitFor();

  await page.keyboard.press('x');
  // There is room for the refund only as long as the mine stands.
  await page.evaluate(`__adv.gold(1000), __adv.setCam(${MEADOW.x}, ${MEADOW.z})`);
  await tap(MEADOW);
  expect(await textOf(page, 'room-pop')).toBe('🔨 Demolished — +125 🪙 back');
  expect(await econ()).toMatchObject({ placed: 0, maxGold: 1000, goldPerMin: 0, producers: 0 });
  expect(await page.evaluate('[__enterables(), __adv.deposits()]')).toEqual([
    0,
    expect.arrayContaining([{ kind: 'gold', ...MEADOW, occupied: false }]),
  ]);
});

test('who returns is told nothing of a new game, and gets out of her own ring of walls', async () => {
  const walls = [-1, 0, 1].flatMap(x => [29, 30, 31].map(z => [x, z]));
  // Of the nine tiles, index 4 is `[0, 30]`. A tile is two units wide, so that is the point 0, 60,
  // where the hero stands with eight pieces around her.
  walls.splice(4, 1);
  const save = { v: 2, questIdx: 1, hero: { x: 0, z: 60 }, walls };
  await visit(JSON.stringify(save), { zq_sector_unlocked: '2' });
  await welcomed();
  const told = await page.evaluate<string>('[...told].join()');
  expect(told).toContain('1/5 restored');
  expect(told).not.toMatch(/0\/5|The Murk drained|mountain pass/);

  await page.evaluate(EVEN_FRAMES);
  const farthestFromMiddle = () =>
    page.evaluate<number>(
      '(({ x, z }) => Math.max(Math.abs(x), Math.abs(z - 60)))(__adv.cam().hero)',
    );
  // With even frames of a sixtieth of a second, 150 of them give the hero 2.5 seconds to walk,
  // however slow the machine is.
  const sendTo = async (x: number, z: number) => {
    await tap({ x, z });
    await framesPass(page, 150);
  };
  await sendTo(4, 60);
  await sendTo(0, 56);
  await sendTo(-3, 62);
  expect(await farthestFromMiddle()).toBeLessThan(2);
  await page.tap('#demo-btn');
  await tap({ x: 2, z: 60 });
  // Half of the 120 a piece costs is 60, and 900 + 60 = 960.
  expect([await textOf(page, 'room-pop'), await pool()]).toEqual([
    '🔨 Demolished — +60 🪙 back',
    960,
  ]);
  await sendTo(5, 60);
  expect(await farthestFromMiddle()).toBeGreaterThan(3);

  // The gap takes a piece again.
  await pick('oak_rampart');
  // The second call meets the piece the first has just set and must cost nothing: 960 - 120 = 840,
  // not 720. The ring then has its eight pieces again.
  await page.evaluate('__adv.placeAt(2, 60), __adv.placeAt(2, 60)');
  expect(await pool()).toBe(840);
  await page.reload();
  await welcomed();
  expect(await page.evaluate('Object.keys(__adv.wallTiles()).length')).toBe(8);
});

test('a quest that waits for its site leaves the taps to who places a house or tears one down', async () => {
  const cottage = { id: 'cottage', x: MEADOW.x - 22, z: MEADOW.z };
  const RES = { wood: 10, food: 6 };
  await visit(JSON.stringify({ v: 2, RES, hero: MEADOW, buildings: [cottage] }));
  await welcomed();
  await page.getByText('Tap the ground to place it').waitFor();
  await page.evaluate('__adv.freezeCam()');
  await pick('cottage');
  // The middle of the screen, which the rising camera keeps over free ground.
  await page.touchscreen.tap(195, 422);
  await page.tap('#bld-ok');
  expect(await econ()).toMatchObject({ placed: 2 });

  await page.keyboard.press('x');
  await page.evaluate(`__adv.setCam(${cottage.x}, ${cottage.z}, 16)`);
  await tap(cottage);
  expect(await textOf(page, 'room-pop')).toContain('Demolished');
  expect(await textOf(page, 'qc-now')).toContain('Tap the ground to place it');
  await page.keyboard.press('x');
  await handRests(page);
  // With the demolition mode switched off, the taps belong to the quest again. The rest before
  // them keeps the earlier tap at this place from counting as the first half of the double tap.
  await tapGround(page, cottage, (x, y) => tapTwice(page, x, y));
  expect(await textOf(page, 'qc-now')).toContain('Tap the glowing circle');
});

test('who touches her kingdom before it is back has it back at once, and builds on no saved house', async () => {
  const cottage = { id: 'cottage', ...MEADOW, level: 5 };
  // On a slow device, the late part of the start leaves time for much.
  const slowDown = `{
    const later = setTimeout;
    setTimeout = (step, ms, ...values) => later(step, ms > 2000 ? 20 * ms : ms, ...values);
  }`;
  // Uses `visit` and not `visitMeadow`, which would wait for the welcome. Delays above two seconds
  // are stretched twentyfold, 2.5 seconds to 50, so the touch in `pick` comes well before that
  // late part.
  await visit(JSON.stringify({ v: 2, RES: { wood: 5 }, buildings: [cottage] }), {}, slowDown);
  await pick('cottage');
  await page.evaluate(`__adv.placeAt(${MEADOW.x}, ${MEADOW.z}), __adv.grant(2)`);
  expect(await econ()).toMatchObject({ placed: 1 });
  // The level is the saved one, and 5 + 2 = 7 shows that the grant was added to the saved wood. A
  // kingdom restored after the grant would have set it back to 5.
  expect(await page.evaluate('[__upgrades.list[0].level, __adv.RES.wood]')).toEqual([5, 7]);
});

test('while a mine is placed, stick and map lead to the gold, and nothing is built out of sight', async () => {
  await visitMeadow([]);
  await page.tap('#bld-btn');
  await page.tap('.bld-card[data-id=gold_mine]');
  await page.getByText('Move onto a gold deposit').waitFor();
  const { target, hero } = await page.evaluate<Record<string, WorldPoint>>('__adv.cam()');
  const stick = await atRest(page.locator('#joy'));
  await page.mouse.move(...stick.middle);
  await page.mouse.down();
  await page.mouse.move(stick.middle[0], stick.y);
  await page.waitForFunction(`__adv.cam().target.z < ${target.z - 20}`);
  await page.mouse.up();

  const map = page.locator('#adv-mini-c');
  const size = (await atRest(map)).width;
  const gold = await page.evaluate<WorldPoint>(
    '__adv.deposits().find(({ kind }) => kind === "gold")',
  );
  // The map shows the world from -100 to 100 across its width: 0 falls on the middle, and 50 on
  // three quarters, 50 / 200 + 0.5 = 0.75.
  const onMap = (at: number) => (at / 200 + 0.5) * size;
  await map.tap({ position: { x: onMap(gold.x), y: onMap(gold.z) } });
  // After the leap on the map the first ✓ builds nothing and leads to the prompt for the mine.
  // Only the second one builds.
  await page.tap('#bld-ok');
  await page.getByText('Tap ✓ to build 💰 Gold Mine').waitFor();
  expect(await econ()).toMatchObject({ placed: 0 });
  await page.tap('#bld-ok');
  expect(await econ()).toMatchObject({ placed: 1 });
  expect(await page.evaluate('__adv.cam().hero')).toEqual(hero);
});

test('an anomaly is driven off with the weakest pair of the cloud save, which learns of it; then the mind rests', async () => {
  const [sync, secret] = [`${game.address}/api/sync.php`, LOCAL_APP_SECRET];
  // Serves twice: as the save that is sent, and as the pattern the server's copy must still match
  // at the end, when only the pair may differ.
  const saveWith = (pair: object) => ({
    state: { name: 'Ada', money: 31, cognitiveWeaknesses: { '0.45+0.67': pair } },
    mastery: { '6x7': 3 },
  });
  const saved = saveWith({ failCount: 2, n: 2 });
  await fetch(sync, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', 'X-App-Secret': secret },
    body: JSON.stringify({ user_key: 'adas-phone', name: 'Ada', ...saved }),
  });
  await visitMeadow([], { zq_user_key: 'adas-phone' });
  await page.evaluate(`__threat.spawnAt(${MEADOW.x}, ${MEADOW.z}, ${MEADOW.x}, ${MEADOW.z})`);
  // Whether it asks the weakest pair is left to chance.
  await page.evaluate('Math.random = () => 0.9');
  await tap(MEADOW);
  expect(await page.evaluate('[Engine3D.paused, __ltr.state.answer]')).toEqual([true, '']);
  expect(await textOf(page, 'ltr-prob')).toMatch(/^\d\d \+ \d\d$/);
  await page.tap('#ltr-x');
  expect(await page.evaluate('Engine3D.paused')).toBe(false);

  // Tapped while the hero swings at a bush, it takes the bush's turn.
  const swing = `{
    const { x, z } = __adv.nodes.find(({ ready, kind }) => ready && kind === 'food').g.position;
    __adv.ctxProbe(x + 2, z), __adv.ctxAct();
  }`;
  // Swing and anomaly follow each other in one script, with no frame between them. The second of
  // waiting gives the bush time to open its sum as well, if it wrongly still did.
  await page.evaluate(`${swing} __threat.deflect(__threat.list[0]);
    new Promise(done => setTimeout(done, 1000))`);
  const sums = () => page.locator('#advq.open, #ltrq.open').evaluateAll(all => all.map(e => e.id));
  expect(await sums()).toEqual(['ltrq']);
  await page.tap('#ltr-x');
  await page.evaluate(swing);
  await expect.poll(sums, PATIENT).toEqual(['advq']);
  await tapAnswer(page, await readAnswer(page));
  await page.evaluate('__adv.gold(900)');

  await page.evaluate('Math.random = () => 0.1');
  await tap(MEADOW);
  expect(await textOf(page, 'ltr-prob')).toBe('0.45 + 0.67');
  // 0.45 + 0.67 is 1.12, so 1.13 is a wrong answer. The last key takes the 3 away again, and the 2
  // typed on the keyboard makes it right.
  for (const key of '1.13✓⌫') await page.locator('#ltr-pad button', { hasText: key }).tap();
  await page.getByText('FOCUS ALIGNMENT').waitFor();
  await page.keyboard.type('2\n');
  expect(await pool()).toBe(950);
  await page.getByText('AETHER STABILIZATION').waitFor();
  // The wrong and the right answer each count once, which takes `n` from 2 to 4. A further sum is
  // refused with `breather`, and the world is no longer paused.
  expect(
    await page.evaluate(
      '[Engine3D.paused, __ltr.show(1, 2), SRS.cognitiveWeaknesses["0.45+0.67"].n]',
    ),
  ).toEqual([false, 'breather', 4]);
  // Polled, since the page sends in its own time. The name, the 31 coins and the mastery must be
  // as they were, although the purse here has won 50.
  await expect
    .poll(async () => (await fetch(`${sync}?key=adas-phone&secret=${secret}`)).json(), PATIENT)
    .toMatchObject(saveWith({ n: 4 }));

  // With room for five coins, the prize for a quick answer says five.
  const learned = await page.evaluate(`{
    // A crystal may have lain in the hero's way.
    const before = __adv.RES.knowledge;
    __adv.gold(995), Cognitive._resetBreather(), __ltr.show(47, 38), [...'85✓'].forEach(__ltr.key);
    __adv.RES.knowledge - before;
  }`);
  // The purse was at 995 and holds 1000, so the prize is cut to 5 and the message names what was
  // really paid. Knowledge has no such limit here and comes in full.
  expect(await textOf(page, 'strategic-insight')).toContain('+5 🪙\u00a0+10 ✦ Knowledge');
  expect([await pool(), learned]).toEqual([1000, 10]);
});

test('an unreadable save is put aside and the world is playable; a worker’s pack is paid for an answer', async () => {
  await visit('{"v":2,"buildings":[');
  expect(await page.evaluate(() => localStorage.getItem('zq_adv_save_damaged'))).toBe(
    '{"v":2,"buildings":[',
  );

  await page.evaluate(
    '__workers.fill(0), __adv.freezeCam(), __adv.setCam(__workers.list[0].x, __workers.list[0].z)',
  );
  await page.locator('.worker-badge').first().tap();
  // There is a way out for who cannot answer yet.
  await page.tap('#btn-study', { trial: true });
  await tapAnswer(page, await readAnswer(page));
  await expect.poll(pool).toBe(910);

  // Leaving the page is a moment at which a game may save. After the wipe, that event must not
  // bring the save back.
  await page.evaluate('__wipeSave(), dispatchEvent(new Event("pagehide"))');
  expect(await page.evaluate(key => localStorage.getItem(key), SAVE_KEY)).toBeNull();
});
