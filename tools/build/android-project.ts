import { copyFile, readFile, writeFile } from 'node:fs/promises';
import type { CapacitorConfig } from '@capacitor/cli';
import { FIREBASE_FILE, FIREBASE_PLUGINS } from './phone-config';

const CLASS_LINKS = `    <intent-filter>
                <action android:name="android.intent.action.VIEW" />
                <category android:name="android.intent.category.DEFAULT" />
                <category android:name="android.intent.category.BROWSABLE" />
                <data android:scheme="calcarion" />
            </intent-filter>

        `;
const AD_APP =
  / {4}<meta-data android:name="com\.google\.android\.gms\.ads\.APPLICATION_ID".*\n {4}/;
const CRASH_REPORTS = `classpath 'com.google.firebase:firebase-crashlytics-gradle:2.9.9'
        `;
const USE_CRASH_REPORTS = "\napply plugin: 'com.google.firebase.crashlytics'\n";

/** Lets links such as `calcarion://join/ABC123` open the app, and tells the ad network whose app it is. */
export function completeManifest(manifest: string, adAppId: string): string {
  const linked = insert(manifest.replace(CLASS_LINKS, ''), CLASS_LINKS, '</activity>');
  const bare = linked.replace(AD_APP, '');
  if (!adAppId) return bare;
  const name = 'com.google.android.gms.ads.APPLICATION_ID';
  const adApp = `    <meta-data android:name="${name}" android:value="${adAppId}" />\n    `;
  return insert(bare, adApp, '</application>');
}

/**
 * The store takes only apps made for Android API 36 or newer, and the template is a version behind.
 * The Gradle plugin is the first that knows this API, and works with the template's Gradle.
 */
export const raiseAndroid = (gradle: string): string =>
  gradle
    .replace(/(compile|target)SdkVersion = 35/g, '$1SdkVersion = 36')
    .replace(/tools\.build:gradle:8\.[0-8]\.\d+/, 'tools.build:gradle:8.9.1');

function insert(text: string, piece: string, before: string): string {
  if (!text.includes(before)) throw new Error(`The phone project has no ${before}`);
  return text.replace(before, () => piece + before);
}

/**
 * Runs after each `npx cap add` and `npx cap sync`, and adds what the phone project's
 * template lacks. Whatever an earlier run has added goes first.
 */
async function completeProject({ includePlugins, plugins }: CapacitorConfig): Promise<void> {
  await change('app/src/main/AndroidManifest.xml', manifest =>
    completeManifest(manifest, plugins?.AdMob?.appId),
  );

  await change('variables.gradle', raiseAndroid);
  await change('build.gradle', raiseAndroid);

  // An app with crash reports that was built without their Gradle plugin ends at its start.
  const hasCrashReports = FIREBASE_PLUGINS.every(name => includePlugins?.includes(name));
  await change('build.gradle', text => {
    const bare = text.replace(CRASH_REPORTS, '');
    return hasCrashReports ? insert(bare, CRASH_REPORTS, "classpath 'com.google.gms") : bare;
  });
  await change('app/build.gradle', text => {
    const bare = text.replace(USE_CRASH_REPORTS, '');
    return hasCrashReports ? bare + USE_CRASH_REPORTS : bare;
  });
  if (hasCrashReports) await copyFile(FIREBASE_FILE, `android/app/${FIREBASE_FILE}`);
}

async function change(name: string, make: (text: string) => string): Promise<void> {
  const file = `android/${name}`;
  await writeFile(file, make(await readFile(file, 'utf8')));
}

if (import.meta.filename === process.argv[1] && process.env.CAPACITOR_PLATFORM_NAME === 'android') {
  await completeProject(JSON.parse(process.env.CAPACITOR_CONFIG ?? ''));
}
