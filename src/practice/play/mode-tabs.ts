import { html, render } from 'lit-html';
import { _showGameThemeBar } from '../../rewards/daily-theme/daily-theme';
import { $ } from '../../shared/element';
import { state } from '../../shell/ground/state/player-state';
import { saveState } from '../../shell/ground/state/save';
import { type Mode, type World, worldRow } from '../curriculum/worlds';
import { leaveDrill } from '../modes/leave-drill';
import { nextProblem } from './next-problem';

const isOpen = (mode: Mode) => state.adultMode || state.totalCorrect >= mode.unlockAt;

/** Offers the open modes of a world. The world's main mode is played even while it is not open. */
export function renderModeTabs(world: World): void {
  const strip = $('mode-tabs');
  if (!strip) return;
  const modes = world.modes.filter(isOpen);
  if (!modes.some(mode => mode.id === state.currentMode)) state.currentMode = world.modes[0]!.id;
  strip.hidden = modes.length <= 1;
  render(strip.hidden ? [] : modes.map(tab), strip);
  // The game screen is often shown only after this.
  requestAnimationFrame(() =>
    strip.querySelector('.active')?.scrollIntoView({ block: 'nearest', inline: 'center' }),
  );
}

const tab = ({ id, label }: Mode) => {
  const current = id === state.currentMode;
  return html`<button
    type="button"
    class="mode-tab ${current ? 'active' : ''}"
    aria-current=${current ? 'true' : 'false'}
    @click=${() => switchMode(id)}
  >${label}</button>`;
};

export function switchMode(modeId: string): void {
  leaveDrill();
  state.currentMode = modeId;
  renderModeTabs(worldRow(state.currentWorld));
  _showGameThemeBar(state.currentMode);
  nextProblem();
  saveState();
}
