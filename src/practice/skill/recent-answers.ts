import { state } from '../../shell/ground/state/player-state';

const REMEMBERED = 20;

/** Keeps the last verdicts of all modes, oldest first. */
export function rememberAnswer(isRight: boolean): void {
  state.recentAnswers = [...state.recentAnswers, isRight].slice(-REMEMBERED);
}
