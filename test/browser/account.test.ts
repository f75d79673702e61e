import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { makeTestIssuer } from '../../game-server/test-server';
import { PLAYERS, type SamplePlayer, storedPlayer } from '../../tools/look/players';
import { firstScreen, handRests, TestGame } from './game';
import { addGoogleSignIn } from './google-sign-in';

let game: TestGame;
let signToken: Awaited<ReturnType<typeof makeTestIssuer>>['signToken'];
beforeAll(async () => {
  const issuer = await makeTestIssuer();
  signToken = issuer.signToken;
  game = await TestGame.start(issuer.settings);
});
afterAll(() => game.close());

const player = (playerCode: string): SamplePlayer => ({
  ...PLAYERS.middle,
  state: { ...PLAYERS.middle.state, playerCode },
});

/** What any device is told that asks for this code. */
const onServer = (page: Page, code: string) =>
  page.evaluate(async playerCode => {
    const query = `action=restore_code&code=${playerCode}&secret=calcarion_01`;
    return (await fetch(`/api/sync.php?${query}`)).json();
  }, code);

async function openSettings(page: Page): Promise<void> {
  await page.locator('.ruv-topbar-icon').click();
  await page.locator('#settings-overlay').waitFor();
}

test('settings take effect at once and survive a restart', async () => {
  const page = await game.visit({ player: player('SET1001') });
  await firstScreen(page);
  await openSettings(page);
  await page.locator('#settings-name').fill('<i>Zoë</i> & "Öz"');
  await page.getByRole('button', { name: 'SAVE' }).click();
  expect(await page.locator('#wm-greeting').textContent()).toBe('WELCOME, <I>ZOË</I> & "ÖZ"');
  for (const name of [/^Adult$/, /SOUND ON/, /ADAPTIVE MODE/, /LESSON NARRATION ON/]) {
    // The sheet scrolls, and brings one after the other to the same place.
    await handRests(page);
    await page.getByRole('button', { name }).click();
  }
  await page.getByLabel('Sound volume').fill('70');

  await page.reload();
  await firstScreen(page);
  await openSettings(page);
  const sheet = page.locator('#settings-content');
  expect(await page.locator('#settings-name').inputValue()).toBe('<i>Zoë</i> & "Öz"');
  for (const text of [
    'Current: Grade Adult',
    'SOUND OFF — TAP TO ENABLE',
    'HARD MODE ON',
    'LESSON NARRATION OFF',
    '70%',
  ]) {
    expect(await sheet.textContent()).toContain(text);
  }
  await page.keyboard.press('Escape');
  expect(await page.locator('#settings-overlay').isVisible()).toBe(false);
});

test('after a logout the newest progress is on the server, and the next player on the phone leaves it alone', async () => {
  const device = await game.device({ player: player('OUT2002') });
  // A phone names itself alike for everybody who plays on it.
  await device.addInitScript(() => {
    const Device = { getId: async () => ({ identifier: 'the-family-phone' }) };
    Object.assign(window, { Capacitor: { isNativePlatform: () => true, Plugins: { Device } } });
  });
  const page = await device.newPage();
  await page.goto(`${game.address}/play/`);
  await firstScreen(page);
  await page.evaluate('state.totalCorrect = 777, saveState()');
  page.on('dialog', dialog => dialog.accept());
  await openSettings(page);
  await page.getByText('LOG OUT / SWITCH PLAYER').click();
  await page.locator('#screen-welcome.active').waitFor();
  expect(await page.locator('#name-input').inputValue()).toBe('');
  expect((await onServer(page, 'OUT2002')).state.totalCorrect).toBe(777);

  await page.locator('#name-input').fill('Tom');
  await page.locator('#start-btn').click();
  const code = await page.locator('#code-intro .code').textContent();
  await page.evaluate('DB.flush()');
  expect((await onServer(page, code ?? '')).state).toMatchObject({ name: 'Tom', totalCorrect: 0 });
  expect(await onServer(page, 'OUT2002')).toMatchObject({
    user_key: 'the-family-phone',
    state: { name: 'Mira', totalCorrect: 777 },
  });
});

test('a signed-in player who logs out and comes back by code goes on in the same cloud save', async () => {
  const email = 'ben@example.com';
  const phone = await game.device({ store: { zq_onboarded: '1' } });
  await addGoogleSignIn(phone, 'Ben', email, await signToken(email));
  const page = await phone.newPage();
  page.on('dialog', dialog => dialog.accept());
  await page.goto(`${game.address}/play/`);
  await firstScreen(page);
  await page.locator('#google-btn').click();
  await page.locator('#screen-worldmap.active').waitFor();
  const code = String(await page.evaluate('state.playerCode'));
  await openSettings(page);
  await page.getByText('LOG OUT / SWITCH PLAYER').click();
  await page.locator('#screen-welcome.active').waitFor();

  await page.getByRole('button', { name: 'Restore Progress' }).click();
  await page.locator('#restore-code-input').fill(code);
  await page.getByText('RESTORE MY EMPIRE').click();
  await page.locator('#screen-worldmap.active').waitFor();
  await page.evaluate('state.totalCorrect = 13, saveState(), DB.flush()');
  expect(await onServer(page, code)).toMatchObject({
    user_key: email,
    state: { totalCorrect: 13 },
  });
});

/** An account as its first device has left it on the server. */
async function fillAccount(email: string, playerCode: string, totalCorrect: number): Promise<void> {
  const state = { name: 'Kim', isGoogle: true, googleEmail: email, playerCode, totalCorrect };
  await fetch(`${game.address}/api/sync.php?secret=calcarion_01`, {
    method: 'POST',
    headers: { Authorization: `Bearer ${await signToken(email)}` },
    body: JSON.stringify({ user_key: email, name: 'Kim', state, mastery: {} }),
  });
}

test('a phone whose sign-in never reached the server asks for another one, and finds the account whole', async () => {
  const email = 'kim@example.com';
  await fillAccount(email, 'KIM4004', 5000);
  const phone = await game.device({ store: { zq_onboarded: '1' } });
  await addGoogleSignIn(phone, 'Kim', email, await signToken(email));
  await phone.route('**/sync.php*', route => route.abort());
  const page = await phone.newPage();
  await page.goto(`${game.address}/play/`);
  await firstScreen(page);
  await page.locator('#google-btn').click();
  await page.locator('#screen-worldmap.active').waitFor();
  await page.evaluate('state.totalCorrect = 3, saveState()');

  await phone.unrouteAll();
  await page.reload();
  const signInAgain = page.getByRole('dialog', { name: 'SIGN IN AGAIN' });
  await signInAgain.getByText('LATER').click();
  expect(await page.locator('#offline-indicator').textContent()).toContain('SIGN IN AGAIN');
  await page.evaluate('confirmDeleteAccount()');
  await page.getByText('DELETE FOREVER').click();
  await page.getByText('Sign in again first').waitFor();
  await page.getByRole('button', { name: 'SIGN IN AGAIN' }).last().click();
  await signInAgain.getByText('SIGN IN WITH GOOGLE').click();
  await page.waitForFunction('state.totalCorrect === 5000');
  await expect.poll(() => page.locator('#offline-indicator').isVisible()).toBe(false);
});

test('a deletion erases device and server, though a save was waiting; without the server, or by hammering, nothing is lost', async () => {
  const page = await game.visit({ touch: true });
  const putAway = { zq_save_DEL3003: '{}', zq_save_SIS4004: '{"name":"Mia"}' };
  const stored = { ...storedPlayer(player('DEL3003')), ...putAway };
  await page.evaluate(store => Object.assign(localStorage, store), stored);
  await page.reload();
  await firstScreen(page);
  await page.evaluate('saveState(), DB.flush()');
  expect((await onServer(page, 'DEL3003')).ok).toBe(true);
  await openSettings(page);
  // The next taps are made by the page's own clock: a busy machine could not tap in time.
  await page.evaluate(`window.met = []; addEventListener('click', () => {
    const hammering = setInterval(() => {
      const button = document.querySelector('#delete-account-modal .brick');
      const { x, y } = button.getBoundingClientRect();
      const part = document.elementFromPoint(x + 20, y + 20);
      part.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
      if (met.push(part === button) === 3) clearInterval(hammering);
    }, 600);
  }, { capture: true, once: true })`);
  await page.getByText('DELETE MY ACCOUNT & DATA').tap();
  await page.waitForFunction('met.length === 3');
  expect(await page.evaluate('met')).toEqual([false, false, false]);

  await page.route('**/delete.php', route => route.abort());
  await page.getByText('DELETE FOREVER').click();
  await page.getByText("Couldn't reach the server.").waitFor();
  expect(await page.evaluate(() => localStorage.getItem('imperial_v3'))).toContain('Mira');

  await page.unroute('**/delete.php');
  await page.evaluate('saveState()');
  await page.getByText('DELETE FOREVER').click();
  await page.locator('#screen-welcome.active').waitFor();
  const left = await page.evaluate(() => Object.keys(localStorage));
  expect(left.filter(key => /^imperial|^zq_(save|device_key)/.test(key)).sort()).toEqual([
    // Another device may go on under this one's key.
    'zq_device_key_spent',
    'zq_save_SIS4004',
  ]);
  // Longer than a save waits for the player to pause.
  await page.waitForTimeout(5500);
  expect((await onServer(page, 'DEL3003')).ok).toBe(false);
});

test('feedback reaches the server, at the second try without typing it again; a word too short stays in the sheet', async () => {
  const page = await game.visit({ player: player('FBK4004'), touch: true });
  await firstScreen(page);
  await openSettings(page);
  await page.getByText('BUG REPORT').tap();
  await page.locator('#fb-category').selectOption('sound');
  await page.locator('#fb-message').fill(' hm ');
  await page.getByText('SEND REPORT').tap();
  await page.getByText('Please type a message first!').waitFor();

  await page.locator('#fb-message').fill('The coins are too loud');
  await page.route('**/api/feedback.php', route => route.abort());
  await page.getByText('SEND REPORT').tap();
  await page.getByText('feedback not sent').waitFor();
  await page.unroute('**/api/feedback.php');

  await page.getByText('BUG REPORT').tap();
  const sent = page.waitForRequest('**/api/feedback.php');
  await page.getByText('SEND REPORT').tap();
  expect((await sent).postDataJSON()).toMatchObject({
    type: 'bug',
    category: 'sound',
    message: 'The coins are too loud',
    name: 'Mira',
  });
  await page.getByText('Thank you! We read every message.').waitFor();
  expect(await page.locator('#feedback-overlay').count()).toBe(0);
});
