import axe from 'axe-core';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { dayText } from '../../src/shared/day-text';
import { PLAYERS } from '../../tools/look/players';
import { fillSchool } from '../../tools/look/school';
import { VIEWS, type View } from '../../tools/look/views';
import { atRest, DESKTOP, firstScreen, PHONE, TestGame } from './game';

let game: TestGame;

beforeAll(async () => {
  game = await TestGame.start();
  await fillSchool(game.address);
});
afterAll(() => game.close());

async function openView(name: string, size = PHONE) {
  const { player, store, visit, open } = VIEWS.find(view => view.name === name) as View;
  const spared = { reducedMotion: true, sparePaint: true, spareShaders: true };
  const device = await game.device({ player: PLAYERS[player], store, size, ...spared, ...visit });
  const page = await device.newPage();
  const notFound: string[] = [];
  page.on('response', answer => answer.status() === 404 && notFound.push(answer.url()));
  await page.goto(`${game.address}/play/${visit?.page ?? ''}${visit?.query ?? ''}`);
  if (!visit?.page) await firstScreen(page);
  await open?.(page);
  return { page, notFound };
}

async function violationsOf(page: Page): Promise<string[]> {
  await page.evaluate(axe.source);
  const options: axe.RunOptions = {
    resultTypes: ['violations'],
    rules: { 'label-content-name-mismatch': { enabled: true } },
  };
  const { violations } = await page.evaluate<axe.AxeResults>(`axe.run(${JSON.stringify(options)})`);
  return violations.map(({ id, nodes }) => `${id}: ${nodes[0].html}`);
}

test.each([
  ['welcome', '#screen-welcome'],
  ['worldmap', '#screen-worldmap'],
  ['game-fraction', '#problem-row'],
  ['lesson', '.tut-progress'],
  ['shop', '#screen-shop'],
  ['stats', '.grid13'],
  ['settings', '#settings-content'],
  ['city-palette', '.plot'],
  ['market', '#market-answer-input'],
  ['teacher', '#class-roster .board'],
  ['parent-view', '.figures'],
  ['arcade-room', '#arcade-cab-label b'],
  ['arcade-picker', '.arc-card'],
  ['arcade-snake', '.arc-pad'],
  ['adventure-first-steps', '#coach'],
  ['world3d-village-room', '#rpad'],
])('%s breaks no rule of accessibility and asks for no missing file', async (name, content) => {
  const { page, notFound } = await openView(name);
  await page.locator(content).first().waitFor();
  expect(await violationsOf(page)).toEqual([]);
  expect(notFound).toEqual([]);
  await page.context().close();
});

test('the map can be read on every day of the week', async () => {
  for (let day = 1; day <= 7; day++) {
    const noon = new Date(2027, 1, day, 12);
    const state = { ...PLAYERS.middle.state, lastLogin: dayText(noon) };
    const device = await game.device({ player: { ...PLAYERS.middle, state }, reducedMotion: true });
    const page = await device.newPage();
    await page.clock.setFixedTime(noon);
    await page.goto(`${game.address}/play/`);
    await atRest(page.locator('#daily-theme-badge'));
    expect(await violationsOf(page), dayText(noon)).toEqual([]);
    await device.close();
  }
});

test('on a desktop the teacher sees the first students without scrolling', async () => {
  const { page } = await openView('teacher', DESKTOP);
  const first = await atRest(page.locator('#class-roster .board > *').first());
  expect(first.y).toBeLessThan(DESKTOP.height / 2);
  await page.context().close();
});
