/*
 * Plays the class and parent features through real browser pages against one game server that all
 * tests here share. Pages act as teacher, student, child or parent, while `ask` posts straight to
 * the classroom endpoint for people who have no page of their own. The server starts with the
 * settings of a test issuer, and the same issuer signs the token used for the sign-in by link.
 * Each test opens its own devices, but what they store stays on the server until the end, so the
 * player codes differ from test to test.
 */
import type { BrowserContext, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { makeTestIssuer } from '../../game-server/test-server';
import { LOCAL_APP_SECRET } from '../../src/platform/local-secret';
import { PLAYERS, type SamplePlayer } from '../../tools/look/players';
import { atRest, firstScreen, TestGame } from './game';
import { addGoogleSignIn } from './google-sign-in';

let game: TestGame;
let signToken: Awaited<ReturnType<typeof makeTestIssuer>>['signToken'];
beforeAll(async () => {
  // The issuer has to come before the server, which takes its settings at the start.
  const issuer = await makeTestIssuer();
  signToken = issuer.signToken;
  game = await TestGame.start(issuer.settings);
});
afterAll(() => game.close());

/**
 * Copies the sample's state before changing it, so the shared sample stays as it is for other
 * tests. Everything but the name and the code is that of the middle player.
 */
const player = (name: string, playerCode: string): SamplePlayer => ({
  ...PLAYERS.middle,
  state: { ...PLAYERS.middle.state, name, playerCode },
});

/** Does on the server what another device would ask for. */
async function ask(user_key: string, action: string, fields: object) {
  // The fields are spread first, so an action, key or secret among them could not replace the ones
  // set here. The status is not checked: an answer that refuses is returned like any other, as
  // long as it is JSON.
  const response = await fetch(`${game.address}/api/classroom.php`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ ...fields, action, user_key, secret: LOCAL_APP_SECRET }),
  });
  return response.json();
}

const open = async (device: BrowserContext, query = ''): Promise<Page> => {
  const page = await device.newPage();
  await page.goto(`${game.address}/play/${query}`);
  // Callers may tap at once, since the page is handed out only after its first screen is up.
  await firstScreen(page);
  return page;
};

async function startAsTeacher(page: Page, name: string): Promise<void> {
  await page.locator('#name-input').fill(name);
  await page.getByText("I'm a Teacher").click();
  // The reward of the first visit covers the screen. A key that comes with it was meant for the screen below.
  await atRest(page.locator('#daily-bonus-overlay'));
  await page.keyboard.press('Escape');
}

test('a teacher makes a class on a new device, hands out its code and follows the students', async () => {
  const device = await game.device();
  // Without these rights the page could not write the invitation, nor the test read it back.
  await device.grantPermissions(['clipboard-read', 'clipboard-write']);
  const page = await open(device);
  await startAsTeacher(page, 'Ms. Lee');
  // The filter makes the locator wait until six characters stand there. The pattern leaves out I,
  // O, 0 and 1.
  const code = await page
    .locator('.class-code .code')
    .filter({ hasText: /^[A-HJ-NP-Z2-9]{6}$/ })
    .textContent();
  await page.getByText('No data yet — invite students').waitFor();
  await page.getByText('SHARE CODE').click();
  await page.getByText('INVITE COPIED').waitFor();
  const invitation = await page.evaluate(() => navigator.clipboard.readText());
  // The line break right after the code shows that nothing else is stuck to it.
  expect(invitation).toContain(`Join my Calcarion class — code: ${code}\n`);

  await page.locator('#class-goal-input').fill('20');
  // The first goal goes in by Enter and the second by the button, so both ways are tried.
  await page.keyboard.press('Enter');
  await page.getByText('20 problems / week / student').waitFor();
  // A goal above the limit is cut to it: 750 goes in and 500 is shown.
  await page.locator('#class-goal-input').fill('750');
  await page.getByText('SET WEEKLY GOAL').click();
  await page.getByText('500 problems / week / student').waitFor();

  // The second name holds markup. It has to show up letter by letter on the dashboard, as the last
  // expectation demands; if it were taken as HTML, the tags would be gone from the text.
  for (const [name, accuracy_pct] of [
    ['Ann', 90],
    ['<b>Ben</b>', 40],
  ]) {
    // The key is made from the name, so the two count as different students. Each joins before
    // sending any figures.
    await ask(`key of ${name}`, 'join_class', { code, display_name: name });
    // Two students with 700 each give the 1,400 on the dashboard, and (90 + 40) / 2 gives 65%.
    // Only the 40 is below 60, so only the second student is named there. Division is the one
    // skill sent, so it has to be the hardest.
    const stats = { total_correct: 700, weekly_points: 12, accuracy_pct, mastery: { divide: 30 } };
    await ask(`key of ${name}`, 'sync_class_stats', { stats });
  }
  // The class is still hers after a restart.
  await page.reload();
  await firstScreen(page);
  await page.getByRole('button', { name: 'TEACHER' }).click();
  await page.getByText('2 STUDENTS IN CLASS').waitFor();
  await page.getByText('Hardest: ÷ FACTS').waitFor();
  expect(await page.locator('#class-dashboard').innerText()).toMatch(
    /1,400\s+TOTAL SOLVED\s+65%\s+AVG ACCURACY[\s\S]+<b>Ben<\/b> accuracy below 60%/,
  );
});

test('a class made without a connection keeps its code, and opens once the server is back', async () => {
  const device = await game.device();
  const page = await open(device);
  // The connection goes only after the page has loaded, so just the making of the class fails.
  await device.setOffline(true);
  await startAsTeacher(page, 'Mr. Ito');
  await page.locator('#class-dashboard').getByText('Offline — try again later.').waitFor();
  const code = await page.locator('.class-code .code').innerText();
  expect(code).toHaveLength(6);

  await device.setOffline(false);
  await page.getByText('REFRESH').click();
  await page.getByText('No data yet — invite students').waitFor();
  // The same code has to stand after the refresh; a new one would make worthless what the teacher
  // has already handed out.
  expect(await page.locator('.class-code .code').innerText()).toBe(code);
  // A student can join by it, so the server itself knows the code and not just the page.
  expect(await ask('a student', 'join_class', { code })).toMatchObject({ ok: true });
});

test('three students join a class: by typed code, by link after a sign-in, and without a connection', async () => {
  const { class: own } = await ask('teacher', 'create_class', { name: 'Room 7' });
  const code: string = own.joinCode;

  async function joinByTyping(): Promise<Page> {
    const page = await open(await game.device({ player: player('Ann', 'ANN1111') }));
    await page.getByText('+ JOIN CLASS').click();
    // Nothing is clicked or filled first: the keys reach the field only if it has the focus as
    // soon as it opens.
    await page.keyboard.type('wrong2');
    await page.keyboard.press('Enter');
    await page.getByText('THAT CLASS CODE WAS NOT FOUND').waitFor();
    // A space in front and small letters must not matter to someone who copies the code by hand.
    await page.locator('#class-code-input').fill(` ${code.toLowerCase()}`);
    await page.getByRole('button', { name: 'JOIN CLASS ⚔️' }).click();
    await page.getByRole('button', { name: '🏫 CLASS' }).waitFor();
    return page;
  }

  /** The sign-in ends with the page; what it proved has to last. */
  async function joinByLink(): Promise<Page> {
    const phone = await game.device({ store: { zq_onboarded: '1' } });
    await addGoogleSignIn(phone, 'Ben', 'ben@example.com', await signToken('ben@example.com'));
    const page = await open(phone);
    // The wait starts before the click, since a quick answer could otherwise be over before anyone
    // listens.
    const proven = page.waitForResponse(/sync\.php\?key=ben/);
    await page.locator('#google-btn').click();
    await proven;
    await page.locator('#screen-worldmap.active').waitFor();
    // Going to the link loads the page afresh, so anything kept only in the old page's memory is
    // gone.
    await page.goto(`${game.address}/play/?join=${code}`);
    await page.getByText('JOIN CODE LOADED').waitFor();
    await page.getByRole('button', { name: 'JOIN CLASS ⚔️' }).click();
    await page.getByText('JOINED Room 7! GOOD LUCK, RULER!').waitFor();
    return page;
  }

  async function joinOffline(): Promise<Page> {
    const device = await game.device({ player: player('Cem', 'CEM3333') });
    const page = await open(device);
    await device.setOffline(true);
    await page.getByText('+ JOIN CLASS').click();
    await page.keyboard.type(code);
    await page.keyboard.press('Enter');
    // Offline the page can name only the code. The class name appears once the connection is back,
    // without another tap.
    await page.getByText(`JOINED CLASS ${code} (confirms when online)`).waitFor();
    await device.setOffline(false);
    await page.getByText('JOINED Room 7! GOOD LUCK, RULER!').waitFor();
    return page;
  }

  // The three join at the same time, but the results keep the order of the list, so the first page
  // is Ann's.
  const pages = await Promise.all([joinByTyping(), joinByLink(), joinOffline()]);
  // Every page is flushed before the class is opened, so that the board is not read while a
  // student's data still waits to be sent.
  for (const page of pages) await page.evaluate('DB.flush()');
  const [first] = pages;
  await first.getByRole('button', { name: '🏫 CLASS' }).click();
  await first.getByText('3 STUDENTS IN CLASS').waitFor();
  const names = await first.locator('.board .who > b').allInnerTexts();
  // Sorted, because the order on the board is not what is tested here.
  expect(names.sort()).toEqual(['Ann', 'Ben', 'Cem']);
});

test('a parent sees how a child is doing, and no more once unlinked', async () => {
  const child = await open(await game.device({ player: player('Ida', 'SKY8234') }));
  // The state is saved first, so that the flush has it to send. The comma passes on the result of
  // the flush, and a promise there is waited for.
  await child.evaluate('saveState(), DB.flush()');

  const device = await game.device({ player: PLAYERS.adult });
  const parent = await open(device);
  await parent.evaluate('showSettings()');
  const link = async (code: string) => {
    await parent.getByText("LINK A CHILD'S PLAYER CODE").click();
    await parent.locator('#parent-code-input').fill(code);
    await parent.keyboard.press('Enter');
  };
  // Part of a code finds nobody, yet it stays linked: it takes UNLINK before another can be
  // entered.
  await link('sky-82');
  await parent.getByText('Player code not found.').waitFor();
  await parent.keyboard.press('Escape');
  await parent.getByRole('button', { name: 'UNLINK' }).click();
  // Small letters and the hyphen are ignored, so this finds SKY8234.
  await link('sky-8234');
  const view = parent.locator('#parent-dashboard-overlay');
  await view.getByText('CURRENT RANK').waitFor();
  const text = await view.innerText();
  for (const part of ['SKY8234', '312', '9🔥', '23', 'Grade 4', 'Architect']) {
    expect(text).toContain(part);
  }

  await device.setOffline(true);
  await parent.keyboard.press('Escape');
  await parent.getByText('VIEW PROGRESS').click();
  await parent.getByText('Coming online soon').waitFor();
  await parent.keyboard.press('Escape');
  // Unlinking needs no connection: the offer to link a child returns while the device is still
  // offline.
  await parent.getByRole('button', { name: 'UNLINK' }).click();
  await parent.getByText("LINK A CHILD'S PLAYER CODE").waitFor();
});
