/*
 * Runs the Google sign-in against fake phone plugins on a stubbed Capacitor global, and checks
 * what reaches the success callback, the token setter, the error callback and the log. The tests
 * get their sign-in and spies from setUp, prompt, and then wait with vi.waitFor, because the
 * prompt answers before the sign-in has ended.
 */
import type { GoogleLoginResponseOnline, SocialLoginPlugin } from '@capgo/capacitor-social-login';
import { afterEach, expect, test, vi } from 'vitest';
import { view } from '../../shell/ground/view';
import { makeGoogleSignIn } from './google-sign-in';

// Vitest lifts this block above the imports, so the client id is set before an imported module can
// read it.
vi.hoisted(() => {
  import.meta.env.VITE_GOOGLE_CLIENT_ID = 'our-client';
});
afterEach(() => vi.unstubAllGlobals());

const ACCOUNT = {
  name: 'Ada L.',
  displayName: 'Ada',
  email: 'ada@example.com',
  authentication: { idToken: 'token' },
};

/**
 * Puts the given fake in as GoogleAuthCM; without one the plugin list is empty. view.DB is no
 * stubbed global, so unstubAllGlobals leaves it and the next setUp overwrites it.
 */
function setUp(plugin?: object) {
  vi.stubGlobal('Capacitor', { Plugins: plugin ? { GoogleAuthCM: plugin } : {} });
  const setIdToken = vi.fn();
  view.DB = { setIdToken } as unknown as typeof view.DB;
  const log = vi.fn();
  return { signIn: makeGoogleSignIn(log, () => {}), log, setIdToken, failed: vi.fn() };
}

test('a sign-in hands on name and address, and the token to the cloud save', async () => {
  // A phone whose preparing throws can still sign in.
  const initialize = () => {
    throw new Error('not yet');
  };
  // This signIn answers with a plain object at once, so the code under test must cope without a
  // promise.
  const { signIn, log, setIdToken, failed } = setUp({ initialize, signIn: () => ACCOUNT });
  const signedIn = vi.fn();
  signIn.initGoogleSignIn(signedIn);
  expect(signIn.promptGoogleSignIn(failed)).toBe(true);
  await vi.waitFor(() => expect(signedIn).toHaveBeenCalled());
  // ACCOUNT has both names, and displayName wins: "Ada", not "Ada L.".
  expect(signedIn).toHaveBeenCalledWith({
    name: 'Ada',
    email: 'ada@example.com',
    idToken: 'token',
  });
  expect(setIdToken).toHaveBeenCalledWith('token');
  expect(failed).not.toHaveBeenCalled();
  // initialize throws twice: first while warming up, then again as the step before signIn. Each
  // throw leaves its own log entry, and neither reaches the player.
  expect(log.mock.calls).toEqual([
    ['google_pre_init_throw', 'not yet'],
    ['google_signin_throw', 'initialize: not yet'],
  ]);
});

test('the app signs in through its own plugin, which wants a client and refuses scopes', async () => {
  const { signIn, log, setIdToken, failed } = setUp();
  let client: string | undefined;
  const profile = { id: '1', familyName: null, givenName: null, imageUrl: null };
  const SocialLogin = {
    initialize: async ({ google }) => {
      client = google?.webClientId;
    },
    login: async ({ options }) => {
      // Login refuses unless initialize has already brought the client id, so the order of the two
      // steps is tested as well.
      if (client !== 'our-client' || 'scopes' in options) throw new Error('refused');
      const result = {
        responseType: 'online',
        accessToken: null,
        idToken: 'token',
        profile: { ...profile, name: 'Ada', email: 'ada@example.com' },
      } satisfies GoogleLoginResponseOnline;
      return { provider: 'google', result } as never;
    },
  } satisfies Partial<SocialLoginPlugin>;
  vi.stubGlobal('Capacitor', { Plugins: { SocialLogin } });

  const signedIn = vi.fn();
  signIn.initGoogleSignIn(signedIn);
  expect(signIn.promptGoogleSignIn(failed)).toBe(true);
  await vi.waitFor(() => expect(signedIn).toHaveBeenCalled());
  expect(signedIn.mock.calls).toEqual([
    [{ name: 'Ada', email: 'ada@example.com', idToken: 'token' }],
  ]);
  expect(setIdToken).toHaveBeenCalledWith('token');
  expect([failed, log].flatMap(spy => spy.mock.calls)).toEqual([]);
});

// The columns are title, plugin, what the prompt returns, and the message. The first two rows fail
// before anything starts, hence false; the others start and fail later.
test.each([
  ['no plugin', undefined, false, 'Google Sign-In plugin not available'],
  ['no sign-in', {}, false, 'Google Sign-In not ready'],
  [
    'a closed sheet',
    { signIn: async () => Promise.reject({ message: 'Closed', code: 12 }) },
    true,
    'Closed [code 12]',
  ],
  [
    'a failure without a code',
    { signIn: async () => Promise.reject(new Error('Odd')) },
    true,
    'Odd',
  ],
])('%s is told to the player', async (_, plugin, starts, message) => {
  const { signIn, failed } = setUp(plugin);
  expect(signIn.promptGoogleSignIn(failed)).toBe(starts);
  await vi.waitFor(() => expect(failed).toHaveBeenCalledExactlyOnceWith(message));
});
