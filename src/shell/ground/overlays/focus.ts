import { catchSecondTap, isShieldUp, raiseShield } from '../../../shared/tap-shield';
import { view } from '../view';

interface Layer {
  element: HTMLElement;
  close?: () => void;
  /** What had the focus before the layer opened. */
  before: Element | null;
}

/** Open layers in the order in which they opened. Only the uppermost hears the keyboard. */
const layers: Layer[] = [];

const CONTROLS = 'button, input, select, textarea, a[href], [tabindex="0"]';

const isShown = (element: HTMLElement) =>
  element.isConnected && element.getClientRects().length > 0;

const heightOf = ({ element }: Layer) => Number(getComputedStyle(element).zIndex) || 0;

/** A layer can open below another one, as a run's result does below the settings. */
const uppermost = (): Layer | undefined =>
  layers
    .filter(layer => isShown(layer.element))
    .sort((a, b) => heightOf(a) - heightOf(b))
    .at(-1);

export const hasOpenLayer = (): boolean => layers.some(layer => isShown(layer.element));

/**
 * Closes what lies on top, if it can be left without a choice. Answers false when nothing
 * lies over the page.
 */
export function leaveTopLayer(): boolean {
  const top = uppermost();
  if (top && !isStray(top.element)) top.close?.();
  return top !== undefined;
}

const controlsOf = (element: HTMLElement) =>
  [...element.querySelectorAll<HTMLElement>(CONTROLS)].filter(
    control => isShown(control) && !(control as HTMLButtonElement).disabled,
  );

/**
 * Keeps the keyboard inside a layer that lies over the page, and lets Escape and the phone's
 * back button call `close`. A layer that others hide or remove is forgotten at the next key.
 */
export function holdFocus(element: HTMLElement, close?: () => void): void {
  catchSecondTap();
  // Her card lies above most layers.
  view.Mentor?.dismiss();
  if (layers.length === 0) document.addEventListener('keydown', onKey, true);
  const known = layers.findIndex(layer => layer.element === element);
  const [earlier] = known >= 0 ? layers.splice(known, 1) : [];
  layers.push({ element, close, before: earlier?.before ?? document.activeElement });
  if (uppermost()?.element === element) enter(element);
}

function enter(element: HTMLElement): void {
  if (element.contains(document.activeElement)) return;
  const unasked = element.querySelector<HTMLElement>('[data-unasked]');
  if (unasked) catchStrayPresses(unasked);
  const first =
    unasked ?? element.querySelector<HTMLElement>('[data-first]') ?? controlsOf(element)[0];
  // A layer taller than the view is read from its top.
  first?.focus({ preventScroll: true });
}

/** A card that opens by itself gets the Enter and the tap that were meant for an answer: they press nothing. */
function catchStrayPresses(card: HTMLElement): void {
  card.tabIndex = -1;
  raiseShield();
}

/**
 * Gives the focus back to where it was before the layer opened. A layer can close long after the
 * tap that asked for it, with the server's answer, and an impatient finger is back there by then.
 */
export function releaseFocus(element: HTMLElement): void {
  const index = layers.findIndex(layer => layer.element === element);
  if (index < 0) return;
  catchSecondTap();
  const [layer] = layers.splice(index, 1);
  if (layers.length === 0) document.removeEventListener('keydown', onKey, true);
  const { activeElement } = document;
  const isElsewhere = activeElement !== document.body && !element.contains(activeElement);
  if (layer?.before instanceof HTMLElement && !isElsewhere) layer.before.focus();
  const next = uppermost();
  if (next && next.element !== element) enter(next.element);
}

function onKey(event: KeyboardEvent): void {
  // The browser's own dialogs lie above every layer, and see to their keys.
  if (document.querySelector('dialog[open]')) return;
  for (const { element } of layers.filter(layer => !isShown(layer.element))) releaseFocus(element);
  const top = uppermost();
  if (!top) return;
  if (event.key === 'Escape' && top.close) {
    event.preventDefault();
    leaveTopLayer();
  } else if (event.key === 'Tab') {
    keepInside(top.element, event);
  } else if (isBehind(top.element, document.activeElement)) {
    // A click beside the layer has taken its focus. The page must not answer in its place.
    event.stopPropagation();
    top.element.tabIndex = -1;
    top.element.focus();
  }
}

/** A press that was meant for what lay there before would throw away a chest unseen. */
const isStray = (layer: HTMLElement) =>
  layer.querySelector('[data-unasked]') !== null && isShieldUp();

const isBehind = (layer: HTMLElement, focused: Element | null) =>
  !layer.contains(focused) && focused?.matches('body, #app *') === true;

function keepInside(element: HTMLElement, event: KeyboardEvent): void {
  const controls = controlsOf(element);
  const edge = event.shiftKey ? controls[0] : controls.at(-1);
  const next = event.shiftKey ? controls.at(-1) : controls[0];
  const inside = controls.includes(document.activeElement as HTMLElement);
  if (!next || (inside && document.activeElement !== edge)) return;
  event.preventDefault();
  next.focus();
}
