/*
 * Mixes the spoken lines of a film into one mono track of float samples, as long as the film and
 * silent wherever nobody speaks.
 */
import { recordLine } from '../voice/record-line';
import { runForBytes, words } from '../voice/run';
import { type Film, secondsOf } from './script';

export const VOICE_RATE = 24_000;
export const VOICE_FORMAT = words(`-f f32le -ar ${VOICE_RATE} -ac 1`);

/** All that is said in a film, each line at its time. Throws when a line has no room there. */
export async function voiceTrack(film: Film, folder: string): Promise<Float32Array> {
  const track = new Float32Array(Math.round(secondsOf(film) * VOICE_RATE));
  if (!film.speech) return track;
  const { role, lines } = film.speech;
  for (const [i, { text, atSeconds }] of lines.entries()) {
    const clip = await recordLine(text, role, folder);
    const bytes = await runForBytes('ffmpeg', ['-v', 'error', '-i', clip, ...VOICE_FORMAT, '-']);
    // The copy gives the samples a buffer of their own, since a Node Buffer may be a slice of a
    // larger one.
    const line = new Float32Array(new Uint8Array(bytes).buffer);
    const end = atSeconds + line.length / VOICE_RATE;
    // The limit is the start of the next line, or the end of the film for the last one.
    if (end > (lines[i + 1]?.atSeconds ?? secondsOf(film))) {
      throw new Error(`"${text}" is not over before ${end.toFixed(1)} s`);
    }
    track.set(line, Math.round(atSeconds * VOICE_RATE));
  }
  return track;
}
