import type { ModeId, WorldId } from '../../../practice/curriculum/worlds';

export interface Grade {
  startWorld: WorldId;
  startMode: ModeId;
  /** A fixed set of factors for multiplication facts. */
  minFactors?: readonly number[];
  /** Multiplication problems may show rows of dots. */
  showArray: boolean;
  /** Worlds that need at most this many right answers are open from the start. */
  minCorrect: number;
  /** Every world and mode is open. */
  unlockAll?: boolean;
}

/** In the order in which the grades are offered; an object would list the numbers before K. */
export const GRADE_IDS = [
  'K',
  '1',
  '2',
  '3',
  '4',
  '5',
  '6',
  '7',
  '8',
  '9',
  '10',
  '11',
  '12',
  'Adult',
] as const;
export type GradeId = (typeof GRADE_IDS)[number];

export const GRADE_CURRICULUM: Readonly<Record<GradeId, Grade>> = {
  K: { startWorld: 'village', startMode: 'add', showArray: true, minCorrect: 0 },
  '1': { startWorld: 'village', startMode: 'add', showArray: true, minCorrect: 0 },
  '2': { startWorld: 'village', startMode: 'add_sub', showArray: true, minCorrect: 0 },
  '3': {
    startWorld: 'village',
    startMode: 'add_sub',
    minFactors: [1, 2, 3, 4, 5],
    showArray: true,
    minCorrect: 0,
  },
  '4': { startWorld: 'village', startMode: 'add_sub', showArray: false, minCorrect: 0 },
  '5': { startWorld: 'division', startMode: 'divide', showArray: false, minCorrect: 100 },
  '6': { startWorld: 'division', startMode: 'divide', showArray: false, minCorrect: 250 },
  '7': { startWorld: 'depths', startMode: 'algebra', showArray: false, minCorrect: 500 },
  '8': { startWorld: 'kingdom', startMode: 'area', showArray: false, minCorrect: 900 },
  '9': { startWorld: 'citadel', startMode: 'squareroot', showArray: false, minCorrect: 1400 },
  '10': { startWorld: 'citadel', startMode: 'negatives', showArray: false, minCorrect: 1600 },
  '11': { startWorld: 'cosmos', startMode: 'exponent', showArray: false, minCorrect: 2000 },
  '12': { startWorld: 'cosmos', startMode: 'logarithm', showArray: false, minCorrect: 2300 },
  Adult: {
    startWorld: 'plains',
    startMode: 'multiply',
    showArray: false,
    minCorrect: 0,
    unlockAll: true,
  },
};

/** The row of a grade, that of grade 4 for a grade without one. */
export const gradeRow = (grade: string): Grade =>
  GRADE_CURRICULUM[grade as GradeId] ?? GRADE_CURRICULUM['4'];

/** Grades as numbers: K ranks below 1, Adult counts as 12. */
export function gradeNumber(grade: string): number {
  if (grade === 'Adult') return 12;
  return Number.parseInt(grade, 10) || 0;
}
