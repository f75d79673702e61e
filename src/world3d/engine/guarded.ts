const reported = new Set<string>();

/** Reports the first failure under each tag, so that a step that fails every frame is told once. */
export function reportOnce(tag: string, error: unknown): void {
  if (reported.has(tag)) return;
  reported.add(tag);
  console.warn(tag, error);
}

/** Runs a step whose failure must not end the steps after it. */
export function guarded<T>(tag: string, step: () => T): T | undefined {
  try {
    return step();
  } catch (error) {
    reportOnce(tag, error);
    return undefined;
  }
}

export const messageOf = (error: unknown): string =>
  error instanceof Error ? error.message : String(error);
