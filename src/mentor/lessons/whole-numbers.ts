/*
 * Holds six lessons on whole numbers: the four operations and two that mix them. The lessons for a
 * single operation open with an intro whose initFn comes from workOut, and the last howTo rule of
 * each repeats that same sum. workOut is called once while this module loads, whereas the visuals
 * written as functions run only when they are called. The sums in the strings are fixed text, so a
 * new number has to be carried through the rule, workOut, the speech and the visual.
 */
import { workOut } from './equation-animation';
import {
  additionDots,
  divisionGroups,
  multiplicationArray,
  signBoxes,
  subtractionDots,
} from './fixed-pictures';
import type { Lesson } from './lesson';
import { _conceptEx, _rw, _workedEx } from './picture-parts';

/**
 * These are local to the file, so AMBER and RED repeat the values found in shapes.ts and do not
 * follow a change made there. GREEN serves three lessons, BLUE a single example.
 */
const AMBER = '#F59E0B';
const RED = '#EF4444';
const YELLOW = '#FBBF24';
const GREEN = '#10B981';
const BLUE = '#3B82F6';

/**
 * 37 + 51 appears in the rules, the intro and the concept step. Its ones make 8, so no new ten
 * comes up this early; the examples then move from counting on to crossing a ten.
 */
export const add: Lesson = {
  title: 'Addition',
  icon: '➕',
  color: AMBER,
  howTo: [
    '👆 Start at the bigger number: for 8 + 3 take 8 and count on 9, 10, 11',
    '🔟 Make ten first: 8 + 5 is 8 + 2 + 3 = 13',
    '👯 Use doubles: 6 + 6 = 12, so 6 + 7 = 13',
    '🧱 Add the tens first, then the ones',
    '37 + 51: 30 + 50 = 80 and 7 + 1 = 8, together 88',
  ],
  steps: [
    {
      type: 'intro',
      visual: additionDots,
      initFn: workOut(37, '+', 51),
      text: 'Adding puts groups together: 3 and 4 more make 7.',
      speech:
        'Adding means putting together. 3 dots and 4 dots make 7 dots. Now watch 37 plus 51. The biggest parts go first!',
      tip: '🧠 Start at the bigger group and count on: 4, then 5, 6, 7.',
    },
    {
      type: 'concept',
      // Tens and ones are summed apart and joined in the last row. The method also holds when the
      // ones pass ten: 37 + 55 gives 80 + 12 = 92.
      visual: () =>
        _rw(
          '🍎',
          'Real Life: Apple Picking',
          'You pick 37 red apples and 51 green apples. How many apples is that?',
        ) +
        _conceptEx(
          [
            ['Tens', '30 + 50 = 80'],
            ['Ones', '7 + 1 = 8'],
            ['Together', '80 + 8 = 88'],
          ],
          '88 apples ✓',
          AMBER,
        ),
      text: 'Add the tens, add the ones, then put both together.',
      speech:
        'You pick 37 red apples and 51 green ones. Tens first: 30 plus 50 is 80. Then the ones: 7 plus 1 is 8. That makes 88 apples.',
      tip: '🧠 The order does not matter: 51 + 37 is 88 too.',
    },
    {
      type: 'example',
      label: 'Example 1',
      // Each line is one counted step, so the second number sets the length of the list: + 3 needs
      // three lines.
      visual: () => _workedEx('5 + 3 = ?', ['5 + 1 = 6', '6 + 1 = 7', '7 + 1 = 8'], '8', AMBER),
      text: 'Start at the bigger number and count on, one by one.',
      speech: '5 plus 3. Start at 5 and count on, 3 steps: 6, 7, 8. So 5 plus 3 is 8.',
      tip: '🧠 Put up 3 fingers and fold one down for each step.',
    },
    {
      type: 'example',
      label: 'Example 2',
      // The 5 is split by what 8 lacks to ten: 2 go there, and 5 − 2 = 3 remain.
      visual: () => _workedEx('8 + 5 = ?', ['8 + 2 = 10', '10 + 3 = 13'], '13', AMBER),
      text: 'Make ten first, then add what is left of the 5.',
      speech:
        '8 plus 5. Take 2 out of the 5 to make ten: 8 plus 2 is 10. 3 are left, and 10 plus 3 is 13.',
      tip: '🧠 Pairs that make ten: 9 and 1, 8 and 2, 7 and 3, 6 and 4, 5 and 5.',
    },
    {
      type: 'example',
      label: 'Example 3',
      // The two 3s have different sources: the first is the gap from 27 to 30, the second is what
      // remains of the 6. For 28 + 6 they would be 2 and 4.
      visual: () => _workedEx('27 + 6 = ?', ['27 + 3 = 30', '30 + 3 = 33'], '33', AMBER),
      text: 'Fill up to the next ten, then add the rest.',
      speech:
        '27 plus 6. Fill up to the next ten: 27 plus 3 is 30. 3 more are left, and 30 plus 3 is 33.',
      tip: '🧠 The tens are stepping stones: jump onto one, then jump on.',
    },
  ],
};

/**
 * workOut gets a plain hyphen as its sign, while the strings shown to the player use the longer
 * minus. The sum 53 − 26 stands in the rules, in workOut and in the speech.
 */
export const subtract: Lesson = {
  title: 'Subtraction',
  icon: '➖',
  color: RED,
  howTo: [
    '🔟 Stop at ten: 13 − 5 is 13 − 3 − 2 = 8',
    '🧱 Take away the tens first, then the ones',
    '👣 Close together? Count up: from 68 to 71 it is 3 steps',
    '✅ Check by adding: 27 + 26 = 53, so 53 − 26 = 27',
    '53 − 26: 53 − 20 = 33, then 33 − 6 = 27',
  ],
  steps: [
    {
      type: 'intro',
      visual: subtractionDots,
      initFn: workOut(53, '-', 26),
      text: 'Subtracting takes away: 7 take away 3 leaves 4.',
      speech:
        'Subtracting means taking away. Start with 7 dots, take away 3, and 4 are left. Now watch 53 minus 26. The tens go first!',
      tip: '🧠 Cover the dots that go away, then count the rest.',
    },
    {
      type: 'concept',
      // The second row starts from the 35 that the first one leaves, not from 45 again. The parts
      // 10 and 2 have to add up to the 12 balloons in the story.
      visual: () =>
        _rw(
          '🎈',
          'Real Life: Party',
          'You have 45 balloons. 12 of them fly away. How many are left?',
        ) +
        _conceptEx(
          [
            ['10 fly away', '45 − 10 = 35'],
            ['2 more fly away', '35 − 2 = 33'],
          ],
          '33 balloons ✓',
          RED,
        ),
      text: 'Take away the tens first, then the ones.',
      speech:
        'You have 45 balloons and 12 fly away. Take away 10: 35 are left. Take away 2 more: 33 balloons are left.',
      tip: '🧠 Split only the number that goes away. The other one stays whole.',
    },
    {
      type: 'example',
      label: 'Example 1',
      // The ones of 13 set the first jump, 3 down to ten. The second jump is the rest of the 5, so
      // 3 + 2 = 5.
      visual: () => _workedEx('13 − 5 = ?', ['13 − 3 = 10', '10 − 2 = 8'], '8', RED),
      text: 'Go down to ten first, then take away the rest.',
      speech:
        '13 minus 5. Take away 3 first, and you are at 10. 2 of the 5 are left to take away. 10 minus 2 is 8.',
      tip: '🧠 The ones tell you how far it is down to ten: from 13 it is 3 steps.',
    },
    {
      type: 'example',
      label: 'Example 2',
      // 27 leaves in three parts, 20 + 2 + 5. The ones need two of them because 7 is more than the
      // 2 in 42, so the way down crosses 40.
      visual: () =>
        _workedEx('62 − 27 = ?', ['62 − 20 = 42', '42 − 2 = 40', '40 − 5 = 35'], '35', RED),
      text: 'Tens first. Then stop at a round number on the way down.',
      speech:
        '62 minus 27. Take away 20: that is 42. Take away 2 to reach 40. 5 more to go: 40 minus 5 is 35.',
      tip: '🧠 7 is 2 and 5: the 2 takes you down to 40, the 5 takes you on.',
    },
    {
      type: 'example',
      label: 'Example 3',
      // The lines climb here, so the answer is the sum of the jumps, 2 + 1 = 3, and not the last
      // number reached, 71. That is why a third line adds the jumps.
      visual: () => _workedEx('71 − 68 = ?', ['68 + 2 = 70', '70 + 1 = 71', '2 + 1 = 3'], '3', RED),
      text: 'Are the numbers close together? Then count up.',
      speech:
        '71 minus 68. They are close together, so count up. From 68 to 70 is 2. From 70 to 71 is 1. 2 plus 1 is 3.',
      tip: '🧠 Minus also asks: how far apart are these two numbers?',
    },
  ],
};

/**
 * Has a single concept step and no examples of its own. Order matters in its last rule: 20 − 6 + 4
 * is 18 from left to right, but adding 6 + 4 first would leave 10.
 */
export const add_sub: Lesson = {
  title: 'Mixed +/−',
  icon: '±',
  color: YELLOW,
  howTo: [
    '👀 Look at the sign first: + makes more, − makes less',
    '🔄 Plus and minus undo each other: 8 + 5 = 13, so 13 − 5 = 8',
    '👉 Two signs in a row? Go from left to right',
    '20 − 6 + 4: first 20 − 6 = 14, then 14 + 4 = 18',
  ],
  steps: [
    {
      type: 'concept',
      // The rows follow the order of the story and keep a running total: 18, 13, 22. More people
      // get on than off, so the end lies above the start.
      visual: () =>
        _rw(
          '🚌',
          'Real Life: Bus Ride',
          '18 people ride the bus. 5 get off, then 9 get on. How many ride now?',
        ) +
        _conceptEx(
          [
            ['5 get off', '18 − 5 = 13'],
            ['9 get on', '13 + 9 = 22'],
          ],
          '22 people ✓',
          YELLOW,
        ),
      text: 'Look at the sign first: will it be more or less?',
      speech:
        '18 people ride the bus. 5 get off, so take away: 18 minus 5 is 13. Then 9 get on, so add: 13 plus 9 is 22 people.',
      tip: '🧠 Guess before you work it out: will the answer be bigger or smaller?',
    },
  ],
};

/**
 * The shortcuts rest on doubling and on ten groups. The first two examples use those for × 4 and ×
 * 9, and the third splits tens and ones as the rule for 38 × 5 does.
 */
export const multiply: Lesson = {
  title: 'Multiplication',
  icon: '×',
  color: GREEN,
  howTo: [
    '🔁 Turn it around: 3 × 8 is the same as 8 × 3',
    '👯 × 2 is double. × 4 is double, and double again',
    '✋ × 5 is half of × 10: 10 × 8 = 80, so 5 × 8 = 40',
    '👌 × 9 is × 10 minus one group: 9 × 7 = 70 − 7 = 63',
    '38 × 5: 30 × 5 = 150 and 8 × 5 = 40, together 190',
  ],
  steps: [
    {
      type: 'intro',
      visual: multiplicationArray,
      initFn: workOut(38, '*', 5),
      text: 'Multiplying counts equal groups: 3 rows of 4 make 12.',
      speech:
        'Multiplying counts equal groups. 3 rows with 4 dots each make 12 dots. Now watch 38 times 5. We break it into easy pieces!',
      tip: '🧠 3 × 4 is a short way to write 4 + 4 + 4.',
    },
    {
      type: 'concept',
      // Only the number of boxes is split, 7 = 5 + 2; each box keeps its 6 eggs. That is why the
      // two products may be added: 30 + 12 = 42.
      visual: () =>
        _rw(
          '🥚',
          'Real Life: Egg Boxes',
          'A box holds 6 eggs. You carry 7 boxes. How many eggs is that?',
        ) +
        _conceptEx(
          [
            ['5 boxes', '5 × 6 = 30'],
            ['2 more boxes', '2 × 6 = 12'],
            ['7 boxes', '30 + 12 = 42'],
          ],
          '42 eggs ✓',
          GREEN,
        ),
      text: 'Split a hard fact into two facts that you know.',
      speech:
        '7 boxes hold 6 eggs each. 5 boxes hold 30 eggs. 2 more boxes hold 12. 30 plus 12 is 42 eggs.',
      tip: '🧠 Five groups are easy. Start there and add the rest.',
    },
    {
      type: 'example',
      label: 'Example 1: Times 4',
      // The second step doubles the result, not the 7: 14 + 14 = 28 is four sevens, while 14 + 7
      // would be only three.
      visual: () => _workedEx('4 × 7 = ?', ['2 × 7 = 14', '14 + 14 = 28'], '28', GREEN),
      text: 'Times 4 means: double it, then double it again.',
      speech: '4 times 7. Double 7 is 14. Now double that: 14 plus 14 is 28.',
      tip: '🧠 Double once more and you have times 8: 8 × 7 = 56.',
    },
    {
      type: 'example',
      label: 'Example 2: Times 9',
      // What goes back is one group of 6, because ten sixes were taken instead of nine. Taking
      // away 9 would give 51.
      visual: () => _workedEx('9 × 6 = ?', ['10 × 6 = 60', '60 − 6 = 54'], '54', GREEN),
      text: 'Take ten groups, then give one group back.',
      speech:
        '9 times 6. 10 times 6 is 60. That is one 6 too many, so take it away: 60 minus 6 is 54.',
      tip: '🧠 From 9 to 90 the digits of the answer add up to 9: in 54, 5 + 4 = 9.',
    },
    {
      type: 'example',
      label: 'Example 3: Bigger Numbers',
      // The 2 in 24 counts as 20, so the first product is 60 and not 6. Both parts are multiplied
      // by 3 before they are added.
      visual: () =>
        _workedEx('24 × 3 = ?', ['20 × 3 = 60', '4 × 3 = 12', '60 + 12 = 72'], '72', GREEN),
      text: 'Multiply the tens, multiply the ones, then add.',
      speech:
        '24 times 3. First the tens: 20 times 3 is 60. Then the ones: 4 times 3 is 12. 60 plus 12 is 72.',
      tip: '🧠 For 20 × 3 take 2 × 3 = 6 and put a zero behind it: 60.',
    },
  ],
};

/**
 * 96 is taken apart into 60 and 36, both multiples of 6, and their counts add up: 10 + 6 = 16.
 */
export const divide: Lesson = {
  title: 'Division',
  icon: '÷',
  color: GREEN,
  howTo: [
    '🍪 Share into equal groups: how many are in each?',
    '🔄 Turn it around: for 56 ÷ 8 ask, 8 times what is 56?',
    '÷ 2 is half. ÷ 4 is half of the half',
    '🧱 Split it: for 84 ÷ 4 take 80 ÷ 4 = 20 and 4 ÷ 4 = 1, together 21',
    '96 ÷ 6: 6 × 10 = 60 and 6 × 6 = 36, so it is 16',
  ],
  steps: [
    {
      type: 'intro',
      visual: divisionGroups,
      initFn: workOut(96, '/', 6),
      text: 'Division shares a total into equal groups.',
      speech:
        'Division shares fairly. 12 dots in 3 equal groups: that is 4 in each group. Now watch 96 divided by 6. We ask: 6 times what is 96?',
      tip: '🧠 Ask yourself: 3 times what makes 12?',
    },
    {
      type: 'concept',
      // The total of 24 stands where a product would, and the 4 friends are the known factor. The
      // answer is the factor that is missing, 6.
      visual: () =>
        _rw(
          '🍕',
          'Real Life: Pizza Night',
          '4 friends share 24 slices fairly. How many slices does each one get?',
        ) +
        _conceptEx(
          [
            ['Ask', '4 × ? = 24'],
            ['You know', '4 × 6 = 24'],
          ],
          '6 slices each ✓',
          GREEN,
        ),
      text: 'Every division is a multiplication with a missing number.',
      speech:
        '4 friends share 24 slices fairly. Ask: 4 times what is 24? You know that 4 times 6 is 24. So everyone gets 6 slices.',
      tip: '🧠 If you know your times tables, you can divide already.',
    },
    {
      type: 'example',
      label: 'Example 1',
      // The first line asks the question and the second fills the gap. The result is the 6 that
      // was put in, not the 42 at the end of the line.
      visual: () => _workedEx('42 ÷ 7 = ?', ['7 × ? = 42', '7 × 6 = 42'], '6', GREEN),
      text: 'Look for the missing number in the times table.',
      speech: '42 divided by 7. Ask: 7 times what is 42? 7 times 6 is 42. So the answer is 6.',
      tip: '🧠 Not sure? Start at 7 × 5 = 35 and add another 7.',
    },
    {
      type: 'example',
      label: 'Example 2',
      // Both parts have to divide by 4 without a rest. 80 and 4 do; 50 and 34 also make 84, but
      // neither comes out even.
      visual: () =>
        _workedEx('84 ÷ 4 = ?', ['80 ÷ 4 = 20', '4 ÷ 4 = 1', '20 + 1 = 21'], '21', GREEN),
      text: 'Split the number into parts that divide easily.',
      speech:
        '84 divided by 4. Split 84 into 80 and 4. 80 divided by 4 is 20. 4 divided by 4 is 1. 20 plus 1 is 21.',
      tip: '🧠 Tens first, ones second, then add them up.',
    },
    {
      type: 'example',
      label: 'Example 3',
      // The result is written in words because it has two parts. 20 is the largest multiple of 5
      // that fits, since 25 is past 23. Check: 4 × 5 + 3 = 23.
      visual: () =>
        _workedEx('23 ÷ 5 = ?', ['5 × 4 = 20', '23 − 20 = 3'], '4, and 3 left over', GREEN),
      text: 'Some may be left over. That is the remainder.',
      speech:
        '23 divided by 5. 5 times 4 is 20, and 5 times 5 is too much. 23 minus 20 is 3. So the answer is 4, and 3 are left over.',
      tip: '🧠 The remainder is always smaller than the number you divide by.',
    },
  ],
};

/**
 * The two examples belong together and in this order: the second reads 6 × 8 = 48 backwards, and
 * its tip points to the last example. The intro has no initFn, unlike the others here.
 */
export const mixed: Lesson = {
  title: '× and ÷ Mixed',
  icon: '✦',
  color: GREEN,
  howTo: [
    '👀 Look at the sign first: × builds up, ÷ shares out',
    '👪 A family: 6 × 8 = 48, 8 × 6 = 48, 48 ÷ 6 = 8, 48 ÷ 8 = 6',
    'Stuck on 48 ÷ 6? Ask: 6 times what is 48?',
  ],
  steps: [
    {
      type: 'intro',
      visual: signBoxes,
      text: 'Multiplying makes equal groups. Dividing takes them apart again.',
      speech:
        'Multiplying puts equal groups together. Dividing takes them apart again. So every times fact that you know helps you to divide.',
      tip: '🧠 One family has four facts: 3 × 4, 4 × 3, 12 ÷ 3 and 12 ÷ 4.',
    },
    {
      type: 'example',
      label: 'Example 1: Multiply',
      // Going from 5 groups to 6 adds one group of 8, so 40 becomes 48.
      visual: () => _workedEx('6 × 8 = ?', ['5 × 8 = 40', '40 + 8 = 48'], '48', GREEN),
      text: 'Start with 5 groups, then add one group more.',
      speech: '6 times 8. 5 times 8 is 40. Add one more 8: 40 plus 8 is 48.',
      tip: '🧠 Five groups are half of ten groups: half of 80 is 40.',
    },
    {
      type: 'example',
      label: 'Example 2: Divide',
      // This passes BLUE, while the multiplication before it uses the lesson's own GREEN.
      visual: () => _workedEx('48 ÷ 6 = ?', ['6 × ? = 48', '6 × 8 = 48'], '8', BLUE),
      text: 'Turn the division around and ask a times question.',
      speech: '48 divided by 6. Ask: 6 times what is 48? 6 times 8 is 48. So the answer is 8.',
      tip: '🧠 It is the fact from the last example, read backwards.',
    },
  ],
};
