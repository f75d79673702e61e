/** Runs one step of a longer road. A failure is logged, and the next step still runs. */
export function attempt(step: () => void, tag: string): void {
  try {
    step();
  } catch (error) {
    console.error(tag, error);
  }
}
