import { view } from '../../shell/ground/view';

/** Silences the numbers, the worked solutions and the mentors, so that another voice can speak. */
export function silenceClips(): void {
  view.MegaVoice?.stop();
  view.EquationEngine?.stop();
  view.Voice?._stopAll();
}
