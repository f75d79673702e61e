/*
 * Gathers every view into one list: those of the imported worlds, and those of the main view
 * written out here. A view names a player, what is stored beforehand and the steps from the first
 * screen on. The small helpers return functions that take a page, so they can stand as `open`
 * themselves or be called within longer steps. Some views rely on the class that school.ts puts on
 * the server.
 */
import type { Page } from 'playwright-core';
import { APP_VERSION_NAME } from '../../src/main-view/native-build';
import type { Visit } from '../../test/browser/game';
import { ADVENTURE_VIEWS } from './adventure';
import { ARCADE_VIEWS } from './arcade';
import { CITY_3D_VIEWS } from './city3d';
import { DEVELOPER_VIEWS } from './developer-pages';
import { KINGDOM_VIEWS } from './kingdom';
import { CHILD_CODE, type PlayerName, TEACHER_KEY } from './players';
import { TILE_WORLD_VIEWS } from './tile-world';
import { VILLAGE_VIEWS } from './village';
import { WORLD_VIEWS } from './world3d';
import { LAND_VIEWS } from './world3d-land';

/**
 * Only the name and the player are required. Without `open` the view is the first screen itself,
 * as in 'welcome' and 'worldmap'.
 */
export interface View {
  name: string;
  player: PlayerName;
  store?: Record<string, string>;
  /** Another page than the main view, or another kind of device. */
  visit?: Visit;
  /** From the first screen to the view. */
  open?: (page: Page) => Promise<unknown>;
}

/** Calls a function of the page by its published name. */
const call =
  (name: string, ...values: unknown[]) =>
  (page: Page) =>
    page.evaluate(
      ([fn, args]) =>
        (globalThis as unknown as Record<string, (...values: unknown[]) => unknown>)[fn]?.(...args),
      [name, values] as const,
    );

/** Presses a control that may lie below the fold. */
const click = (selector: string) => (page: Page) =>
  page.locator(selector).evaluate(element => (element as HTMLElement).click());

/** Enters a world, and answers wrong or right where asked. */
const play = (world: string, mode: string, answer?: 'right' | 'wrong') => async (page: Page) => {
  // The world is entered before the mode is switched, and each call is awaited, so a promise that
  // the page returns has settled before the next step.
  await call('enterWorld', world)(page);
  await call('switchMode', mode)(page);
  // Without an answer the question stays open on the screen, which 'game' and 'help' use.
  if (!answer) return;
  // Read only after the mode is switched, so that it belongs to the question now asked.
  const right = await page.evaluate(
    () => (globalThis as unknown as { currentProb: { ans: number } }).currentProb.ans,
  );
  // A wrong answer is the right one plus one: where 12 is right, 13 is typed. `Number` keeps this
  // a sum even if the page holds the answer as text.
  await page.keyboard.type(String(answer === 'right' ? right : Number(right) + 1));
  await page.keyboard.press('Enter');
};

/**
 * The text runs as one expression. The comma calls both functions in order, but only the result of
 * the second is awaited.
 */
const board = (scope: string) => (page: Page) =>
  page.evaluate(`renderLeaderboard('${scope}'), showScreen('leaderboard')`);

/**
 * Stands in for the server's answer in the 'admin' view. The values spread widely to try the
 * columns: money halves from row to row, from 1254300 down to 2, correct answers fall from 4800 to
 * 373, and every third user has an email, the first included.
 */
const SAMPLE_USERS = {
  ok: true,
  users: Array.from({ length: 20 }, (_, i) => ({
    user_key: `0d5c${i}f6a-3b1e-4c7d`,
    name: ['Mira', 'Tom', 'Isabella-Charlotte', 'Dr. Okafor'][i % 4],
    email: i % 3 === 0 ? `player${i}@example.com` : '',
    grade: '4',
    total_correct: 4800 - i * 233,
    money: 1_254_300 >> i,
    streak: i * 7,
  })),
};

/** Has read the notice that every version shows once. */
const CITY_KNOWN = { early_access_shown_v: APP_VERSION_NAME };

/**
 * Returns once the canvas is visible. The views that go on inside the city call this first, as
 * their next steps need the city to be open.
 */
async function openCity(page: Page): Promise<void> {
  await click('#empire-btn-wm')(page);
  await page.locator('#empire-iso-canvas').waitFor();
}

export const VIEWS: View[] = [
  ...ADVENTURE_VIEWS,
  ...ARCADE_VIEWS,
  ...WORLD_VIEWS,
  ...VILLAGE_VIEWS,
  ...KINGDOM_VIEWS,
  ...LAND_VIEWS,
  ...TILE_WORLD_VIEWS,
  { name: 'welcome', player: 'stranger' },
  { name: 'grade', player: 'stranger', open: call('showGradeScreen') },
  { name: 'quiz', player: 'stranger', open: call('startPlacementQuiz') },
  { name: 'worldmap', player: 'middle' },
  { name: 'worldmap-new', player: 'new' },
  { name: 'worldmap-rich', player: 'rich' },
  { name: 'worldmap-adult', player: 'adult' },
  { name: 'game', player: 'middle', open: play('plains', 'multiply') },
  { name: 'game-right', player: 'middle', open: play('division', 'divide', 'right') },
  { name: 'game-wrong', player: 'middle', open: play('division', 'divide', 'wrong') },
  { name: 'game-graphing', player: 'middle', open: play('academy', 'graphing') },
  { name: 'game-fraction', player: 'rich', open: play('caves', 'fraction') },
  { name: 'game-adult', player: 'adult', open: play('depths', 'algebra') },
  {
    name: 'help',
    player: 'middle',
    // The panel opens while a question is asked and not yet answered.
    open: async page => {
      await play('plains', 'multiply')(page);
      await call('showHelpPanel')(page);
    },
  },
  { name: 'lesson', player: 'new', open: call('enterWorld', 'village') },
  { name: 'wisdom', player: 'middle', open: call('showWisdom', 'multiply') },
  { name: 'flashcards', player: 'middle', open: call('showFlashcards') },
  { name: 'blitz', player: 'middle', open: call('startBlitz') },
  { name: 'boss', player: 'middle', open: call('startBossBattle') },
  { name: 'shop', player: 'middle', open: call('ruvNav', 'shop') },
  { name: 'stats', player: 'middle', open: call('ruvNav', 'profile') },
  { name: 'battlepass', player: 'middle', open: click('#bp-btn-wm') },
  { name: 'daily', player: 'returning', open: page => page.waitForTimeout(2500) },
  { name: 'chest', player: 'middle', open: call('showMysteryChest') },
  { name: 'puzzle', player: 'middle', open: call('showDailyPuzzle') },
  { name: 'settings', player: 'middle', open: call('showSettings') },
  { name: 'city', player: 'mayor', store: CITY_KNOWN, open: openCity },
  { name: 'city-new', player: 'new', open: openCity },
  {
    name: 'city-palette',
    player: 'mayor',
    store: CITY_KNOWN,
    open: async page => {
      await openCity(page);
      await page.click('#empire-build-btn');
    },
  },
  {
    name: 'city-placing',
    player: 'mayor',
    store: CITY_KNOWN,
    open: async page => {
      await openCity(page);
      await call('startEmpirePlacement', 'cottage')(page);
      // Hovering brings the pointer to the middle of the stage without a click, so the cottage is
      // not set down.
      await page.locator('#empire-stage').hover();
    },
  },
  {
    name: 'library',
    player: 'mayor',
    store: CITY_KNOWN,
    open: async page => {
      await openCity(page);
      await call('_onBuildingTap', 'cathedral', 43, 50)(page);
      // `page.click` waits for the book to appear, so the tap on the cathedral needs no wait of
      // its own.
      await page.click('#lib-book-1');
    },
  },
  {
    name: 'market',
    player: 'mayor',
    store: CITY_KNOWN,
    open: async page => {
      await openCity(page);
      await call('_onBuildingTap', 'market', 49, 44)(page);
    },
  },
  { name: 'leaderboard', player: 'middle', open: board('alltime') },
  { name: 'faction-war', player: 'middle', open: board('faction') },
  { name: 'class', player: 'student', open: click('#class-btn-wm') },
  { name: 'join-class', player: 'middle', open: click('#join-class-btn-wm') },
  {
    name: 'teacher',
    player: 'teacher',
    store: { zq_user_key: TEACHER_KEY },
    open: call('becomeTeacher'),
  },
  { name: 'teacher-new', player: 'adult', open: call('becomeTeacher') },
  { name: 'parent-link', player: 'adult', open: call('openParentLink') },
  {
    name: 'parent-view',
    player: 'adult',
    open: async page => {
      await call('openParentLink')(page);
      // This is the code that `fillSchool` gives to the first child, so the server must have been
      // filled for the figures to come.
      await page.locator('#parent-code-input').fill(CHILD_CODE);
      await page.keyboard.press('Enter');
      // The figures are waited for, as Enter returns before an answer has come.
      await page.locator('.figures').waitFor();
    },
  },
  {
    name: 'admin',
    player: 'adult',
    open: async page => {
      // Set up before the steps that may ask for the users. The request is answered here and does
      // not reach the server, so the key typed below can be any word.
      await page.route('**/api/admin.php', route => route.fulfill({ json: SAMPLE_USERS }));
      // The way to the console is open to the operator alone.
      await page.locator('#admin-overlay').evaluate(overlay => overlay.removeAttribute('hidden'));
      await call('adminSwitchTab', 'users')(page);
      await page.locator('#admin-key-input').fill('sample');
      await page.keyboard.press('Enter');
    },
  },
  ...CITY_3D_VIEWS,
  ...DEVELOPER_VIEWS,
];
