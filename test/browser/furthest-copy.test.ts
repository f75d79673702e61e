/*
 * Plays one child's game in several tabs and on several devices, with the sync requests cut or
 * held back at chosen moments, and checks which state survives in the page, in the browser's store
 * and on the server. One server and one browser serve the whole run, so each test works with
 * player codes of its own. A device holds the key `key-` plus its code, and `playElsewhere` posts
 * under the same key, so the server's copy moves on while the device knows nothing of it.
 * `onServer` reads that copy by its code.
 */
import type { BrowserContext, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { makeTestIssuer } from '../../game-server/test-server';
import { LOCAL_APP_SECRET } from '../../src/platform/local-secret';
import { PLAYERS, type SamplePlayer } from '../../tools/look/players';
import { fillStore, firstScreen, TestGame, type Visit } from './game';
import { addGoogleSignIn } from './google-sign-in';

let game: TestGame;
let signToken: Awaited<ReturnType<typeof makeTestIssuer>>['signToken'];
// The issuer is made first, since the server takes its settings at the start; `signToken` belongs
// to the same issuer.
beforeAll(async () => {
  const issuer = await makeTestIssuer();
  signToken = issuer.signToken;
  game = await TestGame.start(issuer.settings);
});
afterAll(() => game.close());

/**
 * Spreads the inner state too, so that the shared sample stays as it is. The 312 is the base for
 * the counts below: 313 is one answer more, 322 is ten more.
 */
const player = (playerCode: string): SamplePlayer => ({
  ...PLAYERS.middle,
  state: { ...PLAYERS.middle.state, playerCode, totalCorrect: 312 },
});

/**
 * `TAB1001` gives the key `key-TAB1001`, which `playElsewhere` uses by default. An entry in
 * `store` is added to it, but a `store` inside `more`, which is spread last, would replace them
 * all.
 */
const deviceOf = (code: string, store = {}, more: Visit = {}) =>
  game.device({ player: player(code), store: { zq_user_key: `key-${code}`, ...store }, ...more });

async function openTab(device: BrowserContext): Promise<Page> {
  const page = await device.newPage();
  await page.goto(`${game.address}/play/`);
  await firstScreen(page);
  return page;
}

const SYNC = () => `${game.address}/api/sync.php?secret=${LOCAL_APP_SECRET}`;

const onServer = async (code: string) =>
  (await fetch(`${SYNC()}&action=restore_code&code=${code}`)).json();

/**
 * One request does for a whole second device. `changes` replaces whole fields of the state, so a
 * nested object has to be passed complete. The mastery sent is `6x7` at 5 each time, which the
 * test with the cut map relies on.
 */
async function playElsewhere(code: string, changes: object, key = `key-${code}`) {
  const state = { ...player(code).state, ...changes };
  const body = JSON.stringify({ user_key: key, state, mastery: { '6x7': 5 } });
  const headers = { Authorization: `Bearer ${await signToken(key)}` };
  return fetch(SYNC(), { method: 'POST', headers, body });
}

const welcome = (page: Page) => page.locator('#screen-welcome.active').waitFor();

async function restore(page: Page, code: string): Promise<void> {
  await page.getByRole('button', { name: 'Restore Progress' }).click();
  await page.locator('#restore-code-input').fill(code);
  await page.keyboard.press('Enter');
}

test('a second tab follows the first: its answers, its coins, its deletion', async () => {
  const device = await deviceOf('TAB1001');
  const [a, b] = [await openTab(device), await openTab(device)];
  await b.evaluate(
    "state.totalCorrect = 322, state.money = 77, tableMastery['9x9'] = 4, saveState()",
  );
  await a.waitForFunction("state.totalCorrect === 322 && tableMastery['9x9'] === 4");
  await expect.poll(() => a.locator('#tb-coins').textContent()).toBe('77');
  await b.evaluate("localStorage.setItem('zq_shared_coins', '55')");
  await a.waitForFunction('state.money === 55');
  // 322 and one more make 323. Had this tab counted on from its own start, the server would get
  // 313, and with the older purse 77 coins.
  await a.evaluate('state.totalCorrect++, saveState(), DB.flush()');
  expect((await onServer('TAB1001')).state).toMatchObject({ totalCorrect: 323, money: 55 });

  await b.evaluate('confirmDeleteAccount()');
  await b.getByText('DELETE FOREVER').click();
  await Promise.all([welcome(a), welcome(b)]);
  // The flush runs before the look into the store: a tab that still held the deleted game would
  // write it back here.
  expect(await a.evaluate("DB.flush().then(() => localStorage.getItem('imperial_v3'))")).toBeNull();
  expect((await onServer('TAB1001')).error).toBe('not_found');
  await device.close();
});

test('a parked game gives way to a further one, and a logout without the server promises no other device', async () => {
  const learned = JSON.stringify({ '7+12': { failCount: 3, responseTimeAvg: 6, n: 5 } });
  const device = await deviceOf('PRK2002', { zq_srs: learned });
  const page = await openTab(device);
  const questions: string[] = [];
  // Playwright dismisses a dialog by itself when nobody listens, which would answer no. With a
  // listener, the page stands still until `accept` is called.
  page.on('dialog', dialog => {
    questions.push(dialog.message());
    void dialog.accept();
  });
  await page.route('**/sync.php*', route => route.abort());
  await page.evaluate('void logoutPlayer()');
  await welcome(page);
  expect(questions.at(-1)).toContain('on this device only');
  // The next child starts without the 3D world's knowledge of this one.
  const learnedHere = () => page.evaluate(() => localStorage.getItem('zq_srs'));
  expect(await learnedHere()).toBeNull();

  await page.unrouteAll();
  await playElsewhere('PRK2002', { totalCorrect: 324 });
  await restore(page, 'PRK2002');
  await page.waitForFunction('state.totalCorrect === 324');
  expect(await learnedHere()).toBe(learned);
  await device.close();
});

test('a phone on which a game is merely taken over undoes no purchase on the tablet', async () => {
  const [tablet, phone] = [await deviceOf('TWO9009'), await game.device()];
  const home = await openTab(tablet);
  await home.evaluate("Mentor.select('sofia'), DB.flush()");
  const away = await openTab(phone);
  await restore(away, 'TWO9009');
  await away.locator('#screen-worldmap.active').waitFor();
  const scrolls = await away.evaluate<number>('state.hintScrolls');
  await home.evaluate('buyHintScroll(), DB.flush()');
  // The phone took the game over before the purchase, and now it syncs. If its older count won,
  // both would show `scrolls` after the reload, and not one more.
  await away.evaluate('DB.flush()');
  for (const page of [home, away]) {
    await page.reload();
    await page.waitForFunction(`state.hintScrolls === ${scrolls + 1}`);
  }
  await Promise.all([tablet.close(), phone.close()]);
});

test('a sum that is answered before the server speaks undoes no purchase on the tablet, and counts on both', async () => {
  const [tablet, computer] = [await deviceOf('SUM1111'), await game.device()];
  const home = await openTab(tablet);
  await home.evaluate('saveState(), DB.flush()');
  const away = await openTab(computer);
  await restore(away, 'SUM1111');
  await away.locator('#screen-worldmap.active').waitFor();
  await away.evaluate('DB.flush()');
  await away.getByRole('button', { name: 'Village Square' }).click();
  const before = await away.evaluate<number>('state.money');
  const scrolls = await home.evaluate<number>(
    'buyHintScroll(), buyHintScroll(), DB.flush().then(() => state.hintScrolls)',
  );
  const price = before - (await home.evaluate<number>('state.money'));

  // The computer wakes, and its connection takes a moment.
  let connect = () => {};
  // The executor runs at once, so `connect` is the resolver from here on. The computer's sync
  // requests hang on this promise until it is called.
  const connected = new Promise<void>(resolve => (connect = resolve));
  await away.route('**/sync.php*', route => connected.then(() => route.continue()));
  await away.evaluate("void document.dispatchEvent(new Event('visibilitychange'))");
  await away.keyboard.type(`${await away.evaluate('currentProb.ans')}\n`);
  await away.waitForFunction('state.totalCorrect === 313');
  // Measured before `connect()`, because the merge that follows takes the price of the scrolls out
  // of the same purse.
  const pay = (await away.evaluate<number>('state.money')) - before;
  connect();
  // Both changes must add up. With 500 coins before, 80 spent on the tablet and 5 earned on the
  // computer, each device has to end at 425; 505 or 420 would mean that one copy had simply
  // replaced the other.
  const both = { hintScrolls: scrolls, totalCorrect: 313, money: before - price + pay };
  const copy = ({ hintScrolls, totalCorrect, money }: typeof both) => ({
    hintScrolls,
    totalCorrect,
    money,
  });
  await expect.poll(async () => copy(await away.evaluate('state'))).toEqual(both);
  await away.evaluate('DB.flush()');
  await home.reload();
  await expect.poll(async () => copy(await home.evaluate('state'))).toEqual(both);
  await Promise.all([tablet.close(), computer.close()]);
});

test('a device that comes back, or is touched again inside the 3D world, goes on from what was played elsewhere', async () => {
  const fast = { sparePaint: true, spareShaders: true, reducedMotion: true };
  const device = await deviceOf('BCK1010', { hasSeenIntro: 'true', zq_coach_v1: '1' }, fast);
  const page = await openTab(device);
  await page.evaluate('saveState(), DB.flush()');
  const { state } = await onServer('BCK1010');
  const playThere = (totalCorrect: number) =>
    playElsewhere('BCK1010', {
      ...state,
      totalCorrect,
      deeds: { ...state.deeds, there: totalCorrect },
    });
  await playThere(320);
  await page.evaluate("void document.dispatchEvent(new Event('visibilitychange'))");
  await page.waitForFunction('state.totalCorrect === 320');

  await page.locator('#nav-empire').click();
  const world = page.frameLocator('#empire3d-frame');
  await world.locator('.world:not(.loading)').waitFor();
  await playThere(330);
  // Puts the page's clock 61 seconds ahead instead of waiting. The frame of the 3D world has a
  // `Date` of its own and keeps its time. Without the old function in `now`, the new one would
  // call itself.
  await page.evaluate('{ const now = Date.now; Date.now = () => now() + 61_000; }');
  await world.locator('#bld-btn').click();
  await page.waitForFunction('state.totalCorrect === 330');
  await device.close();
});

test('with a full store a logout moves the game, or does not happen', async () => {
  const device = await deviceOf('FUL3003');
  const page = await openTab(device);
  page.on('dialog', dialog => dialog.accept());
  await page.route('**/sync.php*', route => route.abort());
  await page.evaluate('saveState()');
  await fillStore(page);
  await page.evaluate('logoutPlayer()');
  await page.getByText('YOU ARE STILL LOGGED IN').waitFor();
  expect(await page.evaluate("localStorage.getItem('imperial_v3')")).toContain('FUL3003');

  // Room for the longer names, far too little for a copy.
  await page.evaluate("localStorage.setItem('fill0', localStorage.getItem('fill0').slice(200))");
  await page.evaluate('void logoutPlayer()');
  await welcome(page);
  // There is no room for two copies at once, so the old one has to go before the new one is
  // written. The count shows that the game itself has moved.
  expect(await page.evaluate("localStorage.getItem('zq_save_FUL3003')")).toContain(
    '"totalCorrect":312',
  );
  await device.close();
});

test('what cannot be read on the device comes back from the server, however late', async () => {
  await playElsewhere('CUT4004', {});
  // The text breaks off in the middle of a key, so it is no JSON. The server knows `6x7` at 5, and
  // the save that follows must not wipe that out.
  const cutMap = await deviceOf('CUT4004', { imperial_mastery_v3: '{"6x7":5,"7' });
  await (await openTab(cutMap)).evaluate('state.totalCorrect++, saveState(), DB.flush()');
  expect((await onServer('CUT4004')).mastery['6x7']).toBe(5);
  await cutMap.close();

  // The same when the map is gone whole, and the game is parked before the server has answered.
  const parked = await deviceOf('CUT4004', { imperial_mastery_v3: '' });
  await parked.route('**/sync.php*', route => route.abort());
  const tab = await openTab(parked);
  tab.on('dialog', dialog => dialog.accept());
  // 312 and 5 make 317, while the server stands at 313. The parked game is the further one, yet
  // its map has to come from the server's copy.
  await tab.evaluate('state.totalCorrect += 5, void logoutPlayer()');
  await welcome(tab);
  await parked.unrouteAll();
  await restore(tab, 'CUT4004');
  await tab.waitForFunction("tableMastery['6x7'] === 5");
  await parked.close();

  const cutRecord = await deviceOf('CUT4004', { imperial_v3: '{"name":"Mi' });
  let answer = () => {};
  const late = new Promise<void>(resolve => (answer = resolve));
  await cutRecord.route('**/sync.php?key=*', route => late.then(() => route.continue()));
  const page = await openTab(cutRecord);
  await welcome(page);
  await page.locator('#start-btn').click();
  answer();
  await page.locator('#screen-worldmap.active').waitFor();
  // The record on the device ends at `Mi`. The full name shows that the late answer was taken,
  // though start had been pressed before it came.
  expect(await page.locator('#wm-greeting').textContent()).toBe('WELCOME, MIRA');
  expect(await page.locator('#code-intro').count()).toBe(0);
  await cutRecord.close();
});

test('a guest who signs in while the load fails finds the account whole, and a deletion erases both', async () => {
  const email = 'gus@example.com';
  await playElsewhere('ACC5005', { totalCorrect: 5000, isGoogle: true, googleEmail: email }, email);
  const device = await deviceOf('GUE6006');
  await addGoogleSignIn(device, 'Gus', email, await signToken(email));
  const page = await openTab(device);
  await page.evaluate("saveState(), DB.flush().then(() => showScreen('welcome'))");
  // Only the load by key is cut. Until it succeeds the flush has to report `false`, or the guest's
  // 312 could take the place of the account's 5000.
  await page.route('**/sync.php?key=*', route => route.abort());
  await page.locator('#google-btn').click();
  await page.locator('#screen-worldmap.active').waitFor();
  expect(await page.evaluate('DB.flush()')).toBe(false);

  await page.unrouteAll();
  expect(await page.evaluate('DB.flush()')).toBe(true);
  expect(await page.evaluate('state.totalCorrect')).toBe(5000);
  await page.evaluate('confirmDeleteAccount()');
  await page.getByText('DELETE FOREVER').click();
  await welcome(page);
  for (const code of ['ACC5005', 'GUE6006']) expect((await onServer(code)).error).toBe('not_found');
  await device.close();
});

test('a deletion right after a sign-in, before any save, erases the guest', async () => {
  const email = 'ida@example.com';
  const device = await deviceOf('IDA8008');
  await addGoogleSignIn(device, 'Ida', email, await signToken(email));
  const page = await openTab(device);
  await page.evaluate("saveState(), DB.flush().then(() => showScreen('welcome'))");
  // Without a star at its end the pattern stops only requests that carry no query, so a load by
  // `?key=` still gets through.
  await page.route('**/sync.php', route => route.abort());
  await page.locator('#google-btn').click();
  await page.locator('#screen-worldmap.active').waitFor();
  await page.evaluate('confirmDeleteAccount()');
  await page.getByText('DELETE FOREVER').click();
  await welcome(page);
  expect((await onServer('IDA8008')).error).toBe('not_found');
  await device.close();
});

test('tabs and farms go on after the clock is set back', async () => {
  const device = await deviceOf('CLK7007');
  const page = await openTab(device);
  await page.locator('#nav-shop').click();
  // `lastCollect` takes the true time, which lies 400 days ahead of the clock just set back. The
  // tick has to pull it down, or the farm would wait for that day. The comparison is the block's
  // last value, which `evaluate` returns.
  const ahead = await page.evaluate(`{
    const now = Date.now;
    Date.now = () => now() - 400 * 86400000;
    const farm = { id: 'farm', level: 1, status: 'complete', storedGold: 0, lastCollect: now() };
    _tickProduction(farm);
    farm.lastCollect > Date.now();
  }`);
  expect(ahead).toBe(false);
  // The shop was opened by the true clock, which the new one has yet to reach. Each poll navigates
  // again, and `profile` leads to the screen named `screen-stats`.
  await expect
    .poll(() => page.evaluate("ruvNav('profile'), document.querySelector('.screen.active').id"))
    .toBe('screen-stats');
  await device.close();
});
