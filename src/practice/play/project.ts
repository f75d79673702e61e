import { econGold } from '../../empire/catalogue/economy-tuning';
import { creditPlayer } from '../../empire/economy/storage-caps';
import { rollChestPrizes, showMysteryChest } from '../../rewards/chest/mystery-chest';
import { afterPaint } from '../../shared/after-paint';
import { $ } from '../../shared/element';
import { coinText } from '../../shell/ground/hud/coin-text';
import { centerParticles, screenShake } from '../../shell/ground/hud/effects';
import { updateHUD } from '../../shell/ground/hud/hud';
import { showDispatch } from '../../shell/ground/hud/toasts';
import { takeTurn } from '../../shell/ground/overlays/turns';
import { PROJECT_ANSWERS, projectName } from '../../shell/ground/standing/projects';
import { state } from '../../shell/ground/state/player-state';
import { run } from '../../shell/ground/state/run-variables';
import { view } from '../../shell/ground/view';
import { renderProject } from './project-picture';

const COINS = 250;
const KNOWLEDGE = 25;
const CHEST_CHANCE = 0.333;

/** Lays one more stone; the last one pays, and twice when no answer was wrong. */
export function advanceProject(): void {
  state.projectCount += 1;
  if (state.projectCount < PROJECT_ANSWERS) {
    afterPaint(showProgress);
    return;
  }
  // Now, while the finished building still has its 25 answers.
  showProgress();

  const name = projectName(state.projectIndex).toUpperCase();
  const isPerfect = run._projectPerfect;
  const share = isPerfect ? 2 : 1;
  state.projectCount = 0;
  state.projectIndex += 1;
  creditPlayer({ gold: econGold(COINS) * share, kp: KNOWLEDGE * share });
  if (isPerfect) state.perfectRuns += 1;
  run._projectPerfect = true;
  celebrateProject(name, isPerfect);
  if (Math.random() < CHEST_CHANCE) {
    takeTurn('chest', offerChest, 900);
  }
}

function offerChest(): void {
  rollChestPrizes();
  showMysteryChest();
}

function showProgress(): void {
  updateHUD();
  renderProject();
}

function celebrateProject(name: string, isPerfect: boolean): void {
  const bar = $('project-fill');
  bar?.classList.add('complete-flash');
  setTimeout(() => bar?.classList.remove('complete-flash'), 650);
  view.SoundEngine?.fanfare();
  view.Haptic?.victory();
  view.LottieEngine?.victory();
  view.Voice?.play('levelup');
  setTimeout(() => view.Mentor?.show('levelup'), 1200);
  view.Social?.maybePromptRating('levelup');

  const coins = coinText(econGold(COINS));
  const bonus = isPerfect ? ` · ⭐ PERFECT RUN! +${coins} BONUS!` : '';
  showDispatch(`🏛️ ${name} COMPLETE! +${coins}${bonus}`, '🏛️');
  centerParticles('#F59E0B', 50);
  centerParticles('#A855F7', 30);
  if (isPerfect) centerParticles('#10B981', 40);
  screenShake();
}
