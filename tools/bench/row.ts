/** One line of the table that `npm run bench` prints. */
export interface BenchRow {
  name: string;
  value: string;
  aim?: string;
}

export const middleOf = (numbers: number[]): number =>
  [...numbers].sort((a, b) => a - b)[Math.floor(numbers.length / 2)] ?? Number.NaN;
