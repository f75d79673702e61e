// @vitest-environment happy-dom
import { afterEach, expect, test, vi } from 'vitest';
import { clearToasts } from '../../ground/hud/toasts';
import { resetPlayer, state } from '../../ground/state/player-state';
import { view } from '../../ground/view';
import { finishGoogleSignIn } from './sign-in';
import { askToSignIn } from './sign-in-again';

const EMAIL = 'mira@example.com';
const ACCOUNT = {
  name: 'Mira',
  gradeSelected: true,
  playerCode: 'ABC1234',
  isGoogle: true,
  googleEmail: EMAIL,
};

/**
 * load answers at once and brings no save, so the cloud changes nothing in the game under test.
 */
const DB = {
  setEmailKey: vi.fn(),
  setIdToken: vi.fn(),
  queueCloudSave() {},
  load: vi.fn((loaded: () => void) => loaded()),
};

function start(answer: object, plugins = {}): void {
  resetPlayer();
  localStorage.clear();
  document.body.innerHTML =
    '<div id="dispatch"><i id="dispatch-icon"></i><p id="dispatch-msg"></p></div>';
  Object.assign(state, ACCOUNT);
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true, Plugins: plugins });
  view.DB = DB as unknown as NonNullable<typeof view.DB>;
  view.ZQHttp = { getJson: async () => answer } as unknown as NonNullable<typeof view.ZQHttp>;
}
afterEach(() => {
  clearToasts();
  vi.unstubAllGlobals();
  // Only the recorded calls go. load keeps its implementation, and each row counts its calls from
  // zero.
  vi.clearAllMocks();
});

/**
 * With this plugin on a native platform the dialog also offers the Google button.
 */
const PHONE = { GoogleAuthCM: {} };
const UUID = /^[0-9a-f-]{36}$/;
const NOT_FOUND = { ok: false, error: 'not_found' };

test.each<[string, object, object, RegExp | undefined, string]>([
  ['opens the account', { ok: true, state: {}, user_key: EMAIL, session: 's' }, {}, /^mira@/, ''],
  [
    'opens the key that the game has moved to',
    { ok: true, state: {}, user_key: 'k1' },
    {},
    /^k1$/,
    '',
  ],
  ['of a deleted account begins a save of its own in a browser', NOT_FOUND, {}, UUID, ''],
  ['of a deleted account waits for a sign-in on a phone', NOT_FOUND, PHONE, undefined, 'No empire'],
  ['waits', { ok: false, error: 'too_many', retry_after: 120 }, {}, undefined, 'in 2 minutes.'],
])('the player code %s', async (_, answer, plugins, key, text) => {
  start(answer, plugins);
  askToSignIn();
  // The code button comes after the Google button if there is one: no plugin gives index 0, one
  // plugin gives index 1.
  document.querySelectorAll<HTMLElement>('.dialog .tile')[Object.keys(plugins).length]?.click();
  await vi.waitFor(() => expect(document.body.textContent).toContain(text || 'WELCOME BACK'));
  // A row without a key expects the game to stay with the key that it has.
  if (key) expect(DB.setEmailKey).toHaveBeenCalledExactlyOnceWith(expect.stringMatching(key));
  else expect(DB.setEmailKey).not.toHaveBeenCalled();
  // It is still a Google game if nothing changed or if the key is the e-mail address. k1 and a
  // random UUID contain no @, and so clear the mark.
  expect(state).toMatchObject({ name: 'Mira', isGoogle: !key || key.test(EMAIL) });
  // Where the code proved nothing the dialog is still open, and LATER closes it.
  for (const later of document.querySelectorAll<HTMLElement>('.dialog .link')) later.click();
});

test('another sign-in keeps the name that the player chose, and lets no other account in', () => {
  start({});
  // This address is not the one in the state, so the sign-in ends before anything is loaded.
  finishGoogleSignIn({ name: 'Tom Smith', email: 'tom@example.com' });
  expect(DB.load).not.toHaveBeenCalled();
  // This one differs from the account's address only in the capital M, which the comparison
  // ignores.
  finishGoogleSignIn({ name: 'Mira Smith', email: 'Mira@example.com' });
  expect(DB.load).toHaveBeenCalledOnce();
  // Neither the longer name nor the capital M has reached the state.
  expect(state).toMatchObject(ACCOUNT);
});
