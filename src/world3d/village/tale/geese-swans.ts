/*
 * Makes the tale's four word problems and sets out the road they stand on. Each maker draws small
 * whole numbers and writes the answer, story, hint and explanation from the same values, so these
 * cannot disagree. QUEST ties the makers to their stops, and the number of gates passed is the
 * index of the next one.
 */
import type { MissionProblem } from '../../../missions/mission';
import { pickOne, type Random, wholeBetween } from '../../../shared/random';

/**
 * Both ends of the ranges can be drawn, so the answer runs from 8 to 35.
 */
function countPies(random: Random): MissionProblem {
  const rows = wholeBetween(2, 5, random);
  const each = wholeBetween(4, 7, random);
  const answer = rows * each;
  return {
    story: `“Taste my rye pies, and I will show you where the geese flew,” says the Stove. “I baked ${rows} rows, with ${each} pies in each row. How many pies is that in all?”`,
    answer,
    hint: `${rows} rows × ${each} pies each.`,
    explain: `${rows}×${each}=${answer} pies. The Stove smiles and points the way.`,
  };
}

/**
 * Works backwards from the share, so the division comes out whole: a share of 5 with 3 parts makes
 * 15 apples. Drawing the total first could leave a remainder.
 */
function shareApples(random: Random): MissionProblem {
  const parts = pickOne([2, 3, 4], random);
  const answer = wholeBetween(3, 7, random);
  const total = answer * parts;
  return {
    story: `“My branches are so heavy!” sighs the Apple Tree. “Shake down my ${total} apples, and share 1/${parts} of them with the travelers on the road. How many apples will you share?”`,
    answer,
    hint: `1/${parts} of ${total} is ${total}÷${parts}.`,
    explain: `${total}÷${parts}=${answer} apples shared. The branches bend to hide you from the geese.`,
  };
}

function layStones(random: Random): MissionProblem {
  // All even, so that half is a whole number of stones: 14 steps need 7.
  const width = pickOne([12, 14, 16, 18], random);
  const answer = width / 2;
  return {
    // Stones "2 steps apart" would make a careful child count one more, or one less.
    story: `“Try my sweet kissel, and I will let you cross,” murmurs the Milk River. “I am ${width} steps wide. Lay one stepping-stone for every 2 steps. How many stones do you need?”`,
    answer,
    hint: `One stone for every 2 steps: ${width} ÷ 2.`,
    explain: `${width}÷2=${answer} stones. The river grows calm, and you cross.`,
  };
}

/**
 * The eggs are named before the days in the story, and the answer lies between 6 and 30.
 */
function countEggs(random: Random): MissionProblem {
  const eggs = wholeBetween(3, 6, random);
  const days = wholeBetween(2, 5, random);
  const answer = eggs * days;
  return {
    story: `“Answer one riddle, and your brother goes free!” cackles Baba Yaga. “My magic hen lays ${eggs} eggs every day. How many eggs does she lay in ${days} days?”`,
    answer,
    hint: `${eggs} eggs × ${days} days.`,
    explain: `${eggs}×${days}=${answer} eggs. Baba Yaga keeps her word: your brother is free!`,
  };
}

/**
 * The gates are listed in the order they are met, with `x` growing along the road towards the hut.
 * Other code counts by the length of the list, so the hut follows whatever gate is last.
 */
export const QUEST = {
  name: 'The Geese-Swans',
  gates: [
    // Any nearer, it would stand in the market's stall.
    { label: 'Stove', kind: 'stove', x: 22, gen: countPies },
    { label: 'Apple Tree', kind: 'tree', x: 30, gen: shareApples },
    { label: 'Milk River', kind: 'river', x: 42, gen: layStones },
  ],
  final: { x: 56, gen: countEggs },
  ending: 'You crossed the fairy-tale road, outwitted Baba Yaga, and rescued your little brother!',
  moral: 'Be kind on the road, and the road is kind to you.',
} as const;

export type Gate = (typeof QUEST.gates)[number];

/** What the banner asks for after so many gates. */
export function nextTask(step: number): string {
  // A step equal to the number of gates finds none, which means the hut is next.
  const gate = QUEST.gates[step];
  if (!gate) return "Reach Baba Yaga's hut — tap it to free your brother";
  // Step 0 gives “The Geese-Swans · reach the Stove — tap it”, and step 1 gives “Next: reach the
  // Apple Tree — tap it”.
  return `${step === 0 ? `${QUEST.name} ·` : 'Next:'} reach the ${gate.label} — tap it`;
}
