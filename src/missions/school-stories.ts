/*
 * Makes the school's sums: plain addition, times tables, and a multiplication followed by an
 * addition. Operands are drawn first and the answer follows from them, so every result is a
 * positive whole number.
 */
import { wholeBetween } from '../shared/random';
import type { MissionGenerator } from './mission';

export const tallyScrolls: MissionGenerator = (level, random) => {
  // Each level adds 3 to both upper bounds, so the largest sum goes from 15 + 13 = 28 at level 1
  // to 34 and 40.
  const shelved = wholeBetween(6, 12 + 3 * level, random);
  const brought = wholeBetween(4, 10 + 3 * level, random);
  const answer = shelved + brought;
  return {
    story: `Help tally the scrolls! There are ${shelved} on the shelf and ${brought} on the desk. What is ${shelved} + ${brought}?`,
    answer,
    hint: 'Add the tens, then the ones.',
    explain: `${shelved} + ${brought} = ${answer} scrolls.`,
  };
};

export const askTimesTable: MissionGenerator = (level, random) => {
  const groups = wholeBetween(3, 6 + level, random);
  // Stays a single digit; only the number of groups grows with the level.
  const each = wholeBetween(3, 9, random);
  const answer = groups * each;
  return {
    story: `The old scholar strokes his beard and asks: “What is ${groups} × ${each}?”`,
    answer,
    hint: `Think of ${groups} groups of ${each}.`,
    explain: `${groups} × ${each} = ${answer}.`,
  };
};

export const countQuills: MissionGenerator = (level, random) => {
  const bundles = wholeBetween(3, 5 + level, random);
  const each = wholeBetween(4, 8, random);
  const loose = wholeBetween(2, 6, random);
  // Kept apart because the explanation shows it as a step: 4 × 6 = 24, and 24 + 3 = 27.
  const bundled = bundles * each;
  const answer = bundled + loose;
  return {
    story: `A scholar has ${bundles} bundles of ${each} quills each, and ${loose} loose quills on her desk. How many quills does she have in all?`,
    answer,
    hint: `First work out ${bundles} × ${each}. Then add the ${loose} loose quills.`,
    explain: `${bundles} × ${each} = ${bundled}, and ${bundled} + ${loose} = ${answer} quills.`,
  };
};
