import { afterPaint } from './after-paint';

/** From one half of a double tap to the other. */
const DOUBLE_TAP_MS = 400;
/** Nobody can heed sooner what has changed. */
const HEED_MS = 300;
/** An impatient finger taps again within this time. */
const PATIENCE_MS = 5000;
/** The other half lands this near. */
const REACH_PX = 28;

/** These count every press: maps, switches, and what goes on by a step each time. */
const FREELY_PRESSED = 'canvas, [aria-pressed], [role="switch"], [data-steps]';

interface Press {
  tap: PointerEvent;
  control: Element | null;
  /** It does not count. */
  isStray: boolean;
  /** It has changed something, so a second one at its place is not meant. */
  isDone: boolean;
  /** Later ones count again. */
  end: number;
  shield?: HTMLElement;
}

/** The latest at each place. A busy page hears of two of them before it hears of the first one's click. */
let presses: Press[] = [];
/** The one that counted last, or whose click is being heard. */
let last: Press | undefined;
/** The page takes no press that was made before. */
let closedUntil = 0;

/** The clock by which presses are timed. */
const now = (): number => new Event('now').timeStamp;

const areNear = (a: MouseEvent, b: MouseEvent): boolean =>
  Math.abs(a.clientX - b.clientX) < REACH_PX && Math.abs(a.clientY - b.clientY) < REACH_PX;

/** Whether the pressed control still lies there. A press beside all controls has none. */
const isStillThere = ({ tap, control }: Press): boolean | undefined =>
  control?.contains(document.elementFromPoint(tap.clientX, tap.clientY));

/**
 * A press is judged by its own time and place, since a busy page hears of it late. Where a map or a
 * key takes every press, what has opened over it does not.
 */
function isCaught(tap: PointerEvent): boolean {
  if (tap.timeStamp < closedUntil) return true;
  if (!last || tap.timeStamp >= last.end || !areNear(tap, last.tap)) return false;
  return last.isDone || isStillThere(last) === false;
}

/** What a press has changed must be on the screen first, which takes a slow phone a while. */
function waitForEnd(press: Press): void {
  if (press.end === Number.POSITIVE_INFINITY) return;
  press.end = Number.POSITIVE_INFINITY;
  afterPaint(() => {
    const end = Math.max(press.tap.timeStamp + DOUBLE_TAP_MS, now() + HEED_MS);
    press.end = end;
    // Another change may have come meanwhile.
    setTimeout(() => press.end === end && press.shield?.remove(), end - now());
  });
}

/** Over the whole page, or the place of a tap. */
function addShield(tap?: PointerEvent): HTMLElement {
  const shield = document.createElement('div');
  shield.className = 'tap-shield';
  if (tap) {
    const [left, top] = [tap.clientX - REACH_PX, tap.clientY - REACH_PX];
    shield.style.inset = `${top}px auto auto ${left}px`;
    shield.style.width = shield.style.height = `${2 * REACH_PX}px`;
  }
  document.body.append(shield);
  return shield;
}

/** For a moment no press reaches the page. */
export function raiseShield(): void {
  const shield = addShield();
  closedUntil = Number.POSITIVE_INFINITY;
  afterPaint(() => {
    closedUntil = now() + DOUBLE_TAP_MS;
    setTimeout(() => shield.remove(), DOUBLE_TAP_MS);
  });
}

/** The hand has gone on. Where the same control still lies, it is meant when the hand returns. */
function lowerShield(press: Press, shield: HTMLElement): void {
  shield.remove();
  if (!isStillThere(press)) document.body.append(shield);
}

export const isShieldUp = (): boolean => document.querySelector('.tap-shield') !== null;

/**
 * For whoever changes what lies under the finger, perhaps long after the tap that asked for it: the
 * next one would press what is there now. What has opened can be a frame, which judges no tap.
 */
export function catchSecondTap(isShielded = true): void {
  if (!last || now() - last.tap.timeStamp > PATIENCE_MS) return;
  last.isDone = true;
  if (isShielded && !last.shield?.isConnected) last.shield = addShield(last.tap);
  waitForEnd(last);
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
  // The finger scrolls, and the page moves under it.
  addEventListener('pointercancel', () => (last = undefined));
  document.addEventListener('click', click => {
    if (!last || !isByHand(click) || click.defaultPrevented) return;
    const { control } = last;
    if (control ? control.matches(FREELY_PRESSED) : isShown(click.target as Element)) return;
    // A shield under the mouse would take its look from a button that stays.
    catchSecondTap(last.tap.pointerType !== 'mouse');
  });
  document.addEventListener('keydown', event => {
    const writesLines = event.target instanceof HTMLTextAreaElement;
    if (event.key === 'Enter' && event.repeat && !writesLines) event.preventDefault();
  });
}

function notePress(tap: PointerEvent): void {
  const control = (tap.target as Element).closest('canvas, button, a');
  const press = { tap, control, isStray: isCaught(tap), isDone: false, end: 0 };
  const isOther = (each: Press) =>
    !areNear(tap, each.tap) && tap.timeStamp - each.tap.timeStamp < PATIENCE_MS;
  presses = [...presses.filter(isOther), press];
  if (press.isStray) return;
  if (last?.shield?.isConnected) lowerShield(last, last.shield);
  last = press;
  waitForEnd(press);
}

function dropStrayPress(event: Event): void {
  if (event.type === 'pointerdown') notePress(event as PointerEvent);
  const isClick = event.type === 'click';
  if (isClick && !isByHand(event as MouseEvent)) return;
  const press = presses.find(({ tap }) => areNear(tap, event as MouseEvent)) ?? presses.at(-1);
  if (!press?.isStray) {
    if (isClick) last = press;
    return;
  }
  event.stopImmediatePropagation();
  // It would also take the focus from what has just opened. A touch may still scroll.
  if (event.type !== 'touchstart') event.preventDefault();
}

/** The dark beside a card goes with the card, and bares what lay below. */
const isShown = (element: Element): boolean => element.getClientRects().length > 0;

/** Keys and screen readers put no finger down, and their clicks are not counted. */
const isByHand = ({ detail }: MouseEvent): boolean => detail > 0;
