import type { BrowserContext } from 'playwright-core';

/** Makes the device a phone on which this account signs in. */
export const addGoogleSignIn = (
  device: BrowserContext,
  name: string,
  email: string,
  idToken: string,
): Promise<unknown> =>
  device.addInitScript(
    account => {
      const GoogleAuthCM = { signIn: async () => account };
      Object.assign(window, {
        Capacitor: { isNativePlatform: () => true, Plugins: { GoogleAuthCM } },
      });
    },
    { name, email, authentication: { idToken } },
  );
