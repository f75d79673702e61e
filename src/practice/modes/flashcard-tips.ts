/** Memory tricks for the facts that most players find hard. */
export const FC_TIPS: Readonly<Record<string, string>> = {
  '6x7': '6 × 7: 6 × 6 is 36, and one more 6 makes 42',
  '7x8': '7 × 8: count 5, 6, 7, 8 — 56 = 7 × 8',
  '8x8': '8 × 8: 8 × 4 is 32, and doubled it is 64',
  '9x6': '9 × 6: ten sixes are 60, take one 6 away: 54',
  '9x7': '9 × 7: ten sevens are 70, take one 7 away: 63',
  '9x8': '9 × 8: ten eights are 80, take one 8 away: 72',
  '12x12': '12 × 12: a dozen dozens are 144, called a gross',
  '6x8': '6 × 8: 6 × 4 is 24, and doubled it is 48',
  '7x7': '7 × 7: seven sevens, standing in line, make one less than fifty: forty-nine!',
};
