/**
 * Holds the library's books, each a title with a short math fact that can be read on its own. It
 * is plain data without logic: the library picks some at random for every visit and notes on
 * copies of them which ones are open. Both strings reach the page as text through the template, so
 * markup written into them would be shown and not applied.
 */
export interface Book {
  title: string;
  /**
   * Hidden until the reader opens the book. A question left in it gets no answer on screen; for
   * 5/6 in Fraction Tales it would be 1/2 + 1/3.
   */
  excerpt: string;
}

/**
 * The order does not matter, since the list is shuffled before books are taken. A visit shows six
 * of these twelve; with fewer than six entries the shelf would simply be shorter. The list is
 * shared by all visits, so anything that changes during one belongs on a copy.
 */
export const LIBRARY_BOOKS: readonly Book[] = [
  {
    title: 'The Number Devil',
    excerpt:
      'Multiply 111,111,111 by itself and out comes 12,345,678,987,654,321. It climbs up to 9 and down again, and reads the same from both ends!',
  },
  {
    title: 'Zero: The Hero',
    excerpt:
      'Somebody had to invent it! Around the year 500, people in India began to write nothing as a number of its own, and soon they were adding and multiplying with it.',
  },
  {
    title: 'The Golden Ratio',
    excerpt:
      'The golden ratio is about 1.618. A sunflower uses it to turn from one seed to the next so that none gets in the way, and artists build it into their pictures.',
  },
  {
    title: 'Pi Stories',
    excerpt:
      'Walk around a circle, divide by the way across, and you always get pi: 3.14159… Computers have worked out more than 100 trillion of its digits, and they never end and never fall into a pattern that repeats.',
  },
  {
    title: 'Prime Adventures',
    excerpt:
      'Prime numbers never run out, and the largest one we know has more than 24 million digits. 11 and 13 are twin primes, just 2 apart. Does the list of twins ever end? Nobody knows!',
  },
  {
    title: 'Fraction Tales',
    excerpt:
      'The scribes of ancient Egypt liked fractions with a 1 on top. Instead of 3/4 they wrote 1/2 + 1/4. Try it: which two of them make 5/6?',
  },
  {
    title: 'Shape Secrets',
    excerpt:
      'Give a strip of paper half a twist and glue its ends together. Now draw a line along the middle: it comes back to its start and has been on “both” sides. A Möbius strip has only one!',
  },
  {
    title: 'Math in Nature',
    excerpt:
      'Bees build their cells with six sides. Hexagons fit together without a gap, and of all the shapes that do, they need the least wax.',
  },
  {
    title: 'Infinity & Beyond',
    excerpt:
      'You can never finish counting 1, 2, 3 … and yet there are even more points on a line than there are counting numbers. Some infinities are bigger than others!',
  },
  {
    title: 'Magic Squares',
    excerpt:
      'Write 2 7 6, below it 9 5 1, below that 4 3 8. Every row, every column and both diagonals make 15. People in China found this square more than 2,000 years ago.',
  },
  {
    title: 'Multiplication Tricks',
    excerpt:
      'To multiply 36 by 11, pull its digits apart and put their sum between them: 3, then 3 + 6 = 9, then 6. The answer is 396!',
  },
  {
    title: 'The Fibonacci Garden',
    excerpt:
      '1, 1, 2, 3, 5, 8, 13, 21, 34 … each number is the sum of the two before it. Now count petals: buttercups have 5, delphiniums 8 and many daisies 34!',
  },
];
