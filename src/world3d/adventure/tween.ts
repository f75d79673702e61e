export const easeOut = (k: number): number => 1 - (1 - k) ** 3;

/** Calls `step` now and on each display frame with the share of `ms` gone by, lastly with 1. */
export function tween(ms: number, step: (k: number) => void, onDone?: () => void): void {
  const startMs = performance.now();
  const frame = () => {
    const k = Math.min(1, (performance.now() - startMs) / ms);
    step(k);
    if (k < 1) requestAnimationFrame(frame);
    else onDone?.();
  };
  frame();
}
