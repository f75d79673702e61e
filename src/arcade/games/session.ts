import { $ } from '../../shared/element';
import { view } from '../../shell/ground/view';
import { isPlainKeyOn } from '../plain-key';

/** What the picker or one game has running. All of it ends with the next `close`. */
export interface Session {
  /** The screen that the game fills. */
  host: HTMLElement;
  alive(): boolean;
  /** A timer that falls due in the background waits, so that a phone call loses no game. */
  addTimer(delayMs: number, action: () => void): void;
  /** `step` gets the milliseconds since the last frame, 0 on the first. A long pause does not count. */
  eachFrame(step: (passedMs: number) => void): void;
  onKey(listener: (event: KeyboardEvent) => void): void;
}

/** No frame is drawn in the background, and a game goes on from where it was. */
const LONGEST_FRAME_MS = 100;

let session = 0;
let frame = 0;
let listeners = new AbortController();
const timers = new Set<ReturnType<typeof setTimeout>>();

function clearAll(): void {
  for (const timer of timers) clearTimeout(timer);
  timers.clear();
  cancelAnimationFrame(frame);
  listeners.abort();
  listeners = new AbortController();
}

/** Stops the running game and leaves the screen as it is. */
export function close(): void {
  clearAll();
  session++;
}

export function exitToArcade(): void {
  close();
  view.Arcade?.open();
}

/** Ends whatever ran and starts afresh on the screen as it stands. */
export function nextSession(host: HTMLElement): Session {
  close();
  const own = session;
  const { signal } = listeners;
  // A study link can take the player to another screen without a word to the arcade.
  const alive = () => own === session && host.classList.contains('active');

  function addTimer(delayMs: number, action: () => void): void {
    if (!alive()) return;
    const timer = setTimeout(() => {
      timers.delete(timer);
      if (document.hidden) {
        const again = () => addTimer(delayMs, action);
        document.addEventListener('visibilitychange', again, { once: true, signal });
      } else if (alive()) action();
    }, delayMs);
    timers.add(timer);
  }

  function eachFrame(step: (passedMs: number) => void): void {
    let last: number | undefined;
    const loop = (now: number) => {
      if (!alive()) return;
      frame = requestAnimationFrame(loop);
      step(Math.min(now - (last ?? now), LONGEST_FRAME_MS));
      last = now;
    };
    frame = requestAnimationFrame(loop);
  }

  function onKey(listener: (event: KeyboardEvent) => void): void {
    const hear = (event: KeyboardEvent) => {
      if (alive() && isPlainKeyOn(host, event)) listener(event);
    };
    document.addEventListener('keydown', hear, { signal });
  }

  onKey(event => {
    if (event.key === 'Escape' && !event.repeat) {
      // The room would take the same press as its own.
      event.preventDefault();
      exitToArcade();
    }
  });
  return { host, alive, addTimer, eachFrame, onKey };
}

/** Shows the mini-game screen for a new session; nothing where the page lacks that screen. */
export function openScreen(): Session | null {
  close();
  const host = $('screen-arcade-game');
  if (!host) return null;
  view.showScreen?.('arcade-game');
  return nextSession(host);
}
