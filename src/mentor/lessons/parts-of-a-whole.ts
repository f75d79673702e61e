/*
 * Holds the lessons on fractions, decimals, percentages and ratios as plain data for TUTORIALS.
 * The opening pictures of the first three come ready-made from the fixed pictures, passed as
 * functions and not called here; the other pictures are put together on the spot from a problem,
 * its steps and the answer. Within a lesson the steps lean on each other, so a later example may
 * use a result from an earlier one. The lesson test runs each visual and recomputes the sums it
 * can read in the pictures and texts, so a changed number has to be right wherever it is repeated.
 */
import {
  decimalPies,
  fillPercentRing,
  fractionBars,
  fractionCooking,
  percentRing,
} from './fixed-pictures';
import type { Lesson } from './lesson';
import { _conceptEx, _rw, _workedEx } from './picture-parts';

/**
 * Shared by the fraction and the decimal lesson. The fixed pictures keep a constant of their own
 * with the same value, so a new shade has to be set there too, or the pictures within one lesson
 * will differ.
 */
const VIOLET = '#8B5CF6';
const BRONZE = '#D97706';
const LILAC = '#A78BFA';

/**
 * The examples climb in order: one part, then several parts, then a sum of fractions that has to
 * be worked out before any part is taken.
 */
export const fraction: Lesson = {
  title: 'Fractions',
  icon: '½',
  color: VIOLET,
  howTo: [
    '🍰 Bottom number: how many equal parts. Top number: how many you take',
    '✂️ 1/4 of 20: cut into 4 parts, 20 ÷ 4 = 5',
    '🧺 3/4 of 20: one part is 5, so three parts are 15',
    'Same bottom number? Add or subtract the tops: 1/5 + 2/5 = 3/5',
    'The same amount in other numbers: 1/2 = 2/4 = 3/6',
  ],
  steps: [
    {
      type: 'intro',
      visual: fractionBars,
      text: 'A fraction counts equal parts of one whole.',
      speech:
        'A fraction counts equal parts. The bottom number says how many parts make the whole. The top number says how many of them you have.',
      tip: '🧠 3/4 means: cut into 4 equal parts and take 3 of them.',
    },
    {
      type: 'concept',
      visual: fractionCooking,
      text: 'Cut both amounts into parts of the same size first.',
      speech:
        'You need three quarters of a cup and have half a cup. Half a cup is two quarters. Three quarters minus two quarters is one quarter.',
      tip: '🧠 Halves and quarters mix badly. Turn the halves into quarters.',
    },
    {
      type: 'example',
      label: 'Example 1: One Part',
      // The test does not compare 1/4 of 20 with its result, because the word between them cuts
      // the sum apart. What it does check is the division, 20 ÷ 4 = 5.
      visual: () => _workedEx('1/4 of 20 = ?', ['4 equal parts', '20 ÷ 4 = 5'], '5', VIOLET),
      text: 'One quarter is one of 4 equal parts: divide by 4.',
      speech:
        'One quarter of 20. A quarter is one of 4 equal parts. So divide by 4: 20 divided by 4 is 5.',
      tip: '🧠 The bottom number tells you what to divide by.',
    },
    {
      type: 'example',
      label: 'Example 2: More Parts',
      // Takes over 1/4 of 20 = 5 from the example before, and the speech says that the player
      // knows it already. Another number there means another number here: 5 is one part, 3 × 5 =
      // 15 the three parts.
      visual: () => _workedEx('3/4 of 20 = ?', ['1/4 of 20 = 5', '3 × 5 = 15'], '15', VIOLET),
      text: 'Find one part first. Then take as many as the top says.',
      speech:
        'Three quarters of 20. You know that one quarter of 20 is 5. We need three of them: 3 times 5 is 15.',
      tip: '🧠 Divide by the bottom number, multiply by the top number.',
    },
    {
      type: 'example',
      label: 'Example 3: Add First',
      // 30 divides by 5, so one fifth is the whole number 6 and three fifths are 18. In floating
      // point 1/5 + 2/5 is not exactly 3/5, which is why the test allows a tiny difference. The
      // three lines appear at 400, 850 and 1300 ms, before the answer at 2200.
      visual: () =>
        _workedEx(
          '(1/5 + 2/5) of 30 = ?',
          ['1/5 + 2/5 = 3/5', '1/5 of 30 = 6', '3 × 6 = 18'],
          '18',
          VIOLET,
        ),
      text: 'Fifths add up like apples: 1 fifth and 2 fifths are 3 fifths.',
      speech:
        'One fifth plus two fifths, of 30. Together that is three fifths. One fifth of 30 is 6. 3 times 6 is 18.',
      tip: '🧠 The bottom number stays: the parts do not change their size.',
    },
  ],
};

/**
 * Each decimal is turned into a fraction the previous lesson works with, so multiplying becomes
 * dividing: 0.5 is halving, 0.25 is dividing by 4. For the test a point followed by a digit
 * belongs to the number, while any other point ends the sum.
 */
export const decimal: Lesson = {
  title: 'Decimals',
  icon: '0.5',
  color: VIOLET,
  howTo: [
    '📍 Right after the point come the tenths, then the hundredths',
    '✂️ × 0.5 is half, × 0.25 is a quarter',
    '🔟 × 0.1 is the same as ÷ 10',
    '0.5 = 1/2, 0.25 = 1/4, 0.75 = 3/4, 0.2 = 1/5',
  ],
  steps: [
    {
      type: 'intro',
      visual: decimalPies,
      text: 'A decimal is a fraction, written with a point.',
      speech:
        'Decimals are fractions, only written with a point. 0.5 is one half. 0.25 is one quarter. 0.75 is three quarters.',
      tip: '🧠 0.5 means 5 tenths, and 5 of 10 parts are one half.',
    },
    {
      type: 'concept',
      // The second row is one whole sentence without a value, so its right side stays empty. The
      // answer here is a full sum, which lets the test recompute it: 0.5 × 8 = 4.
      visual: () =>
        _rw(
          '🧃',
          'Real Life: Juice Bottles',
          'Each bottle holds 0.5 liters. You buy 8 bottles. How much juice is that?',
        ) +
        _conceptEx(
          [['0.5 liters', 'half a liter'], ['2 halves make 1 liter, 8 halves make 4']],
          '0.5 × 8 = 4 liters',
          VIOLET,
        ),
      text: 'See the fraction behind the decimal, and it gets easy.',
      speech:
        '8 bottles hold 0.5 liters each. 0.5 liters is half a liter. 2 halves make 1 liter, so 8 halves make 4 liters.',
      tip: '🧠 Times 0.5 is the same as divided by 2.',
    },
    {
      type: 'example',
      label: 'Example 1: A Quarter',
      // Here the first line is checked as well, since 1/4 counts as a sum: 1 ÷ 4 is 0.25. The
      // second line then replaces the multiplication with 12 ÷ 4 = 3.
      visual: () => _workedEx('0.25 × 12 = ?', ['0.25 = 1/4', '12 ÷ 4 = 3'], '3', VIOLET),
      text: 'Times 0.25 means: take one quarter of it.',
      speech: '0.25 times 12. 0.25 is one quarter. So divide by 4: 12 divided by 4 is 3.',
      tip: '🧠 A quarter is half of the half: 12, then 6, then 3.',
    },
    {
      type: 'example',
      label: 'Example 2: Tenths',
      // Goes by way of one tenth, 0.1 × 40 = 4, and doubles it because 0.2 is two tenths: 2 × 4 =
      // 8. The 2 in the second line is that count of tenths, not the decimal itself.
      visual: () => _workedEx('0.2 × 40 = ?', ['0.1 × 40 = 4', '2 × 4 = 8'], '8', VIOLET),
      text: 'Find one tenth first. 0.2 is two of them.',
      speech:
        '0.2 times 40. One tenth of 40 is 4. 0.2 is two tenths, so take it twice: 2 times 4 is 8.',
      tip: '🧠 For one tenth every digit moves one place to the right: 40 becomes 4.',
    },
  ],
};

/**
 * The intro step needs both of its functions: percentRing only gives an empty ring at 0%, and
 * fillPercentRing turns it up to the 50% that the text and the speech talk about. A different end
 * value would have to be changed in the ring's timer too.
 */
export const percent: Lesson = {
  title: 'Percentages',
  icon: '%',
  color: BRONZE,
  howTo: [
    '💯 Percent means out of 100: 25% is 25 out of 100',
    '🔟 10% is one tenth: 10% of 80 is 8',
    '✂️ 50% is half, 25% is half of the half',
    '🧱 Build the others: 15% is 10% and 5%',
    'You may swap: 8% of 50 is 50% of 8, and that is 4',
  ],
  steps: [
    {
      type: 'intro',
      visual: percentRing,
      initFn: fillPercentRing,
      text: 'Percent means out of 100. 50% is 50 out of 100: one half.',
      speech:
        'Percent means out of 100. Look at the ring: 50 percent of it is full. 50 out of 100 is one half.',
      tip: '🧠 100% is all of it, 50% is half, 1% is one part out of 100.',
    },
    {
      type: 'concept',
      // Halving twice gives the quarter: 60 to 30 to 15. The result is what is saved, not what is
      // paid; the tip names the remaining 45.
      visual: () =>
        _rw(
          '👟',
          'Real Life: Shoe Sale',
          'A pair of shoes costs $60. Today it is 25% off. How much do you save?',
        ) +
        _conceptEx(
          [
            ['50% of 60', '60 ÷ 2 = 30'],
            ['25% of 60', '30 ÷ 2 = 15'],
          ],
          'You save $15 ✓',
          BRONZE,
        ),
      text: 'Halve it for 50%. Halve it again for 25%.',
      speech:
        'Shoes cost 60 dollars and are 25 percent off. Half of 60 is 30, that is 50 percent. Half of 30 is 15. You save 15 dollars.',
      tip: '🧠 You still pay the rest: 60 − 15 = 45 dollars.',
    },
    {
      type: 'example',
      label: 'Example 1: Ten Percent',
      visual: () => _workedEx('10% of 80 = ?', ['10% = one tenth', '80 ÷ 10 = 8'], '8', BRONZE),
      text: '10% is one tenth, so divide the number by 10.',
      speech: '10 percent of 80. 10 percent is one tenth. So divide by 10: 80 divided by 10 is 8.',
      tip: '🧠 Start with 10%. From there you reach 5%, 20%, 30% and more.',
    },
    {
      type: 'example',
      label: 'Example 2: Build It',
      // Split into 10% and half of it: 4 and 2 make 6. The test checks only the last line, as the
      // percent lines have no operator next to their equals sign.
      visual: () =>
        _workedEx('15% of 40 = ?', ['10% of 40 = 4', '5% of 40 = 2', '4 + 2 = 6'], '6', BRONZE),
      text: 'Build 15% out of 10% and half of that.',
      speech:
        '15 percent of 40. 10 percent of 40 is 4. 5 percent is half of that, 2. 4 plus 2 is 6.',
      tip: '🧠 20% is 10% twice. 75% is 50% and 25%.',
    },
    {
      type: 'example',
      label: 'Example 3: Any Percent',
      // The general way, for percentages that do not split into easy pieces. With 200 as the base,
      // 1% is the whole number 2, and 37 × 2 = 74.
      visual: () => _workedEx('37% of 200 = ?', ['1% of 200 = 2', '37 × 2 = 74'], '74', BRONZE),
      text: 'Any other percent? Find 1% first, then multiply.',
      speech: '37 percent of 200. 1 percent of 200 is 2. So take that 37 times: 37 times 2 is 74.',
      tip: '🧠 For 1% divide by 100: every digit moves two places to the right.',
    },
  ],
};

/**
 * The icon is the ratio character, not the colon typed in the texts. A colon cuts a text apart for
 * the test: 3 : 4 = 15 : 20 leaves 4 = 15, which is dropped because neither side holds an
 * operator. So the ratios themselves are not compared, only the sums in their steps.
 */
export const ratio: Lesson = {
  title: 'Ratios',
  icon: '∶',
  color: LILAC,
  howTo: [
    '👀 2 : 3 means 2 of the first for every 3 of the second',
    '🔎 Find the factor: from 4 to 20 it is times 5',
    '👯 Do the same on both sides: 3 : 4 = 15 : 20',
    '✂️ Make it small: 12 : 8 is 3 : 2, both divided by 4',
    'The order counts: 2 : 3 is not 3 : 2',
  ],
  steps: [
    {
      type: 'concept',
      // The factor comes from the side that is known, yellow from 3 to 12, and is then used on the
      // other: 2 × 4 = 8. Both rows must show the same factor.
      visual: () =>
        _rw(
          '🎨',
          'Real Life: Mixing Paint',
          'Green needs 2 cups of blue for every 3 cups of yellow. How much blue for 12 cups of yellow?',
        ) +
        _conceptEx(
          [
            ['Yellow', '3 × 4 = 12'],
            ['Blue', '2 × 4 = 8'],
          ],
          '8 cups of blue ✓',
          LILAC,
        ),
      text: 'Both sides of a ratio grow by the same factor.',
      speech:
        'Take 2 cups of blue for every 3 cups of yellow. 12 cups of yellow are 4 times as much. So you need 4 times the blue: 8 cups.',
      tip: '🧠 A ratio compares two amounts. It does not say how much there is in all.',
    },
    {
      type: 'example',
      label: 'Example 1',
      // The unknown is on the left, so the factor is read off the right-hand numbers: 4 × 5 = 20,
      // then 3 × 5 = 15.
      visual: () => _workedEx('3 : 4 = ? : 20', ['4 × 5 = 20', '3 × 5 = 15'], '15', LILAC),
      text: 'Find the factor where you know both numbers.',
      speech:
        '3 to 4 is the same as what to 20? From 4 to 20 it is times 5. So take 3 times 5: that is 15.',
      tip: '🧠 Whatever happens on one side happens on the other side too.',
    },
    {
      type: 'example',
      label: 'Example 2',
      // The opposite direction: the factor is a divisor, found from 18 ÷ 6 = 3 and used again in
      // 12 ÷ 6 = 2. Both 18 and 12 have to be divisible by it for the answer to stay whole.
      visual: () => _workedEx('18 : 12 = 3 : ?', ['18 ÷ 6 = 3', '12 ÷ 6 = 2'], '2', LILAC),
      text: 'Ratios can shrink too: divide both sides by the same number.',
      speech:
        '18 to 12 is the same as 3 to what? From 18 to 3 we divide by 6. 12 divided by 6 is 2.',
      tip: '🧠 18 : 12 and 3 : 2 say the same, but 3 : 2 is easier to see.',
    },
  ],
};
