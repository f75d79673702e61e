import { view } from '../../shell/ground/view';

const START_AFTER_MS = 1200;
const STEP_MS = 2200;

/**
 * Works a problem below the picture, in silence: the narration that starts first
 * stops every other voice, the animation's included.
 */
export const workOut =
  (a: number, operator: '+' | '-' | '*' | '/', b: number) =>
  (picture: HTMLElement): void => {
    setTimeout(() => {
      // Nothing is found once the player has left the step or the lesson.
      const host = picture.closest('.screen.active')?.querySelector<HTMLElement>('#tut-eqe-host');
      if (!host) return;
      view.EquationEngine?.animate(host, a, operator, b, { voice: false, stepMs: STEP_MS });
    }, START_AFTER_MS);
  };
