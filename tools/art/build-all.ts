import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { loadSet, setNames } from './art-set';
import { KIT } from './fingerprint';
import { jobsOf } from './jobs';
import { openStudio, type Studio } from './studio';

/**
 * Makes every picture and model whose recipe has changed: `npm run art`, or `npm run art knight`
 * for those with "knight" in their path or as the name of their set. Files whose inputs are as they
 * were stay untouched.
 */

const PUBLIC = join(KIT, '../../public');

const notesOf = (set: string) => join(KIT, 'sets', set, 'built.json');

const readNotes = (set: string): Record<string, string> =>
  existsSync(notesOf(set)) ? JSON.parse(readFileSync(notesOf(set), 'utf8')) : {};

function note(set: string, file: string, print: string): void {
  // Another run may have noted other files meanwhile.
  const noted = Object.entries({ ...readNotes(set), [file]: print });
  const sorted = Object.fromEntries(noted.sort(([a], [b]) => (a < b ? -1 : 1)));
  writeFileSync(notesOf(set), `${JSON.stringify(sorted, undefined, 2)}\n`);
}

async function buildSet(name: string, words: string[], studio: () => Promise<Studio>) {
  const set = await loadSet(name);
  const notes = readNotes(name);
  for (const job of jobsOf(set)) {
    const address = `${set.folder}/${job.file}`;
    // A set's name means that set alone, although other paths may contain the word.
    const wanted = (word: string) =>
      setNames().includes(word) ? word === name : address.includes(word);
    if (words.length && !words.some(wanted)) continue;
    const path = join(PUBLIC, address);
    const print = job.print();
    if (notes[job.file] === print && existsSync(path)) continue;
    const start = Date.now();
    const content = await job.make(studio);
    mkdirSync(dirname(path), { recursive: true });
    writeFileSync(path, content);
    note(name, job.file, print);
    const seconds = ((Date.now() - start) / 1000).toFixed(1);
    console.log(`${address}  ${(content.length / 1024).toFixed(1)} kB  ${seconds} s`);
  }
}

let studio: Promise<Studio> | undefined;
try {
  for (const name of setNames()) {
    await buildSet(name, process.argv.slice(2), () => (studio ??= openStudio()));
  }
} finally {
  await (await studio)?.close();
}
