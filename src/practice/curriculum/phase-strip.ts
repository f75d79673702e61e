import { html, render } from 'lit-html';
import { checkAchievements } from '../../rewards/achievements/achievements';
import { $ } from '../../shared/element';
import { centerParticles } from '../../shell/ground/hud/effects';
import { showDispatch } from '../../shell/ground/hud/toasts';
import { gradeNumber } from '../../shell/ground/standing/grades';
import { state } from '../../shell/ground/state/player-state';
import { saveState } from '../../shell/ground/state/save';
import { view } from '../../shell/ground/view';
import { getMastery } from '../skill/fact-mastery';
import { MULT_PHASES } from './multiplication-phases';

/** A fact at this level counts towards the next phase. */
const LEARNED = 4;

/** From here on the world map does without the strip; the phases go on. */
const STRIP_UNTIL = 400;

const LAST_PHASE = MULT_PHASES.length - 1;

const currentPhase = () => Math.min(LAST_PHASE, state.currentPhase || 0);

/** Only grades 2 to 4 learn their tables phase by phase. */
function hasPhases(): boolean {
  const grade = gradeNumber(state.grade);
  return grade >= 2 && grade <= 4;
}

/** Moves the player one phase up when enough facts of this one are learned. */
export function checkPhasePromotion(): void {
  const phase = MULT_PHASES[currentPhase()]!;
  if (!hasPhases() || currentPhase() === LAST_PHASE) return;
  if (countLearned(phase.factors) < phase.masteryNeeded) return;
  state.currentPhase = currentPhase() + 1;
  celebratePhase(MULT_PHASES[state.currentPhase]!);
  renderPhaseStrip();
  saveState();
  checkAchievements();
}

/** 2x5 and 5x2 are two facts. */
const countLearned = (factors: readonly number[]) =>
  factors.flatMap(a => factors.filter(b => getMastery(`${a}x${b}`) >= LEARNED)).length;

function celebratePhase({ name, label }: { name: string; label: string }): void {
  view.SoundEngine?.fanfare();
  view.Voice?.play('levelup');
  centerParticles('#FCD34D', 30);
  centerParticles('#10B981', 20);
  showDispatch(`⬆️ PHASE UP: ${name.toUpperCase()}! ${label}`, '🏆');
}

/** Shows a beginner how far the times tables have come. */
export function renderPhaseStrip(): void {
  const strip = $('phase-strip');
  if (!strip) return;
  strip.hidden = !hasPhases() || state.totalCorrect >= STRIP_UNTIL;
  if (strip.hidden) return;
  const current = currentPhase();
  const pips = MULT_PHASES.map(
    ({ name, icon }, i) =>
      html`<span class="phase-pip ${i < current ? 'done' : i === current ? 'current' : ''}" title=${name}
        >${icon}</span
      >`,
  );
  render(html`<small>Phase</small>${pips}<b>${MULT_PHASES[current]!.name}</b>`, strip);
}
