import { view } from '../../main-view/view';
import { $ } from '../../shared/element';

const START_AFTER_MS = 1200;
const STEP_MS = 2200;

/**
 * Works a problem below the picture, in silence: the narration that starts first
 * stops every other voice, the animation's included.
 */
export const workOut = (a: number, operator: '+' | '-' | '*' | '/', b: number) => (): void => {
  setTimeout(() => {
    // The player may have moved on to a step that has no room for it.
    const host = $('tut-eqe-host');
    if (host) view.EquationEngine?.animate(host, a, operator, b, { voice: false, stepMs: STEP_MS });
  }, START_AFTER_MS);
};
