/** When a main script was built, in ms. The build writes it in; 0 where it is missing. */
export const buildTimeOf = (script: string): number =>
  Number(/WEB_BUILT_AT=(\d+)/.exec(script)?.[1] ?? 0);

/** Below 0 when `a` is older, above 0 when it is newer. Parts compare as numbers, a missing part counts as 0. */
export function compareVersions(a: string, b: string): number {
  const left = a.split('.').map(part => Number.parseInt(part, 10) || 0);
  const right = b.split('.').map(part => Number.parseInt(part, 10) || 0);
  for (let i = 0; i < Math.max(left.length, right.length); i++) {
    const difference = (left[i] ?? 0) - (right[i] ?? 0);
    if (difference !== 0) return difference;
  }
  return 0;
}
