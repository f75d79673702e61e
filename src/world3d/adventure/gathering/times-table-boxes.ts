/** The times tables in five boxes: a right answer moves a fact up, a miss sends it to the first. */
import { pickOne, type Random } from '../../../shared/random';
import { countOf, fieldsOf, listOf } from '../../../shared/saved-values';
import { isRecord } from '../../../shared/stored';

export interface Fact {
  a: number;
  b: number;
  key: string;
}

/** Saved as it stands. */
export interface TimesTables {
  /** By fact key: its box and its misses. A fact without an entry is in box 0. */
  m: Record<string, { b: number; m: number }>;
  /** The largest factor in play. */
  max: number;
  /** Missed facts, to be served first. */
  retry: string[];
}

const FIRST_MAX = 4;
const LAST_MAX = 12;
const TOP_BOX = 4;
const MASTERED_BOX = 3;

export const freshTimesTables = (): TimesTables => ({ m: {}, max: FIRST_MAX, retry: [] });

/** The player's own; changed in place. */
export const timesTables = freshTimesTables();

const makeFact = (a: number, b: number): Fact => ({ a, b, key: `${a}×${b}` });

function factsUpTo(max: number): Fact[] {
  const facts: Fact[] = [];
  for (let a = 2; a <= max; a++) for (let b = 2; b <= max; b++) facts.push(makeFact(a, b));
  return facts;
}

const factOf = (key: unknown) => factsUpTo(LAST_MAX).find(fact => fact.key === key);
const boxOf = (tables: TimesTables, fact: Fact) => tables.m[fact.key]?.b ?? 0;

/** `flowRate` is the share of right answers lately. A wider range counts from the next draw on. */
export function nextMultFact(tables: TimesTables, flowRate: number, random: Random): Fact {
  const missed = factOf(tables.retry.shift());
  if (missed) return missed;

  const facts = factsUpTo(tables.max);
  const lowestBox = Math.min(...facts.map(fact => boxOf(tables, fact)));
  let pool = facts.filter(fact => boxOf(tables, fact) === lowestBox);
  if (lowestBox >= 2) tables.max++;
  if (flowRate < 0.6 && pool.length > 2) {
    pool = pool.sort((x, y) => x.a * x.b - y.a * y.b).slice(0, Math.ceil(pool.length / 2));
  } else if (flowRate > 0.9 && lowestBox >= 1) tables.max++;
  tables.max = Math.min(tables.max, LAST_MAX);
  return pickOne(pool, random);
}

export function markMult(tables: TimesTables, key: string, correct: boolean): void {
  const { b, m } = tables.m[key] ?? { b: 0, m: 0 };
  tables.m[key] = correct ? { b: Math.min(TOP_BOX, b + 1), m } : { b: 0, m: m + 1 };
  if (correct) tables.retry = tables.retry.filter(waiting => waiting !== key);
  else if (!tables.retry.includes(key)) tables.retry.push(key);
}

export function multStats(tables: TimesTables) {
  const facts = factsUpTo(LAST_MAX);
  return {
    mastered: facts.filter(fact => boxOf(tables, fact) >= MASTERED_BOX).length,
    total: facts.length,
    max: tables.max,
    toReview: tables.retry.length,
  };
}

/** What is sound in a saved record; anything else starts afresh. */
export function readTimesTables(saved: unknown): TimesTables {
  const { m, max, retry } = fieldsOf(saved);
  const tables = freshTimesTables();
  tables.max = countOf(max, FIRST_MAX, LAST_MAX);
  for (const { key } of factsUpTo(LAST_MAX)) {
    const entry = fieldsOf(m)[key];
    if (!isRecord(entry)) continue;
    tables.m[key] = { b: countOf(entry.b, 0, TOP_BOX), m: countOf(entry.m) };
  }
  tables.retry = [...new Set(listOf(retry).filter(factOf) as string[])];
  return tables;
}
