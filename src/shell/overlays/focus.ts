interface Layer {
  element: HTMLElement;
  close?: () => void;
  /** What had the focus before the layer opened. */
  before: Element | null;
}

/** Open layers, the uppermost last. Only that one hears the keyboard. */
const layers: Layer[] = [];

const CONTROLS = 'button, input, select, textarea, a[href], [tabindex="0"]';

const isShown = (element: HTMLElement) =>
  element.isConnected && element.getClientRects().length > 0;

const controlsOf = (element: HTMLElement) =>
  [...element.querySelectorAll<HTMLElement>(CONTROLS)].filter(
    control => isShown(control) && !(control as HTMLButtonElement).disabled,
  );

/**
 * Keeps the keyboard inside a layer that lies over the page, and lets Escape call
 * `close`. A layer that others hide or remove is forgotten at the next key.
 */
export function holdFocus(element: HTMLElement, close?: () => void): void {
  if (layers.length === 0) document.addEventListener('keydown', onKey, true);
  const known = layers.findIndex(layer => layer.element === element);
  const [earlier] = known >= 0 ? layers.splice(known, 1) : [];
  layers.push({ element, close, before: earlier?.before ?? document.activeElement });
  if (!element.contains(document.activeElement)) {
    (element.querySelector<HTMLElement>('[data-first]') ?? controlsOf(element)[0])?.focus();
  }
}

/** Gives the focus back to where it was before the layer opened. */
export function releaseFocus(element: HTMLElement): void {
  const index = layers.findIndex(layer => layer.element === element);
  if (index < 0) return;
  const [layer] = layers.splice(index, 1);
  if (layers.length === 0) document.removeEventListener('keydown', onKey, true);
  if (layer?.before instanceof HTMLElement) layer.before.focus();
}

function onKey(event: KeyboardEvent): void {
  const top = layers.at(-1);
  if (!top) return;
  if (!isShown(top.element)) {
    releaseFocus(top.element);
    onKey(event);
  } else if (event.key === 'Escape' && top.close) {
    event.preventDefault();
    top.close();
  } else if (event.key === 'Tab') {
    keepInside(top.element, event);
  }
}

function keepInside(element: HTMLElement, event: KeyboardEvent): void {
  const controls = controlsOf(element);
  const edge = event.shiftKey ? controls[0] : controls.at(-1);
  const next = event.shiftKey ? controls.at(-1) : controls[0];
  const inside = element.contains(document.activeElement);
  if (!next || (inside && document.activeElement !== edge)) return;
  event.preventDefault();
  next.focus();
}
