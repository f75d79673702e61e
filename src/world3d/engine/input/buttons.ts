/*
 * Connects the on-screen buttons to the game's actions. Action and jump respond on touch through
 * actBtn, the others on an ordinary click. A button that the page lacks is passed over.
 */
import { $ } from '../../../shared/element';
import { onPress } from '../../../shared/on-press';
import { preventStrayClick } from '../../../shared/stray-click';
import { rotateWorld } from '../cameras/map-camera';
import { cycleView } from '../cameras/view-modes';
import { guarded } from '../guarded';
import { doJump } from '../hero/hero-depth';
import { selectHero } from '../hero/hero-marks';
import { slots } from '../slots';

/**
 * The slot is looked up at each press, so whatever action is set at that moment runs, or none.
 */
export const runAction = (): unknown => guarded('[Action]', () => slots.action?.());

/** Acts as the finger lands. A click would come later, and not at all beside a thumb on the stick. */
function actBtn(id: string, action: () => unknown): void {
  const press = onPress(action);
  $(id)?.addEventListener('pointerdown', press);
  // A button worked from the keyboard sends a click without a pointerdown.
  $(id)?.addEventListener('click', press);
  preventStrayClick($(id));
}

export function bindButtons(): void {
  actBtn('btn-act', runAction);
  actBtn('btn-jump', doJump);
  $('btn-hero')?.addEventListener('click', selectHero);
  $('view-btn')?.addEventListener('click', cycleView);
  $('rot-l')?.addEventListener('click', () => rotateWorld(-1));
  $('rot-r')?.addEventListener('click', () => rotateWorld(1));
}
