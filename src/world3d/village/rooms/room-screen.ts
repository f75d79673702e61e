/*
 * Draws a room's answer pad and the state of a visit. `buildPad` sets up the keys and passes each
 * press on by its key name; `drawRoom` copies a visit into the page and changes nothing in it, so
 * it has to be called again after each change.
 */
import { html, render } from 'lit-html';
import { $ } from '../../../shared/element';
import { onPress } from '../../../shared/on-press';
import { showRemark, withBoldNumbers } from '../story-text';
import { PROBLEMS_OF_A_VISIT, type RoomVisit } from './room-visit';

const KEYS = ['7', '8', '9', '4', '5', '6', '1', '2', '3', 'del', '0', 'ok'];
/**
 * Keys missing from this table are digits, which serve as their own face and name.
 */
const SIGNS: Record<string, { face: string; name: string; look: string }> = {
  del: { face: '⌫', name: 'Delete', look: '' },
  ok: { face: '✓', name: 'Check', look: 'leaf' },
};
const DISPLAY_LOOKS = { right: 'ok', miss: 'no', shown: 'shown' };

/**
 * The board is whatever element holds the pad; the backdrop measures its top edge to see how much
 * of the screen is free.
 */
export const roomBoard = () => $('rpad')!.parentElement!;

export function buildPad(onKey: (key: string) => void): void {
  const keys = KEYS.map(key => {
    const { face, name, look } = SIGNS[key] ?? { face: key, name: key, look: 'ivory' };
    const press = onPress(() => onKey(key));
    return html`<button class="tile ${look}" aria-label=${name}
      @pointerdown=${press} @click=${press}>${face}</button>`;
  });
  render(keys, $('rpad')!);
}

function roomDots(solved: number): void {
  const dots = $('room-dots')!;
  const dot = (_: unknown, i: number) => html`<i class=${i < solved ? 'on' : ''}></i>`;
  dots.ariaLabel = `${solved} of ${PROBLEMS_OF_A_VISIT}`;
  render(Array.from({ length: PROBLEMS_OF_A_VISIT }, dot), dots);
}

export function drawRoom(visit: RoomVisit): void {
  const { th, streak, mission, p, input, verdict } = visit;
  $('room-name')?.replaceChildren(th.label);
  Object.assign($('room-streak')!, {
    textContent: `🔥 ${streak}`,
    className: `chip ${streak >= 5 ? 'hot' : streak >= 3 ? 'warm' : ''}`,
  });
  const title = mission ? `📜 ${mission.title} — ` : '';
  render(html`${title}${withBoldNumbers(p.story)}`, $('room-scenario')!);
  // `Object.assign` returns the element itself, which allows the chained call. The attribute tells
  // an empty input from a typed one, as the text shows a question mark for the former.
  Object.assign($('room-ans')!, {
    textContent: input || '?',
    className: `typed ${verdict ? DISPLAY_LOOKS[verdict] : ''}`,
  }).toggleAttribute('data-typed', input !== '');
  roomDots(visit.solved);
  showRemark($('room-msg'), visit.remark);
}
