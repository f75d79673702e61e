import { pickOne, type Random } from '../../shared/random';
import type { WorldId } from '../curriculum/worlds';
import type { ProblemRecord } from '../problems/problem-record';

/**
 * What people of a world say about a problem, by world and mode. A line gets the
 * two operands and nothing else, so it has to hold for every kind of problem that
 * its mode poses, and no counted noun follows a number that can be 1.
 */
export const WORLD_NARRATIVE: Partial<
  Record<WorldId, Readonly<Record<string, readonly string[]>>>
> = {
  village: {
    add: [
      'I baked {a} rolls, then {b} more. How many is that?',
      '{a} guests came, then {b} more. How many is that?',
      '{a} buckets now and {b} later. How many in all?',
      '{a} red socks and {b} blue ones. Count them all!',
      'We own {a} lamps and borrow {b}. How many shine?',
    ],
    subtract: [
      'Of {a} beds in my inn, {b} are taken. How many are free?',
      'Of my {a} cups, {b} are cracked. How many are whole?',
      'I had {a} geese and {b} flew off. How many stayed?',
    ],
    add_sub: [
      'The notice says {a} and {b}. Together or apart?',
      'My note says {a} and {b}. Look at the sign first!',
    ],
  },
  plains: {
    multiply: [
      'Each pen holds {b} sheep. How many fit in a row of {a}?',
      'A plum tree gives {b} kg. What does a row of {a} give?',
      'A jar holds {b} g of jam. How much is in a row of {a}?',
      'I mill {b} kg an hour. How much after hour {a}?',
    ],
  },
  caves: {
    decimal: [
      'One gem weighs {a} kg. How heavy are {b} of them?',
      'Each cart brings {a} kg of gold. And all of them?',
    ],
  },
  forge: {
    percent: [
      '{a}% of my {b} kg of ore is iron. How many kg?',
      'My blade takes {a}% of a {b} g bar. How many grams?',
      'My fire eats {a}% of {b} kg of coal. How many kg?',
    ],
    ratio: [
      'My recipe takes {a} of copper. How much for {b} of tin?',
      'Tin grew to {b}, so {a} must grow too. What will {a} be?',
    ],
  },
  depths: {
    algebra: [
      'I took my number {a} times, plus {b}. Which number?',
      'My door takes x {a} times, plus {b}. Which x fits?',
      '{a} equal flasks, then {b} g on top. How heavy is one?',
      'An imp hid x behind {a} and {b}. Undo the adding first!',
    ],
  },
  kingdom: {
    area: [
      'My hall is {a} m by {b} m. How many square meters?',
      'My garden measures {a} by {b}. What is its area?',
    ],
    angles: [
      'My arch takes {a}° of {b}°. How much is left?',
      'The plan shows {a}° of {b}°. Find the missing angle!',
    ],
  },
  citadel: {
    squareroot: [
      'A square floor of {a} tiles. How many on one side?',
      '{a} guards stand in a square. How many in a row?',
    ],
    negatives: [
      '{a}, {b} and two minus signs. What do they make?',
      'My spell has {a}, {b} and two minuses. What comes out?',
    ],
  },
  academy: {
    graphing: [
      'Here is the chart. What does the grid tell you?',
      'My old map holds one right answer. Which is it?',
      'A good navigator looks twice. Take your bearings!',
    ],
  },
  cosmos: {
    exponent: [
      '1 spark, {b} jumps, times {a} at each. How many sparks?',
      '{a} is a factor {b} times. How strong is the drive?',
    ],
    logarithm: ['1 grew to {b}, times {a} at each star. How many stars?'],
  },
  treasury: {
    finance: [
      'My book says {a} dollars and {b}%. What comes out?',
      '{a} dollars, and the rate is {b}%. Reckon well!',
      '{b}% can be little or much. Look at the {a} dollars!',
      '{a} dollars at {b}%. Will you check it twice?',
    ],
    statistics: [
      'So many numbers! What does the list tell you?',
      'My book is in your hands. What does it say?',
      'A wise treasurer puts the list in order first!',
    ],
  },
  guildhall: {
    volume: [
      'The plan says {a} and {b}. How much fits inside?',
      'We measured {a} and {b}. How much room is in there?',
      'It starts with {a}. How much sand would fill it?',
    ],
    pythagorean: [
      'Beams of {a} and {b}, one right angle. And the third?',
      'My roof has sides of {a} and {b}. Find the third!',
      'A right triangle has {a} and {b}. What is missing?',
    ],
    conversion: [
      'Start with {a}, then work with {b}. What do you get?',
      'My numbers are {a} and {b}. Times, or divided by?',
      'The plan says {a}. Which number do we need?',
    ],
  },
};

/** A line for the problem, or null where none fits it. */
export function _getNarrativeLine(
  worldId: WorldId,
  mode: string,
  { a, b }: Pick<ProblemRecord, 'a' | 'b'>,
  random: Random,
): string | null {
  const lines = WORLD_NARRATIVE[worldId]?.[mode];
  if (!lines) return null;
  const line = pickOne(lines, random);
  if ((line.includes('{a}') && a === null) || (line.includes('{b}') && b === null)) return null;
  return line.replaceAll('{a}', `${a}`).replaceAll('{b}', `${b}`);
}
