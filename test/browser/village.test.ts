/*
 * Plays the 3D village in a browser: the tale from gate to gate, the rooms of the buildings,
 * building a house, and the village inside the main view. It also checks that village and
 * adventure do not fetch each other's files and that both pay into one pool of coins. The function
 * open sets page, errors and asked anew for a test, and the closing step after each test fails it
 * if an error was noted. Where things lie and what a story's answer is comes from the village
 * player, while the pool is read straight from localStorage.
 */
import type { Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import { textOf } from './adventure-player';
import { TestGame, type Visit } from './game';
import {
  answerTo,
  findAndTap,
  PLACES,
  ROAD,
  solveOnPage,
  tapPlace,
  tapRoomKeys,
  VILLAGE,
  villageStands,
} from './village-player';
import { WORLD } from './world3d';

/**
 * The key also serves as a property name on localStorage, so it has to stay a valid identifier.
 */
const POOL = 'zq_shared_coins';
/** The tale's test finds a broken shader; the others need not look again. */
const QUICK_VILLAGE = { ...VILLAGE, spareShaders: true };

let game: TestGame;
let page: Page;
let errors: string[];
let asked: string[];

beforeAll(async () => {
  game = await TestGame.start();
});
// This runs after each test, so one that opens its page without open must set errors itself.
afterEach(async () => {
  await page.context().close();
  expect(errors).toEqual([]);
});
afterAll(() => game.close());

async function open(visit: Visit, missing?: RegExp): Promise<void> {
  page = await (await game.device(visit)).newPage();
  // Both lists are emptied before the listeners are set and the page is opened, so they hold what
  // belongs to this visit alone.
  [errors, asked] = [[], []];
  page.on('request', request => asked.push(request.url()));
  page.on('pageerror', error => errors.push(error.message));
  page.on('console', message => {
    // Some faults reach only the console. Of its messages, those with one of these marks count as
    // errors and the rest are ignored.
    if (/^\[(Frame|Models|World)\]|Shader Error/.test(message.text())) errors.push(message.text());
  });
  if (missing) await page.route(missing, route => route.abort());
  await page.goto(`${game.address}/play/${visit.page}${visit.query}`);
  await villageStands(page);
}

const count = async (id: string) => Number(await textOf(page, id));
/**
 * The store holds text, so the result is compared with '5350' and not with 5350.
 */
const pool = () => page.evaluate(`localStorage.${POOL}`);
const shut = (id: string) => page.locator(id).waitFor({ state: 'hidden' });
const isOpen = (id: string) => page.locator(`${id}.open`).count();
/**
 * The message is emptied when the next problem is up, and an empty element is not visible, so the
 * wait is for attached.
 */
const nextProblem = () => page.locator('#room-msg:empty').waitFor({ state: 'attached' });

test('the tale is played to its end on a phone, and pays on top of what the pool holds by then', async () => {
  await open({ ...VILLAGE, store: { ...VILLAGE.store, [POOL]: '5000' } });
  expect(await count('r-gold')).toBe(5000);
  expect(asked.filter(url => /start-adventure|footbridge|deer/.test(url))).toEqual([]);
  // The hero's position is kept, to compare it with where the tale leaves him.
  const home = await page.evaluate('__dbg.hero()');

  // No dragging from here on: each next stop has to be in sight by itself.
  await tapPlace(page, PLACES.portal);
  await tapPlace(page, ROAD[0]);
  // Neither an empty field, nor a word, nor the same 1 sent twice may use up the second try. After
  // all four the page still says that it is not yet right, and does not give the answer.
  await solveOnPage(page, '');
  await solveOnPage(page, 'pies');
  await solveOnPage(page, 1);
  await page.locator('#m-go').tap();
  expect(await textOf(page, 'result')).toMatch(/^❌ Not yet/);
  await solveOnPage(page, await answerTo(page, 'mq'));
  await page.locator('#qbanner', { hasText: 'Apple Tree' }).waitFor();
  await shut('#page');
  // A gate already passed must not open its page again.
  await tapPlace(page, ROAD[0]);
  expect(await isOpen('#page')).toBe(0);

  await tapPlace(page, ROAD[1]);
  await solveOnPage(page, 1);
  await solveOnPage(page, 2);
  // Two different wrong numbers do use up both tries, and now the answer is told. The sum still
  // waits to be solved.
  expect(await textOf(page, 'result')).toContain(`The answer is ${await answerTo(page, 'mq')}.`);
  // Asked again while it is opening, a gate must not be passed twice.
  await page.evaluate('__quest.open(), __quest.solve()');
  await shut('#page');

  // The main view earns coins meanwhile.
  await page.evaluate(`localStorage.${POOL} = 5300`);
  // Step 0 and step 1 stand for the third and fourth stops on the road.
  for (const [step, name] of ['The Milk River', "Baba Yaga's Hut"].entries()) {
    await tapPlace(page, ROAD[2 + step]);
    expect(await textOf(page, 'p-name')).toBe(name);
    await solveOnPage(page, await answerTo(page, 'mq'));
    await shut('#page');
  }
  // The pool was raised to 5300 from outside, and the tale adds 50 to that. Adding to the 5000
  // read at the start would have lost the 300.
  expect([await pool(), await count('r-gold'), await count('r-lvl')]).toEqual(['5350', 5350, 2]);

  await page.locator('#qe-return').tap();
  expect(await page.evaluate('__dbg.hero()')).toEqual(home);
  // Nothing of the tale may be left standing around x = 56 after the return.
  expect(await page.evaluate('__probe(56, 0, 3)')).toEqual([]);
  // A second tale has to begin at the first gate again.
  await tapPlace(page, PLACES.portal);
  expect(await textOf(page, 'qbanner')).toContain('reach the Stove');
});

test('without its models and films, every building still opens its room and pays', async () => {
  await open(QUICK_VILLAGE, /buildings\/|rooms\/|villager_warm/);
  const rooms = [
    ['market', 'Market', 'r-gold'],
    ['mine', 'Gold Mine', 'r-gold'],
    ['cottage', 'Cottage', 'r-gold'],
    ['school', 'Schoolhouse', 'r-knowledge'],
    ['farm', 'Farm', 'r-food'],
  ] as const;
  for (const [id, name, counter] of rooms) {
    const [x, z] = PLACES[id];
    // The place is tapped at a height of 1.2 instead of its own, as the models are withheld.
    await findAndTap(page, [x, z, 1.2]);
    // The view is taken while the room is open. It therefore has to differ once the map is back.
    const view = await page.evaluate('__dbg.onScreen(0, 0)');
    expect([await textOf(page, 'room-name'), await textOf(page, 'room-ans')]).toEqual([name, '?']);
    const [before, answer] = [await count(counter), await answerTo(page, 'room-scenario')];
    await tapRoomKeys(page, `${answer}✓`);
    await page.locator('#room-back').tap();
    // A right answer pays itself, but at least 4 and at most 30, plus 2. So an answer of 45 brings
    // 32, and one of 2 brings 6.
    expect(await count(counter)).toBe(before + Math.max(4, Math.min(answer, 30)) + 2);
    expect(await page.evaluate('__dbg.onScreen(0, 0)')).not.toEqual(view);
  }
  expect(await pool()).toBe(await textOf(page, 'r-gold'));
});

test('a room is finished by taps and keys, and closes itself onto the same map', async () => {
  await open(QUICK_VILLAGE);
  await page.evaluate(`__dbg.frame(14, ${PLACES.farm})`);
  // Here the view is taken before the room opens, so that the map can be found unchanged
  // afterwards.
  const view = await page.evaluate('__dbg.onScreen(0, 0)');
  await tapPlace(page, PLACES.farm);
  // Two wrong answers finish the first problem without any pay, so the food stays at 40.
  await tapRoomKeys(page, '1✓1✓');
  expect(await count('r-food')).toBe(40);
  for (let solved = 1; solved < 5; solved++) {
    await nextProblem();
    await page.keyboard.type(`${await answerTo(page, 'room-scenario')}\n`);
    // The first problem has lit a dot although it was missed, so one solved makes two dots, and
    // four solved make five.
    expect(await page.locator('#room-dots .on').count()).toBe(solved + 1);
  }
  await shut('#room');
  expect(await textOf(page, 'room-pop')).toBe('✨ FARM THRIVES!');
  expect(await page.evaluate('__dbg.onScreen(0, 0)')).toEqual(view);

  const food = await count('r-food');
  await tapPlace(page, PLACES.farm);
  // This button leads from the room to the page of the building.
  await page.locator('#room-page').tap();
  await shut('#room');
  expect(await textOf(page, 'p-prod')).toBe('Production: +1.5 🥖/s');
  const answer = await answerTo(page, 'mq');
  // After two misses the right answer is sent twice but must be paid once. This page pays the
  // answer up to 30, without the room's minimum or its extra 2.
  for (const typed of [1, 2, answer, answer]) await solveOnPage(page, typed);
  expect(await count('r-food')).toBe(food + Math.min(answer, 30));
});

test('a house is built on free ground only, and the earth before a door is for walking', async () => {
  await open(QUICK_VILLAGE);
  // Tells whether the house was built. If the controls are still there after the confirmation, the
  // ground was refused, and the attempt is called off so that the next can begin.
  const place = async (name: string, x: number, z: number) => {
    await page.locator('#bld-btn').tap();
    await page.getByRole('button', { name }).tap();
    await findAndTap(page, [x, z]);
    await page.locator('#bld-ok').tap();
    const refused = await page.locator('#bld-ctrls').isVisible();
    if (refused) await page.locator('#bld-x').tap();
    return !refused;
  };
  // The order matters: the second house has to stand before the mine beside it can be refused.
  const built = [await place('Izba', 1, 3), await place('Izba', 13, -9)];
  // A mine is so wide that it would bury the portal and the new house from beside them.
  built.push(await place('Mine', -9, 5), await place('Mine', 13, -3));
  expect(built).toEqual([false, true, false, false]);
  // Exactly one tall mesh at the spot shows that the house is there, and that no refused one was
  // left on top of it.
  const tall = await page.evaluate('__probe(13, -9, 1).filter(mesh => mesh.h > 4 && !mesh.tr)');
  expect(tall).toHaveLength(1);

  await page.locator('#btn-hero').tap();
  // The point lies before the door of the school at 1, -15. A tap there must send the hero walking
  // and not open the room.
  await findAndTap(page, [1, -9]);
  expect(await isOpen('#room')).toBe(0);
  await page.waitForFunction('__dbg.hero().z < 8');
});

test('inside the main view, the schoolhouse leads to the study screen and opens no room', async () => {
  page = await (await game.device(QUICK_VILLAGE)).newPage();
  // This test does not go through open, but the check after each test still reads errors.
  errors = [];
  const body = `<div id="empire3d-overlay"><iframe src="${VILLAGE.page}"></iframe></div>
    <script>ruvNav = tab => { document.title = tab; }</script>`;
  await page.route('**/host.html', route => route.fulfill({ contentType: 'text/html', body }));
  await page.goto(`${game.address}/play/host.html`);
  // Frame 0 is the host page itself, and frame 1 is the village within it.
  const world = page.frames()[1];
  await world.waitForFunction('window.__quest');
  await world.evaluate('__dbg.openRoom("school")');
  const shown = [await page.isVisible('iframe'), await world.locator('#room.open').count()];
  expect([await page.title(), ...shown]).toEqual(['study', false, 0]);
});

test('the village has the strike pad and the learning model, and asks for nothing of the adventure’s land', async () => {
  await open(VILLAGE);
  const names =
    'BuildingsRegistry AVATAR_TIERS __avatar SRSCloud SectorAudio Cognitive CelestialGrade';
  // The names that the window lacks are returned, so a failure says which ones.
  expect(await page.evaluate(`'${names}'.split(' ').filter(name => !window[name])`)).toEqual([]);
  await page.evaluate('__ltr.show(23, 14)');
  await page.keyboard.type('37\n');
  // The sum was shown as 23 and 14 but is kept under 14+23, with the smaller number first. The n
  // of 1 says that the typed 37 was recorded once.
  expect(await page.evaluate(`SRS.cognitiveWeaknesses['14+23'].n`)).toBe(1);
  expect(
    asked.filter(url => /start-adventure|heightmap|_deposit|ancestor_guide/.test(url)),
  ).toEqual([]);
});

test('the adventure asks for nothing of the village, and the tale pays into its treasury', async () => {
  await open({ ...WORLD, spareShaders: true });
  expect(asked.some(url => url.includes('start-adventure'))).toBe(true);
  expect(asked.filter(url => /start-village|rooms\/|merchant_lady|trees\//.test(url))).toEqual([]);

  await page.evaluate('__quest.start()');
  // Each round opens the next stop and solves it, until the tale reports that it is done. The
  // pause of 100 milliseconds leaves the world time to move on between two stops.
  await page.waitForFunction('__quest.open(), __quest.solve(), __quest.state().done', null, {
    polling: 100,
  });
  // The treasury of the running world and the shared pool have to agree, one as a number and the
  // other as text.
  expect([await page.evaluate('__adv.RES.gold'), await pool()]).toEqual([250, '250']);
});
