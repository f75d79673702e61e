import { $ } from '../../shared/element';
import { holdFocus, releaseFocus } from '../../shell/ground/overlays/focus';
import { mayShow, takeTurn } from '../../shell/ground/overlays/turns';
import { showScreen } from '../../shell/ground/screens/show-screen';
import { state } from '../../shell/ground/state/player-state';
import { view } from '../../shell/ground/view';
import { write } from './open-game';

type ResultMode = 'decree' | 'blitz' | 'boss';

interface Result {
  icon: string;
  title: string;
  score: string;
  /** Markup, since it can hold the coin. */
  reward: string;
  high?: string;
}

/** Lays the result of a timed mode over whatever screen is up; arcade and 3D world are left first. */
export function showResult(mode: ResultMode, { reward, ...texts }: Result): void {
  for (const [part, text] of Object.entries(texts)) write(`${mode}-result-${part}`, text);
  const prize = $(`${mode}-result-reward`);
  if (prize) prize.innerHTML = reward;
  const open = () => {
    const overlay = $(`${mode}-result-overlay`);
    overlay?.classList.add('show');
    if (overlay) holdFocus(overlay, () => closeResult(mode));
  };
  // At once, before anything that has waited for the end of the run.
  if (mayShow('result')) open();
  else takeTurn('result', open);
}

export function closeResult(mode: ResultMode): void {
  const overlay = $(`${mode}-result-overlay`);
  overlay?.classList.remove('show');
  if (overlay) releaseFocus(overlay);
  if (state.name) {
    view.renderWorldMap?.();
    showScreen('worldmap');
  } else {
    showScreen('welcome');
  }
}
