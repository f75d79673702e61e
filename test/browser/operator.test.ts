/*
 * Drives the operator console in a browser against a running game server: the operator signs in,
 * changes the gold of one player, deletes another and reads the totals. Two player devices store
 * their states first, so that the console has rows to work on. The server starts with the settings
 * of the test issuer that also signs the operator's token. The test is one long sequence, in which
 * later steps build on the balances and rows left by earlier ones.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { ADMIN_KEY, makeTestIssuer, OPERATOR } from '../../game-server/test-server';
import { PLAYERS } from '../../tools/look/players';
import { firstScreen, TestGame } from './game';
import { addGoogleSignIn } from './google-sign-in';

let game: TestGame;
let idToken: string;
let operatorsScript: string;
beforeAll(async () => {
  const { settings, signToken } = await makeTestIssuer();
  game = await TestGame.start(settings);
  idToken = await signToken(OPERATOR);
  // Only a build that knows its operator shows the way to the console.
  vi.stubEnv('VITE_ADMIN_EMAIL', OPERATOR);
  // Loaded only after the variable is set, so that the build code cannot have read the environment
  // before.
  const { buildPageScript } = await import('../../tools/build/page-scripts');
  operatorsScript = (await buildPageScript('js/game.js', { minify: true })).text;
});
afterAll(() => game.close());

test('the operator finds a player, corrects the balance, which reaches the device, and removes another', async () => {
  const playersDevice = await game.visit({ player: PLAYERS.middle });
  await firstScreen(playersDevice);
  await playersDevice.evaluate('saveState(), DB.flush()');
  const other = await game.visit({ player: PLAYERS.new });
  await firstScreen(other);
  await other.evaluate('saveState(), DB.flush()');

  const device = await game.device({ store: { zq_onboarded: '1' } });
  // The sign-in carries the address in upper case, while the script was built with OPERATOR as
  // written, so the console must open whatever the case.
  await addGoogleSignIn(device, 'Op', OPERATOR.toUpperCase(), idToken);
  // Only this device gets the operator's script; the players' devices keep the one from the
  // server. The route has to stand before the page loads.
  await device.route('**/js/game.js?*', route =>
    route.fulfill({ contentType: 'text/javascript', body: operatorsScript }),
  );
  const page = await device.newPage();
  await page.goto(`${game.address}/play/`);
  await firstScreen(page);
  await page.locator('#google-btn').click();
  await page.getByText('SUPER ADMIN').first().click();
  // A wrong key must be refused and leave the field usable for the right one.
  await page.locator('#admin-key-input').fill('wrong');
  await page.keyboard.press('Enter');
  await page.getByText('forbidden — sign in again as the operator').waitFor();
  await page.locator('#admin-key-input').fill(ADMIN_KEY);
  await page.keyboard.press('Enter');

  await page.locator('.users li').first().waitFor();
  await page.locator('#admin-search-input').fill(' mira ');
  await page.keyboard.press('Enter');
  // A locator is looked up anew at each use, so this one means the search result now and the full
  // list after ALL.
  const row = page.locator('.users li');
  // Right after Enter the unfiltered list may still be there, so the count waits until Tom is
  // gone.
  await row.filter({ hasText: 'Tom' }).waitFor({ state: 'detached' });
  await expect.poll(() => row.count()).toBe(1);
  await page.getByText('+1k 💰').click();
  // The balance was 2,480, as 1,000 more make 3,480; taking 480 away then leaves 3,000.
  await row.getByText('3,480').waitFor();
  await page.getByText('⚙️ MORE').click();
  await page.locator('#aas-gold').fill('480');
  await page.getByText('− GOLD').click();
  await row.getByText('3,000').waitFor();

  // Playwright dismisses a dialog that has no listener, which would call off a deletion that asks
  // first.
  page.on('dialog', dialog => dialog.accept());
  await page.getByText('ALL', { exact: true }).click();
  await row.filter({ hasText: 'Tom' }).getByText('DEL').click();
  await row.filter({ hasText: 'Tom' }).waitFor({ state: 'detached' });
  await page.getByText('📊 STATS').click();
  expect(await page.locator('.figures').innerText()).toMatch(/TOTAL GOLD\s+3,000/);

  // This device stored its state before the correction, so the reload must bring the server's
  // 3,000 and not the old balance.
  await playersDevice.reload();
  await firstScreen(playersDevice);
  await expect.poll(() => playersDevice.evaluate('state.money')).toBe(3000);
});
