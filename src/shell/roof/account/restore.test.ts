// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest';
import { resetPlayer, state, tableMastery } from '../../ground/state/player-state';
import { saveState } from '../../ground/state/save';
import { view } from '../../ground/view';
import { hideRestoreScreen, performRestore } from './restore';

const setEmailKey = vi.fn();
const getJson = vi.fn();

beforeEach(() => {
  // The day's bonus waits on a timer, which would outlive the page.
  vi.useFakeTimers();
  localStorage.clear();
  resetPlayer();
  document.body.innerHTML = `
    <div id="restore-overlay"><input id="restore-code-input"><p id="restore-msg"></p></div>
    <div id="dispatch"><i id="dispatch-icon"></i><span id="dispatch-msg"></span></div>`;
  // load calls back at once and brings no save, as when there is no connection, so a parked game
  // stands as it is.
  view.DB = {
    setEmailKey,
    queueCloudSave() {},
    load: (offline: () => void) => offline(),
  } as unknown as NonNullable<typeof view.DB>;
  view.ZQHttp = { getJson } as unknown as NonNullable<typeof view.ZQHttp>;
  // The mocks live as long as the file. mockReset also takes away the answer that an earlier test
  // gave getJson, while setEmailKey has only its calls to forget.
  setEmailKey.mockClear();
  getJson.mockReset();
});

async function restore(typed: string): Promise<string | null | undefined> {
  (document.getElementById('restore-code-input') as HTMLInputElement).value = typed;
  await performRestore();
  return document.getElementById('restore-msg')?.textContent;
}

test('a game that was parked on this device comes back without the server', async () => {
  localStorage.setItem('zq_save_ABC1234', '{"name":"Mira","totalCorrect":70}');
  localStorage.setItem('zq_mastery_ABC1234', '{"6x7":4}');
  // The typed text is cleaned to ABC1234 before it is looked up, which is how it meets the parked
  // keys.
  await restore('abc-1234');
  expect(state).toMatchObject({ name: 'Mira', totalCorrect: 70, playerCode: 'ABC1234' });
  expect(tableMastery['6x7']).toBe(4);
  expect(getJson).not.toHaveBeenCalled();
  // The parked game names no cloud key, so the one in use stays.
  expect(setEmailKey).not.toHaveBeenCalled();
});

test('a game that comes back in another week tells the class of no points from the last one', async () => {
  const told: number[] = [];
  // Notes the points at the moment of each push, since the state may change afterwards.
  view._pushClassStats = () => void told.push(state.weeklyXP);
  // A mentor who is picked saves the choice.
  view.Mentor = { select: saveState } as unknown as NonNullable<typeof view.Mentor>;
  // The saved week is long over, so its 7 points must be gone before picking the mentor saves the
  // game and may push them.
  const saved = { name: 'Mira', mentor: 'sofia', weeklyXP: 7, weekStart: 'Mon Jan 01 2024' };
  localStorage.setItem('zq_save_ABC1234', JSON.stringify(saved));
  await restore('ABC1234');
  // view is shared by the tests, so both are taken out again.
  view._pushClassStats = undefined;
  view.Mentor = undefined;
  expect(told[0]).toBe(0);
});

test.each([
  [{ user_key: 'device-1' }, 'device-1'],
  [{}, 'ABC1234'],
])('a game from the server brings its cloud key (%o)', async (extra, key) => {
  // A parked record without a name counts as no game, so the server is asked.
  localStorage.setItem('zq_save_ABC1234', '{"name":""}');
  getJson.mockResolvedValue({ ok: true, state: { name: 'Mira' }, mastery: { '6x7': 4 }, ...extra });
  await restore('ABC1234');
  expect(state.name).toBe('Mira');
  expect(tableMastery['6x7']).toBe(4);
  // Without a user_key in the answer, the typed code itself is the key.
  expect(setEmailKey).toHaveBeenCalledWith(key);
});

// The first row has an answer that would succeed, so it shows that the length check stops the
// search: ab1 has 3 of the 4 characters needed. A wait of 59 seconds is told as 1 minute.
test.each<[string, string, () => Promise<unknown>]>([
  ['ab1', 'Enter at least 4 characters.', async () => ({ ok: true, state: { name: 'Tom' } })],
  [
    'ABC1234',
    'No empire found for code "ABC1234". Check and try again.',
    async () => ({ ok: false, error: 'not_found' }),
  ],
  [
    'ABC1234',
    'Too many codes were tried here. Try again in 1 minute.',
    async () => ({ ok: false, error: 'too_many', retry_after: 59 }),
  ],
  ['ABC1234', 'Network error — check your connection.', () => Promise.reject(new Error('offline'))],
])('%s: %s', async (typed, message, answer) => {
  // One row rejects. askByCode turns that into an empty answer, which reads as a network error.
  getJson.mockImplementation(answer);
  expect(await restore(typed)).toBe(message);
  expect(state.name).toBe('');
});

test('an answer that comes after CANCEL changes nothing', async () => {
  getJson.mockResolvedValue({ ok: true, state: { name: 'Mira' }, session: 'abc' });
  // Not awaited yet: the search has run as far as its wait for the server, so CANCEL empties the
  // searched code before the answer is looked at.
  const search = restore('ABC1234');
  hideRestoreScreen();
  await search;
  // The empty store shows that not even a session was kept, because the check for CANCEL comes
  // before keepSession.
  expect([state.name, localStorage.length]).toEqual(['', 0]);
  expect(setEmailKey).not.toHaveBeenCalled();
});
