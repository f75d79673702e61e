import { _showGameThemeBar } from '../../rewards/daily-theme/daily-theme';
import { $ } from '../../shared/element';
import { showDispatch, showToastNow } from '../../shell/ground/hud/toasts';
import { state } from '../../shell/ground/state/player-state';
import { run } from '../../shell/ground/state/run-variables';
import { saveState } from '../../shell/ground/state/save';
import { refreshAnswer } from '../play/answer-blank';
import { showCustomer } from '../play/customer';
import { getCustomerLine } from '../play/customer-lines';
import { renderMasteryDots, renderProblemRow } from '../play/problem-row';
import { sum } from '../problems/display-markup';
import { renderVisualArray } from '../skill/dot-array';
import { getMastery, raiseMastery } from '../skill/fact-mastery';
import { showHintScrolls } from './leave-drill';
import { openGame } from './open-game';
import { returnToMap } from './return-to-map';

const TURNS = 10;

/** Ten turns of one multiplication fact, without coins, for the fact's mastery alone. */
export function startTableDrill(a: number, b: number): void {
  state.currentMode = 'multiply';
  openGame();
  run.drillActive = true;
  _showGameThemeBar(state.currentMode);
  run.drillData = { a, b, count: 0, correct: 0, total: TURNS };
  _drillNextProblem();
  showDispatch(`📚 DRILLING ${a} × ${b}! (${TURNS} rounds, no gold)`, '📚');
}

export function _drillNextProblem(): void {
  if (!run.drillActive) return;
  const { a, b, count, total } = run.drillData;
  const [first, second] = Math.random() < 0.5 ? [a, b] : [b, a];
  run.currentProb = {
    topic: 'multiply',
    a: first,
    b: second,
    ans: a * b,
    // Both orders train one fact.
    key: `${Math.min(a, b)}x${Math.max(a, b)}`,
    display: sum(first, '×', second),
  };
  run.currentInput = '';
  run.advisorShown = false;
  run.problemStartTime = Date.now();
  renderProblemRow(run.currentProb);
  refreshAnswer('?');
  renderVisualArray(first, second);
  renderMasteryDots(run.currentProb.key);
  showCustomer(getCustomerLine('multiply'));
  const hintButton = $('hint-btn');
  if (hintButton) hintButton.textContent = `📚 ${total - count}`;
}

/** The answer of a turn has been judged and shown; now the next turn comes, or the end. */
export function _handleDrillCorrect(): void {
  const drill = run.drillData;
  drill.count += 1;
  drill.correct += 1;
  raiseMastery(run.currentProb.key);
  saveState();
  if (drill.count < drill.total) {
    continueAfter(750);
    return;
  }
  const level = getMastery(`${drill.a}x${drill.b}`) || getMastery(`${drill.b}x${drill.a}`);
  endDrill(`${drill.correct}/${drill.total} correct · Mastery: ${'★'.repeat(level)}`);
}

export function _handleDrillWrong(): void {
  const drill = run.drillData;
  drill.count += 1;
  if (drill.count < drill.total) continueAfter(900);
  else endDrill(`${drill.correct}/${drill.total} · Answer: ${run.currentProb.ans}`);
}

function continueAfter(delayMs: number): void {
  const drill = run.drillData;
  // By then the player may have left this drill and begun another.
  setTimeout(() => run.drillData === drill && _drillNextProblem(), delayMs);
}

function endDrill(result: string): void {
  run.drillActive = false;
  const showResult = () => showToastNow('result', `📚 DRILL DONE! ${result}`, '📚');
  showResult();
  showHintScrolls();
  saveState();
  returnToMap(1500, showResult);
}
