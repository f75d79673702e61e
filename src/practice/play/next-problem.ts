import { renderBuilderProgressHUD } from '../../empire/economy/construction';
import { $ } from '../../shared/element';
import { readRecord } from '../../shared/stored';
import { updateHUD } from '../../shell/ground/hud/hud';
import { state } from '../../shell/ground/state/player-state';
import { run } from '../../shell/ground/state/run-variables';
import { worldRow } from '../curriculum/worlds';
import { closeHelpPanel } from '../lessons/help-panel';
import type { ProblemRecord } from '../problems/problem-record';
import { _pickProblemSRS } from '../selection/choose-problem';
import { renderVisualArray } from '../skill/dot-array';
import { diffLabel } from '../skill/topic-results';
import { greetAsCustomer } from './customer';
import { renderMasteryDots, renderProblemRow, showChoices } from './problem-row';
import { renderProject } from './project-picture';

/** Puts the next problem of the current world and mode on the game screen. */
export function nextProblem(): void {
  const world = worldRow(state.currentWorld).id;
  const mode = state.currentMode;
  const problem = _pickProblemSRS(world, mode);
  // Its lesson, and the voice that reads it, would go on with the sum before.
  if ($('help-panel')?.classList.contains('open')) closeHelpPanel();
  run.currentProb = problem;
  run.currentInput = '';
  run.problemStartTime = Date.now();
  run.advisorShown = false;
  run._hintAdOfferShown = false;

  showWorld(world);
  renderProblemRow(problem);
  if (problem.choices) showChoices(problem.choices);
  bringCustomer(problem);
  if (mode === 'multiply') renderVisualArray(Number(problem.a), Number(problem.b));
  else $('visual-array')?.toggleAttribute('hidden', true);
  renderMasteryDots(problem.key);
  updateHUD();
  renderProject();
  renderBuilderProgressHUD();
  inviteToTips(problem.topic);
  flashDifficulty(diffLabel(mode));
}

function bringCustomer(problem: ProblemRecord): void {
  try {
    greetAsCustomer(problem);
  } catch (error) {
    // The problem counts, whoever brings it.
    console.warn('[nextProblem] decorative block skipped:', (error as Error).message);
  }
}

/** The scenery behind the customer. */
const showWorld = (world: string) =>
  $('screen-game')?.style.setProperty('--scene', `url(img/worlds/${world}.svg)`);

/** The tips button glows until its panel has been opened once for the topic. */
function inviteToTips(topic: string): void {
  const isOpened = readRecord('zq_tips_opened')?.[topic] === true;
  $('help-btn-game')?.classList.toggle('pulse', !isOpened);
}

function flashDifficulty(label: string): void {
  const badge = $('diff-indicator');
  if (!badge || !label) return;
  badge.textContent = label;
  badge.classList.toggle('hard', label.includes('HARD'));
  badge.animate([{ opacity: 1 }, { opacity: 1, offset: 1800 / 2200 }, { opacity: 0 }], 2200);
}
