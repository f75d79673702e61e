/*
 * Makes the farm's word problems on multiplication, fractions and area. Each generator draws its
 * numbers from the random source it is given, works out the answer and puts the same numbers into
 * story, hint and explanation. The order of numbers in a story matters, because the mission test
 * passes them to its solver in that order.
 */
import { pickOne, wholeBetween } from '../shared/random';
import type { MissionGenerator } from './mission';

const CARROT = ['carrots', 'turnips', 'pumpkins', 'cabbages', 'beets'];
const GRAIN = ['wheat', 'barley', 'rye', 'oats'];
const NAMES_F = ['Mila', 'Lada', 'Yana', 'Dunya'];

export const countHarvest: MissionGenerator = (level, random) => {
  // At level 1 this gives 4 to 7 rows of 5 to 10 plants, so answers run from 20 to 70.
  const rows = wholeBetween(4, 6 + level, random);
  const each = wholeBetween(5, 9 + level, random);
  const crop = pickOne(CARROT, random);
  const farmer = pickOne(NAMES_F, random);
  const answer = rows * each;
  return {
    story: `${farmer} planted ${rows} rows of ${crop}, with ${each} in each row. They are all ripe! How many ${crop} can the village harvest?`,
    answer,
    hint: `There are ${rows} rows of ${each}. Add ${each} for every row, ${rows} times in all, or multiply ${rows} × ${each}.`,
    explain: `${rows} × ${each} = ${answer} ${crop}. Rows times plants per row gives the whole harvest.`,
  };
};

export const splitCrop: MissionGenerator = (level, random) => {
  // Starts at 2, since keeping 1/1 would leave nothing to sell.
  const parts = pickOne([2, 3, 4, 5], random);
  const kept = wholeBetween(4, 8 + 2 * level, random);
  const grain = pickOne(GRAIN, random);
  // Built backwards from the kept share, so the division leaves no remainder: 10 kept of 4 parts
  // makes 40 sacks, with 30 to sell.
  const total = kept * parts;
  const answer = total - kept;
  return {
    story: `The farm gathered ${total} sacks of ${grain}. The village keeps 1/${parts} of them for the winter. How many sacks are left to sell?`,
    answer,
    hint: `1/${parts} of ${total} is ${total} ÷ ${parts} = ${kept}. Take that away from ${total}.`,
    explain: `${total} − ${kept} = ${answer} sacks of ${grain}. Keeping 1/${parts} means selling the other ${parts - 1}/${parts}.`,
  };
};

export const measureField: MissionGenerator = (level, random) => {
  // Both sides share one range, so squares can occur; level 1 spans 3 × 3 to 7 × 7.
  const width = wholeBetween(3, 6 + level, random);
  const height = wholeBetween(3, 6 + level, random);
  const answer = width * height;
  return {
    story: `On the village map, the wheat field is a rectangle ${width} tiles wide and ${height} tiles tall. What is its area in tiles?`,
    answer,
    hint: `The area of a rectangle is its width times its height: ${width} × ${height}.`,
    explain: `${width} × ${height} = ${answer} tiles. A bigger area means a bigger harvest.`,
  };
};

export const fillBarns: MissionGenerator = (level, random) => {
  const size = pickOne([10, 12, 15, 20], random);
  // At least 2, because the texts have "barns" fixed in the plural. Only this number grows with
  // the level.
  const barns = wholeBetween(2, 5 + level, random);
  const answer = barns * size;
  return {
    story: `Winter is coming! Each barn holds ${size} baskets of food, and the village has ${barns} barns. How many baskets can it store in all?`,
    answer,
    hint: `There are ${barns} barns, each holding ${size}. That is ${barns} × ${size}.`,
    explain: `${barns} × ${size} = ${answer} baskets of food in storage.`,
  };
};
