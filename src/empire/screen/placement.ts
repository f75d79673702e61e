import { centerParticles } from '../../shell/ground/hud/effects';
import { showDispatch } from '../../shell/ground/hud/toasts';
import { state } from '../../shell/ground/state/player-state';
import { saveState } from '../../shell/ground/state/save';
import { view } from '../../shell/ground/view';
import { getBuildingData } from '../catalogue/building-data';
import { findBuilding } from '../economy/builders';
import { buildingName, placementRefusal, startBuilding } from '../economy/new-work';
import { cityChanged } from './city-changes';
import { _closePalette } from './palette-sheet';
import { hideBanner, showBanner } from './placement-banner';

/** Lets the player look for a place. Whether all is there to build is tested when one is chosen. */
export function startEmpirePlacement(id: string): void {
  const building = getBuildingData(id);
  if (!building) return;
  if (state.money < (building.levels[0]?.cost ?? 0)) {
    showDispatch('NOT ENOUGH A+ COINS!', '❌');
    return;
  }
  // The map would go on drawing fences, under the new banner.
  view.EmpireIso?.cancelWallDraw();
  view.EmpireIso?.startPlacement(id);
  _closePalette();
  showBanner(`PLACE YOUR ${building.name.toUpperCase()}`);
}

/** The player has chosen a free place. Answers whether the building is paid for and recorded. */
export function _onEmpirePlaceRequest(id: string, gx: number, gy: number): boolean {
  if (!getBuildingData(id)) return false;
  const refusal = placementRefusal(id);
  if (refusal) {
    showDispatch(refusal.msg, refusal.icon);
    if (refusal.isFinal) {
      view.EmpireIso?.cancelPlacement();
      hideBanner();
    }
    return false;
  }
  const { totalWork } = startBuilding(id, gx, gy, Date.now());
  saveState();
  view.SoundEngine?.fanfare();
  centerParticles('#D97706', 25);
  const name = buildingName(id).toUpperCase();
  showDispatch(`🔨 ${name} — Solve ${totalWork} problems to build it!`, '🔨');
  hideBanner();
  cityChanged();
  return true;
}

/** The map shows the building at its new place already. */
export function _onEmpireMoved(
  id: string,
  gx: number,
  gy: number,
  origGx: number,
  origGy: number,
): void {
  const building = findBuilding(id, origGx, origGy);
  if (building) Object.assign(building, { gx, gy });
  saveState();
}

/** Ends both ways of building on the map. */
export function cancelEmpirePlacement(): void {
  view.EmpireIso?.cancelPlacement();
  view.EmpireIso?.cancelWallDraw();
  hideBanner();
}
