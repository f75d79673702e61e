/**
 * The browser's store, made safe: it can be full, switched off or hold anything.
 * All views of the game share it, so its keys are never renamed.
 */
export function readStored(key: string): string | null {
  try {
    return localStorage.getItem(key);
  } catch {
    // Without a store every start is a first start.
    return null;
  }
}

/** Answers whether the text was stored. */
export function writeStored(key: string, value: string): boolean {
  try {
    localStorage.setItem(key, value);
    return true;
  } catch {
    return false;
  }
}

export function removeStored(key: string): void {
  try {
    localStorage.removeItem(key);
  } catch {
    // Nothing was stored then, either.
  }
}

/** The parsed record, or null for a missing, broken or foreign text. */
export function readRecord(key: string): Record<string, unknown> | null {
  const text = readStored(key);
  if (!text) return null;
  try {
    const value: unknown = JSON.parse(text);
    return isRecord(value) ? value : null;
  } catch {
    return null;
  }
}

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);
