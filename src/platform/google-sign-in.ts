import type { GoogleLoginResponseOnline, SocialLoginPlugin } from '@capgo/capacitor-social-login';
import { GOOGLE_CLIENT_ID } from './build-settings';
import { phonePlugin } from './phone-plugin';

export interface GoogleAccount {
  name?: string | null;
  displayName?: string;
  givenName?: string;
  email?: string | null;
  authentication?: { idToken?: string | null };
}

export interface GoogleSignInPlugin {
  initialize(options: { scopes: string }): unknown;
  signIn(): unknown;
  signOut(): unknown;
}

/** Only the installed app can sign in with Google, and only when it was built for that. */
export const findGoogleSignIn = (): Partial<GoogleSignInPlugin> | undefined =>
  phonePlugin<GoogleSignInPlugin>('GoogleAuthCM') ?? throughSocialLogin();

function throughSocialLogin(): GoogleSignInPlugin | undefined {
  const plugin = phonePlugin<SocialLoginPlugin>('SocialLogin') as SocialLoginPlugin | undefined;
  if (!plugin || !GOOGLE_CLIENT_ID) return undefined;
  return {
    initialize: () => plugin.initialize({ google: { webClientId: GOOGLE_CLIENT_ID } }),
    async signIn(): Promise<GoogleAccount> {
      // Name and address come unasked; it refuses a request that names any scope.
      const { result } = await plugin.login({ provider: 'google', options: {} });
      const { profile, idToken } = result as GoogleLoginResponseOnline;
      return { name: profile.name, email: profile.email, authentication: { idToken } };
    },
    signOut: () => plugin.logout({ provider: 'google' }),
  };
}
