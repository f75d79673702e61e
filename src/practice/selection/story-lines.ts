import { pickOne, type Random } from '../../shared/random';
import type { WorldId } from '../curriculum/worlds';
import type { ProblemRecord } from '../problems/problem-record';

/**
 * What people of a world say about a problem, by world and mode. A line gets the
 * two operands and nothing else, so it has to hold for every kind of problem that
 * its mode poses, and no counted noun follows a number that can be 1.
 */
const WORLD_NARRATIVE: Partial<Record<WorldId, Readonly<Record<string, readonly string[]>>>> = {
  village: {
    add: [
      'I baked {a} rolls, then {b} more. How many is that?',
      '{a} guests came, then {b} more. How many is that?',
      '{a} buckets now and {b} later. How many in all?',
      '{a} red socks and {b} blue ones. Count them all!',
      'We own {a} lamps and borrow {b}. How many shine?',
    ],
    subtract: [
      'Of {a} beds in my inn {b} are taken. How many are free?',
      'Of my {a} cups {b} are cracked. How many are whole?',
      'I had {a} geese and {b} flew off. How many stayed?',
    ],
    add_sub: [
      'The notice says {a} and {b}. Together or apart?',
      'My note says {a} and {b}. Look at the sign first!',
    ],
  },
  plains: {
    multiply: [
      'A field feeds {b} sheep. How many do {a} of them feed?',
      'A tree bears {b} kg. What does a grove of {a} bear?',
      'I pack {b} figs in a box. What is in a stack of {a}?',
      'I mill {b} sacks an hour. How many after hour {a}?',
    ],
  },
  caves: {
    decimal: [
      'One gem weighs {a} kg. How heavy are {b} of them?',
      'We keep {a} of what we dig. How much is that?',
    ],
  },
  forge: {
    percent: [
      '{a}% of {b} horseshoes are yours. How many?',
      'My blade takes {a}% of a {b} g bar. How many grams?',
      'I melt down {a}% of {b} old swords. How many go?',
    ],
    ratio: [
      'The mix starts with {a}. The other metal has {b} now!',
      '{a} parts copper, {b} kg tin. What do {a} parts weigh?',
    ],
  },
  depths: {
    algebra: [
      'I took my number {a} times, plus {b}. Which number?',
      'My door takes x {a} times, plus {b}. Which x fits?',
      '{a} equal potions and {b} drops. What is one potion?',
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
      'My lift shows {a}, {b} and two minus signs. Where to?',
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
      'Begin at 1 and times {a}, {b} times over. How much?',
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
      'It starts with {a}. How many unit blocks fill it?',
    ],
    pythagorean: [
      'Beams of {a} and {b}, one right angle. And the third?',
      'My roof has sides of {a} and {b}. Find the third!',
      'A right triangle has {a} and {b}. What is missing?',
    ],
    conversion: [
      'Start with {a}, then work with {b}. What do you get?',
      '{a} on the plan, {b} in your head. What comes out?',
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
