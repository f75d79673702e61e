const UNSAFE_KEYS = new Set(['__proto__', 'constructor', 'prototype']);

/** Copies the fields of `source` over `target`. Records come from outside, so keys that reach a prototype are skipped. */
export function layOver(target: object, source: object): void {
  for (const [key, value] of Object.entries(source)) {
    if (!UNSAFE_KEYS.has(key)) (target as Record<string, unknown>)[key] = value;
  }
}
