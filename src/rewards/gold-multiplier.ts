import { showDispatch } from '../shell/ground/hud/toasts';
import { type PlayerState, state } from '../shell/ground/state/player-state';
import { earnsBonus, getDailyTheme } from './daily-theme/theme-of-day';
import { upgradeLevel } from './shop/upgrades';

/** Every right answer pays double, whatever else raises it. */
const STANDING_FACTOR = 2;
const RUSH_FACTOR = 2;

/** Takes one answer off a running coin rush, so ask once for each right answer. */
export function takeGoldMultiplier(
  player: PlayerState,
  now: Date,
): { factor: number; rushEnded: boolean } {
  let factor = 1 + 0.15 * upgradeLevel(player, 'pickaxe') + 0.1 * upgradeLevel(player, 'crown');
  const theme = getDailyTheme(now);
  if (earnsBonus(theme, player.currentMode)) factor *= theme.bonus;

  let rushEnded = false;
  if (player.goldRushExpiry > now.getTime() && player.goldRushAnswers > 0) {
    factor *= RUSH_FACTOR;
    player.goldRushAnswers -= 1;
    rushEnded = player.goldRushAnswers <= 0;
    if (rushEnded) {
      player.goldRushAnswers = 0;
      player.goldRushExpiry = 0;
    }
  }
  return { factor: factor * STANDING_FACTOR, rushEnded };
}

/** The factor on the coins of the answer just given. Uses up a coin rush answer: never ask for display. */
export function getGoldMultiplier(): number {
  const { factor, rushEnded } = takeGoldMultiplier(state, new Date());
  // The answer's own toast comes first.
  if (rushEnded) setTimeout(showDispatch, 100, '⚗️ COIN RUSH ENDED!', '⚗️');
  return factor;
}
