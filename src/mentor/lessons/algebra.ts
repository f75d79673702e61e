/*
 * Holds seven lessons as plain data, from simple equations to powers of ten. The lesson player
 * goes through the steps in order, calls visual anew for each drawing and has speech read aloud
 * after a short wait. A step's place in its array is part of the name of its recorded clip, so
 * inserting or moving a step shifts the clips of those behind it. Picture, text, speech and tip of
 * a step often share the same numbers and have to be changed together.
 */
import {
  balance,
  logarithmBox,
  movieTickets,
  numberLine,
  powerChain,
  rootGrid,
  signRules,
} from './fixed-pictures';
import type { Lesson } from './lesson';
import { _conceptEx, _rw, _workedEx } from './picture-parts';

/**
 * A lesson gives its colour twice, as color and to each picture it builds here, so both places
 * change together. Algebra and logarithms share the first one.
 */
const INDIGO = '#6366F1';
const ROSE = '#F43F5E';
const PINK = '#EC4899';
const ORANGE = '#F97316';
const GOLD = '#EAB308';
const SKY = '#0EA5E9';

/**
 * The examples build on each other: undo a plus, undo a times, then both in 3x + 5 = 17. The last
 * howTo line checks that same equation, so its numbers belong to Example 3.
 */
export const algebra: Lesson = {
  title: 'Algebra',
  icon: 'x',
  color: INDIGO,
  howTo: [
    '📦 x is a box with a number inside. Find out which one',
    '🤝 Do the same on both sides and the balance stays level',
    '🔄 Undo + with −, and undo × with ÷',
    'First take away what is added, then divide',
    'Check x = 4 in 3x + 5 = 17: 3 × 4 + 5 is 17, so it fits',
  ],
  steps: [
    {
      type: 'intro',
      visual: balance,
      text: 'An equation is a balance: do the same on both sides.',
      speech:
        'On this balance, x plus 3 weighs as much as 7. Take 3 away from both sides, and it stays level. x is 7 minus 3. That is 4.',
      tip: '🧠 x stands for a number that we do not know yet.',
    },
    {
      type: 'concept',
      // The story gives the equation: 5 for entry and 2 for each of x rides make 2x + 5 = 13.
      // Backwards, 13 − 5 = 8 and 8 ÷ 2 = 4, and 2 × 4 + 5 is 13 again. New amounts must leave a
      // whole number of rides; with 14 dollars it would be 4.5.
      visual: () =>
        _rw(
          '🎡',
          'Real Life: Fun Fair',
          'Entry costs $5 and each ride $2. You spent $13. How many rides did you take?',
        ) +
        _conceptEx(
          [
            ['Write it down', '2x + 5 = 13'],
            ['Take away 5', '2x = 8'],
            ['Divide by 2', 'x = 4'],
          ],
          '4 rides ✓',
          INDIGO,
        ),
      text: 'Write the story as an equation, then undo it step by step.',
      speech:
        'Entry is 5 dollars, each ride is 2, and you spent 13. Take away the 5 for entry: 8 are left. 8 divided by 2 is 4 rides.',
      tip: '🧠 2x means 2 times x. We just leave out the times sign.',
    },
    {
      type: 'example',
      label: 'Example 1: Undo Plus',
      // Taking away 9 leaves x alone on the left, so the working goes on with the right side only.
      // Put back in, 6 + 9 is 15.
      visual: () => _workedEx('x + 9 = 15', ['x = 15 − 9', '15 − 9 = 6'], 'x = 6', INDIGO),
      text: 'Is something added to x? Take it away on both sides.',
      speech:
        'x plus 9 is 15. Undo the plus: take away 9 on both sides. 15 minus 9 is 6. So x is 6.',
      tip: '🧠 Plus and minus undo each other, like opening and closing a door.',
    },
    {
      type: 'example',
      label: 'Example 2: Undo Times',
      // The product has to be a multiple of the number before x, or the answer is not whole: 28 ÷
      // 4 is 7, but 30 ÷ 4 would be 7.5.
      visual: () => _workedEx('4x = 28', ['x = 28 ÷ 4', '28 ÷ 4 = 7'], 'x = 7', INDIGO),
      text: 'Is x multiplied? Divide both sides by that number.',
      speech:
        '4 times x is 28. Undo the times: divide both sides by 4. 28 divided by 4 is 7. So x is 7.',
      tip: '🧠 4x = 28 only asks: 4 times what is 28?',
    },
    {
      type: 'example',
      label: 'Example 3: Two Steps',
      // Subtracting first keeps the numbers whole: 17 − 5 = 12, then 12 ÷ 3 = 4. Dividing first
      // would have to divide the 5 as well and lead to x + 5/3 = 17/3.
      visual: () =>
        _workedEx('3x + 5 = 17', ['17 − 5 = 12', '3x = 12', '12 ÷ 3 = 4'], 'x = 4', INDIGO),
      text: 'First take away what is added, then divide.',
      speech:
        '3 times x, plus 5, is 17. Take away the 5: 17 minus 5 is 12. So 3 times x is 12. 12 divided by 3 is 4, so x is 4.',
      tip: '🧠 Like shoes and socks: what went on last comes off first.',
    },
  ],
};

/**
 * Roots here are the positive ones: −7 × −7 is 49 too, but √49 means 7. The hint about a last
 * digit of 5 holds for square numbers alone; 35 ends in 5 and has no whole root.
 */
export const squareroot: Lesson = {
  title: 'Square Roots',
  icon: '√',
  color: ROSE,
  howTo: [
    '🔄 √ undoes a square: 7 × 7 = 49, so √49 = 7',
    '🧩 Think of a square field: the root is the length of one side',
    '📚 Know them by heart: 1, 4, 9, 16, 25, 36, 49, 64, 81, 100',
    'Does a square number end in 5? So does its root: √225 = 15',
  ],
  steps: [
    {
      type: 'intro',
      visual: rootGrid,
      text: 'The square root asks: which number times itself makes this?',
      speech:
        'Here are 9 small squares. They form one big square, 3 wide and 3 high. 3 times 3 is 9, so the square root of 9 is 3.',
      tip: '🧠 Squaring leads from the side to the area. The root leads back.',
    },
    {
      type: 'example',
      label: 'Example 1: By Heart',
      // The question marks stand for the same number twice, so 4 × 16 = 64 does not count and 8 ×
      // 8 does.
      visual: () => _workedEx('√64 = ?', ['? × ? = 64', '8 × 8 = 64'], '8', ROSE),
      text: 'Look for the number that is multiplied by itself.',
      speech:
        'The square root of 64. Which number times itself is 64? 8 times 8 is 64. So the answer is 8.',
      tip: '🧠 A root is not a half: half of 64 is 32, but 32 × 32 is 1024.',
    },
    {
      type: 'example',
      label: 'Example 2: Close In',
      // 196 lies between 100 and 400, so the root lies between 10 and 20. A square ends in 6 only
      // if its root ends in 4 or 6, which leaves 14 and 16. As 16 × 16 is 256, only 14 fits.
      // Another number needs its own pair of last digits: for a square ending in 9 it would be 3
      // and 7.
      visual: () =>
        _workedEx(
          '√196 = ?',
          ['10 × 10 = 100', '20 × 20 = 400', '196 ends in 6: try 14 or 16', '14 × 14 = 196'],
          '14',
          ROSE,
        ),
      text: 'Find the tens around it, then look at the last digit.',
      speech:
        '10 times 10 is 100 and 20 times 20 is 400, so the root lies in between. 196 ends in 6: try 14 or 16. 14 times 14 is 196.',
      tip: '🧠 4 × 4 and 6 × 6 both end in 6. That is why only 14 and 16 can fit.',
    },
  ],
};

/**
 * The speech writes signs out as words, 'minus 3 times minus 4', since the device may have to read
 * the line itself when no clip can be played.
 */
export const negatives: Lesson = {
  title: 'Negative Numbers',
  icon: '−n',
  color: PINK,
  howTo: [
    '🥶 Further below zero is less: −10 is smaller than −5',
    '🔄 Minus a minus is plus: 6 − (−4) = 6 + 4 = 10',
    '👯 Same signs multiply to plus, different signs to minus',
    '📏 |−8| is how far −8 is from zero: 8',
    '−3 × −4 = 12, but −3 × 4 = −12',
  ],
  steps: [
    {
      type: 'intro',
      visual: numberLine,
      text: 'Negative numbers lie below zero, on the left of the line.',
      speech:
        'Numbers below zero are negative. 5 degrees below zero is minus 5. And if you owe 10 dollars, you have minus 10.',
      tip: '🧠 The further left a number stands, the smaller it is.',
    },
    {
      type: 'concept',
      // The drop is the higher temperature minus the lower one: 4 − (−6) = 10. The table cuts the
      // way at zero, 4 degrees down to it and 6 below it, so the sum 4 + 6 shows why the two minus
      // signs turn into a plus. The other way round, −6 − 4 would give −10.
      visual: () =>
        _rw(
          '🌡️',
          'Real Life: Cold Night',
          'It is 4° at noon and −6° at night. By how many degrees did it drop?',
        ) +
        _conceptEx(
          [
            ['From 4° to 0°', '4 degrees'],
            ['From 0° to −6°', '6 degrees'],
            ['So 4 − (−6)', '4 + 6 = 10'],
          ],
          '10 degrees ✓',
          PINK,
        ),
      text: 'Taking away a negative number is the same as adding.',
      speech:
        'It is 4 degrees at noon and minus 6 at night. Down to zero it drops 4 degrees, then 6 more. 4 plus 6 is 10 degrees.',
      tip: '🧠 Two minus signs side by side turn into a plus: 4 − (−6) = 4 + 6.',
    },
    {
      type: 'example',
      label: 'Example 1: Minus a Minus',
      // The signs are settled before anything is added: 7 − (−5) becomes 7 + 5 = 12. Overlooking
      // one minus would give 7 − 5 = 2.
      visual: () => _workedEx('7 − (−5) = ?', ['− (−5) = + 5', '7 + 5 = 12'], '12', PINK),
      text: 'Two minus signs side by side make a plus.',
      speech: '7 minus minus 5. Two minus signs side by side make a plus. So add: 7 plus 5 is 12.',
      tip: '🧠 If someone takes away your debt of 5, you are 5 richer.',
    },
    {
      type: 'example',
      label: 'Example 2: Sign Rules',
      visual: signRules,
      text: 'Same signs give a positive answer, different signs a negative one.',
      speech:
        'Minus 3 times minus 4 is plus 12. Minus 3 times plus 4 is minus 12. And plus 3 times plus 4 is plus 12.',
      tip: '🧠 Multiply as always, and decide on the sign at the end.',
    },
  ],
};

/**
 * The exponent counts the factors and not the times signs: 2³ has three twos but only two
 * multiplications. The last howTo line sets the power, 8, against the product 2 × 3, which is 6.
 */
export const exponent: Lesson = {
  title: 'Exponents',
  icon: 'xⁿ',
  color: ORANGE,
  howTo: [
    '🔢 The small number says how many: 2³ = 2 × 2 × 2',
    '👣 Go step by step: 3, 9, 27, 81',
    '🧊 ² makes a square, ³ makes a cube: 5² = 25, 5³ = 125',
    'Careful: 2³ is 8. It is not 2 × 3',
  ],
  steps: [
    {
      type: 'intro',
      visual: powerChain,
      text: 'Write the big number as often as the small one says, and multiply.',
      speech:
        '2 to the power of 3. The small 3 means: write the 2 three times and multiply. 2 times 2 times 2 is 8.',
      tip: '🧠 The big number is called the base, the small one the exponent.',
    },
    {
      type: 'example',
      label: 'Example 1: A Cube',
      // Each line hands its result to the next: the 25 of the first is the left factor of the
      // second. Three fives therefore need two lines.
      visual: () => _workedEx('5³ = ?', ['5 × 5 = 25', '25 × 5 = 125'], '125', ORANGE),
      text: 'Multiply the first two, then go on with the result.',
      speech: '5 to the power of 3: multiply three fives. 5 times 5 is 25. 25 times 5 is 125.',
      tip: '🧠 For 25 × 5 take 20 × 5 = 100 and 5 × 5 = 25, together 125.',
    },
    {
      type: 'example',
      label: 'Example 2: Bigger Powers',
      // Splits the exponent, 6 = 3 + 3, so that 2³ has to be worked out only once. The halves are
      // multiplied and not added: 8 × 8 = 64, while 8 + 8 = 16 is only 2⁴.
      visual: () => _workedEx('2⁶ = ?', ['2⁶ = 2³ × 2³', '2³ = 8', '8 × 8 = 64'], '64', ORANGE),
      text: 'Split a long chain into two short ones that you know.',
      speech:
        '2 to the power of 6 multiplies six twos. Split the chain in the middle. 2 times 2 times 2 is 8, on both sides. 8 times 8 is 64.',
      tip: '🧠 Doubling works too: 2, 4, 8, 16, 32, 64.',
    },
  ],
};

/**
 * Turns the power from the start of the exponent lesson around: 2³ = 8 there, log₂(8) = 3 here.
 * Counting zeros works for base 10 and for a 1 followed by zeros: 1000 gives 3, and 1 gives 0.
 */
export const logarithm: Lesson = {
  title: 'Logarithms',
  icon: 'log',
  color: INDIGO,
  howTo: [
    '🔄 A logarithm finds the exponent: 2³ = 8, so log₂(8) = 3',
    '👣 Count the steps: 3, 9, 27, so log₃(27) = 3',
    '🔟 Base 10? Count the zeros: log₁₀(1000) = 3',
    'log₂(1) is 0, because 2⁰ is 1',
  ],
  steps: [
    {
      type: 'intro',
      visual: logarithmBox,
      text: 'A logarithm asks for the exponent: which power gives this number?',
      speech:
        '2 to the power of 3 is 8. The logarithm turns the question around: which power of 2 gives 8? The answer is 3.',
      tip: '🧠 Read log₂(8) as: how many twos do I multiply to get 8?',
    },
    {
      type: 'example',
      label: 'Example 1: Count the Steps',
      // The answer counts the fives and not the lines of working: 5 × 5 holds two of them and the
      // next × 5 adds the third. The last line, 5³ = 125, shows that count as the exponent.
      visual: () =>
        _workedEx('log₅(125) = ?', ['5 × 5 = 25', '25 × 5 = 125', '5³ = 125'], '3', INDIGO),
      text: 'Multiply by the base until you get there, and count the factors.',
      speech:
        'How many fives do we multiply to get 125? 5 times 5 is 25. 25 times 5 is 125. That took three fives, so the answer is 3.',
      tip: '🧠 Every logarithm is a power read backwards.',
    },
  ],
};

/**
 * The bill of the first step adds two products, 2 × 5 + 3 × 8 = 10 + 24 = 34. Both examples then
 * use the same 6, 4 and 5, so that only the parentheses change the answer. The howTo makes the
 * same contrast with 2, 3 and 4: 20 with parentheses and 14 without.
 */
export const order_of_operations: Lesson = {
  title: 'Order of Operations',
  icon: '()',
  color: GOLD,
  howTo: [
    '🥇 Parentheses first: (2 + 3) × 4 = 5 × 4 = 20',
    '🥈 Then powers: 2 × 3² = 2 × 9 = 18',
    '🥉 Then × and ÷, from left to right',
    '🏁 At the end + and −, from left to right',
    '2 + 3 × 4 is 2 + 12 = 14. It is not 20',
  ],
  steps: [
    {
      type: 'concept',
      visual: movieTickets,
      text: 'Multiply first, then add, just as on a bill.',
      speech:
        '2 bags of popcorn cost 5 dollars each, 3 tickets cost 8 each. Multiply first: that is 10 for popcorn and 24 for tickets. Then add: 34 dollars.',
      tip: '🧠 Every product is one line of the bill. The lines are added at the end.',
    },
    {
      type: 'example',
      label: 'Example 1',
      // The product is worked out first although it stands second. Going from left to right would
      // give 10 × 5 = 50, which is right only with the parentheses of the next example.
      visual: () => _workedEx('6 + 4 × 5 = ?', ['4 × 5 = 20', '6 + 20 = 26'], '26', GOLD),
      text: 'Times and divide come before plus and minus.',
      speech:
        '6 plus 4 times 5. Times comes before plus, so start with 4 times 5. That is 20. 6 plus 20 is 26.',
      tip: '🧠 Underline the times part and do it first.',
    },
    {
      type: 'example',
      label: 'Example 2',
      // The tip also quotes the 26 of the example before, so new numbers there have to be carried
      // over to here.
      visual: () => _workedEx('(6 + 4) × 5 = ?', ['6 + 4 = 10', '10 × 5 = 50'], '50', GOLD),
      text: 'Parentheses go first, whatever stands inside them.',
      speech:
        'The same numbers, now with parentheses around 6 plus 4. They go first: 6 plus 4 is 10. Then 10 times 5 is 50.',
      tip: '🧠 26 without parentheses, 50 with them: they change the answer.',
    },
  ],
};

/**
 * Exponents add up because zeros do: 10² × 10³ is 100 × 1000 = 100,000, which is 10⁵.
 */
export const scientific_notation: Lesson = {
  title: 'Scientific Notation',
  icon: '×10ⁿ',
  color: SKY,
  howTo: [
    '🔟 10³ is a 1 with three zeros: 1000',
    '📏 Shorten a number to one digit in front: 4000 = 4 × 10³',
    '🔢 Count the places behind the first digit: that is the exponent',
    'Multiply the front numbers, add the exponents',
    '(3 × 10²) × (4 × 10³) = 12 × 10⁵',
  ],
  steps: [
    {
      type: 'concept',
      // The exponent is the number of places behind the first digit, 5 in 300,000, and not the
      // number of zeros. The two agree here only because zeros alone follow the 3: 320,000 also
      // has 5 places behind its first digit, but 4 zeros.
      visual: () =>
        _rw(
          '☀️',
          'Real Life: Sunlight',
          'Light travels about 300,000 km in one second. Is there a shorter way to write it?',
        ) +
        _conceptEx(
          [
            ['First digit', '3'],
            ['Places behind it', '5'],
          ],
          '3 × 10⁵ km ✓',
          SKY,
        ),
      text: 'Long numbers get short: one digit, then a power of ten.',
      speech:
        'Light travels about 300,000 kilometers in one second. The first digit is 3, and 5 places follow. So write 3 times 10 to the power of 5.',
      tip: '🧠 The exponent counts the places, so nobody has to count zeros again.',
    },
    {
      type: 'example',
      label: 'Example 1',
      // The power belongs to the 10 alone, so it is written out before the 7 joins in: 7 × 1000 =
      // 7000. Taking 7 × 10 first and then the power would give 70³ = 343,000.
      visual: () => _workedEx('7 × 10³ = ?', ['10³ = 1000', '7 × 1000 = 7000'], '7000', SKY),
      text: 'Write out the power of ten first, then multiply.',
      speech: '7 times 10 to the power of 3. 10 to the power of 3 is 1000. 7 times 1000 is 7000.',
      tip: '🧠 The short way: write the 7 and put 3 zeros behind it.',
    },
    {
      type: 'example',
      label: 'Example 2',
      // The factors may change places, so front numbers and powers are multiplied apart: 2 × 4 = 8
      // and 10² × 10³ = 10⁵. Written out, 200 × 4000 = 800,000. Multiplying the exponents instead
      // would give 10⁶, ten times too much.
      visual: () =>
        _workedEx('(2 × 10²) × (4 × 10³)', ['2 × 4 = 8', '10² × 10³ = 10⁵'], '8 × 10⁵', SKY),
      text: 'Multiply the front numbers and add the exponents.',
      speech:
        'Multiply the front numbers: 2 times 4 is 8. Add the exponents: 2 plus 3 is 5. The answer is 8 times 10 to the power of 5.',
      tip: '🧠 2 zeros and 3 more zeros are 5 zeros. That is why exponents add up.',
    },
  ],
};
