import { readFile, writeFile } from 'node:fs/promises';
import { join, resolve } from 'node:path';
import type { SpokenClip } from './clips';
import { run, runForBytes, sideBySide, words } from './run';
import { spokenSentences } from './spoken-text';
import type { Role } from './voices';

/** Seconds that a letter takes, from a hasty to a dragging speaker. */
const LETTER_SECONDS: Readonly<Record<'number' | 'sentence', readonly [number, number]>> = {
  number: [0.04, 0.2],
  sentence: [0.045, 0.15],
};

const plainWords = (text: string): string[] =>
  spokenSentences(text)
    .join(' ')
    .toLowerCase()
    .replace(/[,.?!]/g, '')
    .split(/[\s-]+/);

/**
 * What the recogniser may hear: the texts of one speaker. Long ones are cut into
 * groups that may each be missing, so that a half clip is not taken for a whole.
 */
function grammar(texts: readonly string[]): string {
  const choices = texts.map(text => {
    const said = plainWords(text);
    if (said.length < 5) return said.join(' ');
    const groups: string[] = [];
    for (let i = 0; i < said.length; i += 4) groups.push(`[${said.slice(i, i + 4).join(' ')}]`);
    return groups.join(' ');
  });
  return `#JSGF V1.0;\ngrammar clips;\npublic <clip> = ${[...new Set(choices)].join(' | ')};\n`;
}

/** The clip as the recogniser wants it, with a breath of noise around it. */
const prepare = (clip: string, file: string) =>
  run('ffmpeg', [
    ...['-v', 'error', '-y', '-i', clip, '-filter_complex'],
    '[0]aresample=16000,adelay=150,apad=pad_dur=0.15[a];anoisesrc=r=16000:a=0.001:s=1[n];[a][n]amix=2:duration=first:normalize=0',
    ...['-ac', '1', file],
  ]);

async function listen(
  role: Role,
  all: readonly SpokenClip[],
  clips: readonly SpokenClip[],
  folder: string,
): Promise<Map<SpokenClip, string>> {
  const packageFiles = (await run('dpkg', ['-L', 'pocketsphinx-en-us'])).split('\n');
  const dictionary = packageFiles.find(file => file.endsWith('cmudict-en-us.dict')) as string;
  const ownWords = await readFile(join(import.meta.dirname, 'heard-words.dict'), 'utf8');
  const file = (name: string) => join(folder, `${role}.${name}`);
  await writeFile(file('dict'), (await readFile(dictionary, 'utf8')) + ownWords);
  const texts = all.filter(clip => clip.role === role).map(clip => clip.text);
  await writeFile(file('gram'), grammar(texts));
  const ids = clips.map((_, i) => `${role}-${i}`);
  await writeFile(file('ctl'), ids.join('\n'));
  await sideBySide([...clips.entries()], 4, async ([i, clip]) => {
    await prepare(resolve('public', clip.file), join(folder, `${ids[i]}.wav`));
  });
  await run('pocketsphinx_batch', [
    ...['-hmm', join(dictionary, '..', 'en-us'), '-dict', file('dict'), '-jsgf', file('gram')],
    ...['-ctl', file('ctl'), '-cepdir', folder, '-cepext', '.wav', '-hyp', file('heard')],
    ...words('-adcin yes -adchdr 44 -remove_noise no -beam 1e-80 -wbeam 1e-60 -bestpath no'),
    ...['-logfn', '/dev/null'],
  ]);
  const heard = (await readFile(file('heard'), 'utf8')).split('\n');
  return new Map(
    clips.map((clip, i) => [clip, (heard[i] ?? '').replace(/\(\S+ -?\d+\)$|\(\d+\)/g, '').trim()]),
  );
}

const SAMPLE_RATE = 16_000;

/** What is wrong with the sound of a clip, whatever it says; nothing when it is fine. */
export async function faultOfSound(file: string, text: string): Promise<string | undefined> {
  const bytes = await runForBytes('ffmpeg', [
    ...['-v', 'error', '-i', file, '-ac', '1', '-ar', String(SAMPLE_RATE), '-f', 's16le', 'pipe:1'],
  ]);
  const samples = new Int16Array(bytes.buffer, bytes.byteOffset, bytes.length >> 1);
  const peakOf = (part: Int16Array) => part.reduce((peak, x) => Math.max(peak, Math.abs(x)), 1);
  const peak = peakOf(samples);
  if (peakOf(samples.slice(-SAMPLE_RATE / 100)) > peak / 30) return 'it breaks off';
  if (peakOf(samples.slice(0, SAMPLE_RATE / 20)) < peak / 1000) return 'it starts with silence';
  const letters = plainWords(text).join('').length;
  const perLetter = samples.length / SAMPLE_RATE / letters;
  const [quickest, slowest] = LETTER_SECONDS[letters < 20 ? 'number' : 'sentence'];
  if (perLetter < quickest) return `it is too short: ${perLetter.toFixed(3)} s a letter`;
  if (perLetter > slowest) return `it is too long: ${perLetter.toFixed(3)} s a letter`;
}

/** Lets a speech recogniser hear the new clips and answers what is wrong with them, by file. */
export async function checkClips(
  all: readonly SpokenClip[],
  made: readonly SpokenClip[],
  folder: string,
): Promise<Map<string, string>> {
  const faults = new Map<string, string>();
  await sideBySide([...new Set(made.map(clip => clip.role))], 4, async role => {
    const clips = made.filter(clip => clip.role === role);
    for (const [clip, heard] of await listen(role, all, clips, folder)) {
      const fault = await faultOfSound(resolve('public', clip.file), clip.text);
      if (fault) faults.set(clip.file, fault);
      else if (heard !== plainWords(clip.text).join(' ')) {
        faults.set(clip.file, `"${heard}" was heard instead of "${clip.text}"`);
      }
    }
  });
  return faults;
}
