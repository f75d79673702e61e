// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest';
import { WORLDS } from '../../../practice/curriculum/worlds';
import { renderModeTabs } from '../../../practice/play/mode-tabs';
import { dayText } from '../../../shared/day-text';
import { renderAvatar } from '../../ground/hud/avatar';
import { resetPlayer, state } from '../../ground/state/player-state';
import { view } from '../../ground/view';
import { arcadeIsUnlocked } from './arcade-gate';
import { enterWorld, renderWorldMap } from './world-map';

// All tests share the one `state` object and the one page, so both start afresh each time.
// Clearing localStorage matters for the last test: a leftover visited mark would make
// `markVisited` answer false and no discovery would be announced. The page has no boss button,
// which `labelQuest` tolerates by returning early.
beforeEach(() => {
  resetPlayer();
  localStorage.clear();
  document.body.innerHTML = `
    <section class="screen" id="screen-worldmap"><img id="player-avatar"><span id="avatar-progress"></span>
      <button id="decree-btn"></button><div id="worlds-grid"></div></section>
    <section class="screen" id="screen-game"><nav id="mode-tabs"></nav></section>
    <div id="dispatch"><span id="dispatch-msg"></span></div>`;
});

const textOf = (id: string) =>
  document.getElementById(id)!.textContent!.replace(/\s+/g, ' ').trim();

const cards = () => [...document.querySelectorAll<HTMLButtonElement>('.world-card')];

// `isOpen` holds each `unlockAt` against both numbers, so a `gradeWorldUnlock` of 250 opens worlds
// that 10 right answers would leave shut.
test('the grade opens worlds, but neither their modes nor arcade cabinets', () => {
  Object.assign(state, { grade: '6', gradeWorldUnlock: 250, totalCorrect: 10 });
  renderWorldMap();
  const open = cards().filter(card => !card.disabled);
  expect(open.map(card => card.querySelector('.world-name')!.textContent)).toEqual([
    'Village Square',
    'Grass Plains',
    'Division Valley',
    'Crystal Caves',
    'Iron Forge',
  ]);
  // A locked card names its world's own threshold; 300 lies above both 250 and 10.
  expect(cards()[10]!.textContent).toContain('Req. 300 correct');
  expect(arcadeIsUnlocked('divide')).toBe(false);
  // Every plain object inherits a `constructor`, so a gate that looked keys up without asking for
  // own ones would find something here.
  expect(arcadeIsUnlocked('constructor')).toBe(false);
});

test('adults find every world open, most of them below their level', () => {
  state.adultMode = true;
  renderWorldMap();
  expect(cards().filter(card => card.disabled)).toEqual([]);
  // The two without the label are those in `ADULT_WORLDS`, citadel and cosmos.
  expect(cards().filter(card => !card.textContent!.includes('· Below Level'))).toHaveLength(2);
});

// Columns are the world, the right answers, the tab texts joined by spaces, and the mode that must
// be set. An empty text also means that the tab bar is hidden, yet `currentMode` is set all the
// same.
test.each([
  ['village', 0, '', 'add'],
  ['village', 20, '+ ADD − SUBTRACT', 'add'],
  ['village', 50, '+ ADD − SUBTRACT ± MIXED', 'add'],
  // Open by grade only: its main mode is played all the same.
  ['division', 0, '', 'divide'],
])('%s with %i right answers offers "%s" and plays %s', (id, totalCorrect, tabs, mode) => {
  state.totalCorrect = totalCorrect;
  renderModeTabs(WORLDS.find(world => world.id === id)!);
  const shown = [...document.querySelectorAll('.mode-tab')].map(tab => tab.textContent!.trim());
  expect(shown.join(' ')).toBe(tabs);
  expect(document.getElementById('mode-tabs')!.hidden).toBe(tabs === '');
  expect(state.currentMode).toBe(mode);
});

// Progress counts from the start of the current rank, not from zero: 899 shown as 499/500 means a
// rank that began at 400 and ends at 900.
test.each([
  [49, 'm', 'img/avatar_peasant.png', '49/50 → SCOUT'],
  [899, 'f', 'img/avatar_noble_f.png', '499/500 → QUEEN'],
  [4000, 'f', 'img/avatar_emperor_f.png', '👑 MAX RANK'],
])('with %i right answers a ruler (%s) is shown as %s, %s', (totalCorrect, gender, src, text) => {
  Object.assign(state, { totalCorrect, gender });
  renderAvatar();
  expect(document.getElementById('player-avatar')!.getAttribute('src')).toBe(src);
  expect(textOf('avatar-progress')).toBe(text);
});

test('the first visit brings the lesson and the news, a later one goes straight to the game', () => {
  const happened: string[] = [];
  const activeScreen = () => document.querySelector('.screen.active')?.id;
  let finishLesson = () => {};
  Object.assign(view, {
    TutorialEngine: {
      hasTutorial: () => true,
      // Keeps the callback instead of running it, so the lesson stays open until the test calls
      // `finishLesson`.
      show: (mode: string, done: () => void) => {
        happened.push(`lesson ${mode}`);
        finishLesson = done;
      },
    },
    // A change of screen silences voices, so the greeting must find the game on view.
    Voice: {
      play: (line: string) => happened.push(`${line} on ${activeScreen()}`),
      _stopAll: vi.fn(),
    },
  });
  state.lastLogin = dayText(new Date());
  enterWorld('division');
  expect(textOf('dispatch')).toBe('DIVISION VALLEY UNLOCKED! NEW WORLD DISCOVERED!');
  // Recorded although the lesson is still open, because `startLesson` notes the mode before it
  // shows anything.
  expect(state.tutorialsSeen).toEqual(['divide']);
  finishLesson();
  enterWorld('division');
  expect(textOf('dispatch')).toBe('DIVISION VALLEY UNLOCKED! NEW WORLD DISCOVERED!');
  // The old text still stands in the element, but the screen change has cleared its class and the
  // second visit announces nothing new.
  expect(document.getElementById('dispatch')!.className).toBe('');
  expect(happened).toEqual(['lesson divide', 'welcome on screen-game', 'welcome on screen-game']);
});
