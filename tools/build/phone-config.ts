import { existsSync } from 'node:fs';
import { writeFile } from 'node:fs/promises';
import type { CapacitorConfig } from '@capacitor/cli';
import { loadEnv } from 'vite';
import { PHONE_PLUGINS } from './licences';

/** From the console of the analytics service; the host lays it beside `package.json`. */
export const FIREBASE_FILE = 'google-services.json';
export const FIREBASE_PLUGINS = [
  '@capacitor-firebase/analytics',
  '@capacitor-firebase/crashlytics',
];

/** What the phone project is made of. Without the host's accounts some plugins would end the app at its start. */
export function describePhoneApp(
  settings: Record<string, string>,
  hasFirebase: boolean,
): CapacitorConfig {
  const { VITE_PACKAGE_ID, VITE_ADMOB_APP_ID = '', VITE_GOOGLE_CLIENT_ID = '' } = settings;
  const leftOut = [
    ...(VITE_ADMOB_APP_ID ? [] : ['@capacitor-community/admob']),
    ...(VITE_GOOGLE_CLIENT_ID ? [] : ['@capgo/capacitor-social-login']),
    ...(hasFirebase ? [] : FIREBASE_PLUGINS),
  ];
  return {
    appId: VITE_PACKAGE_ID || 'com.calcarion.app',
    appName: 'Calcarion',
    webDir: 'dist-phone',
    backgroundColor: '#17475a',
    includePlugins: PHONE_PLUGINS.filter(name => !leftOut.includes(name)),
    plugins: {
      // The plugin itself reads its app from the manifest, where `android-project.ts` writes it.
      AdMob: { appId: VITE_ADMOB_APP_ID },
      SocialLogin: { providers: { google: true, facebook: false, apple: false, twitter: false } },
    },
  };
}

if (import.meta.filename === process.argv[1]) {
  const settings = loadEnv('production', process.cwd(), 'VITE_');
  const config = describePhoneApp(settings, existsSync(FIREBASE_FILE));
  await writeFile('capacitor.config.json', `${JSON.stringify(config, null, 2)}\n`);
}
