import { renderEmpire } from '../../../empire/screen/empire-screen';
import { worldRow } from '../../../practice/curriculum/worlds';
import { renderModeTabs } from '../../../practice/play/mode-tabs';
import { initTableMastery } from '../../../practice/skill/fact-mastery';
import { showStreakAnew } from '../../../rewards/daily-login/recovery-offer';
import { _showGameThemeBar } from '../../../rewards/daily-theme/daily-theme';
import { renderShop } from '../../../rewards/shop/shop-screen';
import { renderStats } from '../../../rewards/stats/stats-screen';
import { $ } from '../../../shared/element';
import { updateHUD } from '../../ground/hud/hud';
import { closeDialog } from '../../ground/overlays/dialog';
import { getActiveScreen } from '../../ground/screens/show-screen';
import { state } from '../../ground/state/player-state';
import { countVisit, openWorldMap } from '../start/open-world-map';
import { renderWorldMap } from '../world-map/world-map';

const DRAW_SCREEN: Record<string, () => void> = {
  worldmap: renderWorldMap,
  shop: renderShop,
  stats: renderStats,
  empire: renderEmpire,
  game: showMode,
};

/** The problem on the slate stays. The next one comes from the world and mode of the new record. */
function showMode(): void {
  renderModeTabs(worldRow(state.currentWorld));
  _showGameThemeBar(state.currentMode);
}

const ONBOARDING = new Set(['welcome', 'grade', 'quiz']);

/**
 * The record has changed under the screen, by another tab or a late answer of the server.
 * A player who turns out to be known leaves the onboarding.
 */
export function showPlayerAnew(isOtherPlayer = false): void {
  // Behind the splash the first screen is still to be chosen.
  if ($('boot')?.hidden === false) return;
  const screen = getActiveScreen();
  if (isOtherPlayer && state.name && ONBOARDING.has(screen)) {
    const abandonedCode = $('code-intro');
    if (abandonedCode) closeDialog(abandonedCode);
    state.gradeSelected = true;
    openWorldMap();
    countVisit();
    return;
  }
  initTableMastery();
  updateHUD();
  showStreakAnew();
  DRAW_SCREEN[screen]?.();
}
