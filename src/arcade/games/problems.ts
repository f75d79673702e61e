import { type Random, shuffled, wholeBetween } from '../../shared/random';
import type { Category } from '../cabinets';

export interface ArcadeProblem {
  /** The question without its ending, such as `7 + 5` or `1/3 of 12`. */
  text: string;
  answer: number;
}

type Maker = (level: number, easy: boolean, random: Random) => ArcadeProblem;

const MAKERS = {
  add(level, easy, random) {
    const largest = easy ? 9 : Math.min(8 + 2 * level, 60);
    const a = wholeBetween(1, largest, random);
    const b = wholeBetween(1, largest, random);
    return { text: `${a} + ${b}`, answer: a + b };
  },
  subtract(level, easy, random) {
    const a = wholeBetween(2, easy ? 12 : Math.min(10 + 2 * level, 80), random);
    const b = wholeBetween(1, a, random);
    return { text: `${a} − ${b}`, answer: a - b };
  },
  multiply(level, easy, random) {
    const a = wholeBetween(2, easy ? 5 : Math.min(6 + level, 12), random);
    const b = wholeBetween(2, easy ? 9 : 12, random);
    return { text: `${a} × ${b}`, answer: a * b };
  },
  divide(level, easy, random) {
    const divisor = wholeBetween(2, easy ? 5 : Math.min(6 + level, 12), random);
    const answer = wholeBetween(2, easy ? 6 : 12, random);
    return { text: `${divisor * answer} ÷ ${divisor}`, answer };
  },
  fraction(level, easy, random) {
    const parts = wholeBetween(2, easy ? 3 : Math.min(2 + Math.floor(level / 2), 6), random);
    const answer = wholeBetween(2, easy ? 5 : 9, random);
    return { text: `1/${parts} of ${parts * answer}`, answer };
  },
} satisfies Record<Category, Maker>;

/** The numbers grow with the level, which counts the right answers of a game; in easy mode they stay small. */
export const genProblem = (
  category: Category,
  level: number,
  easy: boolean,
  random: Random,
): ArcadeProblem => MAKERS[category](level, easy, random);

/** A step of 1 to `reach`, up or down. */
export const signedStep = (reach: number, random: Random): number =>
  (random() < 0.5 ? -1 : 1) * wholeBetween(1, reach, random);

const MOST_DRAWS = 60;

/** The answer among its neighbours: all different, none negative, in random order. */
export function makeChoices(answer: number, count: number, random: Random): number[] {
  const choices = new Set([answer]);
  const spread = Math.max(3, Math.round(answer * 0.3) + 2);
  for (let draw = 0; draw < MOST_DRAWS && choices.size < count; draw++) {
    const near = answer + signedStep(spread, random);
    choices.add(near < 0 ? answer + wholeBetween(1, 5, random) : near);
  }
  for (let next = answer + 1; choices.size < count; next++) choices.add(next);
  return shuffled([...choices], random);
}
