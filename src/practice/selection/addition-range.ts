/** Highest operands at the start and the end of a grade's ramp. */
const BANDS: Readonly<Record<string, readonly [start: number, end: number]>> = {
  K: [5, 16],
  '1': [10, 30],
  '2': [15, 65],
  '3': [20, 115],
};
const LATER_GRADES = [30, 220] as const;

/** Lowest and highest operand of addition and subtraction. `ramp` runs from 0 to 1 as the player gains practice. */
export function operandRange(grade: string, ramp: number): { low: number; high: number } {
  const [start, end] = BANDS[grade] ?? LATER_GRADES;
  const top = Math.round(start + (end - start) * ramp);
  const low = Math.max(1, Math.round(top * (0.3 + 0.3 * ramp)));
  return { low, high: low + Math.max(2, top - low) - 1 };
}
