/*
 * Holds six geometry lessons as plain data, from area to trigonometry. A lesson pairs its howTo
 * rules with ordered steps, and each step tells one idea as a visual, a line of text, a spoken
 * version and a tip. Nothing is calculated here: the sums are written out by hand, so a changed
 * number has to change in the visual, the speech and often the tip as well. Most visuals are small
 * functions, so their pictures are put together only when the function is called.
 */
import { squareGrid, wallPainting } from './fixed-pictures';
import type { Lesson } from './lesson';
import { _conceptEx, _rw, _workedEx } from './picture-parts';

/**
 * Each lesson below names one of these as its color and hands the same one to its worked examples,
 * so a lesson and its sums are recolored together.
 */
const TEAL = '#14B8A6';
const ORANGE = '#F97316';
const RED = '#EF4444';
const VIOLET = '#8B5CF6';
const CORAL = '#FB7185';
const AMBER = '#F59E0B';

/**
 * Goes from counting squares to multiplying, then to cutting and halving. The first two steps use
 * imported pictures, so the sizes in their speech (4 by 3, two walls of 8 by 15) stand apart from
 * the drawings and have to be kept in step with them.
 */
export const area: Lesson = {
  title: 'Area',
  icon: '□',
  color: TEAL,
  howTo: [
    '🧩 Area counts the squares that cover a shape',
    '📏 Rectangle: width × height',
    '✂️ Triangle: base × height, then half of it',
    '5 cm × 3 cm makes 15 square centimeters: 15 cm²',
  ],
  steps: [
    {
      type: 'intro',
      visual: squareGrid,
      text: 'Area is the number of squares that fit inside.',
      speech:
        'This shape is 4 squares wide and 3 squares high. 3 rows of 4 make 12. So its area is 12 squares.',
      tip: '🧠 No need to count every square: multiply width and height.',
    },
    {
      type: 'concept',
      visual: wallPainting,
      text: 'Find the area of one wall, then of both.',
      speech:
        'Two walls, each 8 feet by 15 feet. One wall has 120 square feet, two have 240. One gallon covers 400, so it is enough.',
      tip: '🧠 For 8 × 15 take 8 × 10 = 80 and 8 × 5 = 40, together 120.',
    },
    {
      type: 'example',
      label: 'Example 1: Cut It',
      // The arguments are the question, the lines of working, the result and the color. The cut
      // has to keep the whole width: 10 + 3 = 13, so 60 + 18 = 78 covers the full rectangle.
      visual: () =>
        _workedEx('13 × 6 = ?', ['10 × 6 = 60', '3 × 6 = 18', '60 + 18 = 78'], '78', TEAL),
      text: 'Cut a long rectangle in two and add both areas.',
      speech:
        'A rectangle is 13 wide and 6 high. Cut it after 10: 10 times 6 is 60. The rest is 3 times 6, that is 18. Together 78.',
      tip: '🧠 Cut where the numbers get easy. The area stays the same.',
    },
    {
      type: 'example',
      label: 'Example 2: Triangle',
      // 40 is the rectangle around the triangle, and halving it gives 20. Halving last avoids
      // fractions along the way: 7 × 4 = 28 halves to 14, while half of 7 is already 3.5.
      visual: () => _workedEx('Base 8, height 5', ['8 × 5 = 40', '40 ÷ 2 = 20'], '20', TEAL),
      text: 'A triangle is half of a rectangle with the same base and height.',
      speech:
        'A triangle has a base of 8 and a height of 5. 8 times 5 is 40. The triangle is half of that: 20.',
      tip: '🧠 Cut a rectangle from corner to corner: you get two equal triangles.',
    },
  ],
};

/**
 * Every step here multiplies one layer by the height. The rule 3 × 2 × 4 and the moving box 4 × 3
 * × 2 use the same three numbers in another order, which is why both come to 24.
 */
export const volume: Lesson = {
  title: 'Volume',
  icon: '□³',
  color: ORANGE,
  howTo: [
    '📦 Box: length × width × height',
    '🧊 Cube: side × side × side',
    '🥫 Cylinder: area of the base × height',
    '🧱 Count one layer, then multiply by the number of layers',
    '3 × 2 × 4: one layer is 6, four layers are 24',
  ],
  steps: [
    {
      type: 'concept',
      // The story and its calculation are joined with +, story first. The second row depends on
      // the height in the story: 2 feet means two layers, so 12 × 2 = 24.
      visual: () =>
        _rw(
          '📦',
          'Real Life: Moving Day',
          'A box is 4 feet long, 3 feet wide and 2 feet high. How much fits inside?',
        ) +
        _conceptEx(
          [
            ['One layer', '4 × 3 = 12'],
            ['Two layers', '12 × 2 = 24'],
          ],
          '24 cubic feet ✓',
          ORANGE,
        ),
      text: 'Volume counts the cubes that fill a box, layer by layer.',
      speech:
        'A box is 4 feet long, 3 feet wide and 2 feet high. One layer holds 4 times 3 cubes, that is 12. Two layers hold 24.',
      tip: '🧠 Area counts squares, volume counts cubes.',
    },
    {
      type: 'example',
      label: 'Example 1: Cube',
      // The second line carries on from the first: 16 is one layer, and 4 layers make 64. The
      // small 3 counts the factors, so 4³ is not 4 × 3 = 12.
      visual: () => _workedEx('4³ = ?', ['4 × 4 = 16', '16 × 4 = 64'], '64', ORANGE),
      text: 'All sides of a cube are equal, so multiply side × side × side.',
      speech:
        'A cube has a side of 4. One layer has 4 times 4 cubes, that is 16. There are 4 layers: 16 times 4 is 64.',
      tip: '🧠 That is why we call 4³ four cubed.',
    },
    {
      type: 'example',
      label: 'Example 2: Cylinder',
      // Here 25 is split into 20 and 5, so the two products stand side by side and need a third
      // line to add them. The base is given as an area, which keeps π out of the sum, and cm²
      // times cm gives the cm³ of the result.
      visual: () =>
        _workedEx(
          'Base 25 cm², height 6 cm',
          ['20 × 6 = 120', '5 × 6 = 30', '120 + 30 = 150'],
          '150 cm³',
          ORANGE,
        ),
      text: 'For a can multiply the area of its base by its height.',
      speech:
        'The base of a can has an area of 25, and the can is 6 high. 20 times 6 is 120. 5 times 6 is 30. Together that is 150.',
      tip: '🧠 It works for every shape that stays the same from bottom to top.',
    },
  ],
};

/**
 * The three triangles named in the last rule are the ones the steps use, in the same order. Their
 * roots are whole numbers, which keeps the sums easy; sides of 2 and 3 would end at √13.
 */
export const pythagorean: Lesson = {
  title: 'Pythagorean Theorem',
  icon: '△',
  color: RED,
  howTo: [
    '📐 It holds for every triangle with a right angle',
    '🔎 The longest side lies across from the right angle',
    '🧱 Longest side: add the squares, then take the root',
    'Shorter side: subtract the squares, then take the root',
    'Know these: 3, 4, 5 and 6, 8, 10 and 5, 12, 13',
  ],
  steps: [
    {
      type: 'concept',
      // Wall and floor form the right angle, so the ladder is the longest side and the squares are
      // added. The root comes last: √25 is 5, while adding the roots of 9 and 16 would give 7.
      visual: () =>
        _rw(
          '🪜',
          'Real Life: Ladder',
          'A ladder stands 3 m away from the wall and reaches 4 m up. How long is it?',
        ) +
        _conceptEx(
          [
            ['Square both', '9 and 16'],
            ['Add them', '9 + 16 = 25'],
            ['Take the root', '√25 = 5'],
          ],
          '5 m long ✓',
          RED,
        ),
      text: 'With a right angle, a² + b² = c². The longest side is c.',
      speech:
        'A ladder stands 3 meters from the wall and reaches 4 meters up. Square both: 9 and 16. Add them: 25. The square root of 25 is 5 meters.',
      tip: '🧠 To square a number, multiply it by itself: 3 × 3 = 9.',
    },
    {
      type: 'example',
      label: 'Example 1: Longest Side',
      // Doubling the sides 3, 4, 5 makes each square four times as big: 25 becomes 100, and its
      // root doubles from 5 to 10.
      visual: () => _workedEx('6² + 8² = c²', ['36 + 64 = 100', '√100 = 10'], 'c = 10', RED),
      text: 'Square both short sides, add them, take the root.',
      speech:
        'The short sides are 6 and 8. Their squares are 36 and 64, together 100. The square root of 100 is 10. So c is 10.',
      tip: '🧠 It is the triangle 3, 4, 5, only twice as big.',
    },
    {
      type: 'example',
      label: 'Example 2: Shorter Side',
      // The unknown stands on the left, so 12² moves over as a subtraction: 169 − 144 = 25. Adding
      // instead would give 313, whose root is more than 17 and so longer than the longest side.
      visual: () => _workedEx('a² + 12² = 13²', ['169 − 144 = 25', '√25 = 5'], 'a = 5', RED),
      text: 'Is a shorter side missing? Subtract the squares.',
      speech:
        'The longest side is 13, a shorter one is 12. Their squares are 169 and 144. Subtract them: 25. The square root of 25 is 5.',
      tip: '🧠 Check it: a short side has to come out shorter than the longest one.',
    },
  ],
};

/**
 * Moves from one point to the slope between two points, then to a whole line. The rule about y =
 * 2x + 3 and the last example share one line, so they have to change together.
 */
export const graphing: Lesson = {
  title: 'Graphing & Coordinates',
  icon: '📈',
  color: VIOLET,
  howTo: [
    '👣 (x, y): first go right or left, then up or down',
    '🧭 Quadrants: I top right, II top left, III bottom left, IV bottom right',
    '📈 Slope = rise ÷ run. Uphill is positive, downhill negative',
    '🎯 y = 2x + 3: the slope is 2, and at x = 0 the height is 3',
    'A flat line has slope 0. The slope of a vertical one is undefined',
  ],
  steps: [
    {
      type: 'concept',
      visual: () =>
        _rw(
          '🏴‍☠️',
          'Real Life: Treasure Map',
          'The treasure lies at (3, 5). You start at (0, 0). Where do you walk?',
        ) +
        _conceptEx(
          [
            ['First number', '3 to the right'],
            ['Second number', '5 up'],
          ],
          'You are in Quadrant I',
          VIOLET,
        ),
      text: 'A point has two numbers: first across, then up.',
      speech:
        'The treasure lies at 3, 5. The first number says: 3 steps to the right. The second says: 5 steps up. You are in the first quadrant.',
      tip: '🧠 Negative numbers lead the other way: left instead of right, down instead of up.',
    },
    {
      type: 'example',
      label: 'Example 1: Slope',
      // Both differences take the second point minus the first. Mixing the order turns the sign: 6
      // ÷ (1 − 3) would give −3 for a line that climbs.
      visual: () =>
        _workedEx(
          '(1, 2) to (3, 8)',
          ['Rise: 8 − 2 = 6', 'Run: 3 − 1 = 2', '6 ÷ 2 = 3'],
          'Slope 3',
          VIOLET,
        ),
      text: 'The slope says how much the line rises with each step right.',
      speech:
        'The height goes from 2 to 8: the line rises 6. Across it goes from 1 to 3: it runs 2. 6 divided by 2 is 3, so the slope is 3.',
      tip: '🧠 Rise is up, run is across. Start from the same point for both.',
    },
    {
      type: 'example',
      label: 'Example 2: On the Line',
      // The multiplication comes before the addition: 2 × 4 = 8, then 11. Adding first would give
      // 2 × 7 = 14.
      visual: () => _workedEx('y = 2x + 3, x = 4', ['2 × 4 = 8', '8 + 3 = 11'], 'y = 11', VIOLET),
      text: 'Put the number in the place of x and work it out.',
      speech: 'y is 2 times x, plus 3. Now x is 4. 2 times 4 is 8. 8 plus 3 is 11. So y is 11.',
      tip: '🧠 At x = 0 only the 3 is left: there the line crosses the y-axis.',
    },
  ],
};

/**
 * The steps share one method, the total minus what is known. Only the total depends on the figure:
 * 180° for a straight line or a triangle, 360° for a full turn.
 */
export const angles: Lesson = {
  title: 'Angles',
  icon: '∠',
  color: CORAL,
  howTo: [
    '📏 A straight line makes 180°',
    '🔄 A full turn makes 360°',
    'A right angle is 90°, a quarter of a turn',
    'The three angles of a triangle make 180°',
    'Missing angle = total minus the angles you know',
  ],
  steps: [
    {
      type: 'concept',
      // The floor runs straight on past the foot of the ramp, so both angles share 180°. Check: 30
      // + 150 = 180.
      visual: () =>
        _rw(
          '🛹',
          'Real Life: Skate Ramp',
          'A ramp rises from the floor at 30°. How big is the angle on its other side?',
        ) +
        _conceptEx(
          [
            ['Straight floor', '180°'],
            ['The other side', '180 − 30 = 150'],
          ],
          '150° ✓',
          CORAL,
        ),
      text: 'Angles side by side on a straight line make 180°.',
      speech:
        'A ramp rises from the floor at 30 degrees. A straight line makes 180 degrees. 180 minus 30 leaves 150 degrees on the other side.',
      tip: '🧠 180° is half a turn: you look back to where you came from.',
    },
    {
      type: 'example',
      label: 'Example 1: Full Turn',
      // The first line only turns the question into a subtraction, the second works it out. Check:
      // 120 + 240 = 360.
      visual: () =>
        _workedEx('120° + ?° = 360°', ['? = 360 − 120', '360 − 120 = 240'], '240°', CORAL),
      text: 'All the way around a point there are 360°.',
      speech:
        'All the way around a point there are 360 degrees. We know 120 of them. 360 minus 120 is 240 degrees.',
      tip: '🧠 Take away in steps: 360 − 100 = 260, then 260 − 20 = 240.',
    },
    {
      type: 'example',
      label: 'Example 2: Triangle',
      // The known angles are added first, so one subtraction is enough. They have to stay below
      // 180 together, or nothing would be left for the third: 60 + 50 + 70 = 180.
      visual: () =>
        _workedEx('60° + 50° + ?° = 180°', ['60 + 50 = 110', '180 − 110 = 70'], '70°', CORAL),
      text: 'The three angles of a triangle always make 180°.',
      speech:
        'Two angles of a triangle are 60 and 50 degrees. Together that is 110. A triangle has 180, and 180 minus 110 is 70 degrees.',
      tip: '🧠 Tear the corners off a paper triangle: side by side they make a straight line.',
    },
  ],
};

/**
 * The steps use only 30°, 60° and 45°, each with the function that gives one half or 1, so the
 * sums need no table or calculator.
 */
export const trig: Lesson = {
  title: 'Trigonometry',
  icon: 'sin',
  color: AMBER,
  howTo: [
    '📏 sin = opposite side ÷ longest side',
    '📐 cos = the side next to the angle ÷ longest side',
    '📈 tan = opposite side ÷ the side next to the angle',
    'sin(30°) and cos(60°) are one half',
    'sin(90°), cos(0°) and tan(45°) are 1',
  ],
  steps: [
    {
      type: 'concept',
      // The slide is the longest side and its height lies opposite the 30°, so sine fits: height ÷
      // 8 = 1/2 gives 4.
      visual: () =>
        _rw(
          '🛝',
          'Real Life: Water Slide',
          'A slide is 8 m long and rises at 30°. How high is its top?',
        ) +
        _conceptEx(
          [
            ['sin(30°)', 'one half'],
            ['Half of 8', '8 ÷ 2 = 4'],
          ],
          '4 m high ✓',
          AMBER,
        ),
      text: 'The sine says how much of the length goes into the height.',
      speech:
        'A slide is 8 meters long and rises at 30 degrees. The sine of 30 degrees is one half. Half of 8 is 4. The top is 4 meters high.',
      tip: '🧠 The steeper the slide, the bigger the sine: 0 when flat, 1 when upright.',
    },
    {
      type: 'example',
      label: 'Example 1: Cosine',
      // Multiplying by 1/2 is written as dividing by 2, so 6 · 1/2 becomes 6 ÷ 2 = 3.
      visual: () => _workedEx('6·cos(60°) = ?', ['cos(60°) = 1/2', '6 ÷ 2 = 3'], '3', AMBER),
      text: 'First find the cosine, then multiply.',
      speech:
        '6 times the cosine of 60 degrees. The cosine of 60 degrees is one half. 6 divided by 2 is 3.',
      tip: '🧠 sin(30°) = cos(60°), because 30° and 60° make 90° together.',
    },
    {
      type: 'example',
      label: 'Example 2: Tangent',
      // A tangent of 1 leaves the 10 unchanged, so going 10 across at 45° also means going 10 up.
      visual: () => _workedEx('10·tan(45°) = ?', ['tan(45°) = 1', '10 × 1 = 10'], '10', AMBER),
      text: 'At 45° you go as far up as across, so the tangent is 1.',
      speech:
        '10 times the tangent of 45 degrees. At 45 degrees both short sides are equal, so the tangent is 1. 10 times 1 is 10.',
      tip: '🧠 tan divides one short side by the other. Equal sides give 1.',
    },
  ],
};
