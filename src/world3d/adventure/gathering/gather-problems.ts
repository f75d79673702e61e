import { pickOne, type Random, wholeBetween } from '../../../shared/random';
import type { Fact } from './times-table-boxes';

export const MATH_OPS = ['count', 'add', 'subtract', 'multiply', 'divide'] as const;
export type MathOp = (typeof MATH_OPS)[number];

/** The sum is `a op b`; in a count, `a` things lie there and `b` is 0. */
export interface GatherProblem {
  op: MathOp;
  a: number;
  b: number;
  answer: number;
  /** What a right answer pays. It need not be the answer. */
  loot: number;
  /** The times-table fact that is asked. */
  fact?: Fact;
}

export function resolveOp(focus: string, mathTier: number, random: Random): MathOp {
  if (focus === 'mixed') return pickOne(MATH_OPS, random);
  return MATH_OPS.find(op => op === focus) ?? (mathTier >= 2 ? 'add' : 'count');
}

/** `held` is the loot that lies ready, 1 to 9: it is what gets counted or added. */
export function makeGatherProblem(
  op: MathOp,
  held: number,
  nextFact: () => Fact,
  random: Random,
): GatherProblem {
  if (op === 'multiply') {
    const fact = nextFact();
    const { a, b } = fact;
    return { op, a, b, answer: a * b, loot: wholeBetween(3, 5, random), fact };
  }
  if (op === 'divide') {
    const b = wholeBetween(2, 5, random);
    const answer = wholeBetween(2, 6, random);
    return { op, a: b * answer, b, answer, loot: answer };
  }
  if (op === 'subtract') {
    const a = wholeBetween(4, 12, random);
    const b = wholeBetween(1, a - 1, random);
    return { op, a, b, answer: a - b, loot: Math.min(6, Math.max(2, a - b)) };
  }
  if (op === 'add' && held >= 2) {
    const a = wholeBetween(1, held - 1, random);
    return { op, a, b: held - a, answer: held, loot: held };
  }
  return { op: 'count', a: held, b: 0, answer: held, loot: held };
}
