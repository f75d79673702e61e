/*
 * Checks the arithmetic problems and the times-table memory that feeds them. Chance comes from
 * seeds or from a fixed function, so a failure can be repeated. One helper puts the nine facts
 * from 2×2 to 4×4 into the same box, and another gathers the facts that come up over 200 seeds, so
 * a test can prepare a state and then look at what is drawn from it.
 */
import { describe, expect, test } from 'vitest';
import { seededRandom } from '../../../shared/random';
import { MATH_OPS, makeGatherProblem, resolveOp } from './gather-problems';
import {
  freshTimesTables,
  markMult,
  multStats,
  nextMultFact,
  readTimesTables,
  type TimesTables,
} from './times-table-boxes';

/**
 * At box 1 this flow leaves the range alone, where a flow of 1 widens it.
 */
const STEADY = 0.75;

function tablesInBox(box: number): TimesTables {
  const tables = freshTimesTables();
  for (const a of [2, 3, 4]) for (const b of [2, 3, 4]) tables.m[`${a}×${b}`] = { b: box, m: 0 };
  return tables;
}

/**
 * Each draw gets its own copy, since drawing can raise the range in the tables it is given and
 * would sway the next draw.
 */
const drawn = (tables: TimesTables, flowRate: number) =>
  new Set(
    Array.from(
      { length: 200 },
      (_, seed) => nextMultFact(structuredClone(tables), flowRate, seededRandom(seed)).key,
    ),
  );

describe('gather problems', () => {
  const WORK = {
    count: (a: number) => a,
    add: (a: number, b: number) => a + b,
    subtract: (a: number, b: number) => a - b,
    multiply: (a: number, b: number) => a * b,
    divide: (a: number, b: number) => a / b,
  };

  test.each(MATH_OPS)('%s: the sum is true and its answer fits the keys', op => {
    // The widest range goes up to 12 × 12 = 144, so answers of three digits are open too.
    const tables = { ...freshTimesTables(), max: 12 };
    for (let seed = 0; seed < 2000; seed++) {
      const random = seededRandom(seed);
      const held = 1 + (seed % 9);
      const problem = makeGatherProblem(
        op,
        held,
        () => nextMultFact(tables, STEADY, random),
        random,
      );
      const singleTap = op === 'count' || op === 'add';
      // Looked up by the problem's own op: a single thing cannot be split in two, so with 1 held
      // an add comes back as a count of 1 and 0.
      expect(problem.answer).toBe(WORK[problem.op](problem.a, problem.b));
      // The nine keys have no 0 and take one digit; the other pad takes up to three.
      expect(String(problem.answer)).toMatch(singleTap ? /^[1-9]$/ : /^[1-9]\d{0,2}$/);
      if (problem.op === 'add') expect(Math.min(problem.a, problem.b)).toBeGreaterThan(0);
      // The other operations pay 2 to 6 whatever the answer: 12 − 1 = 11 still pays 6.
      if (singleTap) expect(problem.loot).toBe(held);
      else expect([2, 3, 4, 5, 6]).toContain(problem.loot);
    }
  });

  test('a mixed focus draws every operation; an unknown one follows the story', () => {
    const random = seededRandom(1);
    const mixed = new Set(Array.from({ length: 100 }, () => resolveOp('mixed', 1, random)));
    expect(mixed).toEqual(new Set(MATH_OPS));
    expect([1, 2].map(tier => resolveOp('fractions', tier, random))).toEqual(['count', 'add']);
  });
});

describe('times-table boxes', () => {
  test('a missed fact is queued once, served first, and leaves the queue when answered', () => {
    const tables = tablesInBox(3);
    markMult(tables, '3×4', false);
    markMult(tables, '3×4', false);
    // Of the nine facts in box 3 one was missed, which leaves 8. The total is 11 × 11, the pairs
    // from 2 to 12, and two misses of one fact make one entry to review.
    expect(multStats(tables)).toEqual({ mastered: 8, total: 121, max: 4, toReview: 1 });
    expect(drawn(tables, STEADY)).toEqual(new Set(['3×4']));
    markMult(tables, '3×4', true);
    // The right answer empties the queue, but both misses stay on record and the fact stands in
    // box 1, not back in box 3.
    expect([tables.m['3×4'], tables.retry]).toEqual([{ b: 1, m: 2 }, []]);
  });

  test.each([
    [1, STEADY, 4],
    [0, 1, 4],
    [1, 1, 5],
    [2, STEADY, 5],
    [2, 1, 6],
  ])('with all facts in box %i and a flow of %f the range grows to %i', (box, flowRate, max) => {
    const tables = tablesInBox(box);
    // A random value just under 1 lands at the far end of the choice. That is 4×4 even where the
    // range grows, so the new facts do not show in this draw.
    const fact = nextMultFact(tables, flowRate, () => 0.999);
    expect([fact.key, tables.max]).toEqual(['4×4', max]);
  });

  test('a child who struggles gets the smaller half of the products', () => {
    // Up to 4×4 the products are 4, 6, 6, 8, 8, 9, 12, 12 and 16; the five smallest are left.
    expect(drawn(freshTimesTables(), 0.2)).toEqual(new Set(['2×2', '2×3', '3×2', '2×4', '4×2']));
  });

  test('a damaged record keeps what is sound', () => {
    // It cannot even be made a number.
    const ODD = { toString: 1 };
    const saved = {
      m: { '3×4': { b: 9, m: 2 }, '2×2': 'x', 'a×b': { b: 1, m: 0 }, '5×5': { b: ODD, m: ODD } },
      max: 5000,
      retry: ['6×7', 7, '99×99', '6×7'],
    };
    // Box 9 is cut to 4 and the range to 12, unreadable numbers become 0, and entries that are no
    // fact, lie out of range or repeat are dropped.
    expect(readTimesTables(saved)).toEqual({
      m: { '3×4': { b: 4, m: 2 }, '5×5': { b: 0, m: 0 } },
      max: 12,
      retry: ['6×7'],
    });
    for (const max of [0, ODD]) expect(readTimesTables({ max })).toEqual(freshTimesTables());
  });
});
