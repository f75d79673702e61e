import { RANKS } from '../../shell/ground/standing/ranks';

export interface NextRank {
  name: string;
  /** Right answers still missing. */
  need: number;
  /** Way from the present rank to the next one, in per cent. */
  percent: number;
}

/** Nothing at the top of the ladder. */
export function nextRank(correct: number): NextRank | undefined {
  const next = RANKS.find(rank => rank.min > correct);
  if (!next) return undefined;
  const from = RANKS[RANKS.indexOf(next) - 1]?.min ?? 0;
  const percent = Math.round(((correct - from) / (next.min - from)) * 100);
  return { name: next.name, need: next.min - correct, percent };
}
