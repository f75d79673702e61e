import { $ } from '../../shared/element';
import { startWorldAnew } from '../page/host';
import { onShown } from './visibility';

const REASONS = {
  device: 'This device cannot show the 3D kingdom, but your coins are safe.',
  lost: 'The 3D kingdom has lost its picture, but your coins are safe.',
  download: 'The 3D kingdom could not be loaded, but your coins are safe.',
} as const;

const listeners: (() => void)[] = [];

/** Called when the cover goes up. What plays beneath it would be heard and not seen. */
export const onNoWorld = (listener: () => void): void => void listeners.push(listener);

/** The main view keeps our frame loaded, so it is we who must try afresh at the next visit. */
function leave(): void {
  onShown(() => $('no-world')?.hidden || startWorldAnew());
  $('btn-study')?.click();
}

/** Covers the view with one sentence and the way back; null takes the cover away. */
export function showNoWorld(reason: keyof typeof REASONS | null): void {
  $('no-world')?.toggleAttribute('hidden', !reason);
  $('no-world-text')?.replaceChildren(reason ? REASONS[reason] : '');
  if (reason) for (const listener of listeners) listener();
  const study = $('no-world-study');
  if (study) study.onclick = leave;
}
