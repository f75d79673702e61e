/*
 * Turns notes into sound: they are written as a MIDI file, rendered by FluidSynth to raw samples,
 * and then put in a room.
 */
import { readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { run, words } from '../voice/run';
import { midiFile } from './midi';
import type { Note } from './notes';
import { inRoom, SAMPLE_RATE, type Sound, soundOf } from './sound';

const BANK = '/usr/share/sounds/sf2/FluidR3_GM.sf2';
const RINGING_SECONDS = 4;

/** Lets the band play some notes, and the room ring out. `folder` is for this call alone. */
export async function playCue(
  notes: readonly Note[],
  room: number,
  folder: string,
): Promise<Sound> {
  const [midi, dry] = [join(folder, 'cue.mid'), join(folder, 'dry.raw')];
  // The note that ends last need not be the last in the list.
  const end = Math.max(...notes.map(note => note.atSeconds + note.seconds));
  await writeFile(midi, midiFile(notes, end + RINGING_SECONDS));
  // Reverb and chorus are off, so that the only room is the one added below.
  await run('fluidsynth', [
    ...words(`-n -i -q -R 0 -C 0 -g 0.4 -r ${SAMPLE_RATE} -T raw -O float`),
    ...['-o', 'synth.dynamic-sample-loading=1', '-F', dry, BANK, midi],
  ]);
  return inRoom(soundOf(await readFile(dry)), room, folder);
}
