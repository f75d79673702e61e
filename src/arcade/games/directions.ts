export type Direction = 'left' | 'right' | 'up' | 'down';

/** One cell further; y grows downward. */
export const STEPS = {
  left: { x: -1, y: 0 },
  right: { x: 1, y: 0 },
  up: { x: 0, y: -1 },
  down: { x: 0, y: 1 },
} as const satisfies Record<Direction, { x: number; y: number }>;

/** The way a finger went; nothing where it stayed within `leastPx`. A tie counts as up or down. */
export function swipeDirection(dx: number, dy: number, leastPx: number): Direction | undefined {
  if (Math.abs(dx) < leastPx && Math.abs(dy) < leastPx) return undefined;
  if (Math.abs(dx) > Math.abs(dy)) return dx > 0 ? 'right' : 'left';
  return dy > 0 ? 'down' : 'up';
}
