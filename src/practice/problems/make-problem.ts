/*
 * Turns a mode name into a finished problem. Combined modes are first resolved to one of their
 * parts and unknown ones to multiplication, after which the matching generator runs with the
 * difficulty for that mode. The result gets its topic and may then be retold as a story. The
 * choices made here draw on the random source of the caller.
 */
import { pickOne } from '../../shared/random';
import type { ModeId } from '../curriculum/worlds';
import { makeAddition, makeSubtraction } from './generators/addition';
import { makeAlgebra } from './generators/algebra';
import { makeConversion } from './generators/conversions';
import { makeDecimal } from './generators/decimals';
import {
  makeDivisionStory,
  makeLongDivision,
  makeRemainder,
  makeSharing,
} from './generators/division-formats';
import { makeFinance } from './generators/finance';
import { makeFraction } from './generators/fractions';
import { makeAngles, makeArea, makePythagorean, makeVolume } from './generators/geometry';
import { makeGraphing } from './generators/graphing';
import { makeLogarithm, makeTrig } from './generators/logarithm-and-trig';
import { makeDivision, makeMultiplication } from './generators/multiplication';
import { makeOrderOfOperations } from './generators/order-of-operations';
import { makePercent, makeRatio } from './generators/percent-and-ratio';
import { makeNegatives, makePower, makeSquareRoot } from './generators/roots-and-powers';
import { makeScientificNotation } from './generators/scientific-notation';
import { makeStatistics } from './generators/statistics';
import type { Difficulty, Generator, ProblemRecord, ProblemRequest } from './problem-record';
import { _wrapWordProblem, isToldAsStory } from './word-problems';

/** Which generator makes the problems of a mode. */
export const GENERATORS: Readonly<Record<string, Generator>> = {
  add: makeAddition,
  subtract: makeSubtraction,
  multiply: makeMultiplication,
  divide: makeDivision,
  divide_share: makeSharing,
  divide_remainder: makeRemainder,
  divide_long: makeLongDivision,
  divide_word: makeDivisionStory,
  squareroot: makeSquareRoot,
  negatives: makeNegatives,
  exponent: makePower,
  order_of_operations: makeOrderOfOperations,
  fraction: makeFraction,
  decimal: makeDecimal,
  percent: makePercent,
  ratio: makeRatio,
  finance: makeFinance,
  statistics: makeStatistics,
  conversion: makeConversion,
  algebra: makeAlgebra,
  scientific_notation: makeScientificNotation,
  area: makeArea,
  angles: makeAngles,
  volume: makeVolume,
  pythagorean: makePythagorean,
  logarithm: makeLogarithm,
  trig: makeTrig,
  graphing: makeGraphing,
} satisfies Record<Exclude<ModeId, 'add_sub'>, Generator>;

/** Modes without problems of their own. */
const EITHER_OF: Readonly<Record<string, readonly string[]>> = {
  add_sub: ['add', 'subtract'],
  mixed: ['multiply', 'divide'],
};

/**
 * Difficulty is a function here because the mode is not settled until a combined one has been
 * resolved.
 */
export interface ProblemSource extends Omit<ProblemRequest, 'difficulty'> {
  difficultyOf: (mode: string) => Difficulty;
}

/** A random problem of a mode. A mode that nobody knows, as an old save may name one, gives multiplication. */
export function makeProblem(mode: string, source: ProblemSource): ProblemRecord {
  const { grade, random } = source;
  // Checking own properties keeps inherited names such as `constructor` from being taken for
  // modes.
  if (Object.hasOwn(EITHER_OF, mode)) {
    // Starting over with the part makes the topic `add` or `subtract`, not `add_sub`, so
    // difficulty and topic belong to the part. The parts have generators of their own, so this
    // goes one step deep.
    return makeProblem(pickOne(EITHER_OF[mode] as readonly string[], random), source);
  }
  // This must come after the combined modes, which have no generator and would otherwise all turn
  // into multiplication.
  if (!Object.hasOwn(GENERATORS, mode)) return makeProblem('multiply', source);

  const generate = GENERATORS[mode] as Generator;
  const difficulty = source.difficultyOf(mode);
  // The spread builds a new object, so the story step can overwrite its markup without touching
  // what the generator returned.
  const problem = { topic: mode, ...generate({ ...source, difficulty }) };
  // The story is decided after the numbers are drawn, and it leaves topic, key and answer as they
  // are.
  return isToldAsStory(mode, grade, random) ? _wrapWordProblem(problem, mode, random) : problem;
}
