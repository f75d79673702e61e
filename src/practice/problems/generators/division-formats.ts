/*
 * Makes division problems in four formats: plain sharing, remainder, long division and story. Each
 * format has a table of ranges by difficulty, from which drawDivision takes a divisor and a
 * quotient. The dividend is then built by multiplying back, so no draw has to be rejected for not
 * dividing evenly. The key prefix keeps the formats apart even when their numbers agree.
 */
import { pickOne, type Random, wholeBetween } from '../../../shared/random';
import { question, sum } from '../display-markup';
import type { Difficulty, Generator } from '../problem-record';

/**
 * Both ends can be drawn. The pair is spread straight into wholeBetween, so low must come first.
 */
type Range = readonly [low: number, high: number];

/** The numbers of a format on easy, normal and hard. */
type Ranges = Readonly<Record<Difficulty, { divisor: Range; quotient: Range }>>;

const SHARING: Ranges = {
  0: { divisor: [2, 5], quotient: [2, 7] },
  1: { divisor: [2, 6], quotient: [2, 10] },
  2: { divisor: [2, 9], quotient: [2, 13] },
};
/**
 * Divisors start at 3, because dividing by 2 could leave no remainder but 1.
 */
const REMAINDERS: Ranges = {
  0: { divisor: [3, 6], quotient: [2, 8] },
  1: { divisor: [3, 8], quotient: [2, 8] },
  2: { divisor: [3, 10], quotient: [2, 11] },
};
const LONG_DIVISION: Ranges = {
  0: { divisor: [3, 9], quotient: [12, 36] },
  1: { divisor: [3, 9], quotient: [22, 61] },
  2: { divisor: [3, 9], quotient: [40, 99] },
};
const STORIES: Ranges = {
  0: { divisor: [2, 5], quotient: [2, 7] },
  1: { divisor: [2, 7], quotient: [2, 10] },
  2: { divisor: [2, 9], quotient: [2, 13] },
};

/**
 * Each placeholder may stand only once in a text, since replace with a string changes just the
 * first match.
 */
const STORY_TEXTS = [
  '{a} cookies shared equally by {b} friends — how many each?',
  '{a} students sit in {b} equal rows — how many per row?',
  '{a} stickers split into {b} equal packs — how many per pack?',
  '{a} coins divided evenly among {b} chests — how many per chest?',
  'A {a}-page book read over {b} equal days — how many pages a day?',
] as const;

/** Eight, eleven, eighteen and the eighties begin with a vowel. */
const withArticle = (story: string) => story.replace(/^A (?=(8\d?|11|18)-)/, 'An ');

/**
 * The divisor is drawn before the quotient; swapping them would change what a seeded random
 * produces.
 */
function drawDivision(ranges: Ranges, difficulty: Difficulty, random: Random) {
  const { divisor, quotient } = ranges[difficulty];
  return { b: wholeBetween(...divisor, random), quotient: wholeBetween(...quotient, random) };
}

export const makeSharing: Generator = ({ difficulty, random }) => {
  const { b, quotient } = drawDivision(SHARING, difficulty, random);
  const a = b * quotient;
  return { a, b, ans: quotient, key: `dvs${a}x${b}`, display: sum(a, '÷', b) };
};

/** Asks for what is left over. */
export const makeRemainder: Generator = ({ difficulty, random }) => {
  const { b, quotient } = drawDivision(REMAINDERS, difficulty, random);
  // From 1 to b - 1, so something is left over and the quotient stays as drawn: b = 5, quotient 4
  // and remainder 3 give 23 ÷ 5.
  const ans = wholeBetween(1, b - 1, random);
  const a = b * quotient + ans;
  const caption = '<small class="prob-caption">HOW MANY LEFT OVER?</small>';
  return { a, b, ans, key: `dvr${a}x${b}`, display: sum(a, '÷', b) + caption };
};

export const makeLongDivision: Generator = ({ difficulty, random }) => {
  const { b, quotient } = drawDivision(LONG_DIVISION, difficulty, random);
  const a = b * quotient;
  return { a, b, ans: quotient, key: `dvl${a}x${b}`, display: sum(a, '÷', b) };
};

export const makeDivisionStory: Generator = ({ difficulty, random }) => {
  const { b, quotient } = drawDivision(STORIES, difficulty, random);
  const a = b * quotient;
  const story = pickOne(STORY_TEXTS, random).replace('{a}', `${a}`).replace('{b}', `${b}`);
  // The article can be corrected only after the numbers are filled in, as the pattern looks for
  // digits: "A 18-page" becomes "An 18-page".
  return { a, b, ans: quotient, key: `dvw${a}x${b}`, display: question(withArticle(story)) };
};
