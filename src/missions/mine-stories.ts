/*
 * Makes the mine's word problems on multiplication, division, rates and ratios. The two that
 * divide start from the number of full groups and multiply up to the ore, so no chunk is left
 * over. Higher levels widen the range of carts, rate or groups, while the other quantities mostly
 * stay within fixed limits.
 */
import { pickOne, wholeBetween } from '../shared/random';
import type { MissionGenerator } from './mission';

const NAMES_M = ['Vasil', 'Olek', 'Borys', 'Danko'];

/**
 * Needed because a group can yield a single tool. The total in planTools is at least 2, so its
 * plural is fixed there.
 */
const tools = (count: number) => (count === 1 ? '1 tool' : `${count} tools`);

export const countOre: MissionGenerator = (level, random) => {
  const carts = wholeBetween(3, 6 + level, random);
  const each = wholeBetween(4, 8 + level, random);
  const miner = pickOne(NAMES_M, random);
  const answer = carts * each;
  return {
    story: `Deep in the mountain, ${miner} filled ${carts} carts with ${each} chunks of ore each. How many chunks is that in all?`,
    answer,
    hint: `Multiply the carts by the ore in each cart: ${carts} × ${each}.`,
    explain: `${carts} × ${each} = ${answer} chunks of ore.`,
  };
};

export const loadCarts: MissionGenerator = (level, random) => {
  const size = pickOne([4, 5, 6, 8], random);
  const answer = wholeBetween(3, 6 + level, random);
  // The last cart is full, so no rounding up is needed: 5 carts of 6 make 30 chunks.
  const total = size * answer;
  return {
    story: `The miners dug out ${total} chunks of ore. Each cart holds ${size} chunks. How many carts do they need to haul it all?`,
    answer,
    hint: `How many groups of ${size} fit in ${total}? Work out ${total} ÷ ${size}.`,
    explain: `${total} ÷ ${size} = ${answer} carts.`,
  };
};

export const timeTheMine: MissionGenerator = (level, random) => {
  const rate = wholeBetween(3, 6 + level, random);
  // Independent of the level, and never 1, which suits the fixed plural "minutes".
  const minutes = wholeBetween(4, 9, random);
  const answer = rate * minutes;
  return {
    story: `The deep mine gives ${rate} gold every minute. How much gold does it give in ${minutes} minutes?`,
    answer,
    hint: `Multiply the rate by the time: ${rate} gold/min × ${minutes} min.`,
    explain: `${rate} × ${minutes} = ${answer} gold.`,
  };
};

export const planTools: MissionGenerator = (level, random) => {
  const oreEach = pickOne([2, 3, 4], random);
  const toolsEach = pickOne([1, 2, 3], random);
  const groups = wholeBetween(2, 4 + level, random);
  // With 3 chunks per group, 2 tools per group and 4 groups, the story has 12 chunks and the
  // answer is 8 tools.
  const ore = oreEach * groups;
  const answer = groups * toolsEach;
  return {
    story: `The smith forges ${tools(toolsEach)} from every ${oreEach} chunks of ore. Today he has ${ore} chunks. How many tools can he make?`,
    answer,
    hint: `${ore} ÷ ${oreEach} = ${groups} groups of ore, and each group makes ${tools(toolsEach)}.`,
    explain: `${ore} ÷ ${oreEach} = ${groups} groups, and ${groups} × ${toolsEach} = ${answer} tools.`,
  };
};
