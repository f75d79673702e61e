import { $ } from '../../shared/element';

/** Starts the animation that a class gives, also when it is running already. */
export function replay(element: HTMLElement, className: string): void {
  element.classList.remove(className);
  // Reading a size makes the browser notice that the class was gone.
  void element.offsetWidth;
  element.classList.add(className);
}

/** The one short message of the view. A new one takes the place of the last. */
export function roomPop(text: string): void {
  const toast = $('room-pop');
  if (!toast) return;
  toast.textContent = text;
  // A word is read at a glance; a child needs longer for a sentence.
  toast.style.setProperty('--stay', `${Math.min(4000, Math.max(1100, text.length * 55))}ms`);
  replay(toast, 'show');
}

/** A frame that is shown again plays its animations anew, and would repeat old news. */
export function forgetToasts(): void {
  for (const id of ['room-pop', 'combo-pill']) $(id)?.classList.remove('show');
}

export function setHint(text: string): void {
  const hint = $('hint');
  if (hint) hint.textContent = text;
}
