import { render, type TemplateResult } from 'lit-html';
import { holdFocus, releaseFocus } from './focus';

interface DialogOptions {
  id?: string;
  /** Closes the dialog when the player taps beside the card, presses Escape or goes back. Without it only its buttons do. */
  dismiss?: () => void;
  /** The same for a card that no tap beside it may close. */
  leave?: () => void;
}

/** Lays a dialog over everything and gives it the focus. `closeDialog` removes it. */
export function openDialog(
  card: TemplateResult,
  { id, dismiss, leave = dismiss }: DialogOptions = {},
): HTMLElement {
  const layer = document.createElement('div');
  layer.className = 'veil';
  if (id) layer.id = id;
  render(card, layer);
  layer.addEventListener('click', event => {
    if (event.target === layer) dismiss?.();
  });
  document.body.append(layer);
  holdFocus(layer, leave);
  return layer;
}

export function closeDialog(layer: HTMLElement): void {
  releaseFocus(layer);
  layer.remove();
}
