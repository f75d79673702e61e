import { pickOne, type Random, wholeBetween } from '../../../shared/random';

export type Fraction = [numerator: number, denominator: number];
export type SumMode = 'add' | 'subrev' | 'decimal';

export type RegionProblem =
  | { mode: SumMode; a: number; b: number; sector: number; compensation?: true }
  | { mode: 'fraction'; f: [Fraction, Fraction]; sector: number };

const DENOMINATORS = [2, 3, 4, 5, 6, 8];

function drawFraction(random: Random): Fraction {
  const denominator = pickOne(DENOMINATORS, random);
  return [wholeBetween(1, denominator - 1, random), denominator];
}

/** Two proper fractions that never have the same value. */
function drawFractions(random: Random): [Fraction, Fraction] {
  const [x1, d1] = drawFraction(random);
  let [x2, d2] = drawFraction(random);
  // One half has no neighbour among the halves, so it gives way to another fraction.
  if (d2 === 2 && x1 * 2 === d1) {
    d2 = pickOne(DENOMINATORS.slice(1), random);
    x2 = wholeBetween(1, d2 - 1, random);
  }
  if (x1 * d2 === x2 * d1) x2 += x2 < d2 - 1 ? 1 : -1;
  return [
    [x1, d1],
    [x2, d2],
  ];
}

/** Region 3 asks fractions and decimals by turns; `fractionTurn` says whose turn it is. */
export function drawRegionProblem(
  sector: number,
  fractionTurn: boolean,
  random: Random,
): RegionProblem {
  const pair = (draw: () => number) => ({ a: draw(), b: draw(), sector });
  if (sector <= 1) return { mode: 'add', ...pair(() => wholeBetween(10, 98, random)) };
  if (sector === 2) return { mode: 'subrev', ...pair(() => wholeBetween(10, 49, random)) };
  if (sector === 3 && fractionTurn) return { mode: 'fraction', f: drawFractions(random), sector };
  if (sector === 3) return { mode: 'decimal', ...pair(() => wholeBetween(10, 98, random) / 100) };
  const nearTen = () => 10 * wholeBetween(1, 8, random) + wholeBetween(7, 9, random);
  return { mode: 'add', ...pair(nearTen), compensation: true };
}
