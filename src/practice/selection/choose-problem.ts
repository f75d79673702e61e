import { gradeNumber } from '../../shell/ground/standing/grades';
import { state } from '../../shell/ground/state/player-state';
import { getActiveFactors } from '../curriculum/active-factors';
import { makeProblem } from '../problems/make-problem';
import type { ProblemRecord } from '../problems/problem-record';
import { SRS } from '../scheduler/review-boxes';
import { getMastery } from '../skill/fact-mastery';
import { getTopicDifficulty, getTopicRamp } from '../skill/topic-results';
import { operandRange } from './addition-range';
import { pickFact, pickWeighted } from './weighted-fact';

const CANDIDATES = 8;

/** Keys of the last problems, oldest first; none of them comes again at once. */
export const _recentProblemKeys: string[] = [];
const REMEMBERED = 6;

export function _pushRecentKey(key: string): void {
  if (key) _recentProblemKeys.push(key);
  if (_recentProblemKeys.length > REMEMBERED) _recentProblemKeys.shift();
}

export const pickSmartMultiply = (random = Math.random) =>
  pickFact(getActiveFactors(), getMastery, random);

const playersRange = (topic: string) => operandRange(state.grade, getTopicRamp(topic));

/** The operands as other scripts read them: `max` counts the numbers from `min` on. */
export function getAddRange(_difficulty?: number, topic = 'add'): { min: number; max: number } {
  const { low, high } = playersRange(topic);
  return { min: low, max: high - low + 1 };
}

/**
 * A random problem that suits this player. Changes nothing, so ask as often as you like.
 * Callers name the world as well, but a mode poses the same problems everywhere.
 */
export function pickProblem(_world: string, mode: string, random = Math.random): ProblemRecord {
  return makeProblem(mode, {
    difficultyOf: getTopicDifficulty,
    grade: gradeNumber(state.grade),
    drawFact: () => pickSmartMultiply(random),
    addRange: playersRange,
    random,
  });
}

/** The next problem to show: of several, the one whose fact most needs another look. */
export function _pickProblemSRS(world: string, mode: string, random = Math.random): ProblemRecord {
  const candidates = Array.from({ length: CANDIDATES }, () => pickProblem(world, mode, random));
  const fresh = candidates.filter(({ key }) => !_recentProblemKeys.includes(key));
  // The first grades have so few facts that all of them can be recent.
  const eligible = fresh.length > 0 ? fresh : candidates;
  const chosen = pickWeighted(eligible, ({ key }) => SRS.weight(key), random);
  _pushRecentKey(chosen.key);
  return chosen;
}
