import { $ } from '../../../shared/element';
import { rotateWorld } from '../cameras/map-camera';
import { cycleView } from '../cameras/view-modes';
import { guarded } from '../guarded';
import { doJump } from '../hero/hero-depth';
import { selectHero } from '../hero/hero-marks';
import { slots } from '../slots';
import { preventStrayClick } from './stray-click';

export const runAction = (): unknown => guarded('[Action]', () => slots.action?.());

/** Acts as the finger lands. A click would come later, and not at all beside a thumb on the stick. */
function actBtn(id: string, action: () => unknown): void {
  $(id)?.addEventListener('pointerdown', event => {
    event.preventDefault();
    action();
  });
  preventStrayClick($(id));
  // A click without a press comes from a key or a screen reader.
  $(id)?.addEventListener('click', event => event.detail === 0 && action());
}

export function bindButtons(): void {
  actBtn('btn-act', runAction);
  actBtn('btn-jump', doJump);
  $('btn-hero')?.addEventListener('click', selectHero);
  $('view-btn')?.addEventListener('click', cycleView);
  $('rot-l')?.addEventListener('click', () => rotateWorld(-1));
  $('rot-r')?.addEventListener('click', () => rotateWorld(1));
}
