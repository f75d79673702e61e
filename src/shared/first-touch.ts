/** Acts after a while, or at the player's first touch if that is earlier, before any control hears of it. */
export function byFirstTouch(latestMs: number, action: () => void): void {
  const waiting = new AbortController();
  const act = () => {
    waiting.abort();
    clearTimeout(timer);
    action();
  };
  const timer = setTimeout(act, latestMs);
  for (const touch of ['pointerdown', 'keydown']) {
    addEventListener(touch, act, { capture: true, signal: waiting.signal });
  }
}
