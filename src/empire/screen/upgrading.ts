/*
 * Starts upgrades of placed buildings and calls off work in progress. Both handlers look the
 * building up by id and cell, do nothing if it is not found, and leave the change of the record to
 * the economy functions. Saving and cityChanged come after that change, so that both work from the
 * new state.
 */
import { askPlayer } from '../../platform/dialogs';
import { counted } from '../../shared/counted';
import { centerParticles } from '../../shell/ground/hud/effects';
import { showDispatch } from '../../shell/ground/hud/toasts';
import { saveState } from '../../shell/ground/state/save';
import { view } from '../../shell/ground/view';
import { findBuilding } from '../economy/builders';
import type { BuildingItem } from '../economy/city-records';
import { buildingName, cancelWork, startUpgrade, upgradeRefusal } from '../economy/new-work';
import { cityChanged } from './city-changes';

export function _onEmpireUpgrade(id: string, gx: number, gy: number): void {
  const building = findBuilding(id, gx, gy);
  if (!building) return;
  const refusal = upgradeRefusal(building);
  if (refusal) {
    showDispatch(refusal.msg, refusal.icon);
    return;
  }
  startUpgrade(building);
  saveState();
  view.SoundEngine?.fanfare();
  centerParticles('#FCD34D', 20);
  // Read after startUpgrade, so that totalWork belongs to the upgrade just begun. The level is
  // still the old one here: a building at level 2 is announced as going to 3.
  const { level, totalWork } = building;
  const news = `${buildingName(id).toUpperCase()} UPGRADING TO LV ${level + 1}!`;
  showDispatch(`⬆ ${news} Solve ${totalWork} problems.`, '⬆');
  cityChanged();
}

/** On a site this is the only button, and a child can take its ✕ for the one that closes the popup. */
const isSure = ({ id, progress }: BuildingItem): boolean =>
  progress === 0 ||
  askPlayer(
    `Stop work on the ${buildingName(id)}? What ${counted(progress, 'answer')} built will be lost, and at most half of the price comes back.`,
  );

/** Gives up a construction or an upgrade. */
export function _onEmpireCancel(id: string, gx: number, gy: number): void {
  const building = findBuilding(id, gx, gy);
  if (!building || building.status === 'complete' || !isSure(building)) return;
  // Taken before cancelWork touches the record, because the steps below depend on what the work
  // was. A new construction leaves the map; a building under upgrade stays there.
  const isNew = building.status === 'building';
  const refund = cancelWork(building);
  if (isNew) view.EmpireIso?.removeBuilding(gx, gy);
  if (refund) {
    const work = isNew ? buildingName(id) : `${buildingName(id)} upgrade`;
    const knowledge = refund.kp > 0 ? ` 📚${refund.kp}` : '';
    showDispatch(`Cancelled ${work}. Refunded 💰${refund.gold}${knowledge}`, '↩');
  }
  saveState();
  cityChanged();
}
