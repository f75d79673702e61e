/*
 * Turns a problem into a short written explanation for its topic. HELP_CONTENT maps a topic to a
 * title, an icon and a steps function, which either fills the problem's own numbers into sentences
 * or, when made by always, returns fixed lines. The functions with numbers take the answer from
 * the record instead of solving the problem again, and they end with a line that begins with
 * "Answer:". They change nothing and keep no state, so the same problem gives the same lines at
 * every call.
 */
import { counted } from '../../shared/counted';
import type { TaughtMode } from '../curriculum/worlds';
import type { ProblemRecord } from '../problems/problem-record';

/**
 * Only the steps depend on the problem; title and icon are the same for the whole topic.
 */
export interface HelpTopic {
  title: string;
  icon: string;
  /** Two to four lessons lines; one that begins with "Answer:" is set apart. */
  steps: (problem: ProblemRecord) => string[];
}

/** The numbers of a problem; missing ones count as 0. */
const read = ({ a, b, ans, result }: ProblemRecord) => ({
  a: Number(a),
  b: Number(b),
  ans: Number(ans),
  result: result ?? null,
});

/** In the shortest form: 120 ÷ 100 is 1.2, without the noise of binary fractions. */
const short = (value: number) => String(Number(value.toFixed(6)));

/**
 * Writes a number in subscript digits, which follow one another from U+2080 on: 10 becomes ₁₀. It
 * takes whole numbers from 0 up, as a sign or a point has no digit value and would make
 * fromCodePoint throw.
 */
const lowered = (value: number) =>
  [...String(value)].map(digit => String.fromCodePoint(0x2080 + Number(digit))).join('');

/**
 * Puts the bigger number first, whatever the order in the problem. For 5 + 8 it starts at 8, makes
 * 8 + 2 = 10, then 10 + 3 = 13, and offers the double 8 + 7 = 15.
 */
function addSteps(problem: ProblemRecord): string[] {
  const { a, b, ans } = read(problem);
  const big = Math.max(a, b);
  const small = Math.min(a, b);
  // What the bigger number lacks to ten. The trick needs this to be above 0 and no more than the
  // smaller number: 7 + 2 lacks 3, and 12 + 5 is past ten already, so both are counted up instead.
  const toTen = 10 - big;
  return [
    `Start at the bigger number: ${big}.`,
    toTen > 0 && toTen <= small
      ? `Make a ten first: ${big} + ${toTen} = 10. Then 10 + ${small - toTen} = ${ans}.`
      : `Count up ${small} from ${big} on a number line.`,
    `Doubles help too: ${big} + ${big - 1} is one less than ${big} + ${big}, so it is ${2 * big - 1}.`,
    `Answer: ${a} + ${b} = ${ans}`,
  ];
}

/**
 * Shows the difference from both ends: for 12 − 5, back 5 steps from 12, or 7 steps up from 5 to
 * 12. The wording expects a to be no smaller than b.
 */
function subtractSteps(problem: ProblemRecord): string[] {
  const { a, b, ans } = read(problem);
  return [
    `Start at ${a} and count back ${b} steps.`,
    `Or count up from ${b} to ${a}: the gap is the answer.`,
    `From ${b} to ${a} it takes ${ans} steps.`,
    `Answer: ${a} − ${b} = ${ans}`,
  ];
}

function multiplySteps(problem: ProblemRecord): string[] {
  const { a, b, ans } = read(problem);
  // The table of the smaller factor is usually the better known one, so 8 × 3 is also shown as 3 ×
  // 8 = 24.
  const small = Math.min(a, b);
  // At most three multiples, and never more than there are groups: 2 × 6 gives 6, 12 and stops,
  // while 5 × 6 gives 6, 12, 18 "and so on".
  const counts = [1, 2, 3].slice(0, a).map(times => times * b);
  return [
    `${a} × ${b} means ${counted(a, 'group')} of ${b}.`,
    `Skip-count by ${b}: ${counts.join(', ')}${a > 3 ? ' and so on' : ''}, ${counted(a, 'time')} in all.`,
    `Or use the table of ${small}: ${small} × ${Math.max(a, b)} = ${ans}.`,
    `Answer: ${a} × ${b} = ${ans}`,
  ];
}

/**
 * Explains division through the matching product, 3 × 5 = 15 for 15 ÷ 3, so it expects a division
 * without remainder.
 */
function divideSteps(problem: ProblemRecord): string[] {
  const { a, b, ans } = read(problem);
  return [
    `${a} ÷ ${b} asks how many groups of ${b} fit into ${a}.`,
    'Division is multiplication backwards.',
    `Think: ${b} × ? = ${a}. You know that ${b} × ${ans} = ${a}.`,
    `Answer: ${a} ÷ ${b} = ${ans}`,
  ];
}

/**
 * Tells three forms of a apart: a sum or difference of two fractions, a single fraction, and text
 * that cannot be read as either. In each of them b is the whole that the fraction is taken of.
 */
function fractionSteps(problem: ProblemRecord): string[] {
  const { b: whole, ans } = read(problem);
  // Taken from the record itself, because a is text such as "1/4" here, which read would turn into
  // NaN. A missing fraction counts as one half.
  const text = String(problem.a ?? '1/2');
  const answerFor = (part: string) => `Answer: ${part} of ${whole} = ${ans}`;

  // "3/8+2/8" gives p = 3, d = 8, the sign and q = 2. The second bottom number is matched but not
  // kept, since the steps speak of one common bottom number. Without a match the empty array
  // leaves all parts undefined.
  const [, p, d, sign, q] = text.match(/^(\d+)\/(\d+)\s*([+-])\s*(\d+)\/\d+$/) ?? [];
  // A bottom number of 0 is kept out, as the whole is divided by it below.
  if (sign && Number(d) > 0) {
    const isSum = sign === '+';
    // For (3/8 + 2/8) of 96 the top becomes 5, and the lines lead through 96 ÷ 8 = 12 and 12 × 5
    // to 60.
    const top = isSum ? Number(p) + Number(q) : Number(p) - Number(q);
    // The problem text holds a hyphen, but the lessons print the true minus sign.
    const shown = isSum ? '+' : '−';
    return [
      `Both bottom numbers are ${d}, so just ${isSum ? 'add' : 'subtract'} the top ones: ${p} ${shown} ${q} = ${top}.`,
      `That makes the fraction ${top}/${d}.`,
      `Now take ${top}/${d} of ${whole}: ${whole} ÷ ${d} = ${short(whole / Number(d))}, then × ${top}.`,
      answerFor(`(${p}/${d} ${shown} ${q}/${d})`),
    ];
  }

  const [top = 1, bottom = 2] = text.includes('/') ? text.split('/').map(Number) : [];
  // "x/4" yields NaN for the top and ends here, with a general hint in place of a sum that cannot
  // be worked out.
  if (!Number.isFinite(top) || !Number.isFinite(bottom) || bottom === 0) {
    return [`Work out the fraction first, then take that much of ${whole}.`, answerFor(text)];
  }
  // For 1/4 of 24: 24 ÷ 4 = 6 is one part, and the top number takes one of them.
  return [
    `The bottom number, ${bottom}, cuts ${whole} into ${bottom} equal parts.`,
    `${whole} ÷ ${bottom} = ${short(whole / bottom)}, so that is one part.`,
    `The top number, ${top}, tells how many parts to take.`,
    answerFor(text),
  ];
}

/**
 * The keys are compared with the decimal as String writes it, so a key must have that form: "0.5"
 * is found, "0.50" would never be.
 */
const DECIMAL_SHORTCUTS: Readonly<Record<string, (whole: number) => string>> = {
  '0.5': whole => `0.5 is a half: ${whole} ÷ 2.`,
  '0.25': whole => `0.25 is a quarter: ${whole} ÷ 4.`,
  '0.1': whole => `0.1 is one tenth: move the point one place to the left, ${short(whole / 10)}.`,
  '0.2': whole => `0.2 is one fifth: ${whole} ÷ 5.`,
};

/**
 * The wording holds for a decimal below 1 and a positive whole. A decimal without a shortcut goes
 * by hundredths: 0.75 × 40 becomes 40 times 75, divided by 100. The factor passes through short
 * because a product such as 0.07 × 100 is not exactly 7 in binary.
 */
function decimalSteps(problem: ProblemRecord): string[] {
  const { a, b, ans } = read(problem);
  return [
    'Multiplying by a decimal below 1 makes a number smaller.',
    DECIMAL_SHORTCUTS[String(a)]?.(b) ?? `Multiply ${b} by ${short(a * 100)}, then divide by 100.`,
    `Check yourself: ${a} × ${b} must be less than ${b}.`,
    `Answer: ${a} × ${b} = ${ans}`,
  ];
}

/**
 * Percentages with a quicker way than through 10%; percentSteps falls back to that way for the
 * others.
 */
const PERCENT_SHORTCUTS: Readonly<Record<number, (base: number) => string>> = {
  10: base => `For 10%, move the point one place to the left: ${short(base / 10)}.`,
  50: base => `50% is a half: ${base} ÷ 2 = ${short(base / 2)}.`,
  25: base => `25% is a quarter: ${base} ÷ 4 = ${short(base / 4)}.`,
  100: base => `100% is all of it: ${base}.`,
};

function percentSteps(problem: ProblemRecord): string[] {
  const { a: percent, b: base, ans } = read(problem);
  // The record may hold a rounded answer. 33% of 40 is 13.2, so against an answer of 13 the last
  // line shows "13.2 ≈ 13". Rounding with short first keeps binary noise from making an exact
  // answer look rounded.
  const exact = short((percent * base) / 100);
  return [
    `Percent means "out of 100", so ${percent}% is ${percent} out of 100.`,
    `1% of ${base} is ${base} ÷ 100 = ${short(base / 100)}.`,
    PERCENT_SHORTCUTS[percent]?.(base) ??
      `Or find 10% first, ${short(base / 10)}, and scale it to ${percent}%.`,
    exact === String(ans)
      ? `Answer: ${percent}% of ${base} = ${ans}`
      : `Answer: ${percent}% of ${base} = ${exact} ≈ ${ans}, the nearest whole number`,
  ];
}

/**
 * The known pair is b and its partner, and a is the number still to be scaled. With a = 2, b = 12
 * and ans = 8 the factor is 4, so the lines read 3 × 4 = 12 and then 2 × 4 = 8.
 */
function ratioSteps(problem: ProblemRecord): string[] {
  const { a, b, ans } = read(problem);
  // The record holds no factor, so it is worked out backwards from the answer; the 1 avoids a
  // division by zero.
  const scale = a > 0 ? ans / a : 1;
  return [
    'A ratio keeps two amounts in step: both grow by the same factor.',
    `Look at the side that you know: ${short(b / scale)} × ${short(scale)} = ${b}. What must ${a} be multiplied by?`,
    `By the same factor: ${a} × ${short(scale)} = ${ans}.`,
    `Answer: ${ans}`,
  ];
}

function algebraSteps(problem: ProblemRecord): string[] {
  const { a, b, ans, result } = read(problem);
  // Uses the right side of the equation if the record has one, even 0, and otherwise rebuilds it:
  // a = 3, b = 4 and x = 5 give 19. Taking 4 away leaves 15, and 15 ÷ 3 = 5.
  const right = result ?? a * ans + b;
  return [
    `The equation is ${a}x + ${b} = ${right}.`,
    `Step 1: undo the addition. Subtract ${b} from both sides.`,
    `Now ${a}x = ${right - b}. Divide both sides by ${a}.`,
    `Answer: x = ${ans}`,
  ];
}

function areaSteps(problem: ProblemRecord): string[] {
  const { a, b, ans } = read(problem);
  return [
    'Area counts the unit squares that cover a shape.',
    'For a rectangle, that is length × width.',
    `${a} rows of ${b} squares: ${a} × ${b} = ${ans}.`,
    `Answer: ${ans} square units`,
  ];
}

/**
 * The field b holds the full sum of the angles. Only 180 is described as a straight line; any
 * other total is worded as a full turn, so it should be 360.
 */
function angleSteps(problem: ProblemRecord): string[] {
  const { a, b: total, ans } = read(problem);
  return [
    total === 180
      ? 'Angles on a straight line add up to 180°.'
      : 'Angles in a full turn add up to 360°.',
    `You know one angle: ${a}°.`,
    `The missing angle is ${total}° − ${a}° = ${ans}°.`,
    `Answer: ${ans}°`,
  ];
}

/**
 * Squares the answer as a check, which comes out right only for perfect squares: √49 shows 7 × 7 =
 * 49.
 */
function squareRootSteps(problem: ProblemRecord): string[] {
  const { a, ans } = read(problem);
  return [
    `√${a} asks: which number times itself makes ${a}?`,
    `Find it: ? × ? = ${a}, with the same number twice.`,
    `${ans} × ${ans} = ${ans * ans} ✓`,
    `Answer: √${a} = ${ans}`,
  ];
}

function powerSteps(problem: ProblemRecord): string[] {
  const { a: base, b: exponent, ans } = read(problem);
  // Only the first two products are written out. 2^5 shows 2 × 2 = 4, then 8, with dots and a hint
  // to go on; 2^3 ends at 8, and 2^2 at 4. The text starts from two copies, so it suits exponents
  // from 2 up.
  const third = exponent >= 3 ? `, then × ${base} = ${base ** 3}` : '';
  return [
    `${base} to the power of ${exponent} means: multiply ${counted(exponent, 'copy', 'copies')} of ${base}.`,
    `${base} × ${base} = ${base * base}${third}${exponent > 3 ? ' …' : '.'}`,
    exponent > 3
      ? `Keep multiplying by ${base} until you have used ${exponent} of them.`
      : 'That was the last one, so you are done.',
    `Answer: ${base}^${exponent} = ${ans}`,
  ];
}

/**
 * Here a is the base, b the value and ans the exponent: 2 and 8 give 3, written as log₂(8) = 3.
 */
function logarithmSteps(problem: ProblemRecord): string[] {
  const { a: base, b: value, ans } = read(problem);
  return [
    `log base ${base} of ${value} asks: ${base} to what power makes ${value}?`,
    'A logarithm is an exponent, found backwards.',
    `Find n with ${base}^n = ${value}. It is n = ${ans}.`,
    `Answer: log${lowered(base)}(${value}) = ${ans}`,
  ];
}

/**
 * Makes a steps function that ignores the problem. Each call returns the same array, so a caller
 * must not change it.
 */
const always =
  (...lines: string[]) =>
  () =>
    lines;

/**
 * Lookups may use any string, and one without a topic, such as "divide_share", yields undefined.
 * The satisfies check at the end still makes the compiler demand an entry for each taught mode and
 * refuse keys that are not one.
 */
export const HELP_CONTENT: Readonly<Record<string, HelpTopic>> = {
  add: { title: 'How to Add', icon: '➕', steps: addSteps },
  subtract: { title: 'How to Subtract', icon: '−', steps: subtractSteps },
  multiply: { title: 'How to Multiply', icon: '×', steps: multiplySteps },
  divide: { title: 'How to Divide', icon: '÷', steps: divideSteps },
  fraction: { title: 'Fractions of a Whole', icon: '½', steps: fractionSteps },
  decimal: { title: 'Multiplying Decimals', icon: '·', steps: decimalSteps },
  percent: { title: 'Finding a Percentage', icon: '%', steps: percentSteps },
  ratio: { title: 'Ratios & Proportions', icon: '⚖', steps: ratioSteps },
  algebra: { title: 'Solving for x', icon: 'x=', steps: algebraSteps },
  area: { title: 'Finding Area', icon: '▭', steps: areaSteps },
  angles: { title: 'Missing Angles', icon: '📐', steps: angleSteps },
  squareroot: { title: 'Square Roots', icon: '√', steps: squareRootSteps },
  negatives: {
    title: 'Negative Numbers',
    icon: '±',
    steps: always(
      'Multiply two negatives and the answer is positive: (−3) × (−4) = 12.',
      'Subtracting a negative means adding: 7 − (−5) = 7 + 5 = 12.',
      'The bars ask how far a number is from zero: |−12| = 12.',
      'On the number line, negatives are left of zero and positives are right of it.',
    ),
  },
  exponent: { title: 'Powers & Exponents', icon: 'xⁿ', steps: powerSteps },
  logarithm: { title: 'Logarithms', icon: 'log', steps: logarithmSteps },
  trig: {
    title: 'Trigonometry',
    icon: 'θ',
    steps: always(
      'In a right triangle: sin = opposite ÷ hypotenuse, cos = adjacent ÷ hypotenuse, tan = opposite ÷ adjacent.',
      'Good to know: sin 30° = ½, sin 90° = 1, cos 0° = 1, cos 60° = ½.',
      'tan 45° = 1, because both short sides are equally long.',
      'A number in front multiplies the result: 6·sin 30° = 6 × ½ = 3.',
    ),
  },
  graphing: {
    title: 'Coordinate Plane',
    icon: '📈',
    steps: always(
      'Quadrants go around like this: I (+, +), II (−, +), III (−, −), IV (+, −).',
      'Slope between two points = rise ÷ run, the change in y ÷ the change in x.',
      'In y = mx + b, m is the slope, and b is where the line crosses the y-axis.',
      'A positive slope climbs to the right, a negative slope falls to the right.',
    ),
  },
  finance: {
    title: 'Financial Math',
    icon: '💰',
    steps: always(
      'Tip = bill × tip% ÷ 100. A 15% tip on $40 is $6.00.',
      'Sale price = full price × (1 − discount%). $80 at 25% off costs $60.',
      'Simple interest: I = P × R × T, the money times the rate times the years.',
      'Total with tax = price × (1 + tax rate). $50 plus 10% tax makes $55.',
    ),
  },
  statistics: {
    title: 'Statistics',
    icon: '📊',
    steps: always(
      'Mean: add all the numbers, then divide by how many there are.',
      'Median: put the numbers in order and take the one in the middle.',
      'Mode: the number that comes up most often.',
      'Range: the biggest number minus the smallest.',
    ),
  },
  pythagorean: {
    title: 'Pythagorean Theorem',
    icon: '△',
    steps: always(
      'In a right triangle, a² + b² = c². The longest side is c.',
      'To find the longest side: c = √(a² + b²).',
      'To find a short side: a = √(c² − b²).',
      'Know these triples: 3-4-5, 5-12-13, 8-15-17 and 7-24-25.',
    ),
  },
  volume: {
    title: 'Volume of 3D Shapes',
    icon: '📦',
    steps: always(
      'Box: V = length × width × height.',
      'Cube: V = side × side × side, or side³.',
      'Cylinder: V = base area × height, and the base area is π × r².',
      'Volume is counted in cubic units, such as cm³.',
    ),
  },
  conversion: {
    title: 'Rates & Conversions',
    icon: '↔',
    steps: always(
      'Distance = speed × time.',
      'Speed = distance ÷ time, and time = distance ÷ speed.',
      'km to m, kg to g and L to mL: × 1000. m to cm: × 100.',
      'For a bigger recipe, multiply every amount by the same factor.',
    ),
  },
  scientific_notation: {
    title: 'Scientific Notation',
    icon: '×10ⁿ',
    steps: always(
      'To write a number as a × 10ⁿ, choose a between 1 and 10.',
      'A positive exponent makes a big number: the point moves right. 3 × 10² = 300.',
      'A negative exponent makes a small number: the point moves left. 3 × 10⁻² = 0.03.',
      'To multiply, multiply the a-values and add the exponents: (3 × 10²) × (4 × 10³) = 12 × 10⁵. Keep the 12 as it is: the coefficient of a product may be 10 or more.',
    ),
  },
  order_of_operations: {
    title: 'Order of Operations',
    icon: 'PEMDAS',
    steps: always(
      'Parentheses come first.',
      'Then exponents, then × and ÷ from left to right.',
      'Then + and − from left to right.',
      'So 2 + 3 × 4 = 2 + 12 = 14, and not 5 × 4 = 20.',
    ),
  },
} satisfies Record<TaughtMode, HelpTopic>;
