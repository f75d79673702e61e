import type { Random } from '../../../shared/random';
import { makeChoices } from '../problems';

export const LIVES = 3;

const FRAME_MS = 1000 / 60;
/** A tile whose top is this near the foot of the field has begun to leave it. */
const LANDING_PX = 58;

export interface Tile {
  value: number;
  left: number;
  /** Pixels from the top of the field; negative above it. */
  top: number;
}

export interface Blast {
  score: number;
  lives: number;
  level: number;
  combo: number;
}

export const newBlast = (): Blast => ({ score: 0, lives: LIVES, level: 0, combo: 0 });

/** Each tile has a column of its own and enters at its own moment. */
export function dealTiles(answer: number, easy: boolean, widthPx: number, random: Random): Tile[] {
  const choices = makeChoices(answer, easy ? 3 : 4, random);
  const slot = widthPx / choices.length;
  return choices.map((value, column) => {
    const left = slot * column + slot / 2 - 40 + (random() * 12 - 6);
    return {
      value,
      left: Math.round(Math.max(4, Math.min(widthPx - 84, left))),
      top: -70 - random() * 120,
    };
  });
}

/** Pixels that tiles fall in this time, the same on every display. */
export function fallDistance(level: number, easy: boolean, passedMs: number): number {
  const step = easy ? 0.7 + Math.min(0.03 * level, 1) : 0.95 + Math.min(0.05 * level, 1.8);
  return (step * passedMs) / FRAME_MS;
}

export const hasLanded = (tile: Tile, heightPx: number): boolean =>
  tile.top >= heightPx - LANDING_PX;

/** Answers the points gained. */
export function countHit(game: Blast): number {
  game.combo++;
  game.level++;
  const gain = 10 + 2 * game.combo;
  game.score += gain;
  return gain;
}

export function loseLife(game: Blast): void {
  game.combo = 0;
  game.lives--;
}

/** The call-out that a run of right taps earns, if any. */
export function comboFlair(combo: number, accent: string): [text: string, colour: string] | null {
  if (combo === 3) return ['NICE! ×3', accent];
  if (combo === 5) return ['GREAT! ×5', '#ffd45a'];
  if (combo === 8) return ['ON FIRE! ×8', '#ff7a3a'];
  return combo >= 12 && combo % 4 === 0 ? [`UNSTOPPABLE ×${combo}`, '#ff5a7a'] : null;
}
