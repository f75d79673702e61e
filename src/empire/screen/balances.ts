import { $ } from '../../shared/element';
import { coinHtml } from '../../shell/ground/hud/coin-text';
import { updateHUD } from '../../shell/ground/hud/hud';
import { state } from '../../shell/ground/state/player-state';

/** Writes coins and knowledge points wherever the city and the page around it show them. */
export function showBalances(): void {
  const gold = $('empire-gold-disp');
  if (gold) gold.innerHTML = coinHtml(state.money, 16);
  $('empire-hud-val')?.replaceChildren(state.money.toLocaleString());
  $('empire-hud-kp-val')?.replaceChildren((state.kp || 0).toLocaleString());
  updateHUD();
}
