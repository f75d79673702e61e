import type { Random } from '../../shared/random';

/** The problem on screen. Its `key` is stored in the mastery and review maps, so its form never changes. */
export interface ProblemRecord {
  /** Practice mode id that the answer is booked under. */
  topic: string;
  /** The fraction mode shows texts such as 3/8-2/8; some modes have no operands. */
  a: number | string | null;
  b: number | null;
  ans: number | string;
  /** A third number of the problem, such as the height of a box. */
  result?: number;
  /** Fact key, such as `7x6`; empty before the first problem. */
  key: string;
  /** Markup of the whole expression, without the answer blank. */
  display: string;
  /** The exact value is not whole and `ans` the nearest whole number, which the card has to say. */
  isRounded?: boolean;
  isGraphing?: boolean;
  choices?: (number | string)[];
  /** Shown and spoken after a graphing answer. */
  explainText?: string;
}

/** 0 easy, 1 normal, 2 hard. */
export type Difficulty = 0 | 1 | 2;

/** What a generator may know of the player. */
export interface ProblemRequest {
  difficulty: Difficulty;
  /** K is 0, Adult is 12. */
  grade: number;
  /** A table fact that this player should meet next. */
  drawFact: () => { a: number; b: number };
  /** Lowest and highest operand for addition and subtraction. */
  addRange: (mode: 'add' | 'subtract') => { low: number; high: number };
  random: Random;
}

/** Fills everything but the topic, which is the mode that was asked for. */
export type Generator = (request: ProblemRequest) => Omit<ProblemRecord, 'topic'>;
