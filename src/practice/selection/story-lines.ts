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
      'The baker made {a} rolls this morning and {b} more at noon. How many is that?',
      '{a} neighbours came to the market, then {b} more. How many are there now?',
      'The well gave {a} buckets yesterday and {b} today. How many in all?',
      'I knitted {a} red socks and {b} blue ones. Count them all for me!',
      'We bought {a} lanterns and were given {b}. How many will light the square?',
    ],
    subtract: [
      'The inn had {a} free beds, then {b} guests came. How many beds are left?',
      'The potter fired {a} cups, but {b} cracked. How many can she sell?',
      '{a} geese were in the square and {b} flew off. How many stayed?',
    ],
    add_sub: [
      'The notice board says {a} and {b}. Do they go together or apart?',
      'The miller wrote down {a} and {b}. Look at the sign first!',
    ],
  },
  plains: {
    multiply: [
      'Every meadow feeds {b} sheep. How many graze on {a} of them?',
      'One apple tree bears {b} kg. What does a grove of {a} bear?',
      'Riders come in bands of {b}. How many are here once band {a} is in?',
      'The mill grinds {b} sacks an hour. How many by the end of hour {a}?',
    ],
  },
  caves: {
    decimal: [
      'This crystal weighs {a} kg. How heavy are {b} of them?',
      'We miners keep {a} of what we dig. How much is that today?',
    ],
  },
  forge: {
    percent: [
      '{a}% of these {b} horseshoes are for the king. How many does he get?',
      'My blade needs {a}% of a {b} g bar. How many grams is that?',
      'I melt down {a}% of {b} old swords. How many go into the fire?',
    ],
    ratio: [
      'The mix starts with {a}. Now the second metal weighs {b} kg. And the first?',
      "Copper's part is {a}. The other metal weighs {b} kg. Keep copper at {a} parts!",
    ],
  },
  depths: {
    algebra: [
      'I took a secret number {a} times and added {b}. What was my secret?',
      'The rune door takes x {a} times, then adds {b}. Which x opens it?',
      '{a} equal potions and {b} drops fill this flask. How many drops are in a potion?',
      'A fire imp hides x behind {a} and {b}. Undo the adding first!',
    ],
  },
  kingdom: {
    area: [
      'The throne room is {a} m by {b} m. How many square metres of marble is that?',
      'My cloud garden measures {a} by {b}. What is its area?',
    ],
    angles: [
      'My arch takes {a}° of {b}°. How many degrees are left?',
      'The drawing shows {a}° out of {b}°. Find the missing angle!',
    ],
  },
  citadel: {
    squareroot: [
      'The square tower floor has {a} tiles. How many lie along one side?',
      '{a} guards stand in a perfect square. How many are in one row?',
    ],
    negatives: [
      'The wizards wrote {a} and {b}. What do two minus signs make?',
      'The sky lift shows {a}, {b} and two minus signs. Where does it stop?',
    ],
  },
  academy: {
    graphing: [
      'The chart room is open, navigator. What does the grid tell you?',
      'The old map holds one right answer. Which is it?',
      'A good navigator looks twice. Take your bearings!',
    ],
  },
  cosmos: {
    exponent: [
      'A signal of 1 grows {a} times stronger at each of {b} stars. How strong is it now?',
      'The star drive takes {a} as a factor {b} times. What power does it reach?',
    ],
    logarithm: ['Our signal grew from 1 to {b}, {a} times stronger at each star. How many stars?'],
  },
  treasury: {
    finance: [
      'The ledger says {a} dollars and {b}%. What comes out?',
      '{a} dollars lie here and the rate is {b}%. Reckon well!',
      '{b}% can be little or much. What does it do to {a} dollars?',
      'A treasurer checks twice: {a} dollars at {b}%. What is the answer?',
    ],
    statistics: [
      'So many numbers, one answer. What does the list tell you?',
      'My ledger is in your hands. What do the numbers say?',
      'A wise treasurer puts the list in order first. Try it!',
    ],
  },
  guildhall: {
    volume: [
      'The plan says {a} and {b}. How much fits inside?',
      'We measured {a} and {b}. How much room does the shape hold?',
      'The first measure is {a}. How many unit blocks fill the whole shape?',
    ],
    pythagorean: [
      'Two beams of {a} and {b}, one right angle. How long is the third?',
      'The carpenter knows the sides {a} and {b}. Find the missing one!',
      'A right triangle with {a} and {b} holds up the roof. What is its third side?',
    ],
    conversion: [
      'Start with {a}, then work with {b}. What do you get?',
      '{a} on the plan, {b} in your head. What goes on the label?',
      'The plan starts with {a}. Which number does the guild need?',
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
