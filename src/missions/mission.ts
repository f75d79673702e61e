import type { Random } from '../shared/random';

export interface MissionProblem {
  story: string;
  /** Always a positive whole number. */
  answer: number;
  hint: string;
  explain: string;
}

/** Draws fresh numbers on every call. Levels count from 1, and only raise the upper bounds. */
export type MissionGenerator = (level: number, random: Random) => MissionProblem;

export interface Mission {
  id: string;
  title: string;
  topic: string;
  /** What the mission trains; saved counts of right answers are kept under this word. */
  mastery: 'mult' | 'fractions' | 'geometry' | 'divide' | 'add_sub';
  /** Why this is everyday mathematics. */
  context: string;
  resKey: 'food' | 'tools' | 'gold' | 'knowledge';
  boostPct: number;
  boostSecs: number;
  /** Experience for the villager who works the building. */
  vXp: number;
  /** Experience for the building. */
  bXp: number;
  /** A solved mission pays its answer, but no more than this. */
  cap: number;
  gen(level: number, random?: Random): MissionProblem;
}
