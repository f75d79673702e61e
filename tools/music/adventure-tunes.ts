/**
 * The 3D world plays both of these at once, each in its own time. So they keep to five notes
 * without a half-tone between them, and only the theme has a beat and a bass.
 */
import type { Phrase, Tune } from './arrange';
import { accompanies, sings } from './players';

const FIVE_NOTES = 'CDEGA';

const ROAD = {
  asks: {
    melody: 'G4:2 C5:2 D5 E5 D5 C5 | E5:3 G5 E5:2 D5:2 | C5:2 A4 C5 D5:2 E5 C5 | D5:6 -:2',
    chords: 'C | C | Am | Gsus',
  },
  answers: {
    melody: 'G4:2 C5:2 D5 E5 D5 C5 | E5:3 G5 A5:2 G5:2 | E5:2 D5 C5 D5:2 A4 D5 | C5:6 -:2',
    chords: 'C | Am | Am Gsus | C',
  },
  climbs: {
    melody: 'A5:3 G5 A5:2 C6:2 | G5:2 E5 D5 E5:3 - | A5:3 G5 E5 G5 E5 C5 | D5:6 -:2',
    chords: 'Am | C | Am | Gsus',
  },
  descends: {
    melody: 'A5:3 G5 A5:2 C6:2 | G5:2 E5 D5 E5:2 G5:2 | A4:2 C5 D5 E5:2 C5 A4 | G4:6 -:2',
    chords: 'Am | C | Am | Gsus',
  },
} satisfies Record<string, Phrase>;

const BASS = accompanies('bass', '0 . . . 0 . . .', 0.44);
const WALK = accompanies('lute', '0 1 2 3 1 2 3 2');
const STRIDE = accompanies('lute', '. . 123 . . 2 123 .', 0.4);

export const THE_ROAD_HOME: Tune = {
  scale: FIVE_NOTES,
  quartersAMinute: 88,
  eighthsABar: 8,
  verses: [
    [ROAD.asks, sings('harp'), WALK],
    [ROAD.answers, sings('harp'), WALK, BASS],
    [ROAD.climbs, sings('flute', 0.64), STRIDE, BASS],
    [ROAD.descends, sings('flute', 0.64), STRIDE, BASS],
    [ROAD.asks, sings('gusli'), accompanies('harp', '0 1 2 3 1 2 3 2', 0.45), BASS],
    [ROAD.answers, sings('gusli'), sings('harp', 0.52, -1), WALK, BASS],
  ],
};

const HILLS = {
  asks: {
    melody: 'G4:4 E4:2 G4:2 | A4:4 G4:3 - | E4:3 D4 C4:2 D4:2 | E4:6 -:2',
    chords: 'C | C | Am | Am',
  },
  rises: {
    melody: 'G4:4 A4:2 C5:2 | D5:4 C5:2 A4 - | G4:4 E4:2 A4:2 | G4:6 -:2',
    chords: 'C | Am | C | C',
  },
  answers: {
    melody: 'G4:4 E4:2 G4:2 | A4:4 G4:3 - | E4:3 G4 D4:4 | C4:6 -:2',
    chords: 'C | Am | Am | C',
  },
} satisfies Record<string, Phrase>;

const HAZE = accompanies('strings', '123 . . . . . . .', 0.32);
const DEW = accompanies('harp', '123 . . . . . . .', 0.38);

/** A shepherd's air from far away. In the village it is heard alone. */
export const OVER_THE_HILLS: Tune = {
  scale: FIVE_NOTES,
  quartersAMinute: 50,
  eighthsABar: 8,
  verses: [
    [HILLS.asks, sings('ocarina', 0.56), HAZE, DEW],
    [HILLS.rises, sings('flute', 0.56), HAZE, DEW],
    [HILLS.answers, sings('ocarina', 0.56), HAZE, DEW],
  ],
};
