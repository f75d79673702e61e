import { view } from '../../shell/ground/view';

/** A number from 0 to 1 out of a slider, an argument or a stored text; `otherwise` when there is none. */
export function unitInterval(value: unknown, otherwise: number): number {
  const number = Number.parseFloat(String(value));
  return Number.isNaN(number) ? otherwise : Math.min(1, Math.max(0, number));
}

/** The loudness that the player has set for every voice, from 0 to 1. */
export const masterVolume = (): number => view.SoundEngine?.getVolume() ?? 1;
