import { readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { run } from './run';

const PITCH_RATIO = 0.82;
/** A storyteller's voice rises and falls further than a reader's. */
const MELODY_RATIO = 1.5;

const END_OF_FEATURES = 'end_of_features\0';
const LEAF = 255;
const TEXT_VALUE = 5;

/** Walks a voice file of `flite` and answers where the numbers of its pitch model lie. */
function findPitchModel(voice: Buffer): { phrases: number[]; accents: number[] } {
  let at = voice.indexOf(END_OF_FEATURES, voice.indexOf(END_OF_FEATURES) + 1);
  at += END_OF_FEATURES.length;
  const whole = () => {
    at += 4;
    return voice.readInt32LE(at - 4);
  };
  const block = () => {
    const size = whole();
    at += size;
    return at - size;
  };
  const listOf = <T>(item: () => T): T[] => Array.from({ length: whole() }, item);
  const leavesOfTree = () => {
    const leaves = listOf(() => {
      const [isLeaf, type] = [voice[at] === LEAF, voice.readUInt16LE(at + 4)];
      at += 6;
      if (type === TEXT_VALUE) block();
      else at += 4;
      return isLeaf && type !== TEXT_VALUE ? [at - 4] : [];
    });
    listOf(block); // the names of its questions
    return leaves.flat();
  };

  block(); // the voice's name
  listOf(block); // kinds of sounds
  at += 16; // their count, the sample rate, mean and spread of the pitch
  listOf(leavesOfTree); // pitch by sound
  listOf(leavesOfTree); // spectrum by sound
  if (whole() !== 1) throw new Error('The voice has no model of phrases and accents');
  leavesOfTree(); // classes of accents
  const phrases = leavesOfTree();
  at += 8;
  listOf(block); // spectra
  at += 8;
  // The third and the seventh number of an accent's shape are its heights.
  const accents = listOf(block).flatMap(shape => [shape + 4 * 2, shape + 4 * 6]);
  return { phrases, accents };
}

/** The narrator's voice, deeper and livelier. Shifting its finished sound would blur the words. */
export async function prepareElderModel(folder: string): Promise<void> {
  const file = join(folder, 'elder.flitevox');
  await run('flite', ['-voice', 'rms', '-voicedump', file]);
  const voice = await readFile(file);
  const { phrases, accents } = findPitchModel(voice);
  // A phrase's pitch is kept as the logarithm of its frequency.
  const mean = phrases.reduce((sum, at) => sum + voice.readFloatLE(at), 0) / phrases.length;
  for (const at of phrases) {
    const pitch = mean + MELODY_RATIO * (voice.readFloatLE(at) - mean) + Math.log(PITCH_RATIO);
    voice.writeFloatLE(pitch, at);
  }
  for (const at of accents) voice.writeFloatLE(MELODY_RATIO * voice.readFloatLE(at), at);
  await writeFile(file, voice);
}
