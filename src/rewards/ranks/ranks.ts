/**
 * Gives the shape of a rank and two getters that build a new object on each call.
 */
export interface Rank {
  name: string;
  min: number;
  color: string;
  icon: string;
}

export function getRank(): Rank {
  // stub
  return { name: '', min: 0, color: '', icon: '' };
}
export function getRankFor(totalCorrect: number): Rank {
  // stub
  return { name: '', min: totalCorrect, color: '', icon: '' };
}
