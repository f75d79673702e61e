import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { daysLater, dayText } from '../../src/shared/day-text';
import { PLAYERS } from '../../tools/look/players';
import { atRest, firstScreen, TestGame } from './game';

let game: TestGame;
beforeAll(async () => {
  game = await TestGame.start();
});
afterAll(() => game.close());

const activeScreen = (page: Page) => page.locator('.screen.active').getAttribute('id');
const focused = (page: Page) => page.evaluate(() => document.activeElement?.id);

async function tabTo(page: Page, id: string): Promise<void> {
  for (let i = 0; i < 40 && (await focused(page)) !== id; i++) await page.keyboard.press('Tab');
  expect(await focused(page)).toBe(id);
}

test('a new player gets from the splash to the world map by keyboard, and is still there after a restart', async () => {
  const page = await game.visit();
  await firstScreen(page);
  expect(await activeScreen(page)).toBe('screen-welcome');
  await tabTo(page, 'name-input');
  await page.keyboard.type('  Åsa ');
  // A key held down a little long presses no button of what it has opened.
  await page.keyboard.down('Enter');
  await page.keyboard.down('Enter');
  await page.keyboard.up('Enter');

  expect(await page.locator('#code-intro .code').textContent()).toMatch(/^[A-HJ-NP-Z]{3}\d{4}$/);
  await page.keyboard.press('Enter');
  expect(await activeScreen(page)).toBe('screen-grade');
  // So that a screen reader tells where the player is now.
  expect(await page.locator(':focus').textContent()).toBe('CHOOSE YOUR GRADE');
  expect(await page.locator('#grade-confirm-btn').isDisabled()).toBe(true);
  await page.locator('[data-grade="9"]').focus();
  await page.keyboard.press('Enter');
  await tabTo(page, 'grade-confirm-btn');
  await page.keyboard.press('Enter');
  expect(await activeScreen(page)).toBe('screen-worldmap');

  await page.reload();
  await firstScreen(page);
  expect(await activeScreen(page)).toBe('screen-worldmap');
  expect(await page.locator('#wm-greeting').textContent()).toBe('WELCOME, ÅSA');
});

test('a child who taps everything twice sees the code, has no digit typed for the first sum, and pays once', async () => {
  const page = await game.visit({ touch: true, sparePaint: true, store: { zq_wpb: '0' } });
  await firstScreen(page);
  await page.locator('#web-preview-banner').waitFor();
  // What the second tap would meet is looked up at once: a busy machine could not tap in time.
  await page.evaluate(`window.met = []; addEventListener('click', ({ clientX, clientY }) =>
    met.push(document.elementFromPoint(clientX, clientY).className))`);
  await page.locator('#start-btn').tap();
  await page.locator('#code-intro-ok').tap();
  await page.evaluate("applyGradeCurriculum('2'), state.lastLogin = new Date().toDateString()");
  await page.evaluate("enterWorld('village')");
  await page.locator('#screen-tutorial').getByText('Next').tap();
  const skip = (await atRest(page.locator('#screen-tutorial').getByText('SKIP'))).middle;
  await page.locator('.tut-nav .how').tap();
  await atRest(page.locator('.tut-howto'));
  // Beside the card, where the button that ends the lesson lies below.
  await page.touchscreen.tap(...skip);
  await page.locator('#screen-tutorial').getByText('SKIP').tap();
  await page.locator('#help-btn-game').dispatchEvent('click');
  await page.locator('#help-panel').getByText('GOT IT').tap();
  await page.evaluate("showScreen('worldmap')");
  await page.locator('#web-preview-close').tap();
  await page.evaluate("state.money = 9000, renderShop(), showScreen('shop')");
  await page.getByText('Hint Scroll').tap();
  await page.evaluate("renderStats(), showScreen('stats')");
  await page.locator('#ref-code-input').fill('FRIEND');
  await page.locator('#screen-stats .join .tile').tap();
  await page.locator('.faction-btn').first().tap();
  expect(await page.evaluate("met.filter(name => name === 'tap-shield').length")).toBe(11);

  await page.evaluate(`window.videos = 0; API.showRewardedAd = () => { videos += 1 };
    watchAdForCoins(), watchAdForCoins()`);
  expect(await page.evaluate('videos')).toBe(1);
  await page.context().close();
});

test('an impatient finger presses nothing behind a form that the server closes, and joins once', async () => {
  const page = await game.visit({ player: PLAYERS.middle, touch: true, sparePaint: true });
  await firstScreen(page);
  let asked = 0;
  await page.route('**/classroom.php', async route => {
    if (route.request().postData()?.includes('join_class')) asked += 1;
    await new Promise(resolve => setTimeout(resolve, 1000));
    await route.fulfill({ json: { ok: true, status: 'active', class: { name: 'Owls' } } });
  });
  await page.locator('#join-class-btn-wm').tap();
  await page.locator('#class-code-input').fill('ABC123');
  const place = (await atRest(page.locator('#class-join-overlay .gold'))).middle;
  // What the next tap would meet is looked up as the form closes: a busy machine could not tap in time.
  await page.evaluate(([left, top]) => {
    const form = document.querySelector('#class-join-overlay') as HTMLElement;
    new MutationObserver(() => {
      Object.assign(window, { met: document.elementFromPoint(left, top)?.className });
    }).observe(form, { attributeFilter: ['hidden'] });
  }, place);
  await page.touchscreen.tap(...place);
  await page.touchscreen.tap(...place);
  await page.waitForFunction("'met' in window");
  expect([await page.evaluate('met'), asked]).toEqual(['tap-shield', 1]);
  await page.context().close();
});

test('a broken streak is offered back once the bonus of the day has been read', async () => {
  const lastLogin = dayText(daysLater(new Date(), -3));
  const player = { ...PLAYERS.middle, state: { ...PLAYERS.middle.state, lastLogin } };
  const page = await game.visit({ player });
  const offer = page.getByText('STREAK BROKEN!');
  await page.locator('#daily-bonus-overlay.show').waitFor();
  await page.waitForTimeout(500);
  expect(await offer.count()).toBe(0);
  await page.getByRole('button', { name: "LET'S CONQUER!" }).click();
  await offer.waitFor();
  await page.getByRole('button', { name: 'RESTORE STREAK' }).click();
  await page.locator('#screen-game.active').waitFor();
  await page.context().close();
});

test('on a small phone, below the note about the app, the first map shows goal and world on every day', async () => {
  const name = 'Maximiliana Victoria';
  const player = { ...PLAYERS.new, state: { ...PLAYERS.new.state, name, grade: '3' } };
  const page = await game.visit({ player, store: { zq_wpb: '' } });
  await firstScreen(page);
  await page.locator('#web-preview-banner').waitFor();
  for (const [width, height] of [
    [390, 664],
    [360, 640],
  ] as const) {
    await page.setViewportSize({ width, height });
    const seen: number[] = [];
    // Seven themes and fifteen facts meet anew on each of these days.
    for (let day = 1; day <= 105; day++) {
      await page.clock.setFixedTime(new Date(2026, 0, day, 12));
      const heightPx = await page.evaluate<number>(`renderWorldMap(),
        document.getElementById('ruv-bottom-nav').getBoundingClientRect().top -
        document.querySelector('.world-card').getBoundingClientRect().top`);
      seen.push(heightPx);
    }
    // The name stands in the upper half of these.
    expect(Math.min(...seen), `at ${width} × ${height}`).toBeGreaterThan(60);
    const goal = await atRest(page.locator('#daily-goal'));
    expect(goal.x + goal.width).toBeLessThanOrEqual(width);
  }
  await page.context().close();
});

test('whatever is typed in the placement quiz, the line stays on its slate', async () => {
  const page = await game.visit({ size: { width: 360, height: 640 } });
  await firstScreen(page);
  await page.evaluate('startPlacementQuiz()');
  const tooWide = await page.evaluate(`QUIZ_QUESTIONS.flatMap(({ text }, idx) => {
    Object.assign(quizState, { idx, input: '88888' });
    renderQuizQuestion();
    const slate = document.querySelector('.quiz-card');
    return slate.scrollWidth > slate.clientWidth ? [text] : [];
  })`);
  expect(tooWide).toEqual([]);
  await page.context().close();
});

test('a child who types with two thumbs at once loses no digit, and a right-click types none', async () => {
  const page = await game.visit({ touch: true });
  await firstScreen(page);
  await page.evaluate('startPlacementQuiz()');
  await page.locator('#quiz-pad').getByText('9').click({ button: 'right' });
  const screen = await page.context().newCDPSession(page);
  const touchPoints: { x: number; y: number; id: number }[] = [];
  for (const [id, digit] of ['4', '6'].entries()) {
    const key = page.locator('#quiz-pad').getByText(digit);
    const [x, y] = (await atRest(key)).middle;
    touchPoints.push({ x, y, id });
    await screen.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints });
  }
  await screen.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  expect(await page.locator('#quiz-ans-display').textContent()).toBe('46');
  // One thumb alone makes a click as well, which must not type again.
  await page.locator('#quiz-pad').getByText('4').tap();
  expect(await page.locator('#quiz-ans-display').textContent()).toBe('464');
  await page.context().close();
});

test('the same player goes on with another device by player code', async () => {
  const first = await game.visit({ player: PLAYERS.middle });
  await firstScreen(first);
  await first.evaluate('saveState(), DB.flush()');

  const second = await game.visit();
  await firstScreen(second);
  await second.getByRole('button', { name: 'Restore Progress' }).click();
  await second.keyboard.type('ktm-4821');
  await second.keyboard.press('Enter');
  await second.locator('#screen-worldmap.active').waitFor();
  expect(await second.locator('#wm-greeting').textContent()).toBe('WELCOME, MIRA');
});

test('a server that never answers does not hold the player back', async () => {
  const device = await game.device({ player: PLAYERS.middle });
  await device.route('**/api/**', () => {});
  const page = await device.newPage();
  await page.goto(`${game.address}/play/`);
  // Half the time after which the request itself is given up. A busy machine takes a part of it.
  await page.locator('#screen-worldmap.active').waitFor({ timeout: 15_000 });
});

test('a fault behind the splash does not rename a known player', async () => {
  const device = await game.device({ player: PLAYERS.middle });
  // As soon as the page stands: on a slow machine the splash could be over before a later one.
  await device.addInitScript(() =>
    addEventListener('DOMContentLoaded', () => setTimeout(() => JSON.parse('{'))),
  );
  const page = await device.newPage();
  await page.goto(`${game.address}/play/`);
  await page.locator('#start-btn').click();
  await page.locator('#screen-worldmap.active').waitFor();
  expect(await page.locator('#wm-greeting').textContent()).toBe('WELCOME, MIRA');
});

test('messages show below the note about the phone app, until the player closes it for good, and tips below the lesson’s title', async () => {
  const size = { width: 360, height: 640 };
  const page = await game.visit({ player: PLAYERS.middle, store: { zq_wpb: '' }, size });
  await firstScreen(page);
  const note = page.locator('#web-preview-banner');
  const { height } = await atRest(note);
  await page.evaluate('showDispatch("HELLO")');
  expect((await atRest(page.locator('#dispatch.show'))).y).toBeGreaterThan(height);

  await page.evaluate("TutorialEngine.show('add')");
  await page.getByRole('button', { name: 'How To' }).click();
  const tips = await atRest(page.locator('.tut-howto'));
  const title = await atRest(page.locator('.tut-bar'));
  expect(tips.y).toBeGreaterThanOrEqual(title.y + title.height);

  await page.evaluate("showScreen('worldmap')");
  await note.getByLabel('Close').click();
  await page.reload();
  await firstScreen(page);
  await page.waitForTimeout(600);
  expect(await note.isVisible()).toBe(false);
});

test('links: a subject opens for a player, a class code waits for the word, a friend’s code for the first game', async () => {
  const player = await game.visit({ player: PLAYERS.middle, query: '?study=multiply' });
  await player.locator('#screen-game.active').waitFor();
  expect(new URL(player.url()).search).toBe('');
  expect(await player.evaluate('state.currentMode')).toBe('multiply');

  const pupil = await game.visit({ player: PLAYERS.returning, query: '?join=math42' });
  await pupil.locator('#class-join-overlay').waitFor();
  expect(await pupil.locator('#class-code-input').inputValue()).toBe('MATH42');
  // Today's bonus waits for the form.
  await pupil.keyboard.press('Escape');
  await pupil.locator('#daily-bonus-overlay').waitFor();
  expect(await pupil.locator('#class-join-overlay').isVisible()).toBe(false);

  const friend = await game.visit({ query: `?ref=${'R'.repeat(30)}` });
  await friend.locator('#screen-welcome.active').waitFor();
  await friend.locator('#start-btn').click();
  expect(await friend.evaluate('state.pendingRef')).toBe('R'.repeat(20));
});
