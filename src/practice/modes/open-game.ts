import { $ } from '../../shared/element';
import { showScreen } from '../../shell/ground/screens/show-screen';
import { state } from '../../shell/ground/state/player-state';
import { worldRow } from '../curriculum/worlds';
import { renderModeTabs } from '../play/mode-tabs';
import { nextProblem } from '../play/next-problem';
import { leaveDrill } from './leave-drill';

/** Opens the game screen on a new problem of the current world, where a mode can begin. */
export function openGame(): void {
  leaveDrill();
  renderModeTabs(worldRow(state.currentWorld));
  nextProblem();
  showScreen('game');
}

export const showBar = (id: string, shown: boolean): void => {
  $(id)?.toggleAttribute('hidden', !shown);
};

export function write(id: string, text: string | number): void {
  const element = $(id);
  if (element) element.textContent = String(text);
}

/** A clock that turns red towards its end. */
export function writeClock(id: string, text: string, isUrgent: boolean): void {
  write(id, text);
  $(id)?.classList.toggle('urgent', isUrgent);
}
