import { $ } from '../../../shared/element';
import { wholeBetween } from '../../../shared/random';
import { run } from '../state/run-variables';
import { COMPLIMENTS, ENCOURAGEMENTS, type PraisePool } from './praise-lines';

/** The pool by the length of the run; the first row reached counts. */
const POOL_BY_STREAK: readonly { from: number; pool: PraisePool }[] = [
  { from: 10, pool: 's10' },
  { from: 7, pool: 's7' },
  { from: 5, pool: 's5' },
  { from: 3, pool: 's3' },
];

const REMEMBERED = 4;

/** What each pool said last, oldest first. */
export const _recentCompliments: Partial<Record<PraisePool, string[]>> = {};

/** Round streaks always earn a word, other answers now and then, so praise keeps its worth. */
export const _shouldPraise = (streak: number): boolean =>
  streak === 5 || (streak >= 10 && streak % 10 === 0) || Math.random() < 0.16;

/** A line that the last few compliments did not use. */
export function getCompliment(streak: number, isMastery = false): string {
  const pool = isMastery
    ? 'master'
    : (POOL_BY_STREAK.find(row => streak >= row.from)?.pool ?? 'base');
  const lines = COMPLIMENTS[pool];
  const said = (_recentCompliments[pool] ??= []);
  const fresh = lines.filter(line => !said.includes(line));
  const line = fresh[wholeBetween(0, fresh.length - 1, Math.random)] as string;
  said.push(line);
  if (said.length > Math.min(REMEMBERED, lines.length - 1)) said.shift();
  return line;
}

/** Lays a line over the game for a moment. */
export function showCompliment(text: string): void {
  const line = $('compliment');
  if (!line) return;
  run.lastCompliment = text;
  line.textContent = text;
  line.classList.add('show');
  setTimeout(() => line.classList.remove('show'), 1100);
}

/** A kind word after a miss, never the same twice running. */
export function showEncouragement(): void {
  const count = ENCOURAGEMENTS.length;
  run._lastEncouragement =
    (run._lastEncouragement + wholeBetween(1, count - 1, Math.random)) % count;
  showCompliment(ENCOURAGEMENTS[run._lastEncouragement] as string);
}
