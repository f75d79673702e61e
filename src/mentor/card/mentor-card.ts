import { html, render } from 'lit-html';
import { keyed } from 'lit-html/directives/keyed.js';
import { focusNothingClicked } from '../../shared/click-focus';
import { $ } from '../../shared/element';
import { readRecord, readStored, writeStored } from '../../shared/stored';
import { view } from '../../shell/ground/view';
import { drawLine, pauseBetween } from '../rested-line';
import { defaultPosition, draggedTo, onScreen, type Position, type Size } from './card-position';
import { findRoom, keptClear } from './keep-clear';
import { getSelected } from './mentor-choice';
import { mentorPortrait } from './mentor-portrait';
import type { MentorEvent, MentorRecord } from './mentor-table';

const COOLDOWN = 4500;
const DISMISS_AFTER_MS = 5500;
const REMOVE_AFTER_MS = 400;
const DRAG_THRESHOLD = 4;

/** Moments that come too often for a card each time. */
const CHANCE: Partial<Record<string, number>> = { correct: 0.28, wrong: 0.22 };
const HAPPY = new Set(['streak3', 'streak5', 'streak10', 'levelup']);

/** At most one. Others may take it off the page at any time. */
let popup: HTMLElement | null = null;
let visible = false;
let dismissTimer: ReturnType<typeof setTimeout> | undefined;
let removeTimer: ReturnType<typeof setTimeout> | undefined;
/** Ends the watch on what moves around the card. */
let layoutWatch: AbortController | undefined;
let lastLineAt = Number.NEGATIVE_INFINITY;

export const isMuted = (): boolean => readStored('zq_mentor_muted') === '1';

export function setMuted(muted: boolean): void {
  writeStored('zq_mentor_muted', muted ? '1' : '0');
  if (muted) dismiss();
}

const screenSize = (): Size => ({
  width: window.innerWidth || 360,
  height: window.innerHeight || 600,
});

function savedPosition(): Position {
  const usual = defaultPosition(screenSize());
  const { left, top } = readRecord('zq_mentor_pos') ?? {};
  if (typeof left !== 'number') return usual;
  return { left, top: typeof top === 'number' ? top : usual.top };
}

function place({ left, top }: Position): void {
  if (!popup) return;
  popup.style.left = `${left}px`;
  popup.style.top = `${top}px`;
}

/** Puts the card where the player left it, or else where it is in nobody's way. Without such a place it goes. */
function settle(): void {
  if (!popup) return;
  popup.classList.remove('slim');
  popup.style.maxWidth = '';
  place(onScreen(savedPosition(), screenSize()));
  if (!findRoom(popup)) dismiss();
}

/** While the card is up, the phone may turn, the map may scroll, and slate and tips may grow. */
function followLayout(): void {
  layoutWatch?.abort();
  layoutWatch = new AbortController();
  const { signal } = layoutWatch;
  const sizes = new ResizeObserver(settle);
  for (const element of keptClear()) sizes.observe(element, { box: 'border-box' });
  signal.addEventListener('abort', () => sizes.disconnect());
  window.addEventListener('resize', settle, { signal });
  document.addEventListener('scroll', settle, { signal, capture: true });
  $('help-panel')?.addEventListener('animationend', settle, { signal });
}

export function show(event: string): void {
  if (isMuted() || view.mayShow?.('mentor') === false) return;
  const mentor = getSelected();
  const now = performance.now();
  if (now - lastLineAt < COOLDOWN) return;
  if (Math.random() > (CHANCE[event] ?? 1)) return;
  const lines = mentor.lines[event as MentorEvent] ?? [];
  const line = drawLine(lines, { now, random: Math.random, pauseMs: pauseBetween(lines) });
  if (!line) return;
  lastLineAt = now;

  if (!popup?.isConnected) {
    popup = document.createElement('div');
    popup.id = 'mentor-popup';
    popup.role = 'status';
    document.body.append(popup);
    // Its fading ✕ would keep the keys that are typed next.
    focusNothingClicked(popup);
  }
  // A new key builds the card anew, so that it slides in again.
  render(keyed(now, card(mentor, line, HAPPY.has(event))), popup);
  // The last card may still be fading.
  clearTimeout(removeTimer);
  visible = true;
  popup.style.pointerEvents = 'auto';
  requestAnimationFrame(() => {
    if (visible && popup) popup.style.opacity = '1';
  });
  dismissLater();
  followLayout();
  settle();
}

const card = (mentor: MentorRecord, line: string, happy: boolean) => html`
  <div id="mentor-card" class="mentor-card" style="--c:${mentor.border};--bg:${mentor.bg}"
    @pointerdown=${startDrag}>
    <i class="grip"></i>
    <span id="mentor-portrait" class="mentor-portrait">${mentorPortrait(mentor, happy)}<i>${mentor.emoji}</i></span>
    <b>${mentor.name.toUpperCase()}  ·  <span>${mentor.title.toUpperCase()}</span></b>
    <p>${line}</p>
    <button id="mentor-close-btn" class="mentor-close-btn" aria-label="Close" @click=${dismiss}>✕</button>
  </div>`;

function dismissLater(): void {
  clearTimeout(dismissTimer);
  dismissTimer = setTimeout(dismiss, DISMISS_AFTER_MS);
}

export function dismiss(): void {
  if (!popup) return;
  visible = false;
  layoutWatch?.abort();
  popup.style.opacity = '0';
  popup.style.pointerEvents = 'none';
  clearTimeout(dismissTimer);
  clearTimeout(removeTimer);
  removeTimer = setTimeout(() => {
    popup?.remove();
    popup = null;
  }, REMOVE_AFTER_MS);
}

/** Follows the pointer until it is released. A press without a move keeps the card up a while longer. */
function startDrag(press: PointerEvent): void {
  const pressed = popup;
  if (!pressed || (press.target as Element).closest('.mentor-close-btn')) return;
  press.preventDefault();
  clearTimeout(dismissTimer);
  const from = {
    left: Number.parseFloat(pressed.style.left),
    top: Number.parseFloat(pressed.style.top),
  };
  const size = { width: pressed.offsetWidth || 380, height: pressed.offsetHeight || 110 };
  let position: Position | undefined;

  const move = (event: PointerEvent) => {
    const right = event.clientX - press.clientX;
    const down = event.clientY - press.clientY;
    if (!position && Math.abs(right) + Math.abs(down) <= DRAG_THRESHOLD) return;
    position = draggedTo({ left: from.left + right, top: from.top + down }, size, screenSize());
    place(position);
  };
  const listening = new AbortController();
  const release = () => {
    listening.abort();
    if (position) writeStored('zq_mentor_pos', JSON.stringify(position));
    settle();
    if (visible) dismissLater();
  };
  const { signal } = listening;
  document.addEventListener('pointermove', move, { signal });
  document.addEventListener('pointerup', release, { signal });
  document.addEventListener('pointercancel', release, { signal });
}
