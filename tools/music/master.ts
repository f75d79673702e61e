import { mkdir, stat } from 'node:fs/promises';
import { dirname } from 'node:path';
import { run, runForBytes, words } from '../voice/run';
import type { Recording } from './recordings';
import {
  FFMPEG_SOUND,
  peakOf,
  SAMPLE_RATE,
  type Sound,
  sampleCount,
  soundOf,
  writeRaw,
} from './sound';

const HIGHEST_PEAK = 0.75;

const decibels = (ratio: number) => 20 * Math.log10(ratio);

async function loudnessOf(raw: string): Promise<number> {
  // The meter needs more than the shortest effects last.
  const meter = words('-af apad=whole_dur=0.5,ebur128=framelog=verbose -f null -');
  const report = await run('ffmpeg', ['-nostats', ...FFMPEG_SOUND, '-i', raw, ...meter]);
  return Number(/I:\s+(-?[\d.]+) LUFS/.exec(report)?.[1]);
}

/** Brings a sound to its loudness, as far as its peaks allow, and writes the game's file. */
export async function master(sound: Sound, recording: Recording, folder: string): Promise<void> {
  const raw = await writeRaw(sound, folder);
  const wanted = recording.lufs - (await loudnessOf(raw));
  const gain = Math.min(wanted, decibels(HIGHEST_PEAK / peakOf(sound)));
  await mkdir(dirname(recording.file), { recursive: true });
  await run('ffmpeg', [
    ...['-v', 'error', '-y', ...FFMPEG_SOUND, '-i', raw, '-af', `volume=${gain.toFixed(2)}dB`],
    ...['-c:a', 'libmp3lame', '-b:a', `${recording.kilobitsASecond}k`, recording.file],
  ]);
}

/** How far each sample is from the one before it in the same ear. */
const stepsOf = (sound: Sound) => sound.subarray(2).map((sample, i) => sample - sound[i]!);

function faultOfSeam(heard: Sound): string | undefined {
  const near = sampleCount(0.02);
  const [end, start] = [heard.subarray(-near), heard.subarray(0, near)];
  const jump = peakOf(stepsOf(Float32Array.of(...end.subarray(-2), ...start.subarray(0, 2))));
  if (jump > 1.5 * Math.max(peakOf(stepsOf(end)), peakOf(stepsOf(start)))) return 'its loop clicks';
  if (Math.min(peakOf(end), peakOf(start)) < peakOf(heard) / 300) return 'its loop has a gap';
}

/** Reads the finished file back and answers what an ear would mind; nothing when it is fine. */
export async function faultOf({ file, loops, mostKilobytes }: Recording, played: Sound) {
  const heard = soundOf(
    await runForBytes('ffmpeg', ['-v', 'error', '-i', file, ...FFMPEG_SOUND, '-']),
  );
  const peak = peakOf(heard);
  if ((await stat(file)).size > mostKilobytes * 1000) return 'it is too large';
  if (peak > 0.9) return 'it nearly clips';
  if (peak < 0.05) return 'it is nearly silent';
  if (!loops) {
    return peakOf(heard.subarray(0, sampleCount(0.04))) < peak / 30 ? 'it comes late' : undefined;
  }
  const extraMs = ((heard.length - played.length) / 2 / SAMPLE_RATE) * 1000;
  return Math.abs(extraMs) > 2 ? `its loop is ${extraMs} ms out of time` : faultOfSeam(heard);
}
