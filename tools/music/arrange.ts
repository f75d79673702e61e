import { seededRandom } from '../../src/shared/random';
import type { Instrument } from './instruments';
import { type Note, pitchOf } from './notes';

/** Bars are divided by "|". */
export interface Phrase {
  /** "E5:3" lasts three eighths and "E5" one; "-" is a rest. */
  melody: string;
  /** One chord to a bar, or two that share it. */
  chords: string;
}

type Player = { instrument: Instrument; force: number } & (
  | { octave: number }
  /** For each eighth the strings of the chord that are played, 0 the lowest; "." for none. */
  | { pattern: string }
);

export interface Tune {
  /** The letters of the notes that it may use. */
  scale: string;
  quartersAMinute: number;
  eighthsABar: number;
  verses: readonly (readonly [phrase: Phrase, ...players: Player[]])[];
}

const CHORDS: Readonly<Record<string, string>> = {
  C: 'C3 G3 C4 E4',
  Dm: 'D3 A3 D4 F4',
  Em: 'E3 G3 B3 E4',
  F: 'F2 A3 C4 F4',
  G: 'G2 G3 B3 D4',
  Gsus: 'G2 D3 A3 D4',
  Am: 'A2 A3 C4 E4',
};

/** These stop when the breath does. All others ring on into the next note. */
const BLOWN: readonly Instrument[] = ['flute', 'ocarina', 'horn'];
/** In eighths, like all times until the tune gets its tempo. */
const STRUM = 0.05;

interface Stroke {
  pitch: number;
  at: number;
  length: number;
}

const barsOf = (text: string) => text.split('|').map(bar => bar.trim().split(' '));

function melodyStrokes({ melody }: Phrase, eighthsABar: number, octave: number): Stroke[] {
  return barsOf(melody).flatMap((bar, number) => {
    let at = number * eighthsABar;
    const strokes = bar.flatMap(word => {
      const [name = '', eighths = 1] = word.split(':');
      const stroke = { at, length: Number(eighths) };
      at += stroke.length;
      return name === '-' ? [] : [{ ...stroke, pitch: pitchOf(name) + 12 * octave }];
    });
    if (at !== (number + 1) * eighthsABar) throw new Error(`"${bar.join(' ')}" is not one bar`);
    return strokes;
  });
}

/** Each string rings until its chord is over. The tune's last chord is left to ring. */
function chordStrokes(phrase: Phrase, pattern: string, endsTune: boolean): Stroke[] {
  const steps = pattern.split(' ');
  return barsOf(phrase.chords).flatMap((chords, number, bars) => {
    const span = steps.length / chords.length;
    const isLast = endsTune && number === bars.length - 1;
    return steps.flatMap((step, eighth) => {
      if (step === '.' || (isLast && eighth > 2)) return [];
      const strings = CHORDS[chords[Math.floor(eighth / span)]!]!.split(' ');
      return [...step].map((string, i) => ({
        pitch: pitchOf(strings[Number(string)]!),
        at: number * steps.length + eighth + i * STRUM,
        length: span - (eighth % span),
      }));
    });
  });
}

/** Writes a tune out as people would play it: stressed on the beat, swelling, never quite exact. */
export function arrange(tune: Tune): { notes: Note[]; seconds: number } {
  const { eighthsABar, verses } = tune;
  const eighthSeconds = 30 / tune.quartersAMinute;
  const random = seededRandom(1);
  const notes: Note[] = [];
  let start = 0;
  for (const [number, [phrase, ...players]] of verses.entries()) {
    const eighths = barsOf(phrase.melody).length * eighthsABar;
    if (barsOf(phrase.chords).length * eighthsABar !== eighths) {
      throw new Error(`"${phrase.chords}" is not as long as its melody`);
    }
    for (const player of players) {
      const { instrument } = player;
      const strokes =
        'pattern' in player
          ? chordStrokes(phrase, player.pattern, number === verses.length - 1)
          : melodyStrokes(phrase, eighthsABar, player.octave);
      const overlap = 'pattern' in player ? 0 : BLOWN.includes(instrument) ? -0.08 : 0.25;
      for (const { pitch, at, length } of strokes) {
        const stress = at % eighthsABar === 0 ? 1.06 : at % 2 < 1 ? 1 : 0.92;
        const swell = 0.94 + 0.1 * Math.sin((Math.PI * at) / eighths);
        notes.push({
          instrument,
          pitch,
          atSeconds: (start + at) * eighthSeconds + 0.03 + 0.014 * random(),
          seconds: (length + overlap) * eighthSeconds,
          force: player.force * stress * swell * (0.97 + 0.06 * random()),
        });
      }
    }
    start += eighths;
  }
  return { notes, seconds: start * eighthSeconds };
}
