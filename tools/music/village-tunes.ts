/** The main view's tunes. They share the white keys with its cues, so no cue jars. */
import type { Phrase, Tune } from './arrange';
import { accompanies, sings } from './players';

/**
 * The test reads this letter by letter, so a sharp or flat cannot be listed. Chords count too: D
 * major would bring in an F sharp and fail.
 */
const WHITE_KEYS = 'CDEFGAB';

/**
 * A number after the colon counts eighths, and a bare name is one. Each bar must fill
 * `eighthsABar`: `A5:3 G5 F5:2` is 3 + 1 + 2 = 6. Dashes count as well. `asks` and `answers` share
 * their first four bars; only `answers` comes home to C.
 */
const MORNING = {
  asks: {
    melody:
      'E5:2 G5:2 G5:2 | A5:3 G5 F5:2 | E5:2 G5:2 C5:2 | D5:5 - | E5:2 G5:2 G5:2 | A5:3 B5 C6:2 | G5:2 E5 D5 C5 E5 | D5:4 -:2',
    chords: 'C | F | C | G | C | F | C | G',
  },
  answers: {
    melody:
      'E5:2 G5:2 G5:2 | A5:3 G5 F5:2 | E5:2 G5:2 C5:2 | D5:5 - | F5:2 A5:2 F5:2 | E5:3 D5 C5:2 | D5:2 E5 D5 B4:2 | C5:4 -:2',
    chords: 'C | F | C | G | F | C | G | C',
  },
  wanders: {
    melody:
      'A4:2 C5:2 E5:2 | E5:3 D5 C5:2 | D5:2 F5:2 A5:2 | G5:3 - E5:2 | F5:3 E5 D5:2 | E5:3 D5 C5:2 | A4:2 C5 B4 A4 C5 | D5:4 -:2',
    chords: 'Am | Am | Dm | C | Dm | Am | F | G',
  },
} satisfies Record<string, Phrase>;

/**
 * Six places, one for each eighth: the bass takes the first quarter, the lute the second and
 * third.
 */
const WALTZ = [accompanies('bass', '0 . . . . .'), accompanies('lute', '. . 123 . 23 .', 0.4)];
/**
 * Fills all six eighths by itself, so it replaces the waltz pair in the verse that wanders.
 */
const RIPPLE = accompanies('harp', '0 1 2 3 2 1', 0.46);

/** A slow waltz. */
export const VILLAGE_MORNING: Tune = {
  scale: WHITE_KEYS,
  quartersAMinute: 100,
  eighthsABar: 6,
  verses: [
    [MORNING.asks, sings('gusli'), ...WALTZ],
    [MORNING.answers, sings('flute', 0.66), ...WALTZ],
    [MORNING.wanders, sings('ocarina', 0.66, -1), sings('gusli', 0.6), RIPPLE],
    [MORNING.answers, sings('harp'), sings('flute', 0.55), ...WALTZ],
  ],
};

/**
 * Eight eighths a bar here, four bars a phrase. Two chords may share a bar, as in `Dm Am`.
 * `satisfies` keeps the exact keys, so a misspelt phrase name does not compile.
 */
const RING = {
  asks: {
    melody:
      'A4 C5 E5:2 E5 D5 E5:2 | G5 F5 E5 D5 E5:2 C5:2 | D5 E5 F5 D5 E5:2 C5 A4 | B4:2 D5 B4 G4:3 -',
    chords: 'Am | C | Dm Am | G',
  },
  answers: {
    melody: 'A4 C5 E5:2 E5 D5 E5:2 | G5 F5 E5 D5 E5:2 C5:2 | D5 E5 F5 D5 D5:2 B4:2 | A4:6 -:2',
    chords: 'Am | C | Dm G | Am',
  },
  opens: {
    melody: 'G5:2 G5 E5 A5:2 G5:2 | F5 E5 D5 F5 E5:3 - | G5:2 G5 E5 A5:2 C6:2 | B5 A5 G5 A5 G5:3 -',
    chords: 'C | Dm C | C F | G',
  },
  closes: {
    melody: 'A5:2 A5 F5 G5:2 E5:2 | F5 E5 D5 F5 E5:2 C5:2 | D5 E5 F5 D5 C5:2 A4:2 | B4:6 -:2',
    chords: 'F C | Dm Am | Dm F | Em',
  },
} satisfies Record<string, Phrase>;

/**
 * Eight places to match the longer bar; a waltz pattern would leave two eighths over.
 */
const STEPS = [
  accompanies('bass', '0 . . . 0 . . .'),
  accompanies('lute', '. . 123 . . . 123 2', 0.4),
];
/**
 * Takes the place of both `STEPS` parts while the flute leads, which thins the middle of the
 * dance.
 */
const ROLLING = accompanies('harp', '0 1 2 3 0 2 3 2', 0.44);

/** A ring dance, which sways between minor and major as village songs do. */
export const RING_DANCE: Tune = {
  scale: WHITE_KEYS,
  quartersAMinute: 90,
  eighthsABar: 8,
  verses: [
    [RING.asks, sings('gusli'), ...STEPS],
    [RING.answers, sings('gusli'), ...STEPS],
    [RING.opens, sings('flute', 0.66), ROLLING],
    [RING.closes, sings('flute', 0.66), ROLLING],
    [RING.asks, sings('harp'), sings('ocarina', 0.55, -1), ...STEPS],
    [RING.answers, sings('harp'), sings('flute', 0.55), ...STEPS],
  ],
};

/**
 * Four bars of eight eighths in each phrase. At 66 quarters a minute a bar lasts about 3.6
 * seconds.
 */
const CANDLE = {
  asks: {
    melody: 'E5:4 D5:2 C5:2 | G4:6 -:2 | A4:2 C5:2 F5:2 E5:2 | D5:6 -:2',
    chords: 'C | Em | F | G',
  },
  answers: {
    melody: 'E5:4 D5:2 C5:2 | G5:6 -:2 | A5:2 F5:2 D5:3 E5 | C5:6 -:2',
    chords: 'C | Em | F G | C',
  },
  wanders: {
    melody: 'C5:4 E5:2 A5:2 | G5:4 E5:3 - | F5:4 E5:2 C5:2 | D5:6 -:2',
    chords: 'Am | Em | F | G',
  },
} satisfies Record<string, Phrase>;

/**
 * Runs under every verse of this tune, so a change here is heard throughout.
 */
const CRADLE = accompanies('lute', '0 1 2 1 3 1 2 1', 0.42);
/**
 * One touch at the start of each bar, at the lowest force of these tunes, and added to the lute
 * instead of replacing it.
 */
const GLOW = accompanies('strings', '12 . . . . . . .', 0.3);

/** Few notes at a resting pulse, to think by. */
export const BY_CANDLELIGHT: Tune = {
  scale: WHITE_KEYS,
  quartersAMinute: 66,
  eighthsABar: 8,
  verses: [
    [CANDLE.asks, sings('harp'), CRADLE],
    [CANDLE.answers, sings('harp'), CRADLE],
    [CANDLE.wanders, sings('flute', 0.6), CRADLE, GLOW],
    [CANDLE.answers, sings('harp'), sings('ocarina', 0.45, -1), CRADLE],
  ],
};
