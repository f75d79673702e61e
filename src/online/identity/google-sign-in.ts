/*
 * Signs the player in through the phone's Google plugin and passes on name, address and token.
 * initGoogleSignIn stores the single listener and prepares the plugin early; promptGoogleSignIn
 * checks the plugin and starts signIn, which prepares again, asks for the account and gives it to
 * finish. The listener has to be set before a sign-in ends, or its result reaches nobody but the
 * cloud save.
 */
import {
  findGoogleSignIn,
  type GoogleAccount,
  type GoogleSignInPlugin,
} from '../../platform/google-sign-in';
import { isRecord } from '../../shared/stored';
import { view } from '../../shell/ground/view';
import type { LogError } from '../reports/error-reporter';

const SCOPES = { scopes: 'profile,email' };

export interface SignInResult {
  name: string;
  email: string;
  idToken: string;
}

type Step = 'initialize' | 'signIn';

export function makeGoogleSignIn(logError: LogError, hideBanner: () => void) {
  let onSignedIn: ((result: SignInResult) => void) | undefined;

  /** Names who is told of every later sign-in, and warms the phone's sign-in up. */
  function initGoogleSignIn(onSuccess: (result: SignInResult) => void): void {
    onSignedIn = onSuccess;
    // The plugin may throw at once or reject later: the try takes the first case, the catch on the
    // promise the second.
    try {
      Promise.resolve(findGoogleSignIn()?.initialize?.(SCOPES)).catch(error =>
        console.warn('[GoogleAuth] pre-init failed:', messageOf(error)),
      );
    } catch (error) {
      logError('google_pre_init_throw', messageOf(error));
    }
  }

  /** Answers whether a sign-in has started; its end comes later. */
  function promptGoogleSignIn(onError: (message: string) => void): boolean {
    try {
      const plugin = findGoogleSignIn();
      if (!plugin) {
        onError('Google Sign-In plugin not available');
        return false;
      }
      if (!plugin.signIn) {
        onError('Google Sign-In not ready');
        return false;
      }
      hideBanner();
      // Not awaited, so true says only that the attempt began. Later failures reach onError from
      // inside signIn, not through the catch below.
      void signIn(plugin, onError);
      return true;
    } catch (error) {
      logError('google_signin_crash', messageOf(error));
      onError(messageOf(error));
      return false;
    }
  }

  async function signIn(
    plugin: Partial<GoogleSignInPlugin>,
    onError: (message: string) => void,
  ): Promise<void> {
    // Signing in can work where preparing failed.
    if (plugin.initialize) await safeStep(plugin, 'initialize').catch(() => {});
    try {
      const account = await safeStep(plugin, 'signIn');
      if (isRecord(account)) finish(account as GoogleAccount);
    } catch (error) {
      const { code, errorCode } = (error ?? {}) as { code?: unknown; errorCode?: unknown };
      // With ?? a code of 0 still counts as a code. An error { message: 'Closed', code: 12 }
      // becomes "Closed [code 12]".
      const number = code ?? errorCode;
      const message = messageOf(error) + (number === undefined ? '' : ` [code ${number}]`);
      logError('google_signin_fail', message);
      onError(message);
    }
  }

  /** The phone's part may answer at once, later, or throw. */
  async function safeStep(plugin: Partial<GoogleSignInPlugin>, step: Step): Promise<unknown> {
    let running: unknown;
    try {
      running = step === 'initialize' ? plugin.initialize?.(SCOPES) : plugin.signIn?.();
    } catch (error) {
      logError('google_signin_throw', `${step}: ${messageOf(error)}`);
      throw error;
    }
    // A promise that rejects later passes its error straight to the caller; only a throw at the
    // call itself is logged above.
    return running;
  }

  function finish(account: GoogleAccount): void {
    const idToken = account.authentication?.idToken || '';
    // An empty token is not handed to the cloud save, but the listener is still called, with
    // idToken as ''.
    if (idToken) view.DB?.setIdToken(idToken);
    const name = account.displayName || account.name || account.givenName || '';
    onSignedIn?.({ name, email: account.email || '', idToken });
  }

  return { initGoogleSignIn, promptGoogleSignIn };
}

function messageOf(error: unknown): string {
  // The empty object lets null and undefined be taken apart. A thrown string has no message field
  // and so is returned as it is.
  const { message, errorMessage } = (error ?? {}) as { message?: unknown; errorMessage?: unknown };
  return String(message || errorMessage || error || 'Unknown error');
}
