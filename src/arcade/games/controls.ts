import { type Direction, STEPS, swipeDirection } from './directions';
import type { Session } from './session';

const ARROW_KEYS: Record<string, Direction> = {
  ArrowLeft: 'left',
  ArrowRight: 'right',
  ArrowUp: 'up',
  ArrowDown: 'down',
};

/** Digits that follow each other more slowly than this belong to different numbers. */
const TYPING_PAUSE_MS = 1500;

export function onArrow(session: Session, steer: (direction: Direction) => void): void {
  session.onKey(event => {
    const direction = ARROW_KEYS[event.key];
    if (!direction) return;
    event.preventDefault();
    if (!event.repeat) steer(direction);
  });
}

export function onSwipe(
  board: HTMLElement,
  leastPx: number,
  steer: (direction: Direction) => void,
): void {
  let press: PointerEvent | undefined;
  board.addEventListener('pointerdown', event => {
    press = event;
    // A swipe may end beside the board, or on a cell that has been drawn anew.
    board.setPointerCapture(event.pointerId);
  });
  // Chrome lets a quick swipe run on unseen, and spends the next tap on stopping it.
  board.addEventListener('touchmove', event => event.preventDefault(), { passive: false });
  board.addEventListener('pointerup', event => {
    if (press?.pointerId !== event.pointerId) return;
    const [dx, dy] = [event.clientX - press.clientX, event.clientY - press.clientY];
    const direction = swipeDirection(dx, dy, leastPx);
    press = undefined;
    if (direction) steer(direction);
  });
}

const buttonsOf = (session: Session, selector: string) => [
  ...session.host.querySelectorAll<HTMLElement>(selector),
];

/** Lets the arrows walk over buttons that stand in rows of `columns`; Enter then presses one. */
export function walkButtons(session: Session, selector: string, columns: number): void {
  onArrow(session, direction => {
    const buttons = buttonsOf(session, selector);
    const at = buttons.indexOf(document.activeElement as HTMLElement);
    const { x, y } = STEPS[direction];
    const next = at < 0 ? 0 : Math.min(at + x + y * columns, buttons.length - 1);
    buttons[next]?.focus();
  });
}

/** Typing a number presses its button. Where 1 and 12 both stand, "1" only takes the focus, for Enter. */
export function typeAnswers(session: Session, selector: string): void {
  let typed = '';
  let typedAt = 0;
  session.onKey(event => {
    if (!/^\d$/.test(event.key) || event.repeat) return;
    typed = (event.timeStamp - typedAt < TYPING_PAUSE_MS ? typed : '') + event.key;
    typedAt = event.timeStamp;
    const fitting = buttonsOf(session, selector).filter(button =>
      button.textContent?.startsWith(typed),
    );
    const exact = fitting.find(button => button.textContent === typed);
    exact?.focus();
    if (exact && fitting.length === 1) {
      exact.click();
      // An Enter out of habit would give a wrong answer a second time.
      exact.blur();
    }
    if (fitting.length <= (exact ? 1 : 0)) typed = '';
  });
  session.onKey(event => {
    if (event.key === 'Enter') typed = '';
  });
}
