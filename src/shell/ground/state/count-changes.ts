import { countAnswers, countDeed, countOwnChange } from '../../../shared/deeds';
import { answersBeyond } from '../../../shared/right-answers';
import { state, tableMastery } from './player-state';

/** The record as it was when its deeds were last counted. */
let counted = { text: '', money: 0, levels: 0, answered: state.answered };

/** All that the record holds is counted, but for coins that came since it had `money`. */
export function countFrom(text: string, money = state.money): void {
  counted = { text, money, levels: levelsLearned(), answered: state.answered };
}

export const isCountedAs = (text: string | null): boolean => counted.text === text;

/** The map itself also changes when it is filled with facts that nobody has learned yet. */
const levelsLearned = () =>
  Object.values(tableMastery).reduce((sum, level) => sum + (Number(level) || 0), 0);

/** Another tab or the store has told what was learned. */
export function countLevels(): void {
  counted.levels = levelsLearned();
}

const isChanged = () =>
  JSON.stringify(state) !== counted.text || levelsLearned() !== counted.levels;

/** Notes in the record that something was done here since it was stored, loaded or taken over. */
export function countDeeds(): void {
  const hasAnswered = countNewAnswers();
  const coins = state.money - counted.money;
  // What else an answer changes belongs to it.
  if (coins !== 0 || (!hasAnswered && isChanged())) countDeed(state, coins);
}

/** The same for what the game did. Only answers and the coins of the 3D world can wait here to be counted. */
export function countOwnChanges(coins = 0): void {
  countNewAnswers();
  const played = state.money - coins - counted.money;
  if (isChanged()) countOwnChange(state, coins);
  if (played !== 0) countDeed(state, played);
}

function countNewAnswers(): boolean {
  const { totalCorrect, money } = answersBeyond(state, counted);
  if (totalCorrect === 0) return false;
  countAnswers(state, money);
  counted.money += money;
  counted.answered = state.answered;
  return true;
}
