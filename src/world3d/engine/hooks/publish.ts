/**
 * Puts names on the window for testers and tools; the game itself imports what it needs.
 * A getter stays a getter, so `get __firCount() { … }` is always current.
 */
export function publish(hooks: object): void {
  Object.defineProperties(window, Object.getOwnPropertyDescriptors(hooks));
}

/** Hooks answer numbers to a stated count of decimals. */
export const toDecimals = (value: number, decimals: number): number =>
  Number(value.toFixed(decimals));
