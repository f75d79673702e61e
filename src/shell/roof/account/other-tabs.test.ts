// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest';
import { startAnew } from '../../../platform/open-page';
import { switchMode } from '../../../practice/play/mode-tabs';
import { COIN_POOL } from '../../../shared/coin-pool';
import { dayMark, dayText } from '../../../shared/day-text';
import { resetPlayer, state } from '../../ground/state/player-state';
import { LOGGED_OUT_KEY, loadState, SAVE_KEY, saveState } from '../../ground/state/save';
import { view } from '../../ground/view';
import { takeCloudSave } from './cloud-merge';
import { followOtherTabs } from './other-tabs';

// startAnew becomes a spy here, so a logout that is followed can be counted and no page is opened.
vi.mock('../../../platform/open-page');
// The listeners sit on the window once for all the tests; the store and the player are put back in
// beforeEach.
followOtherTabs();

/** Another tab has written some texts, and this one hears of each. */
function hear(texts: Record<string, string>): void {
  for (const [key, text] of Object.entries(texts)) localStorage.setItem(key, text);
  // All texts are stored before the first event goes out, because the listener reads the values
  // from the store. A browser sends no storage event to the tab that wrote, so the test has to
  // send them itself.
  for (const key of Object.keys(texts)) {
    window.dispatchEvent(new StorageEvent('storage', { key }));
  }
}

const stored = () => JSON.parse(localStorage.getItem(SAVE_KEY) ?? '');
const pool = () => localStorage.getItem(COIN_POOL);

beforeEach(() => {
  localStorage.clear();
  resetPlayer();
  view.DB = { queueCloudSave() {}, merge() {} } as unknown as NonNullable<typeof view.DB>;
  Object.assign(state, { name: 'Mira', playerCode: 'TAB1001', money: 500, deeds: { a: 5 } });
  saveState();
});

test('an answer of the server between the record of another tab and its coins refunds nothing', () => {
  const before = stored();
  const bought = {
    ...before,
    money: 265,
    upgrades: { tome: 1 },
    deeds: { ...before.deeds, b: 236 },
  };
  hear({ [SAVE_KEY]: JSON.stringify(bought) });
  // The server answers with the save from before the purchase, which still has 500 coins. The 500
  // − 265 = 235 that were spent must stay spent, in the record and in the coin pool.
  takeCloudSave(before, {});
  expect([stored().upgrades, stored().money, pool()]).toEqual([{ tome: 1 }, 265, '265']);
  // The 3D world of that tab wins some gold.
  hear({ [COIN_POOL]: '300' });
  // Only the pool was written this time, and its key is what makes the listener take the coins.
  expect(state.money).toBe(300);
});

test('a streak that the operator has corrected in another tab does not come back from this one', () => {
  const today = { lastLogin: dayText(new Date()), days: { [dayMark(new Date())]: 15 } };
  Object.assign(state, { ...today, dailyStreak: 15 });
  saveState();
  const { days, ...before } = stored();
  const given = { money: 0, totalCorrect: 0, dailyStreak: -10 };
  // A streak of 15 less the 10 taken back leaves 5. The corrected record carries no days, so the
  // mark for today that this tab still holds must not lift the streak again.
  const corrected = { ...before, dailyStreak: 5, given, deeds: { ...before.deeds, 'b+': 1 } };
  hear({ [SAVE_KEY]: JSON.stringify(corrected) });
  expect(state.dailyStreak).toBe(5);
});

test('what the player does here outlasts the save of a tab that had yet to hear of it', () => {
  const before = stored();
  Object.assign(state, { money: 450, hintScrolls: 1 });
  saveState();
  // This save starts from the older record, with 500 coins and no hint scroll bought here.
  const visited = { ...before, deeds: { ...before.deeds, 'a~': 90 } };
  // Fake timers hold back this tab's answer, so that the store can be seen as the other tab left
  // it.
  vi.useFakeTimers();
  hear({ [SAVE_KEY]: JSON.stringify(visited), [COIN_POOL]: '500' });
  // That was perhaps its last save before a logout, and the next player must not find this game.
  expect(stored()).toEqual(visited);
  // Once the timers have run, this tab's change is in the store again: 450 coins and one scroll,
  // although the pool came in at 500.
  vi.runAllTimers();
  vi.useRealTimers();
  expect([stored().hintScrolls, stored().money, pool()]).toEqual([1, 450, '450']);
});

test('the mode tabs follow the player into the world that another tab has opened', () => {
  // Only the active screen is drawn anew, so the game screen must carry that class for the tabs to
  // follow.
  document.body.innerHTML =
    '<section class="screen active" id="screen-game"><nav id="mode-tabs"></nav></section>';
  const tabs = () => document.getElementById('mode-tabs')?.textContent;
  Object.assign(state, { totalCorrect: 60, currentWorld: 'division' });
  switchMode('divide');
  expect(tabs()).toContain('SHARING');
  const elsewhere = { ...stored(), currentWorld: 'village', currentMode: 'subtract' };
  hear({ [SAVE_KEY]: JSON.stringify(elsewhere) });
  // The whole text is compared, so a SHARING tab left over from the division world would fail
  // here.
  expect(tabs()).toBe('+ ADD− SUBTRACT± MIXED');
});

test('a save that meets a logout in another tab brings nobody back', () => {
  // The store looks as a logout elsewhere leaves it, while this tab still holds the player in
  // memory and tries to save.
  localStorage.removeItem(SAVE_KEY);
  localStorage.setItem(LOGGED_OUT_KEY, '1');
  Object.assign(state, { money: 501 });
  saveState();
  window.dispatchEvent(new StorageEvent('storage', { key: SAVE_KEY }));
  expect(startAnew).toHaveBeenCalledOnce();
  // An emptied state that loads from the store acts as the next start of the page. A name here
  // would mean that the save had got through.
  resetPlayer();
  loadState();
  expect(state.name).toBe('');
});
