import { INSTRUMENTS, TREBLE_LOSS } from './instruments';
import type { Note } from './notes';

const [NOTE_OFF, NOTE_ON, CONTROL, PROGRAM] = [0x80, 0x90, 0xb0, 0xc0];
const [VOLUME, PAN] = [7, 10];
const [MIDDLE_C, EVEN_PITCH] = [60, 72];
const DRUM_KIT_CHANNEL = 9;
/** At the usual half second a beat, a tick is a millisecond. */
const TICKS_A_BEAT = 500;

type MidiEvent = readonly [ms: number, ...bytes: number[]];

function delayBytes(ticks: number): number[] {
  const bytes = [ticks & 0x7f];
  for (let rest = ticks >> 7; rest > 0; rest >>= 7) bytes.unshift((rest & 0x7f) | 0x80);
  return bytes;
}

function evenForce({ instrument, pitch, force }: Note): number {
  const octaves = (Math.max(pitch, MIDDLE_C) - EVEN_PITCH) / 12;
  // The loudness of a note grows with the square of its force.
  return force * 10 ** (((TREBLE_LOSS[instrument] ?? 0) * octaves) / 40);
}

function eventsOf(note: Note, all: readonly Note[], channel: number): MidiEvent[] {
  // A string that is plucked again must be let go first, or the old note's end stops the new one.
  const again = all
    .filter(other => other.pitch === note.pitch && other.atSeconds > note.atSeconds)
    .map(other => other.atSeconds - 0.002);
  const end = Math.min(note.atSeconds + note.seconds, ...again);
  const velocity = Math.min(127, Math.round(evenForce(note) * 127));
  return [
    [Math.round(note.atSeconds * 1000), NOTE_ON | channel, note.pitch, velocity],
    [Math.round(end * 1000), NOTE_OFF | channel, note.pitch, 0],
  ];
}

/** The notes as a MIDI file that lasts `seconds`. */
export function midiFile(notes: readonly Note[], seconds: number): Buffer {
  const events = Object.entries(INSTRUMENTS).flatMap(([name, seat], i): MidiEvent[] => {
    const channel = i < DRUM_KIT_CHANNEL ? i : i + 1;
    const own = notes.filter(note => note.instrument === name);
    return [
      [0, PROGRAM | channel, seat.program],
      [0, CONTROL | channel, VOLUME, seat.volume],
      [0, CONTROL | channel, PAN, Math.round(64 + 63 * seat.side)],
      ...own.flatMap(note => eventsOf(note, own, channel)),
    ];
  });
  events.sort(([a], [b]) => a - b);
  events.push([Math.max(events.at(-1)![0], Math.ceil(seconds * 1000)), 0xff, 0x2f, 0]);
  const track = events.flatMap(([ms, ...bytes], i) => [
    ...delayBytes(ms - (events[i - 1]?.[0] ?? 0)),
    ...bytes,
  ]);
  const head = Buffer.from('MThd\0\0\0\x06\0\0\0\x01..MTrk....');
  head.writeUInt16BE(TICKS_A_BEAT, 12);
  head.writeUInt32BE(track.length, 18);
  return Buffer.concat([head, Buffer.from(track)]);
}
