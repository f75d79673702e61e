/*
 * Moves what buildings have stored into the player's purse, for one tapped building or for the
 * whole city. Both ways share a helper that answers the payments made or tells the player why
 * there were none. Only after a payment do they save, play their effects and report the change, so
 * that the screen can be drawn anew.
 */
import { counted } from '../../shared/counted';
import { centerParticles } from '../../shell/ground/hud/effects';
import { showDispatch } from '../../shell/ground/hud/toasts';
import { state } from '../../shell/ground/state/player-state';
import { saveState } from '../../shell/ground/state/save';
import { view } from '../../shell/ground/view';
import { findBuilding } from '../economy/builders';
import type { BuildingItem } from '../economy/city-records';
import { buildingName } from '../economy/new-work';
import { type Amounts, amountsText, collectFrom } from '../economy/production';
import { cityChanged } from './city-changes';

const GOLD = '#FCD34D';
const BLUE = '#60A5FA';

const totalOf = (amounts: Amounts[]): Amounts => ({
  gold: amounts.reduce((sum, { gold }) => sum + gold, 0),
  kp: amounts.reduce((sum, { kp }) => sum + kp, 0),
});

/** Answers what each building has paid. When none has, the player reads why. */
function collect(buildings: BuildingItem[]): Amounts[] {
  const now = Date.now();
  const harvests = buildings
    .map(building => collectFrom(building, now))
    .filter(each => each !== null);
  // A building may hold something and still pay nothing when the purse is full. Such empty
  // payments drop out here, so they are not counted as collected from.
  const payments = harvests.map(({ paid }) => paid).filter(paid => amountsText(paid));
  if (payments.length === 0) {
    // Looks at what was found, not at what was paid. If 40 coins were found and none fitted, the
    // player reads that there is no room; if nothing was found, that it is too early.
    const waiting = amountsText(totalOf(harvests.map(({ found }) => found)), '', '');
    const reason = waiting
      ? `Your treasury has no room for ${waiting}!`
      : 'Nothing to collect yet!';
    showDispatch(reason, '💰');
  }
  return payments;
}

export function _onEmpireCollect(id: string, gx: number, gy: number): void {
  const building = findBuilding(id, gx, gy);
  // An empty list leaves this undefined, whether the building is unknown or paid nothing. In the
  // second case collect has already given the reason.
  const [paid] = building ? collect([building]) : [];
  if (!paid) return;
  saveState();
  view.SoundEngine?.sfx('coin');
  if (paid.gold > 0) centerParticles(GOLD, 20);
  if (paid.kp > 0) centerParticles(BLUE, 15);
  // The book needs strictly more points than coins; a tie shows the coins.
  const icon = paid.kp > paid.gold ? '📚' : '💰';
  showDispatch(`${amountsText(paid)} from ${buildingName(id)}!`, icon);
  cityChanged();
}

/** A building under upgrade keeps its store until it is done. */
export function collectAllResources(): void {
  const payments = collect(state.empireBuildings.filter(({ status }) => status === 'complete'));
  if (payments.length === 0) return;
  const total = totalOf(payments);
  saveState();
  view.SoundEngine?.fanfare();
  view.SoundEngine?.sfx('coin');
  view.Haptic?.correct();
  if (total.gold > 0) centerParticles(GOLD, 30);
  if (total.kp > 0) centerParticles(BLUE, 20);
  showDispatch(
    `Collected from ${counted(payments.length, 'building')}: ${amountsText(total)}`,
    '💰',
  );
  cityChanged();
}
