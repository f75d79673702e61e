import { execFileSync } from 'node:child_process';
import { expect, test } from 'vitest';
import { completeManifest, raiseAndroid } from './android-project';
import { describePhoneApp } from './phone-config';

const AD_APP = { VITE_ADMOB_APP_ID: 'ca-app-pub-1~2' };
const TEMPLATE = 'node_modules/@capacitor/cli/assets/android-template.tar.gz';
const unpack = (file: string) =>
  execFileSync('tar', ['-xzOf', TEMPLATE, file], { encoding: 'utf8' });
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
  const bare = completeManifest(unpack('app/src/main/AndroidManifest.xml'), '');
  expect(
    bare.match(/<data android:scheme="calcarion" \/>\s+<\/intent-filter>\s+<\/activity>/g),
  ).toHaveLength(1);
  expect(bare).not.toContain('gms.ads');

  const withAds = completeManifest(completeManifest(bare, 'ca-app-pub-1~1'), 'ca-app-pub-1~2');
  expect(withAds.match(/gms\.ads.*value="(.*)" \/>\s+<\/application>/)?.[1]).toBe('ca-app-pub-1~2');
  expect(completeManifest(withAds, '')).toBe(bare);
});

test('the phone project is made for an Android that the store takes', () => {
  expect(raiseAndroid(unpack('variables.gradle'))).toMatch(
    /compileSdkVersion = 36\s+targetSdkVersion = 36/,
  );
  expect(raiseAndroid(unpack('build.gradle'))).toContain("'com.android.tools.build:gradle:8.9.1'");
});
