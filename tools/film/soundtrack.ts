import { writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { playCue } from '../music/cue';
import { FFMPEG_SOUND, type Sound, writeRaw } from '../music/sound';
import { run } from '../voice/run';
import { type Film, secondsOf } from './script';
import { VOICE_FORMAT } from './voice-track';

const MUSIC_UNDER_VOICE_DB = 11;
const ROOM = 55;
const FADE_SECONDS = 0.7;

/** Pauses do not count. */
function decibelsOf(sound: Sound): number {
  const heard = sound.filter(sample => Math.abs(sample) > 1e-4);
  return 10 * Math.log10(heard.reduce((sum, sample) => sum + sample ** 2, 0) / heard.length);
}

/** Mixes the voice with the film's music, if it has any, and answers the file. */
export async function soundtrack(film: Film, voice: Float32Array, folder: string): Promise<string> {
  const [spoken, mixed] = [join(folder, 'voice.raw'), join(folder, 'mixed.wav')];
  await writeFile(spoken, voice);
  const args = ['-v', 'error', ...VOICE_FORMAT, '-i', spoken];
  if (film.score) {
    const music = await playCue(film.score, ROOM, folder);
    const gain = decibelsOf(voice) - MUSIC_UNDER_VOICE_DB - decibelsOf(music);
    const graph = [
      '[0]aresample=32000,pan=stereo|c0=c0|c1=c0[voice]',
      `[1]volume=${gain}dB,afade=out:st=${secondsOf(film) - FADE_SECONDS}:d=${FADE_SECONDS}[music]`,
      // In both ears the voice is 3 dB louder than the game's clips.
      '[voice][music]amix=normalize=0:duration=first,volume=-3dB',
    ];
    args.push(...FFMPEG_SOUND, '-i', await writeRaw(music, folder));
    args.push('-filter_complex', graph.join(';'));
  }
  await run('ffmpeg', [...args, mixed]);
  return mixed;
}
