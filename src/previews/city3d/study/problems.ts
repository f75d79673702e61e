/*
 * Makes short school problems, each with a question, its true answer and the texts to choose from.
 * For the arithmetic kinds a small function draws the operands and returns question, answer and
 * spread, and `numeric` has `_makeOptions` add the wrong choices. Clock, comparison and hexagon
 * problems bring options of their own. All chance comes through the `random` argument, which is
 * handed down through every layer. `PROBLEM_GEN` is the table by which other code chooses a kind.
 */
import { pickOne, type Random, shuffled, wholeBetween } from '../../../shared/random';

export interface StudyProblem {
  question: string;
  answer: number | string;
  /** Different texts, of which only the answer is true. */
  options: string[];
}

type Generator = (random: Random) => StudyProblem;

/**
 * Draws until the set holds four different numbers, so a repeat just costs another turn. An offset
 * of 0 would be the answer itself and becomes 1; negative choices are dropped. The loop ends only
 * if at least four whole numbers from 0 up lie within `spread` of the answer: an answer of 1 with
 * a spread of 1 has just 0, 1 and 2, and would never finish.
 */
function _makeOptions(answer: number, spread: number, random: Random): string[] {
  const options = new Set([answer]);
  while (options.size < 4) {
    const option = answer + (wholeBetween(-spread, spread, random) || 1);
    if (option >= 0) options.add(option);
  }
  return shuffled([...options].map(String), random);
}

/** A problem with a number for its answer; the wrong choices lie within `spread` of it. */
const numeric =
  (
    make: (
      draw: (low: number, high: number) => number,
      random: Random,
    ) => [question: string, answer: number, spread: number],
  ): Generator =>
  random => {
    const [question, answer, spread] = make((low, high) => wholeBetween(low, high, random), random);
    return { question, answer, options: _makeOptions(answer, spread, random) };
  };

const oneOf =
  (...generators: Generator[]): Generator =>
  random =>
    pickOne(generators, random)(random);

const add = numeric(draw => {
  const [a, b] = [draw(2, 20), draw(2, 20)];
  return [`${a} + ${b} = ?`, a + b, 8];
});

const multiply = numeric(draw => {
  const [a, b] = [draw(2, 12), draw(2, 12)];
  return [`${a} × ${b} = ?`, a * b, 12];
});

const divide = numeric(draw => {
  // The dividend is built from the quotient, so the division leaves no rest: 7 and 3 ask for 21 ÷
  // 7.
  const [divisor, quotient] = [draw(2, 12), draw(2, 12)];
  return [`${divisor * quotient} ÷ ${divisor} = ?`, quotient, 5];
});

const fractionOf = numeric(draw => {
  // This is the denominator. The question takes four times it, which keeps the answer whole: 3/5
  // of 20 is 4 × 3 = 12.
  const whole = draw(2, 8);
  const parts = draw(1, whole - 1);
  return [`What is ${parts}/${whole} of ${4 * whole}?`, 4 * parts, 5];
});

const addEighths = numeric(draw => {
  const [a, b] = [draw(1, 4), draw(1, 4)];
  return [`${a}/8 + ${b}/8 = ?/8`, a + b, 4];
});

/**
 * Wraps hour and minute separately and carries nothing between them, so the caller must add full
 * hours first. Hour 0 reads as 12.
 */
const clock = (hour: number, minute: number) =>
  `${hour % 12 || 12}:${String(minute % 60).padStart(2, '0')}`;

const time: Generator = random => {
  const [startHour, startMinute] = [wholeBetween(1, 11, random), 15 * wholeBetween(0, 3, random)];
  const later = wholeBetween(15, 90, random);
  const minute = startMinute + later;
  const hour = startHour + Math.floor(minute / 60);
  const answer = clock(hour, minute);
  // Each slip differs from the answer and from the others in its hour or its minute. From 11:45,
  // 90 minutes on, `minute` is 135 and `hour` 13: the answer reads 1:15, the slips 2:15, 1:30 and
  // 12:15.
  const slips = [clock(hour + 1, minute), clock(hour, minute + 15), clock(hour - 1, minute)];
  return {
    question: `If it is ${clock(startHour, startMinute)}, what time will it be in ${later} minutes?`,
    answer,
    options: shuffled([answer, ...slips], random),
  };
};

/** One of the three holds for any two numbers. A fourth sign would be true as well, or depend on the answer and tell it. */
const SIGNS = ['>', '<', '='];

const compare: Generator = random => {
  const [a, b] = [wholeBetween(10, 99, random), wholeBetween(10, 99, random)];
  const answer = a === b ? '=' : a > b ? '>' : '<';
  return { question: `${a} ___ ${b}`, answer, options: shuffled(SIGNS, random) };
};

const money = numeric(draw => {
  const [held, spent] = [draw(20, 80), draw(5, 19)];
  return [`You have $${held}, spend $${spent}. Change?`, held - spent, 10];
});

const word = numeric((draw, random) => {
  const goods = pickOne(['apples', 'loaves', 'coins', 'candles', 'scrolls'], random);
  const [groups, size] = [draw(3, 9), draw(2, 5)];
  const story = `A merchant has ${groups * size} ${goods}. Sold in groups of ${size}.`;
  return [`${story} How many groups?`, groups, 4];
});

const perimeter = numeric(draw => {
  const side = draw(3, 12);
  return [`Perimeter of a square with side ${side}?`, 4 * side, 8];
});

const area = numeric(draw => {
  const side = draw(3, 12);
  return [`Area of a square with side ${side}?`, side * side, 15];
});

const hexagon: Generator = random => ({
  question: 'How many sides does a hexagon have?',
  answer: 6,
  options: shuffled(['4', '5', '6', '8'], random),
});

const patterns = numeric(draw => {
  const [start, step] = [draw(1, 9), draw(2, 6)];
  const terms = [0, 1, 2, 3].map(index => start + index * step);
  return [`${terms.join(', ')}, ?`, start + 4 * step, step + 3];
});

export const PROBLEM_GEN = {
  add,
  multiply,
  divide,
  fractions: oneOf(fractionOf, addEighths),
  time,
  compare,
  money,
  word,
  geometry: oneOf(perimeter, area, hexagon),
  patterns,
  mixed: oneOf(add, multiply, divide, compare),
} satisfies Record<string, Generator>;
