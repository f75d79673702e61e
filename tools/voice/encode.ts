import { run } from './run';

const LOUDNESS_LUFS = -18;

/** Everything that shapes a clip after it has been spoken or played. */
export const encodingRecipe = { loudness: LOUDNESS_LUFS, format: 'mp3 32000 Hz 48k mono' };

/** The meter shows nothing for clips under 0.4 s, so it hears each one over and over. */
async function loudnessOf(file: string): Promise<number> {
  const report = await run('ffmpeg', [
    ...['-hide_banner', '-nostats', '-stream_loop', '9', '-i', file],
    ...['-t', '20', '-af', 'ebur128', '-f', 'null', '-'],
  ]);
  const readings = [...report.matchAll(/^\s*I:\s+(-?[\d.]+) LUFS/gm)];
  const last = readings.at(-1)?.[1];
  if (!last) throw new Error(`No loudness could be measured in ${file}`);
  return Number(last);
}

/** Brings a sound file to the common loudness and writes it as the clip that the game plays. */
export async function encodeClip(soundFile: string, clip: string): Promise<void> {
  const gain = LOUDNESS_LUFS - (await loudnessOf(soundFile));
  await run('ffmpeg', [
    ...['-v', 'error', '-y', '-i', soundFile, '-map_metadata', '-1'],
    ...['-af', `volume=${gain.toFixed(2)}dB,alimiter=limit=0.84:attack=2:release=40:level=0`],
    ...['-ac', '1', '-ar', '32000', '-c:a', 'libmp3lame', '-b:a', '48k', clip],
  ]);
}
