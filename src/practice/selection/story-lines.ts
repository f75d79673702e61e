/*
 * Keeps the sentences that people of a world say and fills one of them with the operands of a
 * problem. The world and the mode lead to a list, the random source picks a line from it, and the
 * operands replace its placeholders. Nothing is remembered between calls, so the same line can
 * come twice in a row. A null is an ordinary result that callers have to expect.
 */
import { pickOne, type Random } from '../../shared/random';
import type { WorldId } from '../curriculum/worlds';
import type { ProblemRecord } from '../problems/problem-record';

/**
 * What people of a world say about a problem, by world and mode. A line gets the
 * two operands and nothing else, so it has to hold for every kind of problem that
 * its mode poses, and no counted noun follows a number that can be 1. Where the
 * operands are not the whole problem, it sends the player to the slate.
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
      'We own {a} lamps and borrow {b}. How many in all?',
    ],
    subtract: [
      'Of {a} beds in my inn, {b} are taken. How many are free?',
      'Of my {a} cups, {b} are cracked. How many are whole?',
      'I had {a} geese and {b} flew off. How many stayed?',
    ],
    add_sub: [
      'The notice says {a} and {b}. Add, or take away?',
      'My note says {a} and {b}. Look at the sign first!',
    ],
  },
  plains: {
    multiply: [
      'My pens number {a}, with {b} sheep in each. How many sheep?',
      'A plum tree gives {b} kg. What does a row of {a} give?',
      'A jar holds {b} g of jam. How much jam if I fill {a}?',
      'I mill {b} kg an hour. How much after hour {a}?',
    ],
  },
  caves: {
    decimal: [
      'One gem weighs {a} kg. How heavy are {b} of them?',
      'Each cart brings {a} kg of gold. How much do {b} bring?',
    ],
  },
  forge: {
    percent: [
      '{a}% of my {b} kg of ore is iron. How many kg?',
      'My blade takes {a}% of a {b} g bar. How many grams?',
      'My fire eats {a}% of {b} kg of coal. How many kg?',
    ],
    ratio: [
      'The slate shows copper to tin. How much copper for {b} of tin?',
      'One side grew to {b}. Let {a} grow by the same factor!',
    ],
  },
  depths: {
    algebra: [
      'I took x {a} times, plus {b}. Read my total and find x!',
      'To open my door, take {b} off the total and divide by {a}!',
      '{a} equal flasks and {b} g make the total. Weigh one flask!',
      'An imp multiplied x by {a}, then added {b}. Undo his trick!',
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
      'Picture it on a grid. What do you see?',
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
      'My book says {a} dollars and {b}%. Read the slate with care!',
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
      'Begin with {a} times {b}, and find how much fits inside!',
      'We measured {a} first, then {b}. Use all the slate shows!',
      'The slate has the measures, {a} first. How much sand fits?',
    ],
    pythagorean: [
      'Two beams are {a} and {b}. The slate leads you to the third!',
      'My roof has sides of {a} and {b}. Use the slate for the third!',
      'Sides of {a} and {b}. See which side is missing, and find it!',
    ],
    conversion: [
      'Start with the {a} on the slate, and mind the units!',
      'My note begins with {a}. Should you multiply it, or divide it?',
      'The plan starts from {a}. Fill the gap on the slate!',
    ],
  },
};

/** A line for the problem, or null where none fits it. */
export function _getNarrativeLine(
  worldId: WorldId,
  mode: string,
  a: ProblemRecord['a'] = null,
  b: ProblemRecord['b'] = null,
  random: Random = Math.random,
): string | null {
  // Both steps can miss: a world may have no entry, and a world with one may lack the mode, as
  // caves does for 'add'. The mode is a plain string, so a misspelt one still compiles and ends in
  // null.
  const lines = WORLD_NARRATIVE[worldId]?.[mode];
  if (!lines) return null;
  // One line is drawn before its operands are checked, and no second draw follows. With a = 12 and
  // b = null, a volume problem gets null if the line names {b}, but gets a sentence if the line
  // names {a} alone.
  const line = pickOne(lines, random);
  // An operand matters just where the line names it, so the graphing lines work without operands.
  // The comparison is with null because 0 is a proper operand that a test for truthiness would
  // reject. Arguments left out count as null through their defaults.
  if ((line.includes('{a}') && a === null) || (line.includes('{b}') && b === null)) return null;
  // With a = 7 and b = 5, "{a} guests came, then {b} more." becomes "7 guests came, then 5 more."
  // A placeholder may stand more than once in a line, since replaceAll fills each occurrence. The
  // table itself keeps its placeholders, because strings are replaced by new ones.
  return line.replaceAll('{a}', `${a}`).replaceAll('{b}', `${b}`);
}
