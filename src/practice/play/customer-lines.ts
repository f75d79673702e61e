import { pickOne, type Random } from '../../shared/random';
import type { TaughtMode } from '../curriculum/worlds';

/**
 * What a customer calls out with a problem that has no story line. The problem may
 * be a story of its own, so these name no goods and ask for nothing else than it does.
 */
export const CUSTOMER_LINES: Readonly<Record<string, readonly string[]>> = {
  // The formats of division borrow these, so they have to suit both.
  multiply: [
    'Equal groups, please!',
    'Rows upon rows, young ruler!',
    'You know your tables, Majesty!',
    'Every group is the same size!',
    'Times are good today!',
    'Group them up for me!',
  ],
  divide: [
    'Share the spoils fairly!',
    'Equal parts, please!',
    'Split it up, young ruler!',
    'Everyone gets the same!',
    'No crumbs left over!',
  ],
  add: [
    'Count them all, please!',
    'Put it all together!',
    'More and more, young ruler!',
    'What is the total?',
    'Add them up for me!',
  ],
  subtract: [
    'How many are left?',
    'Some are gone, young ruler!',
    'What remains, please?',
    'Take them away for me!',
    'Fewer than before, Majesty!',
  ],
  add_sub: [
    'More or less, ruler?',
    'Mind the sign, please!',
    'Some come, some go!',
    'Give and take, young ruler!',
  ],
  fraction: [
    'Just a slice for me!',
    'A fair piece of pie!',
    'Cut it evenly, please!',
    'Only a part, Majesty!',
  ],
  decimal: ['Mind the point, ruler!', 'Weigh it to the gram!', 'Exactly, if you please!'],
  percent: [
    'What is my share?',
    'The tax is due, Majesty!',
    'A small cut for me?',
    'Out of every hundred, ruler!',
  ],
  ratio: ['Mix it right, young ruler!', 'Same blend, bigger pot!', 'Keep the balance, please!'],
  finance: [
    'Mind your purse, Majesty!',
    'What will it cost me?',
    'A good deal, surely!',
    'Spend it wisely, young ruler!',
    'My savings are growing!',
  ],
  statistics: [
    'Read the list, ruler!',
    'What do the numbers say?',
    'I counted everybody twice!',
    'Find the pattern, please!',
    'The census is in, Majesty!',
  ],
  algebra: [
    'Where is x hiding?',
    'Unmask the unknown, ruler!',
    'Keep both sides level!',
    'A riddle for you, Majesty!',
  ],
  order_of_operations: [
    'First things first, ruler!',
    'Order in the court!',
    'Which part comes first?',
    'One step at a time!',
  ],
  scientific_notation: [
    'Stargazers write like this!',
    'Read it closely, ruler!',
    'Powers of ten, please!',
    'A short way to big numbers!',
  ],
  // Only the cube comes without a story line.
  volume: [
    'How much fits inside?',
    'Fill it to the brim!',
    'Every side the same, Majesty!',
    'Stack the blocks, young ruler!',
  ],
  pythagorean: [
    'A right corner, please!',
    'How long is my ladder?',
    'Square the sides, ruler!',
    'The roof needs a beam!',
  ],
  conversion: [
    'Which unit, young ruler?',
    'How far is it, Majesty?',
    'Say it another way!',
    'Translate my measures, please!',
  ],
  area: ['How big is my field?', 'Tiles for the whole floor!', 'Measure the garden, ruler!'],
  angles: ['Which way do I turn?', 'Mind the corner, ruler!', 'How wide does it open?'],
  squareroot: [
    'Dig for the root!',
    'How long is one side?',
    'A perfect square, Majesty!',
    'What times itself, ruler?',
  ],
  // Only the absolute value comes without a story line.
  negatives: [
    'Mind the bars, young ruler!',
    'Brr, mind the minus!',
    'Count the steps to zero!',
    'How far from zero?',
  ],
  graphing: [
    'Read the map, young ruler!',
    'Where does it lie?',
    'Follow the line, Majesty!',
    'Across, then up!',
    'Plot my course, please!',
  ],
  exponent: [
    'More power, young ruler!',
    'Again and again and again!',
    'To the stars, Majesty!',
    'It grows so fast!',
  ],
  logarithm: [
    'Which power was it?',
    'How many jumps, captain?',
    'Undo the power, ruler!',
    'Read the star log!',
  ],
  trig: [
    'Mind the angle, captain!',
    'Steer by the stars!',
    'Triangles show the way!',
    'Know your angles, young ruler!',
  ],
} satisfies Record<TaughtMode | 'add_sub', readonly string[]>;

/** Modes without lines of their own borrow those of multiplication. */
export const getCustomerLine = (mode: string, random: Random = Math.random): string =>
  pickOne((CUSTOMER_LINES[mode] ?? CUSTOMER_LINES.multiply) as readonly string[], random);
