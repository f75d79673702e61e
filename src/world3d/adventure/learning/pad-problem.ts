/*
 * Holds the rules of the strike pad without touching the page or any state. A problem is built
 * first, with its answer and its quick way worked out. The other functions then read that problem
 * to accept keys, judge the typed text, set the reward and word the title, hint and teaching
 * steps. Each result follows from the arguments alone.
 */
import type { Fraction, SumMode } from './region-problems';

export type Side = 'L' | 'R';

export interface SumProblem {
  mode: SumMode;
  a: number;
  b: number;
  sum: number;
  /** What must be typed: the sum, or in `subrev` the missing addend. */
  target: number;
  /** An operand lies just under a ten, so rounding up is the quick way. */
  blitz: boolean;
  /**
   * Changes only the title and the hint, not the target or the reward.
   */
  compensation: boolean;
}

export interface FractionProblem {
  mode: 'fraction';
  f: [Fraction, Fraction];
  greater: Side;
}

export type Place = 'hundreds' | 'tens' | 'ones' | 'whole' | 'point' | 'tenths' | 'hundredths';

export interface TeachingStep {
  afterMs: number;
  places: Place[];
  line: string;
}

const MOST_DIGITS = 4;
const BLITZ_SECONDS = 8;
const INSIGHT_SECONDS = 2.2;
/** Avatar points for a problem whose numbers say nothing of how hard it is. */
export const FLAT_POINTS = 6;

export const PADS = {
  num: [...'123456789⌫0✓'],
  dec: [...'123456789.0⌫✓'],
};

export function makeSumProblem(
  mode: SumMode,
  a: number,
  b: number,
  compensation = false,
): SumProblem {
  // Rounded to hundredths, because 0.1 + 0.2 would otherwise give 0.30000000000000004.
  const sum = Math.round((a + b) * 100) / 100;
  // For 38 + 25 the 8 is enough. Decimals never count, whatever their last digit.
  const blitz = mode !== 'decimal' && (a % 10 >= 7 || b % 10 >= 7);
  // With a = 23 and b = 14 in `subrev`, the sum 37 is shown and 14 must be typed.
  return { mode, a, b, sum, target: mode === 'subrev' ? b : sum, blitz, compensation };
}

export function makeFractionProblem(f: [Fraction, Fraction]): FractionProblem {
  const [[x1, d1], [x2, d2]] = f;
  // Cross-multiplied to stay in whole numbers: for 1/2 and 2/3, 3 is not above 4, so the right one
  // is greater. Equal fractions would also give the right, so callers must pass unequal ones.
  return { mode: 'fraction', f, greater: x1 * d2 > x2 * d1 ? 'L' : 'R' };
}

/** The typed text after one more key. */
export function typeKey(typed: string, key: string, mode: SumMode): string {
  if (key === '⌫') return typed.slice(0, -1);
  // One point at most, and only after a digit.
  if (key === '.') return mode === 'decimal' && /^\d+$/.test(typed) ? `${typed}.` : typed;
  // The point does not count towards the four digits, so 12.34 is full.
  return /^\d$/.test(key) && typed.replace('.', '').length < MOST_DIGITS ? typed + key : typed;
}

/**
 * Empty text is ruled out first because `Number('')` is 0. The tolerance absorbs rounding noise in
 * decimals.
 */
export const isRight = (problem: SumProblem, typed: string): boolean =>
  typed !== '' && Math.abs(Number(typed) - problem.target) < 0.0005;

export function rewardFor({ mode, sum, blitz }: SumProblem, seconds: number) {
  const blitzWin = blitz && seconds < BLITZ_SECONDS;
  const score = sum * (blitzWin ? 2 : 1);
  // A sum of 63 brings 11 points, or 21 when the blitz doubles the score to 126. Small sums still
  // bring 2.
  const points = mode === 'decimal' ? FLAT_POINTS : Math.max(2, Math.round(score / 6));
  return { blitzWin, score, points, insight: blitz && seconds <= INSIGHT_SECONDS };
}

/** The signs of a number as the card writes it, each with its place. */
export function placesOf(value: number, mode: SumMode): [sign: string, place: Place][] {
  const fromTheRight: Place[] =
    mode === 'decimal' ? ['hundredths', 'tenths', 'point', 'whole'] : ['ones', 'tens', 'hundreds'];
  const signs = [...value.toFixed(mode === 'decimal' ? 2 : 0)];
  // Counts places from the right end and stops at the last name, so both digits before the point
  // in 10.25 are `whole`.
  return signs.map((sign, at) => [
    sign,
    fromTheRight[Math.min(signs.length - 1 - at, fromTheRight.length - 1)]!,
  ]);
}

export function titleOf(problem: SumProblem | FractionProblem): string {
  if (problem.mode === 'fraction') return 'Which fraction is greater?';
  if (problem.mode === 'decimal') return 'Decimal addition — tenths, then hundredths';
  if (problem.mode === 'subrev') return 'Subtraction is reverse addition';
  return problem.compensation
    ? 'Compensation — round up, then take it back'
    : 'Left to Right — biggest place first';
}

export function hintOf({ mode, a, b, compensation, blitz }: SumProblem): string {
  if (compensation)
    return '⚡ Compensation: round each up to the next ten, then take the extra back';
  // Who looks for the missing addend has nothing to take back.
  if (!blitz || mode !== 'add') return '';
  // For 38 + 25 this gives 40. If `a` does not end in 7 or more, `b` must, since the blitz is on.
  const ten = 10 * Math.ceil((a % 10 >= 7 ? a : b) / 10);
  return `⚡ Estimation Blitz: round up to ${ten}, subtract the rest`;
}

export function teachingSteps({ mode, a, b, sum }: SumProblem): [TeachingStep, TeachingStep] {
  if (mode === 'decimal') {
    return [
      { afterMs: 180, places: ['tenths'], line: 'Add the tenths column first' },
      { afterMs: 630, places: ['hundredths'], line: '…then the hundredths' },
    ];
  }
  const [onesA, onesB] = [a % 10, b % 10];
  // For 47 + 38 this is 85 - 7 - 8 = 70, so the lines read 40 + 30 = 70, then 70 + 7 = 77 and + 8
  // = 85.
  const tens = sum - onesA - onesB;
  const [first, second] =
    mode === 'subrev'
      ? [`Think: ${a} + ? = ${sum}`, `${sum} − ${a} = ?   (count up from ${a})`]
      : [
          `${a - onesA} + ${b - onesB} = ${tens}`,
          `${tens} + ${onesA} = ${tens + onesA}  →  + ${onesB} = ${sum}`,
        ];
  return [
    { afterMs: 180, places: ['tens', 'hundreds'], line: first },
    { afterMs: 580, places: ['ones'], line: second },
  ];
}
