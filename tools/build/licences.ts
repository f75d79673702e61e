import { readdir, readFile } from 'node:fs/promises';
import { dependencies } from '../../package.json';

const PACKAGE_OF_FILE = /node_modules\/(?:.*\/node_modules\/)?((?:@[^/]+\/)?[^/]+)/;

export const PHONE_PLUGINS = Object.keys(dependencies).filter(name => name.startsWith('@cap'));

const APACHE = 'Apache License 2.0';
const MIT = 'MIT License';
const GOOGLE = "Google's own terms for Android developers";

/** The phone's own libraries are no packages of ours, and come without the text of their licence. */
const PHONE_LIBRARY_TERMS = {
  'androidx.': APACHE,
  'com.auth0.': MIT,
  'com.google.android.': GOOGLE,
  'com.google.androidbrowserhelper:': APACHE,
  'com.google.firebase:firebase-analytics': GOOGLE,
  'com.google.firebase:firebase-crashlytics': APACHE,
  'com.squareup.': APACHE,
  'io.ionic.': MIT,
  'org.apache.': APACHE,
  'org.jetbrains.': APACHE,
};

const NOT_USED = [
  // `phone-config.ts` leaves this way of signing in out.
  'com.facebook.android:facebook-login',
  // Stands for `@capacitor/android` where that is not installed.
  'com.capacitorjs:core',
];

/**
 * The licences of all that goes to browsers and phones. Minifying takes the notices out of the
 * scripts, and they have to go with every copy.
 */
export async function readLicences(shippedFiles: string[]): Promise<string> {
  const packages = new Set([...PHONE_PLUGINS, '@capacitor/android']);
  for (const file of shippedFiles) {
    const name = PACKAGE_OF_FILE.exec(file)?.[1];
    if (name) await addWithParts(name, packages);
  }

  const namesByText = new Map<string, string[]>();
  for (const name of [...packages].sort()) {
    const text = await readLicence(name);
    namesByText.set(text, [...(namesByText.get(text) ?? []), name]);
  }
  return [
    'Calcarion holds packages by others. Each licence stands below the names of its packages.',
    ...[...namesByText].map(([text, names]) => `${names.join('\n')}\n\n${text}`),
    `The phone app also holds these libraries, and what they need themselves.\n\n${await listPhoneLibraries()}`,
  ].join(`\n\n${'-'.repeat(72)}\n\n`);
}

/** Some packages come as one script that holds the packages they are made of. */
async function addWithParts(name: string, packages: Set<string>): Promise<void> {
  if (packages.has(name) || name.startsWith('@types/')) return;
  packages.add(name);
  const { dependencies: parts = {} } = await readDescription(name);
  for (const part of Object.keys(parts)) await addWithParts(part, packages);
}

async function readLicence(name: string): Promise<string> {
  const files = await readdir(`node_modules/${name}`);
  const file = files.find(each => /^licen[cs]e/i.test(each));
  if (!file) return `Licence: ${(await readDescription(name)).license}`;
  return (await readFile(`node_modules/${name}/${file}`, 'utf8')).replaceAll('\r', '').trim();
}

const readDescription = async (
  name: string,
): Promise<{ license: string; dependencies?: Record<string, string> }> =>
  JSON.parse(await readFile(`node_modules/${name}/package.json`, 'utf8'));

async function listPhoneLibraries(): Promise<string> {
  const plans = await Promise.all(
    ['@capacitor/android/capacitor', ...PHONE_PLUGINS.map(name => `${name}/android`)].map(folder =>
      readFile(`node_modules/${folder}/build.gradle`, 'utf8').catch(() => ''),
    ),
  );
  const found = plans.join('\n').matchAll(/^\s*implementation[ (]*["']([\w.-]+:[\w.-]+)/gm);
  const libraries = new Set([...found].map(match => match[1] as string));
  return [...libraries]
    .filter(library => !NOT_USED.includes(library))
    .sort()
    .map(library => `${library}: ${termsOf(library)}`)
    .join('\n');
}

function termsOf(library: string): string {
  const found = Object.entries(PHONE_LIBRARY_TERMS).find(([start]) => library.startsWith(start));
  if (!found) throw new Error(`Name the terms of ${library} in tools/build/licences.ts`);
  return found[1];
}
