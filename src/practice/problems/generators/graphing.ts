/*
 * Makes multiple-choice questions about the coordinate plane, each with a picture. Six builders
 * each draw their numbers, set up a plane large enough for them and return text, answer, choices,
 * explanation and markup in one shape. makeGraphing picks a builder, shuffles its choices and
 * wraps the result into a problem. Builders that shorten their list of choices put the answer
 * first, so that cutting cannot remove it.
 */
import { pickOne, type Random, shuffled, wholeBetween } from '../../../shared/random';
import { question } from '../display-markup';
import type { Generator } from '../problem-record';
import { makePlane } from './graph-picture';

interface GraphQuestion {
  text: string;
  /**
   * Has to equal one of the choices in type as well as value: a slope is text even when whole, a
   * height is a number.
   */
  ans: number | string;
  /** In any order; the generator shuffles them. */
  choices: (number | string)[];
  explain: string;
  picture: string;
}

const GREEN = '#10b981';

/**
 * The place is written down, not computed, so it must agree with the coordinates. Points have to
 * fit the plane from -8 to 8 and -6 to 6.
 */
const PLACES = [
  { x: 3, y: 5, place: 'I' },
  { x: -2, y: 4, place: 'II' },
  { x: -1, y: -3, place: 'III' },
  { x: 4, y: -2, place: 'IV' },
  { x: 0, y: 5, place: 'y-axis' },
  { x: 6, y: 0, place: 'x-axis' },
  { x: 7, y: 2, place: 'I' },
  { x: -5, y: -1, place: 'III' },
] as const;

const placeOfPoint = (random: Random): GraphQuestion => {
  const { x, y, place } = pickOne(PLACES, random);
  const plane = makePlane({ x: [-8, 8], y: [-6, 6] });
  // A point in a quadrant leaves three others. A point on an axis leaves all four, of which the
  // last is cut, so there are four choices either way.
  const others = ['I', 'II', 'III', 'IV'].filter(quadrant => quadrant !== place);
  return {
    text: `Which quadrant or axis is point (${x}, ${y}) in?`,
    ans: place,
    choices: [place, ...others.slice(0, 3)],
    explain: 'Positive x,y→Q1. Neg x,pos y→Q2. Neg x,neg y→Q3. Pos x,neg y→Q4.',
    picture: plane.draw(
      [],
      [plane.point([x, y])],
      [
        plane.label('I', [4, 3], [0, 6]),
        plane.label('II', [-4, 3], [0, 6]),
        plane.label('III', [-4, -3], [0, 6]),
        plane.label('IV', [4, -3], [0, 6]),
      ],
    ),
  };
};

/** The point's x is given; only a y above 0 puts it into the quadrant. */
const heightInQuadrant = (random: Random): GraphQuestion => {
  // 0 is left out, as such a point would lie on the y-axis and in no quadrant.
  const x = pickOne([-5, -4, -3, -2, -1, 1, 2, 3, 4, 5], random);
  // The sign is dropped and a 0 becomes 1, so the answer runs from 1 to 5 and is the only positive
  // choice.
  const ans = Math.abs(wholeBetween(-5, 5, random)) || 1;
  const quadrant = x > 0 ? 'I' : 'II';
  const plane = makePlane({ x: [-8, 8], y: [-6, 6] });
  return {
    text: `Point (${x}, ?) is plotted. If the y-coordinate makes it in Quadrant ${quadrant}, which y-value works?`,
    ans,
    choices: [ans, -2, -4],
    explain: `In Quadrant ${quadrant}, y must be positive.`,
    picture: plane.draw(
      [
        x > 0 ? plane.area([0, 6], [8, 0]) : plane.area([-8, 6], [0, 0]),
        plane.dashes([x, 6], [x, -6]),
      ],
      [],
      [plane.point([x, ans])],
    ),
  };
};

/** Whole, or with one decimal place; halves go away from 0. */
const decimalText = (value: number): string => {
  // Whole values return early, so they read "2" and not "2.0"; a negative zero becomes "0" as
  // well.
  if (Number.isInteger(value)) return String(value);
  // Math.round sends halves upward, which would turn -17.5 into -17. Rounding the size and
  // restoring the sign makes -1.75 into -1.8.
  return (Math.sign(value) * (Math.round(Math.abs(value) * 10) / 10)).toFixed(1);
};

const slopeBetweenPoints = (random: Random): GraphQuestion => {
  const x1 = wholeBetween(1, 5, random);
  const y1 = wholeBetween(1, 5, random);
  // At least 1, so the slope never divides by 0. With x1 up to 5 the second point reaches x = 9,
  // and its y stays between -2 and 7, all inside the plane below.
  const run = wholeBetween(1, 4, random);
  const rise = wholeBetween(-3, 2, random);
  const [x2, y2] = [x1 + run, y1 + rise];
  const slope = rise / run;
  // The fraction is not reduced: a rise of 2 over a run of 4 stays "2/4", while 2 over 2 becomes
  // "1".
  const ans = Number.isInteger(slope) ? String(slope) : `${rise}/${run}`;
  // Wrong answers: one too many, one too few, doubled, and with the sign turned. Some coincide, as
  // 0.5 - 1 and -0.5 do, so the set below drops repeats; a slope of 0 is left with three choices
  // in all.
  const slips = [slope + 1, slope - 1, 2 * slope, -slope].map(decimalText);
  const plane = makePlane({ x: [-1, 11], y: [-3, 8] });
  // Below or above the second point at the height of the first, so the two dashed lines show the
  // run and then the rise.
  const corner = [x2, y1] as const;
  return {
    text: `What is the slope between (${x1},${y1}) and (${x2},${y2})?`,
    ans,
    choices: [ans, ...new Set(slips.filter(slip => slip !== ans))].slice(0, 4),
    explain: `Slope = (y2-y1)÷(x2-x1) = ${rise}÷${run} = ${ans}.`,
    picture: plane.draw(
      [plane.line([x1, y1], slope)],
      [plane.point([x1, y1]), plane.point([x2, y2])],
      [plane.dashes([x1, y1], corner), plane.dashes(corner, [x2, y2])],
    ),
  };
};

/** By the slope of the line: what the y-axis has to show. */
const HEIGHTS = {
  1: { y: [-3, 8], yStep: 1 },
  2: { y: [-4, 14], yStep: 2 },
  3: { y: [-5, 20], yStep: 5 },
  4: { y: [-5, 25], yStep: 5 },
} as const;

const heightOnLine = (random: Random): GraphQuestion => {
  // Must stay within the keys of HEIGHTS. The cast further down silences the compiler, and a slope
  // without an entry would leave makePlane with no y range.
  const m = wholeBetween(1, 4, random);
  const b = wholeBetween(-3, 2, random);
  const x = wholeBetween(1, 5, random);
  const ans = m * x + b;
  // With m = 1 the last two repeat the first two, which leaves three choices. From m = 2 on there
  // are five, and the cut to four drops ans - m.
  const near = [ans + 1, ans - 1, ans + m, ans - m];
  const plane = makePlane({ x: [-2, 8], ...HEIGHTS[m as 1 | 2 | 3 | 4] });
  return {
    text: `On the line y = ${m}x + (${b}), when x = ${x}, what is y?`,
    ans,
    choices: [ans, ...new Set(near)].slice(0, 4),
    explain: `Plug in: y = ${m}×${x} + (${b}) = ${m * x} + (${b}) = ${ans}.`,
    picture: plane.draw(
      [plane.line([0, b], m), plane.dashes([x, 0], [x, ans])],
      [plane.point([x, ans])],
      [plane.dashes([0, ans], [x, ans])],
    ),
  };
};

const crossingOfYAxis = (random: Random): GraphQuestion => {
  // These ranges keep the four choices distinct: -b + m could equal b only if m were 2b, which is
  // at least 4. They also keep the crossing at -9 or above, inside the plane.
  const m = wholeBetween(1, 3, random);
  const b = wholeBetween(2, 9, random);
  const plane = makePlane({ x: [-7, 9], y: [-10, 2] });
  return {
    text: `Line: y = ${m}x - ${b}. What is the y-intercept?`,
    ans: -b,
    choices: [-b, -b + m, b, b + 1],
    explain: `The y-intercept is where x=0: y = ${m}(0) - ${b} = ${-b}.`,
    picture: plane.draw([plane.line([0, -b], m)], [], [plane.point([0, -b])]),
  };
};

/**
 * The four answers double as the choices of kindOfSlope. The infinite slope is meant for the
 * plane's line function, which draws any slope that is not finite from bottom to top.
 */
const SLOPES = [
  {
    looks: 'rises left to right',
    ans: 'Positive',
    slope: 0.6,
    explain: 'A line going up-right has positive slope.',
  },
  {
    looks: 'falls left to right',
    ans: 'Negative',
    slope: -0.6,
    explain: 'A line going down-right has negative slope.',
  },
  {
    looks: 'is perfectly horizontal',
    ans: 'Zero',
    slope: 0,
    explain: 'A horizontal line has slope = 0.',
  },
  {
    looks: 'is perfectly vertical',
    ans: 'Undefined',
    slope: Number.POSITIVE_INFINITY,
    explain: 'A vertical line has undefined (infinite) slope.',
  },
] as const;

const kindOfSlope = (random: Random): GraphQuestion => {
  const { looks, ans, slope, explain } = pickOne(SLOPES, random);
  // The line goes through (1, 3) and not the origin, because lines are drawn behind the axes and a
  // horizontal or vertical one would be covered there.
  const plane = makePlane({ x: [-8, 8], y: [-6, 6] });
  return {
    text: `A line that ${looks} has which type of slope?`,
    ans,
    choices: SLOPES.map(kind => kind.ans),
    explain,
    picture: plane.draw([plane.line([1, 3], slope)]),
  };
};

/** Questions about the coordinate plane, answered by choice. The key names no fact. */
export const makeGraphing: Generator = ({ random }) => {
  const make = pickOne(
    [
      placeOfPoint,
      heightInQuadrant,
      slopeBetweenPoints,
      heightOnLine,
      crossingOfYAxis,
      kindOfSlope,
    ],
    random,
  );
  // The builder draws first, then the key number, then the shuffle; a different order would change
  // the problems a seed gives.
  const { text, ans, choices, explain, picture } = make(random);
  // a and b are null because these questions have no pair of operands. Different questions can end
  // up with the same key.
  return {
    a: null,
    b: null,
    ans,
    key: `graphing_${wholeBetween(0, 999, random)}`,
    display: picture + question(`📈 ${text}`, GREEN),
    isGraphing: true,
    choices: shuffled(choices, random),
    explainText: explain,
  };
};
