import { counted } from '../../shared/counted';
import { centerParticles } from '../../shell/ground/hud/effects';
import { showDispatch } from '../../shell/ground/hud/toasts';
import { state } from '../../shell/ground/state/player-state';
import { saveState } from '../../shell/ground/state/save';
import { view } from '../../shell/ground/view';
import { findBuilding } from '../economy/builders';
import { amountsText, collectFrom } from '../economy/production';
import { cityChanged } from './city-changes';

const GOLD = '#FCD34D';
const BLUE = '#60A5FA';

const tellNothingThere = () => showDispatch('Nothing to collect yet!', '💰');

export function _onEmpireCollect(id: string, gx: number, gy: number): void {
  const building = findBuilding(id, gx, gy);
  if (!building) return;
  const harvest = collectFrom(building, Date.now());
  if (!harvest) {
    tellNothingThere();
    return;
  }
  const { found } = harvest;
  saveState();
  view.SoundEngine?.sfx('coin');
  if (found.gold > 0) centerParticles(GOLD, 20);
  if (found.kp > 0) centerParticles(BLUE, 15);
  const place = id.charAt(0).toUpperCase() + id.slice(1);
  showDispatch(`${amountsText(found)} from ${place}!`, found.kp > found.gold ? '📚' : '💰');
  cityChanged();
}

/** A building under upgrade keeps its store until it is done. */
export function collectAllResources(): void {
  const now = Date.now();
  const harvests = state.empireBuildings
    .filter(({ status }) => status === 'complete')
    .map(building => collectFrom(building, now))
    .filter(harvest => harvest !== null);
  if (harvests.length === 0) {
    tellNothingThere();
    return;
  }
  const total = {
    gold: harvests.reduce((sum, { paid }) => sum + paid.gold, 0),
    kp: harvests.reduce((sum, { paid }) => sum + paid.kp, 0),
  };
  saveState();
  view.SoundEngine?.fanfare();
  view.SoundEngine?.sfx('coin');
  view.Haptic?.correct();
  if (total.gold > 0) centerParticles(GOLD, 30);
  if (total.kp > 0) centerParticles(BLUE, 20);
  showDispatch(
    `Collected from ${counted(harvests.length, 'building')}: ${amountsText(total)}`,
    '💰',
  );
  cityChanged();
}
