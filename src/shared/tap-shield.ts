import { afterPaint } from './after-paint';

/** A finger that was on its way has landed by then. */
const SHIELD_MS = 400;
/** A second tap lands this near the first. */
const REACH_PX = 28;
/** No page is busy for longer. */
const LATEST_MS = 10_000;

/** These count every press: switches, and what goes on by a step each time. */
const FREELY_PRESSED = '[aria-pressed], [role="switch"], [data-steps]';

interface Shield {
  /** Without it, the whole page is covered. */
  tap?: MouseEvent;
  end: number;
}

/** The clock by which presses are timed. */
const now = (): number => new Event('now').timeStamp;

let shields: Shield[] = [];
let lastPress: PointerEvent | undefined;
let isStray = false;

const areNear = (a: MouseEvent, b: MouseEvent): boolean =>
  Math.abs(a.clientX - b.clientX) < REACH_PX && Math.abs(a.clientY - b.clientY) < REACH_PX;

const isCaught = (press: PointerEvent): boolean =>
  shields.some(({ tap, end }) => press.timeStamp < end && (!tap || areNear(press, tap)));

/** For a moment no press reaches the page, or none at the place of this tap. */
export function raiseShield(tap?: MouseEvent): void {
  const element = document.createElement('div');
  element.className = 'tap-shield';
  if (tap) {
    const [left, top] = [tap.clientX - REACH_PX, tap.clientY - REACH_PX];
    element.style.inset = `${top}px auto auto ${left}px`;
    element.style.width = element.style.height = `${2 * REACH_PX}px`;
  }
  document.body.append(element);
  const shield: Shield = { tap, end: Number.POSITIVE_INFINITY };
  shields = [...shields.filter(({ end }) => end > now() - LATEST_MS), shield];
  // A slow phone can take that long to show what has changed, and nobody can heed it sooner.
  afterPaint(() => {
    shield.end = now() + SHIELD_MS;
    setTimeout(() => element.remove(), SHIELD_MS);
  });
}

export const isShieldUp = (): boolean => document.querySelector('.tap-shield') !== null;

/**
 * For whoever changes what lies under the finger: the second half of a double tap would press
 * what is there now.
 */
export function catchSecondTap(): void {
  if (lastPress) raiseShield(lastPress);
}

/**
 * One press does one thing: it buys once, opens one page, turns one card. The second half of a double
 * tap would press what has come there since, and a held Enter does so again and again.
 * What acts as the finger lands takes every press; it says so by `preventDefault`.
 */
export function pressOnce(): void {
  for (const type of ['pointerdown', 'mousedown', 'touchstart', 'click']) {
    addEventListener(type, dropStrayPress, true);
  }
  document.addEventListener('click', click => {
    const control = (click.target as Element).closest('button, a');
    if (!control || control.matches(FREELY_PRESSED) || click.defaultPrevented) return;
    if (isByHand(click)) catchSecondTap();
  });
  document.addEventListener('pointerup', catchTapOnOpened);
  document.addEventListener('keydown', event => {
    const writesLines = event.target instanceof HTMLTextAreaElement;
    if (event.key === 'Enter' && event.repeat && !writesLines) event.preventDefault();
  });
}

/**
 * A press is judged by its own time and place: a busy page can hand it over when the shield that
 * should have caught it has long gone.
 */
function dropStrayPress(event: Event): void {
  if (event.type === 'pointerdown') {
    isStray = isCaught(event as PointerEvent);
    if (!isStray) lastPress = event as PointerEvent;
  }
  if (!isStray || (event.type === 'click' && !isByHand(event as MouseEvent))) return;
  event.stopImmediatePropagation();
  // It would also take the focus from what has just opened. A touch may still scroll.
  if (event.type !== 'touchstart') event.preventDefault();
}

/** Keys and screen readers put no finger down, and their clicks are not counted. */
const isByHand = ({ detail }: MouseEvent): boolean => detail > 0;

/** A map takes every tap, but not the panel that a tap on it has opened under the finger. */
function catchTapOnOpened({ target, clientX, clientY }: PointerEvent): void {
  if (!(target instanceof HTMLCanvasElement)) return;
  setTimeout(() => {
    if (document.elementFromPoint(clientX, clientY) !== target) catchSecondTap();
  });
}
