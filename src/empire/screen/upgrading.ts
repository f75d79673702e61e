import { centerParticles } from '../../shell/ground/hud/effects';
import { showDispatch } from '../../shell/ground/hud/toasts';
import { saveState } from '../../shell/ground/state/save';
import { view } from '../../shell/ground/view';
import { findBuilding } from '../economy/builders';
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
  const { level, totalWork } = building;
  const news = `${buildingName(id).toUpperCase()} UPGRADING TO LV ${level + 1}!`;
  showDispatch(`⬆ ${news} Solve ${totalWork} problems.`, '⬆');
  cityChanged();
}

/** Gives up a construction or an upgrade. */
export function _onEmpireCancel(id: string, gx: number, gy: number): void {
  const building = findBuilding(id, gx, gy);
  if (!building || building.status === 'complete') return;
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
