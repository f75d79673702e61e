import { $ } from '../../shared/element';
import { takeTurn } from '../../shell/ground/overlays/turns';
import { getActiveScreen, showScreen } from '../../shell/ground/screens/show-screen';
import { state } from '../../shell/ground/state/player-state';
import { view } from '../../shell/ground/view';
import { _tickAllPassiveGold } from '../economy/production';
import { _migrateEmpireBuildings } from '../economy/save-migration';
import { showBalances } from './balances';
import { _renderEmpirePalette } from './build-palette';
import { drawOnChange } from './city-changes';
import { _renderEmpireStats } from './city-stats';
import { _showEarlyAccessNotice, isNoticeDue } from './early-access-notice';
import { showEmpireName } from './empire-name';
import { _closePalette, isPaletteOpen, openPalette } from './palette-sheet';
import { cancelEmpirePlacement } from './placement';
import { hideBanner } from './placement-banner';
import { _empireWelcomeBack } from './welcome-back';

const NOTICE_DELAY_MS = 800;

/** Draws the whole screen from the player's record. An empty stage gets a fresh view of the city. */
export function renderEmpire(): void {
  drawOnChange(renderEmpire);
  _migrateEmpireBuildings();
  showBalances();
  const isOpening = !$('empire-iso-canvas');
  if (isOpening) openMap();
  else view.EmpireIso?.refresh(state.empireBuildings);
  view.EmpireIso?.setWalls(state.empireWalls ?? []);
  showEmpireName();
  _tickAllPassiveGold();
  _renderEmpireStats();
  _renderEmpirePalette();

  // The greeting waits until the notice has been read.
  if (isNoticeDue()) takeTurn('notice', showNotice, NOTICE_DELAY_MS);
  else _empireWelcomeBack(isOpening);
}

/** The map begins anew. What was open when the player left for another screen is over. */
function openMap(): void {
  _closePalette();
  hideBanner();
  view.EmpireIso?.init('empire-stage', state.empireBuildings);
}

/** A player who has left in the meantime is not disturbed, nor one who has read it. */
function showNotice(): void {
  if (getActiveScreen() === 'empire' && isNoticeDue()) _showEarlyAccessNotice();
}

export function toggleEmpirePalette(): void {
  if (isPaletteOpen()) {
    _closePalette();
    return;
  }
  _renderEmpirePalette();
  openPalette();
}

export function leaveEmpire(): void {
  cancelEmpirePlacement();
  view.EmpireIso?.destroy();
  _closePalette();
  showScreen('worldmap');
}
