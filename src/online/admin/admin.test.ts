// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest';
import { view } from '../../shell/ground/view';
import { takeAdminKey } from './admin-requests';
import { adminChangePage, adminLoadUsers, adminSearch } from './user-list';

const postJson = vi.fn();
/**
 * Has no money or streak, and an empty email, so the card falls back to the shortened key.
 */
const USER = { user_key: 'k', name: '<i>Tom</i>', email: '', grade: '4', total_correct: 1 };

beforeEach(async () => {
  document.body.innerHTML = `
    <input id="admin-search-input"><i id="admin-page-label"></i><div id="admin-content"></div>`;
  view.ZQHttp = { postJson } as unknown as NonNullable<typeof view.ZQHttp>;
  postJson.mockReset().mockResolvedValue({ ok: true, users: [USER] });
  // Must precede the load: without a key the console draws the key form, and the wait below would
  // time out.
  takeAdminKey('key');
  adminLoadUsers(1);
  await vi.waitFor(() => expect(document.querySelector('.users')).not.toBeNull());
  // Forgets the request of the first load, so that each test counts only its own.
  postJson.mockClear();
});

/**
 * The label must match exactly; a button that is not found is skipped without an error.
 */
const press = (label: string) =>
  [...document.querySelectorAll('button')].find(button => button.textContent === label)?.click();
const requests = () => postJson.mock.calls.map(([, , body]) => body);

// An empty field counts as 0, which is refused for points but sent for a streak. A negative entry
// is refused everywhere, and only the minus button makes the amount negative.
test.each([
  ['aas-gold', '50', '− GOLD', { action: 'give_gold', user_key: 'k', amount: -50 }],
  ['aas-gold', '-50', '+ GOLD', undefined],
  ['aas-pts', '', '+ PTS', undefined],
  ['aas-pts', '7', '+ PTS', { action: 'give_points', user_key: 'k', amount: 7 }],
  ['aas-streak', '', 'SET 🔥', { action: 'set_streak', user_key: 'k', streak: 0 }],
  ['aas-streak', '-1', 'SET 🔥', undefined],
])('%s "%s" and %s', (field, typed, button, request) => {
  press('⚙️ MORE');
  (document.getElementById(field) as HTMLInputElement).value = typed;
  press(button);
  // The request goes out during the click, so no wait is needed. The first one is taken because a
  // reload of the list follows it.
  expect(requests()[0]).toEqual(request);
  // The sheet closes exactly when a request was sent.
  expect(document.getElementById('admin-action-sheet') === null).toBe(request !== undefined);
});

test('pages keep the search and never go below the first', () => {
  (document.getElementById('admin-search-input') as HTMLInputElement).value = ' tom ';
  adminSearch();
  for (const step of [-1, 1] as const) adminChangePage(step);
  // From page 1, the step −1 stays at 1 and the step +1 leads to 2.
  expect(requests()).toEqual(
    [1, 1, 2].map(page => ({ action: 'list_users', page, search: 'tom' })),
  );
  expect(document.getElementById('admin-page-label')?.textContent).toBe('Page 2');
});

test('a server out of reach is named', async () => {
  postJson.mockRejectedValue(new Error('offline'));
  adminLoadUsers(1);
  await vi.waitFor(() =>
    expect(document.querySelector('.failure')?.textContent).toMatch(
      /^Request failed — check connection or that admin.php is uploaded\.\n.*\/api\/admin\.php$/,
    ),
  );
});
