import { phonePlugin } from './phone-plugin';

export interface GoogleAccount {
  name?: string;
  displayName?: string;
  givenName?: string;
  email?: string;
  idToken?: string;
  authentication?: { idToken?: string };
}

export interface GoogleSignInPlugin {
  initialize(options: { scopes: string }): unknown;
  signIn(): unknown;
  signOut(): unknown;
}

/** Only the installed app can sign in with Google. */
export const findGoogleSignIn = (): Partial<GoogleSignInPlugin> | undefined =>
  phonePlugin<GoogleSignInPlugin>('GoogleAuthCM');
