/*
 * Turns drawing and tapping on the map into bought fences and raised walls. The economy functions
 * decide what can be paid for, and their results choose the message. Each success goes through
 * showWalls, which saves, hands the map the current walls and refreshes the balances; a refusal
 * ends before it.
 */
import { coinText } from '../../shell/ground/hud/coin-text';
import { showDispatch } from '../../shell/ground/hud/toasts';
import { state } from '../../shell/ground/state/player-state';
import { saveState } from '../../shell/ground/state/save';
import { view } from '../../shell/ground/view';
import { buyWalls, type Cell, findWall, nextWallTier, raiseWall } from '../economy/walls';
import { showBalances } from './balances';
import { _closePalette } from './palette-sheet';
import { showBanner } from './placement-banner';

/** The finger draws fences from now on, until the banner is closed. */
export function startWallBuilding(): void {
  _closePalette();
  view.EmpireIso?.startWallDraw(0);
  showBanner('DRAG TO DRAW FENCES · TAP A WALL TO UPGRADE');
}

/** The map sends only cells on which a wall may stand. */
export function _onEmpireWallsDrawn(cells: readonly Cell[], tier: number): void {
  // The purchase may cover only part of the drawn cells. With 8 cells and a count of 5, the
  // message tells of 5 segments and adds that the gold ran out; a count of 0 ends here with
  // nothing saved.
  const { count, cost } = buyWalls(cells, tier);
  if (count === 0) {
    showDispatch('NOT ENOUGH GOLD FOR WALLS!', '🚧');
    return;
  }
  showWalls();
  view.SoundEngine?.sfx('coin');
  view.Haptic?.light();
  const segments = `${count} fence segment${count > 1 ? 's' : ''} placed`;
  const rest = count < cells.length ? ' (ran out of gold)' : '';
  showDispatch(`🧱 ${segments}  −${coinText(cost)}${rest}`, '🧱');
}

/** Raises a wall by one tier, at once. */
export function _onEmpireWallTap(gx: number, gy: number): void {
  const wall = findWall(gx, gy);
  if (!wall) return;
  const next = nextWallTier(wall);
  if (!next) {
    showDispatch('🏰 Already a Stone Wall — the strongest!', '🏰');
    return;
  }
  const price = coinText(next.cost);
  // The attempt is also the test: a falsy result means that the tier was not paid for, and the
  // price is named instead.
  if (!raiseWall(wall, next)) {
    showDispatch(`NOT ENOUGH GOLD — ${next.name} costs ${price}`, '🚧');
    return;
  }
  showWalls();
  view.SoundEngine?.fanfare();
  view.Haptic?.medium();
  showDispatch(`⬆️ Upgraded to ${next.name}  −${price}`, '⬆️');
}

function showWalls(): void {
  saveState();
  view.EmpireIso?.setWalls(state.empireWalls ?? []);
  showBalances();
}
