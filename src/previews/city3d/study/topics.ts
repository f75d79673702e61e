/*
 * Links a building to the kind of problem it asks and to what an answer there pays. `topicOf`
 * searches the table by the words in the title, and `studyReward` turns the building's main yield
 * into an amount. Neither keeps any state, so the same building gets the same topic and the same
 * pay.
 */
import { type BuildingMeta, lettersOf } from '../city';
import { mainYield, roundHalfUp, type YieldType } from '../economy/yields';
import type { PROBLEM_GEN } from './problems';

interface Topic {
  /** Words of a building's title that lead here. */
  words: string[];
  /**
   * Tied to the keys of the generator table, so renaming a kind there without changing it here
   * fails to compile.
   */
  generator: keyof typeof PROBLEM_GEN;
  label: string;
}

/** The first row whose word is in the title holds. */
const BUILDING_TOPICS = {
  bookstore: { words: ['library'], generator: 'multiply', label: 'Multiplication · Library' },
  bakery: { words: ['bakery'], generator: 'fractions', label: 'Fractions · Bakery' },
  clocktower: { words: ['clock'], generator: 'time', label: 'Telling Time · Clock Tower' },
  antiquarian: {
    words: ['antiquarian'],
    generator: 'compare',
    label: 'Greater Than / Less Than · Market',
  },
  candlemaker: { words: ['candle'], generator: 'add', label: 'Addition · Workshop' },
  windmill: { words: ['windmill'], generator: 'divide', label: 'Division · Mill' },
  watermill: { words: ['watermill'], generator: 'fractions', label: 'Fractions · Mill' },
  church: { words: ['chapel', 'church'], generator: 'geometry', label: 'Geometry · Chapel' },
  bank: { words: ['treasury', 'bank'], generator: 'money', label: 'Money Math · Treasury' },
  inn: { words: ['inn'], generator: 'word', label: 'Word Problems · Inn' },
  weaver: { words: ['weaver'], generator: 'patterns', label: 'Patterns · Weaver' },
  town_hall: { words: [], generator: 'mixed', label: 'Mixed · Town Hall' },
} satisfies Record<string, Topic>;

export function topicOf(title: string): Topic {
  const letters = lettersOf(title);
  const topics: Topic[] = Object.values(BUILDING_TOPICS);
  // The order of the rows decides when a title fits several. The Town Hall row has no words and
  // can never be found here; it serves only as the fallback.
  const named = topics.find(topic => topic.words.some(word => letters.includes(word)));
  return named ?? BUILDING_TOPICS.town_hall;
}

/** Twenty seconds' worth of the building's main yield, and three for a miss. */
export function studyReward(
  meta: BuildingMeta,
  isRight: boolean,
): { type: YieldType; amount: number } {
  // The smaller numbers are floors, so a building with little or no yield still pays. At a rate of
  // 0.1 a right answer makes 2 and is raised to 5, while a miss makes 0.3, rounds to 0 and is
  // raised to 1.
  const type = mainYield(meta.yields);
  const [seconds, least] = isRight ? [20, 5] : [3, 1];
  return { type, amount: Math.max(least, roundHalfUp(seconds * (meta.yields?.[type] ?? 0))) };
}
