import { tableMastery } from '../../shell/ground/state/player-state';

/** From here on a fact counts as mastered; only flashcards take it further. */
export const MASTERED = 5;

/** The level of a fact, 0 for one that was never answered right. */
export function getMastery(key: string): number {
  const level = tableMastery[key];
  return Number.isFinite(level) ? (level as number) : 0;
}

/** A right answer: one level up, as far as play can take a fact. Answers the new level. */
export function raiseMastery(key: string): number {
  const level = getMastery(key);
  const raised = level < MASTERED ? level + 1 : level;
  tableMastery[key] = raised;
  return raised;
}

/** Makes sure that every fact of the times tables has a level. */
export function initTableMastery(): void {
  for (let a = 1; a <= 12; a++) {
    for (let b = 1; b <= 12; b++) tableMastery[`${a}x${b}`] = getMastery(`${a}x${b}`);
  }
}
