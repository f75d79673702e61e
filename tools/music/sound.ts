import { writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { runForBytes, words } from '../voice/run';

/** Samples from -1 to 1, left and right in turn. */
export type Sound = Float32Array;

export const SAMPLE_RATE = 32_000;
export const FFMPEG_SOUND = words(`-f f32le -ar ${SAMPLE_RATE} -ac 2`);

export const sampleCount = (seconds: number): number => 2 * Math.round(seconds * SAMPLE_RATE);

export const soundOf = (bytes: Buffer): Sound => new Float32Array(new Uint8Array(bytes).buffer);

export const peakOf = (sound: Sound): number =>
  sound.reduce((peak, sample) => Math.max(peak, Math.abs(sample)), 0);

export async function writeRaw(sound: Sound, folder: string): Promise<string> {
  const file = join(folder, 'sound.raw');
  await writeFile(file, sound);
  return file;
}

/** Puts a sound into a wooden hall, of which `room` percent ring; the rumble below the bass goes. */
export async function inRoom(sound: Sound, room: number, folder: string): Promise<Sound> {
  const raw = words(`-t f32 -r ${SAMPLE_RATE} -c 2`);
  const effects = words(`highpass 55 reverb ${room} 60 80 80 12 -4`);
  const file = await writeRaw(sound, folder);
  return soundOf(await runForBytes('sox', [...raw, file, ...raw, '-', ...effects]));
}

/** What still rings at the end is laid over the start, so the loop has no seam. */
export function closeLoop(sound: Sound, seconds: number): Sound {
  const loop = new Float32Array(sampleCount(seconds));
  for (const [i, sample] of sound.entries()) loop[i % loop.length]! += sample;
  return loop;
}

/** Cuts a sound to its length; it dies away in the last third. */
export const dieAway = (sound: Sound, seconds: number): Sound =>
  sound
    .slice(0, sampleCount(seconds))
    .map((sample, i, { length }) => sample * Math.min(1, 3 * (1 - i / length)) ** 2);
