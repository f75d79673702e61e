/*
 * Chooses the factors by grade: a fixed list from the curriculum wins, grades from 5 up get them
 * all, and the rest follow their phase.
 */
import { GRADE_CURRICULUM, type GradeId, gradeNumber } from '../../shell/ground/standing/grades';
import { state } from '../../shell/ground/state/player-state';
import { MULT_PHASES } from './multiplication-phases';

const ALL_FACTORS = [2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12] as const;

/** The factors that this player's times-table facts are made of. */
export function getActiveFactors(): readonly number[] {
  const grade = state.grade || '4';
  const fixed = GRADE_CURRICULUM[grade as GradeId]?.minFactors;
  if (fixed) return fixed;
  if (gradeNumber(grade) >= 5) return ALL_FACTORS;
  // An index beyond the table gets the last phase.
  return (MULT_PHASES[state.currentPhase] ?? MULT_PHASES[MULT_PHASES.length - 1]).factors;
}
