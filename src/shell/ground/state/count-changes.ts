import { sumsBeyond } from '../../../shared/copies/coins-and-answers';
import { countDeed, countLightDeed } from '../../../shared/copies/deeds';
import { lossIn } from '../../../shared/copies/fields';
import { state, tableMastery } from './player-state';

/** The record as it was when its changes were last counted. */
let counted = snapshotOf(JSON.stringify(state));

function snapshotOf(text: string) {
  const { money, answered, coins } = state;
  return { text, loss: lossIn(state), levels: levelsLearned(), money, answered, coins };
}

/** All that the record holds is counted. */
export function countFrom(text: string): void {
  counted = snapshotOf(text);
}

export const isCountedAs = (text: string | null): boolean => counted.text === text;

/** The map itself also changes when it is filled with facts that nobody has learned yet. */
function levelsLearned(): number {
  return Object.values(tableMastery).reduce((sum, level) => sum + (Number(level) || 0), 0);
}

/** Another tab or the store has told what was learned. */
export function countLevels(): void {
  counted.levels = levelsLearned();
}

/**
 * Notes in the record what has changed since it was stored, loaded or taken over. What the game
 * did by itself is no loss, but for coins that no tally explains.
 */
export function countChanges(isOwn = false): void {
  const coins = state.money - counted.money - sumsBeyond(state, counted).money;
  if (coins !== 0 || (!isOwn && lossIn(state) !== counted.loss)) countDeed(state, coins);
  else if (JSON.stringify(state) !== counted.text || levelsLearned() !== counted.levels)
    countLightDeed(state);
}
