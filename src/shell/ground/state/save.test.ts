// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { initTableMastery } from '../../../practice/skill/fact-mastery';
import { checkWeeklyReset } from '../../../rewards/weekly';
import { readCoinPool } from '../../../shared/coin-pool';
import { payOnce, takeSums } from '../../../shared/copies/coins-and-answers';
import { countLightDeed, deedsBeyond, lossBeyond } from '../../../shared/copies/deeds';
import { setPageMark } from '../../../shared/copies/device';
import { view } from '../view';
import { resetPlayer, state, tableMastery } from './player-state';
import { run } from './run-variables';
import { __zqMergeState, loadState, saveOwnChange, saveState, withCurrentCoins } from './save';

const queueCloudSave = vi.fn();

beforeEach(() => {
  localStorage.clear();
  setPageMark('');
  resetPlayer();
  run._e3dActive = false;
  view.DB = { queueCloudSave } as unknown as NonNullable<typeof view.DB>;
  queueCloudSave.mockClear();
});

test('a save is found again at the next start, with the coins of the pool', () => {
  Object.assign(state, { name: 'Mira', money: 70 });
  tableMastery['6x7'] = 4;
  saveState();
  resetPlayer();
  localStorage.setItem('zq_shared_coins', '80.6');
  loadState();
  expect(state).toMatchObject({ name: 'Mira', money: 81 });
  expect(tableMastery).toEqual({ '6x7': 4 });
});

test('a drill is news but no loss, as a new week is, and a filled map is none', () => {
  Object.assign(state, { name: 'Mira' });
  saveState();
  const before = structuredClone(state);
  initTableMastery();
  saveState();
  expect(deedsBeyond(state, before)).toBe(0);
  checkWeeklyReset();
  expect([deedsBeyond(state, before), lossBeyond(state, before)]).toEqual([1, 0]);
  tableMastery['7x8'] = 1;
  saveState();
  expect([deedsBeyond(state, before), lossBeyond(state, before)]).toEqual([2, 0]);
});

test.each([
  // coins, knowledge, what else changes, what of it another copy takes over
  ['a prize or a harvest', 80, 4, {}, [180, 14]],
  ['a quest', 80, 0, { lastBossDate: 'Sun Dec 27 2026' }, [180, 10]],
  ['the last answer of a coin rush', 80, 1, { goldRushExpiry: 0 }, [180, 11]],
  ['a miss or a closed chest', -30, 0, {}, [70, 10]],
  ['a scroll', -30, 0, { hintScrolls: 1 }, [100, 10]],
  ['the refund for a raised building', 80, 4, { empireBuildings: [{ level: 1 }] }, [100, 10]],
])('coins that moved alone reach every copy: %s', (_, money, kp, more, balance) => {
  const raised = [{ level: 1, _upgradingToLevel: 2 }];
  Object.assign(state, { money: 100, kp: 10, goldRushExpiry: 9, empireBuildings: raised });
  saveState();
  const elsewhere = structuredClone(state);
  Object.assign(state, { money: 100 + money, kp: 10 + kp, ...more });
  saveState();
  saveState();
  takeSums(elsewhere, state);
  expect([elsewhere.money, elsewhere.kp]).toEqual(balance);
  expect(lossBeyond(state, elsewhere) > 0).toBe(balance[0] === 100);
});

test('after a logout nothing is loaded until a named player is saved', () => {
  Object.assign(state, { name: 'Mira', money: 70 });
  saveState();
  localStorage.setItem('zq_logged_out', '1');
  // This tab has yet to hear of it.
  saveState();
  resetPlayer();
  loadState();
  expect(state).toMatchObject({ name: '', money: 0 });

  saveState();
  expect(localStorage.getItem('zq_logged_out')).toBe('1');
  state.name = 'Tom';
  saveState();
  expect(localStorage.getItem('zq_logged_out')).toBeNull();
  expect(localStorage.getItem('zq_shared_coins')).toBe('0');
});

test('the 3D world owns the coin pool while it is open', () => {
  localStorage.setItem('zq_shared_coins', '55');
  run._e3dActive = true;
  state.money = 10;
  saveState();
  expect(localStorage.getItem('zq_shared_coins')).toBe('55');
  expect(JSON.parse(localStorage.getItem('imperial_v3') ?? '')).toMatchObject({ money: 55 });
  withCurrentCoins(() => {
    state.money += 20;
    saveState();
  });
  expect(localStorage.getItem('zq_shared_coins')).toBe('75');
});

test("a day's bonus in a page that slept undoes nothing that another tab has saved meanwhile", () => {
  Object.assign(state, { name: 'Mira', money: 500 });
  saveState();
  // There the same bonus was paid, and the 3D world has won some gold since.
  const elsewhere = structuredClone(state);
  payOnce(elsewhere, '2026-12-27 visit', 50);
  countLightDeed(elsewhere);
  localStorage.setItem('imperial_v3', JSON.stringify(elsewhere));
  localStorage.setItem('zq_shared_coins', '850');
  withCurrentCoins(() => {
    payOnce(state, '2026-12-27 visit', 50);
    saveOwnChange();
  });
  expect(readCoinPool()).toBe(850);
});

/** A store that takes short texts alone. */
function fillStore(): void {
  const store = localStorage;
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => store.getItem(key),
    removeItem: (key: string) => store.removeItem(key),
    setItem(key: string, text: string) {
      if (text.length > 100) throw new Error('QuotaExceededError');
      store.setItem(key, text);
    },
  });
}
afterEach(() => {
  vi.unstubAllGlobals();
});

test('a full store does not keep the save from the server', () => {
  fillStore();
  // Nor does a record that the class list cannot read stop whoever saves.
  Object.assign(state, { classCode: 'MATH42', topicStats: { add: null } });
  saveState();
  expect(queueCloudSave).toHaveBeenCalledWith(state, tableMastery);
});

test('a store without room for the record keeps the coins that belong to the older one', () => {
  Object.assign(state, { name: 'Mira', money: 2000 });
  saveState();
  fillStore();
  state.money -= 500;
  saveState();
  // The 3D world gets the true balance, and a restart both purchase and price undone.
  expect([readCoinPool(run._unstoredCoins), readCoinPool()]).toEqual([1500, 2000]);
});

test('what the kingdom wins while the store is full counts once after a restart', () => {
  Object.assign(state, { name: 'Mira', money: 2000 });
  saveState();
  fillStore();
  localStorage.setItem('zq_shared_coins', '2900');
  run._e3dActive = true;
  saveState();
  const onServer = structuredClone(state);
  setPageMark('');
  resetPlayer();
  loadState();
  expect([takeSums(state, onServer), state.money]).toEqual([false, 2900]);
});

test.each([
  ['{"money":5000}', 5000],
  ['{"money":200,"gold":500}', 500],
  ['', null],
])('without a coin pool the record %j says what there is', (record, coins) => {
  localStorage.setItem('imperial_v3', record);
  expect(readCoinPool()).toBe(coins);
});

test('a damaged record is kept aside before the next save overwrites it, and its coins are no income', () => {
  localStorage.setItem('imperial_v3', '{"name":"Mira","mon');
  localStorage.setItem('zq_shared_coins', '5000');
  loadState();
  withCurrentCoins(() => {});
  expect(state.coins).toBeUndefined();
  saveState();
  expect(localStorage.getItem('zq_damaged_save')).toBe('{"name":"Mira","mon');
});

test('the 3D world adds what it learned, unless the record knows the pair better', () => {
  const seen = (n?: number, failCount = 0) => ({ failCount, responseTimeAvg: 900, n });
  __zqMergeState({ cognitiveWeaknesses: { '6x7': seen(5), '7x8': seen(5), '8x9': seen() } });
  __zqMergeState({
    cognitiveWeaknesses: { '6x7': seen(4, 1), '7x8': seen(5, 1), '8x9': seen(undefined, 1) },
  });
  const failures = Object.values(state.cognitiveWeaknesses).map(entry => entry.failCount);
  expect(failures).toEqual([0, 1, 1]);
  expect(JSON.parse(localStorage.getItem('imperial_v3') ?? '').cognitiveWeaknesses).toHaveProperty(
    '7x8',
  );
});
