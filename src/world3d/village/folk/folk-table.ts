/*
 * Holds the fixed data of the village folk: names, temperaments, starting points and the places
 * they stroll to. `villagers.ts` makes one villager for each start and deals out names and
 * temperaments by index, while `wandering.ts` draws its goals from the places.
 */
import type { WorldPoint } from '../../engine/world-layout';

/**
 * Dealt out modulo the length, so more starts than names would repeat names. The six starts of
 * today use the first six.
 */
export const VNAMES = ['Ivan', 'Olga', 'Pyotr', 'Anya', 'Mikhail', 'Katya', 'Boris', 'Marfa'];

// biome-ignore format: a table
export const VPERSONA = [
  { tag: 'cheerful', spd: 1,
    barks: ['Lovely day!', 'Fresh bread today!', 'Da, da!', 'The Architect is back!', 'I counted ten geese!', 'Such warm sun!'] },
  { tag: 'busy', spd: 1.35,
    barks: ['So much to do!', 'To the mill, quick!', 'Three sacks, then four…', 'No time, no time!', 'Work, work!'] },
  { tag: 'dreamy', spd: 0.78,
    barks: ['The clouds look soft…', 'I wonder how far the road goes…', 'Hmm…', 'One day I will count the stars.'] },
];

const points = (...pairs: [number, number][]): WorldPoint[] => pairs.map(([x, z]) => ({ x, z }));

/** One for each villager. */
export const STARTS = points([-14, 5], [7, -9], [-8, 9], [13, 16], [1, 20], [-3, 14]);

/** The places that they walk between. */
// biome-ignore format: a table
export const POIS = points(
  [0, -12], [14, 1], [-14, 1], [-11, 11], [11, 11], [0, 4], [0, 8],
  [-8, 21], [0, 21], [8, 21], [-4, 9], [6, 5], [-6, 15], [5, 16],
);
