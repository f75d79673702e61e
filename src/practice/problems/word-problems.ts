/*
 * Retells plain arithmetic problems as short stories. The templates are grouped by mode, and a
 * check on mode, grade and chance decides whether a problem gets one. The wrapper then picks a
 * template, fills in the operands and replaces the markup. It does not repeat the check on grade
 * and chance, so callers make that decision first.
 */
import { pickOne, type Random } from '../../shared/random';
import { equals } from './display-markup';
import type { ProblemRecord } from './problem-record';

/**
 * Stories around the plain problem a + b, a − b, a × b or a ÷ b. Table facts hold
 * ones, so multiplication and division put no counted noun after a number.
 */
export const WORD_TEMPLATES: Readonly<Record<string, readonly { t: string }[]>> = {
  add: [
    {
      t: 'The treasury holds {a} rubies and a merchant brings {b} more. How many rubies are there now?',
    },
    { t: '{a} knights wait at the gate and {b} more ride up. How many knights is that in all?' },
    { t: 'A farmer picks {a} apples before lunch and {b} after it. How many apples is that?' },
    { t: 'A wizard bottles {a} red potions and {b} blue ones. How many potions is that?' },
    {
      t: 'A dragon holds {a} coins in its left paw and {b} in its right. How many coins does it hold?',
    },
    { t: '{a} soldiers guard the wall and {b} guard the bridge. How many soldiers are on guard?' },
  ],
  subtract: [
    { t: 'The treasury holds {a} coins and pays out {b}. How many coins are left?' },
    {
      t: '{a} knights sit at dinner, then {b} go to bed. How many knights are still at the table?',
    },
    { t: 'A merchant has {a} rugs and sells {b}. How many rugs are left?' },
    {
      t: 'A farmer has {a} eggs, and chicks hatch from {b} of them. How many eggs are still whole?',
    },
    {
      t: 'A dragon guards {a} gems, but a wizard wins {b} of them. How many gems does the dragon keep?',
    },
  ],
  multiply: [
    { t: 'A dragon catches {b} fish every day. How many fish is that after day {a}?' },
    { t: 'The treasury gains {b} gold every month. How much gold is that after month {a}?' },
    { t: 'A knight pays {b} gold for each new shield. How much gold does an order of {a} cost?' },
    { t: 'A merchant sells rugs for {b} gold each. How much gold does a stack of {a} bring?' },
    { t: 'Soldiers march by in rows of {b}. How many soldiers is that after row {a}?' },
    { t: "A wizard's beard grows {b} cm a year. How many cm is that after year {a}?" },
  ],
  divide: [
    {
      t: 'The treasury pays {a} gold to a team of {b}, the same to each. How much gold does each one get?',
    },
    {
      t: 'A farmer shares {a} kg of hay equally among a herd of {b}. How many kg does each animal get?',
    },
    { t: 'A dragon splits {a} gold evenly among a band of {b}. How much gold does each one get?' },
    {
      t: 'A merchant sells rugs, and {a} gold buys a stack of {b}. How much gold does one rug cost?',
    },
    {
      t: 'A wizard shares {a} ml of potion evenly among a class of {b}. How many ml does each pupil get?',
    },
  ],
};

/** A quarter of the basic problems come as stories, up to grade 8. */
export const isToldAsStory = (mode: string, grade: number, random: Random): boolean =>
  Object.hasOwn(WORD_TEMPLATES, mode) && grade <= 8 && random() < 0.25;

/** Puts the problem into words, in place. Key and answer stay, so both forms count as one fact. */
export function _wrapWordProblem(
  problem: ProblemRecord,
  mode: string,
  random: Random = Math.random,
): ProblemRecord {
  // A mode without stories, such as `decimal`, finds nothing here, and its problem goes back
  // unchanged.
  const templates = WORD_TEMPLATES[mode];
  // The first operand may be a text such as 3/8-2/8, which fits no story. Turning it into a string
  // first lets numbers and null pass the same test.
  if (!templates || String(problem.a).includes('/')) return problem;
  const number = (n: ProblemRecord['a']) => `<span class="wp-num">${n}</span>`;
  // Replacing a plain string changes only its first occurrence, so a template may hold {a} and {b}
  // once each. Their order is free: for 3 × 7 the dragon catches 7 fish every day and the question
  // is about day 3.
  const story = pickOne(templates, random)
    .t.replace('{a}', number(problem.a))
    .replace('{b}', number(problem.b));
  // The old expression is dropped whole, while the equals sign still closes the markup as in the
  // plain form. Every template ends with a question mark, which lets `spokenProblem` leave out the
  // "equals" after it.
  problem.display = `<div class="word-prob-story">${story}</div>${equals()}`;
  // This is the object that was passed in, so anyone else holding it sees the story too.
  return problem;
}
