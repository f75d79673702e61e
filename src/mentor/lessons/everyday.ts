/*
 * Holds three lessons as plain data: money sums, averages and spread, and conversions. TUTORIALS
 * takes them in by shorthand, so the name of an export is also the key its lesson is found under.
 * A step keeps its picture as a function that returns a string of markup, while the texts beside
 * it are fixed strings. The numbers of a picture come back in its speech and often in its tip, so
 * they have to be changed together.
 */
import type { Lesson } from './lesson';
import { _conceptEx, _rw, _workedEx } from './picture-parts';

/**
 * Serves both as the lesson's colour and as the accent of its pictures. The builders fall back to
 * #FCD34D when no colour is passed, so a new picture has to pass it.
 */
const LEAF = '#22C55E';
const CYAN = '#06B6D4';
const TEAL = '#14B8A6';

export const finance: Lesson = {
  title: 'Finance',
  icon: '$',
  color: LEAF,
  howTo: [
    '🔟 Start with 10%: just divide by 10',
    '💸 Sale price = price minus discount',
    '🧾 Price with tax = price plus tax',
    '🏦 Interest = amount × rate × years',
    '20% tip on $40: 10% is $4, so 20% is $8',
  ],
  steps: [
    {
      type: 'concept',
      // The rows build on each other: 10% is 4, half of that is 2, and 4 + 2 gives 6. The answer
      // brings its own check mark because _conceptEx, unlike _workedEx, adds none.
      visual: () =>
        _rw(
          '🍔',
          'Real Life: Dinner Tip',
          'Dinner costs $40 and you leave a 15% tip. How much is the tip?',
        ) +
        _conceptEx(
          [
            ['10% of 40', '40 ÷ 10 = 4'],
            ['5% of 40', '4 ÷ 2 = 2'],
            ['15% of 40', '4 + 2 = 6'],
          ],
          '$6 tip ✓',
          LEAF,
        ),
      text: 'Start with 10%. Half of it is 5%, together 15%.',
      speech:
        'Dinner costs 40 dollars and you tip 15 percent. 10 percent is 4 dollars. 5 percent is half of that, 2. So the tip is 6 dollars.',
      tip: '🧠 For a 20% tip simply double the 10%.',
    },
    {
      type: 'example',
      label: 'Example 1: Sale Price',
      // The lesson test recomputes 80 − 20 = 60 but passes over 25% of 80 = 20, since neither side
      // of that equals sign holds an operator. Lines of that kind have to be worked out by hand.
      visual: () => _workedEx('$80 − 25% off = ?', ['25% of 80 = 20', '80 − 20 = 60'], '$60', LEAF),
      text: 'Find the discount, then take it off the price.',
      speech:
        'A coat costs 80 dollars and is 25 percent off. A quarter of 80 is 20. 80 minus 20 is 60 dollars.',
      tip: '🧠 25% off means that you pay 75%: three quarters of 80 are 60 too.',
    },
    {
      type: 'example',
      label: 'Example 2: Interest',
      // Simple interest: each year earns 5% of the original 200, so 10 × 3 = 30. Interest on
      // interest would come to about 31.53 and would not fit the how-to rule of amount × rate ×
      // years.
      visual: () =>
        _workedEx(
          '$200 at 5% for 3 years',
          ['5% of 200 = 10 each year', '10 × 3 = 30'],
          '$30',
          LEAF,
        ),
      text: 'Find the interest of one year, then multiply by the years.',
      speech:
        'You save 200 dollars at 5 percent for 3 years. 5 percent of 200 is 10 dollars each year. 10 times 3 is 30 dollars.',
      tip: '🧠 Interest is what the bank pays you for lending it your money.',
    },
  ],
};

export const statistics: Lesson = {
  title: 'Statistics',
  icon: '📊',
  color: CYAN,
  howTo: [
    '🤝 Mean: add them all up, then divide by how many there are',
    '🎯 Median: put them in order and take the middle one',
    '👯 Mode: the number that appears most often',
    'Range: the largest minus the smallest',
    'Sort the numbers first. Then you see the median and the range',
  ],
  steps: [
    {
      type: 'concept',
      visual: () =>
        _rw(
          '🏀',
          'Real Life: Basketball',
          'In 4 games you score 4, 8, 6 and 10 points. What is the mean?',
        ) +
        _conceptEx(
          [
            ['Add them up', '4 + 8 + 6 + 10 = 28'],
            ['Divide by 4', '28 ÷ 4 = 7'],
          ],
          '7 points a game ✓',
          CYAN,
        ),
      text: 'The mean shares everything out evenly.',
      speech:
        'In 4 games you score 4, 8, 6 and 10 points. Add them up: that is 28. Divide by 4 games: the mean is 7 points a game.',
      tip: '🧠 The mean always lies between the smallest and the largest number.',
    },
    {
      type: 'example',
      label: 'Example 1: Median',
      // An odd count leaves exactly one number in the middle: 2, 4, 5, 7, 9 gives 5. With an even
      // count two would be left, which the how-to and the tip do not cover.
      visual: () =>
        _workedEx(
          '7, 2, 9, 4, 5',
          ['In order: 2, 4, 5, 7, 9', 'In the middle: 5'],
          'Median 5',
          CYAN,
        ),
      text: 'Put the numbers in order and take the middle one.',
      speech:
        'We want the median of 7, 2, 9, 4 and 5. Put them in order: 2, 4, 5, 7, 9. The one in the middle is 5.',
      tip: '🧠 Cross out one number at each end until only one is left.',
    },
    {
      type: 'example',
      label: 'Example 2: Mode and Range',
      // 3 is the only number that appears twice, so there is a single mode. It is also the
      // smallest, which is why the range subtracts it: 12 − 3 = 9.
      visual: () =>
        _workedEx('3, 8, 3, 5, 12', ['Most often: 3', '12 − 3 = 9'], 'Mode 3, range 9', CYAN),
      text: 'The mode appears most often. The range is the whole spread.',
      speech:
        'Look at 3, 8, 3, 5 and 12. The 3 appears most often, so it is the mode. 12 minus 3 is 9: that is the range.',
      tip: '🧠 Mode sounds like most. Range means from lowest to highest.',
    },
  ],
};

export const conversion: Lesson = {
  title: 'Conversions',
  icon: '⇄',
  color: TEAL,
  howTo: [
    '📏 Kilo means 1000: 1 km = 1000 m, 1 kg = 1000 g',
    '💧 Milli means one thousandth: 1 L = 1000 mL',
    '🚗 Distance = speed × time. Speed = distance ÷ time',
    '🧁 3 times as many people? Take 3 times as much of everything',
    'To smaller units multiply, to bigger units divide',
  ],
  steps: [
    {
      type: 'concept',
      visual: () =>
        _rw('🚗', 'Real Life: Road Trip', 'You drive for 3 hours at 60 km/h. How far do you get?') +
        _conceptEx(
          [
            ['In 1 hour', '60 km'],
            ['In 3 hours', '60 × 3 = 180'],
          ],
          '180 km ✓',
          TEAL,
        ),
      text: 'Speed says how far you get in one hour.',
      speech:
        'You drive for 3 hours, and every hour takes you 60 kilometers farther. 60 times 3 is 180 kilometers.',
      tip: '🧠 60 km/h means: 60 kilometers for every single hour.',
    },
    {
      type: 'example',
      label: 'Example 1: Units',
      visual: () => _workedEx('3 m = ? cm', ['1 m = 100 cm', '3 × 100 = 300'], '300 cm', TEAL),
      text: 'Start with one: 1 meter is 100 centimeters.',
      speech:
        'How many centimeters are 3 meters? 1 meter is 100 centimeters. 3 times 100 is 300 centimeters.',
      tip: '🧠 The smaller the unit, the more of them you need.',
    },
    {
      type: 'example',
      label: 'Example 2: Recipe',
      // The factor comes from the people, 12 ÷ 4 = 3, and is then applied to the flour, 200 × 3 =
      // 600. The larger count is a multiple of the smaller, which keeps the factor whole.
      visual: () =>
        _workedEx(
          '200 g for 4 people. And for 12?',
          ['12 ÷ 4 = 3', '200 × 3 = 600'],
          '600 g',
          TEAL,
        ),
      text: 'Ask first: how many times as many people are there?',
      speech:
        'A recipe for 4 people needs 200 grams of flour. 12 people are 3 times as many. 200 times 3 is 600 grams.',
      tip: '🧠 Three times the people, three times the flour, three times the eggs.',
    },
  ],
};
