import { execFileSync } from 'node:child_process';
import { expect, test } from 'vitest';
import { completeManifest } from './android-project';
import { describePhoneApp } from './phone-config';

const AD_APP = { VITE_ADMOB_APP_ID: 'ca-app-pub-1~2' };
const ACCOUNTS = /admob|firebase|social-login/;

test.each([
  [{}, false, []],
  [AD_APP, false, ['@capacitor-community/admob']],
  [{ VITE_GOOGLE_CLIENT_ID: 'client' }, false, ['@capgo/capacitor-social-login']],
  [{}, true, ['@capacitor-firebase/analytics', '@capacitor-firebase/crashlytics']],
])('%j and the Firebase file (%s) bring %j into the app', (settings, hasFirebase, expected) => {
  const plugins = describePhoneApp(settings, hasFirebase).includePlugins;
  expect(plugins).toContain('@capacitor/app');
  expect(plugins?.filter(name => ACCOUNTS.test(name))).toEqual(expected);
});

test('the phone project opens class links, and holds one ad app at most however often it is synced', () => {
  const template = 'node_modules/@capacitor/cli/assets/android-template.tar.gz';
  const unpack = ['-xzOf', template, 'app/src/main/AndroidManifest.xml'];
  const bare = completeManifest(execFileSync('tar', unpack, { encoding: 'utf8' }), '');
  expect(
    bare.match(/<data android:scheme="calcarion" \/>\s+<\/intent-filter>\s+<\/activity>/g),
  ).toHaveLength(1);
  expect(bare).not.toContain('gms.ads');

  const withAds = completeManifest(completeManifest(bare, 'ca-app-pub-1~1'), 'ca-app-pub-1~2');
  expect(withAds.match(/gms\.ads.*value="(.*)" \/>\s+<\/application>/)?.[1]).toBe('ca-app-pub-1~2');
  expect(completeManifest(withAds, '')).toBe(bare);
});
