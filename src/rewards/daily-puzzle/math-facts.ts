export interface MathFact {
  icon: string;
  text: string;
}

/** One for each day, over and over. */
export const MATH_TIPS: readonly MathFact[] = [
  {
    icon: '🪨',
    text: 'Calculus is Latin for pebble. Long ago, people did sums by moving little stones on a board.',
  },
  {
    icon: '🔢',
    text: 'A number divides by 3 when its digits add up to a multiple of 3. Try 471: 4 + 7 + 1 = 12, so it does.',
  },
  {
    icon: '✨',
    text: 'For 53 × 11, put the sum of the digits between them: 5, 8, 3. If the sum is 10 or more, carry its 1 to the left.',
  },
  {
    icon: '🐝',
    text: 'Bees build cells with six sides. Of all equal cells that leave no gaps, these need the least wax.',
  },
  {
    icon: '🔁',
    text: 'Percentages can swap places: 8% of 25 is the same as 25% of 8. And that is 2.',
  },
  {
    icon: '🎸',
    text: 'Press a guitar string down at its middle and it sounds one octave higher: half the length swings twice as fast.',
  },
  {
    icon: '🖐️',
    text: 'For 9 × 4, hold up ten fingers and fold the fourth. 3 stand before it and 6 after it: 36.',
  },
  {
    icon: '🌻',
    text: 'Count the spirals in a sunflower. Often there are 34 one way and 55 the other, and 34 + 55 is the next in their row.',
  },
  {
    icon: '⏰',
    text: 'Babylonians counted in sixties, and our clocks still do. 60 splits evenly into 2, 3, 4, 5 or 6 parts.',
  },
  {
    icon: '💰',
    text: 'How fast do savings double? Divide 72 by the interest rate. At 6% a year it takes about 12 years.',
  },
  {
    icon: '🎲',
    text: 'Opposite sides of a die add up to 7. See the top, and you know what lies underneath.',
  },
  {
    icon: '📐',
    text: 'A triangle with sides of 3, 4 and 5 has a perfect right angle. Builders check their corners with it.',
  },
  {
    icon: '🪄',
    text: 'To square 35, multiply 3 by the next number, 4, and write 25 behind it: 1225. It works for every number that ends in 5.',
  },
  {
    icon: '🌍',
    text: 'More than 2,200 years ago, Eratosthenes worked out the size of the Earth from the shadow of a stick.',
  },
  {
    icon: '⭕',
    text: 'Zero had to be invented too. Its rules were written down in India about 1,400 years ago.',
  },
];
