import { noteGains, sumsBeyond } from '../../../shared/copies/coins-and-answers';
import { countDeed, countLightDeed } from '../../../shared/copies/deeds';
import { lossIn } from '../../../shared/copies/fields';
import { state, tableMastery } from './player-state';

/** The record as it was when its changes were last counted. */
let counted = snapshotOf(JSON.stringify(state));

function snapshotOf(text: string, loss = lossIn(state)) {
  const { money, kp, answered, coins } = state;
  return { text, loss, levels: levelsLearned(), money, kp, answered, coins };
}

/** All that the record holds is counted. `loss` is what `countChanges` has just answered. */
export function countFrom(text: string, loss?: string): void {
  counted = snapshotOf(text, loss);
}

/** The map itself also changes when it is filled with facts that nobody has learned yet. */
function levelsLearned(): number {
  return Object.values(tableMastery).reduce((sum, level) => sum + (Number(level) || 0), 0);
}

/** Another tab or the store has told what was learned. */
export function countLevels(): void {
  counted.levels = levelsLearned();
}

const isChanged = (): boolean =>
  state.money !== counted.money ||
  JSON.stringify(state) !== counted.text ||
  levelsLearned() !== counted.levels;

/**
 * Notes in the record what has changed since it was stored, loaded or taken over, and answers what
 * would be lost now. Coins that moved alone reach every copy. Those that moved with something that
 * stays with its copy, such as a price or a refund, stay there too. What else the game did by itself
 * is no loss.
 */
export function countChanges(isOwn = false): string {
  if (!isChanged()) return counted.loss;
  const loss = lossIn(state);
  const known = sumsBeyond(state, counted);
  const coins = state.money - counted.money - known.money;
  const isLoss = loss !== counted.loss;
  if (!isLoss) noteGains(state, coins, state.kp - counted.kp - known.kp);
  if (isLoss && (coins !== 0 || !isOwn)) countDeed(state, coins);
  else countLightDeed(state);
  return loss;
}
