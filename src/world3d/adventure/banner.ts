/**
 * The lines under the quest card lie like a deck of cards: each arrives at its time,
 * and comes to the top when the one before it has been read.
 */
import { html, render } from 'lit-html';
import { $ } from '../../shared/element';
import { isShown } from '../engine/visibility';
import { introIsUp } from '../page/intro-film';

const SHOWN_MS = 12_000;
const LOOK_AGAIN_MS = 250;

interface Line {
  text: string;
  /** How much longer it keeps the top. Without any, the next line takes its place. */
  unreadMs: number;
  onTop?: () => void;
}

let deck: Line[] = [];
let timer: number | undefined;

/** About the pace of the guide's voice. */
const readingMs = (text: string) => Math.min(9000, Math.max(2000, 60 * text.length));

function draw(): void {
  const element = $('advbanner');
  if (element)
    render(
      deck.map(({ text }) => html`<span>${text}</span>`),
      element,
    );
}

/** The time of a line passes only while the world can be seen. */
function read(line: Line, shownMs = 0): void {
  if (line.unreadMs <= 0 && deck.length > 1) {
    deck.shift();
    turnUp();
  } else if (shownMs >= SHOWN_MS) $('advbanner')?.classList.add('bfade');
  else {
    timer = window.setTimeout(() => {
      const passedMs = isShown() && !introIsUp() ? LOOK_AGAIN_MS : 0;
      line.unreadMs -= passedMs;
      read(line, shownMs + passedMs);
    }, LOOK_AGAIN_MS);
  }
}

function turnUp(): void {
  clearTimeout(timer);
  $('advbanner')?.classList.remove('bfade');
  draw();
  deck[0]?.onTop?.();
  if (deck[0]) read(deck[0]);
}

function add(line: Line): void {
  const unread = deck.filter(({ unreadMs }) => unreadMs > 0);
  if (unread.some(({ text }) => text === line.text)) return;
  deck = [...unread, line];
  if (deck.length === 1) turnUp();
  else draw();
}

/** How things stand. It waits for the story, and whatever comes later takes its place. */
export const banner = (text: string): void => add({ text, unreadMs: 0 });

/** A line of the story, which stays until it can be read. */
export const storyBanner = (text: string, onTop?: () => void): void =>
  add({ text, unreadMs: readingMs(text), onTop });

export function clearBanner(): void {
  deck = [];
  turnUp();
}
