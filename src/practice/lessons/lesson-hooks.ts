/** The one idea to keep of a topic; the help panel puts "Remember: " before it. */
export const LESSON_HOOKS: Readonly<Record<string, string>> = {
  add: 'adding puts amounts together, and the order does not matter.',
  subtract: 'subtracting finds the gap between two numbers.',
  multiply: 'multiplying is a fast way to add equal groups.',
  divide: 'dividing asks how many equal groups fit.',
  fraction: 'the bottom number cuts into equal parts, the top number counts them.',
  decimal: 'the first place after the point counts tenths, the second counts hundredths.',
  percent: 'percent means out of 100, so 25% is 25 out of every 100.',
  ratio: 'multiply both sides by the same number, and the ratio stays the same.',
  algebra: 'an equation is a balance, so do the same on both sides.',
  exponent: 'the small raised number tells how many copies of the big one to multiply.',
};
