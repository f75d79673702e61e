/** The problem on screen. Its `key` is stored in the mastery and review maps, so its form never changes. */
export interface ProblemRecord {
  /** Practice mode id that the answer is booked under. */
  topic: string;
  a: number;
  b: number;
  ans: number;
  /** Fact key, such as `7x6`; empty before the first problem. */
  key: string;
  /** Markup of the whole expression, without the answer blank. */
  display: string;
  result?: number;
  isGraphing?: boolean;
  choices?: string[];
  explainText?: string;
}
