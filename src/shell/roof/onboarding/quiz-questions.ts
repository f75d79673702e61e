/**
 * Holds the questions of the placement quiz and turns the number of right answers into a grade.
 * The length of the list sets how long a run is and what a full score means, so the thresholds
 * below have to be weighed again when a question is added or removed.
 */
export const QUIZ_QUESTIONS = [
  { text: '3 + 4', answer: 7 },
  { text: '8 + 7', answer: 15 },
  { text: '15 − 8', answer: 7 },
  { text: '23 + 19', answer: 42 },
  { text: '6 × 7', answer: 42 },
  { text: '9 × 8', answer: 72 },
  { text: '½ of 24', answer: 12 },
  { text: '20% of 80', answer: 16 },
  { text: '3x+5=17 → x', answer: 4 },
  { text: '√64', answer: 8 },
  { text: '2³', answer: 8 },
] as const;

/** Best score first: the first row reached gives the grade. */
export const QUIZ_GRADE_MAP = [
  { atLeast: 10, grade: '11' },
  { atLeast: 8, grade: '9' },
  { atLeast: 7, grade: '7' },
  { atLeast: 5, grade: '6' },
  { atLeast: 4, grade: '4' },
  { atLeast: 3, grade: '3' },
  { atLeast: 2, grade: '2' },
  { atLeast: 1, grade: '1' },
  { atLeast: 0, grade: 'K' },
] as const;

/**
 * A score of 6 fails the rows for 10, 8 and 7 and stops at 5, which gives grade 6. The row for 0
 * catches the rest, so the fallback serves only a score that is negative or NaN.
 */
export const suggestedGrade = (score: number): string =>
  QUIZ_GRADE_MAP.find(row => score >= row.atLeast)?.grade ?? 'K';
