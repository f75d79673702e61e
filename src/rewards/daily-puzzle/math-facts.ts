/**
 * Holds the short facts for the world map, one row for each day in turn. renderMathTip takes its
 * row through ofToday, which divides the day of the year by the length of the list and uses the
 * remainder: with 15 rows, a dayOfYear of 47 gives 47 % 15 = 2, the row on 53 × 11. Adding or
 * removing a row therefore changes which fact falls on which day.
 */
export interface MathFact {
  icon: string;
  /**
   * Goes into a lit-html template as plain text, so tags written here would show up as characters.
   */
  text: string;
}

/** One for each day, over and over. Two short lines on a phone, or the first world would sink below them. */
export const MATH_TIPS: readonly MathFact[] = [
  {
    icon: '🪨',
    text: 'Calculus is Latin for pebble: people once did sums with stones.',
  },
  {
    icon: '🔢',
    text: 'A number divides by 3 when its digits add up to a multiple of 3.',
  },
  {
    icon: '✨',
    text: '53 × 11: put 5 + 3 in the middle, 583. Over 9? Carry the 1.',
  },
  {
    icon: '🐝',
    text: 'Bees build cells with six sides: no gaps, and the least wax.',
  },
  {
    icon: '🔁',
    text: 'Percentages can swap places: 8% of 25 is 25% of 8, and that is 2.',
  },
  {
    icon: '🎸',
    text: 'Half a guitar string swings twice as fast: one octave higher.',
  },
  {
    icon: '🖐️',
    text: '9 × 4: hold up ten fingers, fold the fourth. 3 before, 6 after: 36.',
  },
  {
    icon: '🌻',
    text: 'Count a sunflower’s spirals: often 34 one way and 55 the other.',
  },
  {
    icon: '⏰',
    text: 'Babylonians counted in sixties. Our minutes and seconds still do.',
  },
  {
    icon: '💰',
    text: 'Savings at 6% a year double in about 72 ÷ 6 = 12 years.',
  },
  {
    icon: '🎲',
    text: 'Opposite sides of a die add up to 7. What lies under the 2?',
  },
  {
    icon: '📐',
    text: 'A triangle with sides of 3, 4 and 5 has a perfect right angle.',
  },
  {
    icon: '🪄',
    text: '35 × 35: take 3 × 4 = 12 and write 25 behind it. That is 1225.',
  },
  {
    icon: '🌍',
    text: 'Eratosthenes worked out the Earth’s size from a stick’s shadow.',
  },
  {
    icon: '⭕',
    text: 'Rules for zero were written down in India some 1,400 years ago.',
  },
];
