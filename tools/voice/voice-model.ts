import { readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { prepareElderModel } from './elder-model';
import { run } from './run';

/** Share of tone in the voice at a frequency in Hz; the rest is breath. */
type ToneCurve = readonly (readonly [hertz: number, share: number])[];

const PLAIN: ToneCurve = [
  [0, 1],
  [1000, 0.98],
  [3000, 0.85],
  [5000, 0.55],
  [7000, 0.35],
  [10000, 0.2],
  [16000, 0.1],
];
const VOICED_NOISE: ToneCurve = [
  [0, 0.95],
  [800, 0.85],
  [2000, 0.5],
  [4000, 0.25],
  [16000, 0.1],
];
const VOICED_NOISE_SOUNDS = ['z', 'zh', 'v', 'dh', 'jh', 'b', 'd', 'g'];

const STATES = [2, 3, 4, 5, 6];
const TAPS = 31;
const VARIANCE = 1e-4;

function shareAt(curve: ToneCurve, hertz: number): number {
  let i = 1;
  while ((curve[i]?.[0] ?? Number.POSITIVE_INFINITY) < hertz) i++;
  const [fromHertz, fromShare] = curve[i - 1] as [number, number];
  const [toHertz, toShare] = curve[i] as [number, number];
  return fromShare + ((toShare - fromShare) * (hertz - fromHertz)) / (toHertz - fromHertz);
}

/** The filter with this curve, by frequency sampling under a Hann window. */
function filterTaps(curve: ToneCurve): number[] {
  return Array.from({ length: TAPS }, (_, n) => {
    let sum = 0;
    for (let k = 0; k <= 512; k++) {
      const phase = (2 * Math.PI * k * (n - 15)) / 1024;
      sum += (k % 512 ? 2 : 1) * shareAt(curve, k * 31.25) * Math.cos(phase);
    }
    return (sum / 1024) * (0.5 - 0.5 * Math.cos((2 * Math.PI * (n + 1)) / (TAPS + 1)));
  });
}

/**
 * Adds a stream to a voice model that mixes breath into its tone, sound by sound.
 * Without it the upper half of the spectrum buzzes.
 */
export function addMixedExcitation(model: Buffer): Buffer {
  const dataAt = model.indexOf('[DATA]\n') + 7;
  const data = model.subarray(dataAt);

  const distributions = Buffer.alloc(4 * STATES.length + STATES.length * 2 * 2 * TAPS * 4);
  let at = 0;
  for (const _ of STATES) at = distributions.writeInt32LE(2, at);
  for (const _ of STATES) {
    for (const taps of [PLAIN, VOICED_NOISE].map(filterTaps)) {
      for (const tap of taps) at = distributions.writeFloatLE(tap, at);
      for (const _tap of taps) at = distributions.writeFloatLE(VARIANCE, at);
    }
  }

  const sounds = VOICED_NOISE_SOUNDS.map(sound => `"*-${sound}+*"`).join(',');
  const trees = STATES.map(
    state => `{*}[${state}]\n{\n   0 C-VF    "lpf_s${state}_1"    "lpf_s${state}_2" \n}\n\n`,
  );
  const streams = {
    WIN: Buffer.from('1 1.0\n'),
    PDF: distributions,
    TREE: Buffer.from(`QS C-VF { ${sounds} }\n\n${trees.join('')}`),
  };

  let head = model
    .toString('latin1', 0, dataAt)
    .replace('COMMENT:', 'COMMENT:modified, mixed-excitation stream added')
    .replace('NUM_STREAMS:2', 'NUM_STREAMS:3')
    .replace('MCP,LF0', 'MCP,LF0,LPF');
  /** Every entry of the new stream stands behind that of the pitch. */
  const addEntry = (key: string, value: string | number) => {
    head = head.replace(new RegExp(`(${key}\\[LF0\\]:.*\n)`), `$1${key}[LPF]:${value}\n`);
  };
  addEntry('VECTOR_LENGTH', TAPS);
  addEntry('IS_MSD', 0);
  addEntry('NUM_WINDOWS', 1);
  addEntry('USE_GV', 0);
  addEntry('OPTION', '');
  let end = data.length;
  for (const [key, bytes] of Object.entries(streams)) {
    addEntry(`STREAM_${key}`, `${end}-${end + bytes.length - 1}`);
    end += bytes.length;
  }
  return Buffer.concat([Buffer.from(head, 'latin1'), data, ...Object.values(streams)]);
}

/** Derives the models of our voices from the installed ones. */
export async function prepareVoiceModels(folder: string): Promise<void> {
  await prepareElderModel(folder);
  const files = (await run('dpkg', ['-L', 'festvox-us-slt-hts'])).split('\n');
  const installed = files.find(file => file.endsWith('.htsvoice'));
  if (!installed) throw new Error('The package festvox-us-slt-hts holds no voice');
  const model = addMixedExcitation(await readFile(installed));
  await writeFile(join(folder, 'mixed.htsvoice'), model);
}
