import { html, render } from 'lit-html';
import { $ } from '../../shared/element';
import { readStored, writeStored } from '../../shared/stored';
import { coinText } from '../../shell/ground/hud/coin-text';
import { centerParticles } from '../../shell/ground/hud/effects';
import { updateHUD } from '../../shell/ground/hud/hud';
import { showDispatch } from '../../shell/ground/hud/toasts';
import { state } from '../../shell/ground/state/player-state';
import { saveState } from '../../shell/ground/state/save';
import { view } from '../../shell/ground/view';
import { countGoalAnswer, goalReward, goalTarget, nextGoal, startGoalDay } from './goal-progress';

const GOALS_REACHED_KEY = 'zq_goal_count';

export const _resetDailyGoalIfNeeded = (): void => startGoalDay(state, new Date());

/** Counts one right answer of any mode towards today's goal. */
export function tickDailyGoal(): void {
  _resetDailyGoalIfNeeded();
  if (state.dailyGoalCompleted) return;
  const reward = countGoalAnswer(state);
  if (reward > 0) {
    saveState();
    updateHUD();
    centerParticles('#34D399', 30);
    view.SoundEngine?.streakMilestone(3);
    showDispatch(`🎯 DAILY GOAL COMPLETE! +${coinText(reward)}!`, '🎯');
    state.dailyGoal = nextGoal(goalTarget(state), countReachedGoal());
  }
  renderDailyGoal();
}

function countReachedGoal(): number {
  const reached = (Number.parseInt(readStored(GOALS_REACHED_KEY) ?? '', 10) || 0) + 1;
  writeStored(GOALS_REACHED_KEY, String(reached));
  return reached;
}

/** Draws the goal's card on the world map. */
export function renderDailyGoal(): void {
  const card = $('daily-goal');
  if (!card) return;
  _resetDailyGoalIfNeeded();
  const target = goalTarget(state);
  const progress = Math.min(state.dailyGoalProgress, target);
  const done = state.dailyGoalCompleted;
  const percent = done ? 100 : Math.round((progress / target) * 100);
  render(
    html`${
      done
        ? html`<b>✅ DAILY GOAL COMPLETE!</b>`
        : html`<b>🎯 Daily Goal: ${progress}/${target} correct</b>
          <em>+$${goalReward(target)} reward</em>`
    }<span class="bar" style=${done ? '--c:var(--leaf)' : ''}><i style="width:${percent}%"></i></span>`,
    card,
  );
}
