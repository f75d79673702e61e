import { join } from 'node:path';
import { run, words } from './run';
import { spokenSentences } from './spoken-text';
import { type Role, voiceOf } from './voices';

/** These bring each engine to the average spectrum of recorded people. */
const EQUALIZER = {
  hts: 'highpass 80 equalizer 2600 0.7q 4.5 equalizer 4200 1q 3.5 treble -2 6000',
  flite:
    'highpass 60 equalizer 1000 0.9q 6 equalizer 1500 1.2q 2.5 equalizer 3550 1.5q -4 equalizer 6800 2q -3',
};
const COMPRESSOR = 'compand 0.005,0.1 6:-60,-60,-35,-32,-20,-15,0,-6 0 -90 0.005';
const FLITE_WORDS = join(import.meta.dirname, 'pronunciations.lex');
const TRIM_START = 'silence 1 0.005';

/** Everything besides the text that shapes a spoken clip. */
export const speechRecipe = (role: Role) => [voiceOf(role), EQUALIZER, COMPRESSOR];

export interface SpeechFolders {
  /** Holds the voice model and the corrected pronunciations. */
  models: string;
  /** Empty, for this clip alone. */
  work: string;
}

/** Speaks a text into a sound file and answers its path. */
export async function speak(text: string, role: Role, folders: SpeechFolders): Promise<string> {
  const { engine, model, options, pauseSeconds, tailSeconds, room = '' } = voiceOf(role);
  const file = (name: string) => join(folders.work, name);
  const sentences = spokenSentences(text);
  if (engine === 'hts') await pronounce(sentences, folders);

  // Spoken one by one, because the engines hardly pause between sentences.
  const parts: string[] = [];
  for (const [i, sentence] of sentences.entries()) {
    const raw = file(`raw${i}.wav`);
    if (engine === 'flite') {
      const voice = model ? ['-voice', join(folders.models, model)] : [];
      await run('flite', [
        ...voice,
        ...options,
        '-add_lex',
        FLITE_WORDS,
        '-t',
        sentence,
        '-o',
        raw,
      ]);
    } else {
      const mixed = join(folders.models, 'mixed.htsvoice');
      await run('hts_engine', ['-m', mixed, ...options, '-ow', raw, file(`${i}.lab`)]);
    }
    const part = file(`part${i}.wav`);
    const trim = `gain -n -3 ${TRIM_START} -60d reverse ${TRIM_START} -60d reverse pad 0.02 ${pauseSeconds}`;
    await run('sox', [raw, part, ...words(trim)]);
    parts.push(part);
  }
  const joined = file('joined.wav');
  await run('sox', [...parts, joined]);
  const wide = engine === 'flite' ? await widen(joined, file) : joined;

  const result = file('spoken.wav');
  await run('sox', [
    ...[wide, result, 'gain', '-8'],
    ...words(`${EQUALIZER[engine]} gain -n -1 ${COMPRESSOR} ${room} gain -n -3`),
    ...words(`${TRIM_START} -55d fade h 0.004 reverse ${TRIM_START} -60d fade h 0.012 reverse`),
    ...words(`pad 0.005 ${tailSeconds}`),
  ]);
  return result;
}

/** Writes how each sentence sounds, for the engine to speak. */
async function pronounce(sentences: readonly string[], folders: SpeechFolders): Promise<void> {
  const commands = sentences.map(
    (sentence, i) =>
      `(hts_dump_feats (SynthText "${sentence}") hts_feats_list "${join(folders.work, `${i}.lab`)}")`,
  );
  const load = `(load "${join(import.meta.dirname, 'pronunciations.scm')}")`;
  await run('festival', ['-b', load, ...commands]);
}

/** This engine ends at 8 kHz: a quiet mirror image above it takes the dullness away. */
async function widen(narrow: string, file: (name: string) => string): Promise<string> {
  const [low, high, wide] = [file('low.wav'), file('high.wav'), file('wide.wav')];
  await run('sox', [narrow, '-r', '32000', low, 'gain', '-3']);
  await run('sox', [
    ...[narrow, '-r', '32000', high],
    ...words('gain -3 upsample 2 gain 6 highpass 8300 highpass 8300'),
    ...words('lowpass 10500 lowpass 12500 gain -8'),
  ]);
  await run('sox', ['-M', low, high, '-c', '1', wide, 'remix', '1v1,2v1']);
  return wide;
}
