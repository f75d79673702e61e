/*
 * Runs a building's practice room, from opening through typed answers to the end of the visit. The
 * pad and the keyboard both lead to roomKey, which types a digit or submits the answer and then
 * redraws. A judged answer starts a pause, after which goOn brings the next problem, clears the
 * miss or completes the visit. The open room and its one timer are shared by the whole module, and
 * closing clears both.
 */
import { missionsFor } from '../../../missions/building-missions';
import { $ } from '../../../shared/element';
import { pickOne } from '../../../shared/random';
import { coinFly, confettiBurst } from '../../engine/effects/feedback';
import { replay, roomPop } from '../../engine/messages';
import { chime, sfx } from '../../engine/sound/effects';
import { leavesForStudy, openPage } from '../page/building-page';
import type { VillageBuilding } from '../scenery/village-plan';
import { gain, stores } from '../stores';
import { frameBuilding, hideBackdrop, preloadBackdrops, showBackdrop } from './room-backdrop';
import { buildPad, drawRoom, roomBoard } from './room-screen';
import { RM_PRAISE, ROOM_THEME } from './room-themes';
import {
  checkAnswer,
  clearMiss,
  nextRoomProblem,
  PROBLEMS_OF_A_VISIT,
  type RoomVisit,
  roomPay,
  startVisit,
  typeKey,
} from './room-visit';

const PAUSE_MS = { right: 1150, miss: 950, shown: 1900, complete: 1800 };
const HIGHEST_LEVEL = 99;
const KEYBOARD: Record<string, string> = { Backspace: 'del', Enter: 'ok' };

let room: { b: VillageBuilding; visit: RoomVisit } | undefined;
/** A room waits for one thing at a time, and for nothing once it is closed. */
let pause: number | undefined;

/**
 * A new step replaces the one still waiting. A child who retypes and submits within the 950 ms of
 * a miss is judged anew, and the old step never runs.
 */
function after(ms: number, step: () => void): void {
  clearTimeout(pause);
  pause = window.setTimeout(step, ms);
}

export function openRoom(b: VillageBuilding): void {
  const theme = ROOM_THEME[b.id];
  if (!theme) {
    openPage(b);
    return;
  }
  // Asked before closeRoom, so a true answer leaves a room that is already open as it was.
  if (leavesForStudy(b)) return;
  closeRoom();
  room = { b, visit: startVisit(theme, missionsFor(b.id), Math.random) };
  drawRoom(room.visit);
  $('room')?.style.setProperty('--c', theme.ac);
  $('room')?.classList.add('open');
  showBackdrop(b, theme);
  sfx('tap');
  chime(true);
}

/**
 * Stopping the timer keeps a late step from redrawing a visit that is over. With no room open it
 * does no harm, and openRoom relies on that.
 */
function closeRoom(): void {
  clearTimeout(pause);
  room = undefined;
  $('room')?.classList.remove('open');
  roomBoard().classList.remove('shake');
  hideBackdrop();
}

/**
 * The building is read first, since closeRoom empties `room`.
 */
function turnToPage(): void {
  const building = room?.b;
  closeRoom();
  if (building) openPage(building);
}

function roomComplete({ th }: RoomVisit): void {
  chime(true);
  sfx('build');
  confettiBurst(th.ac, 64);
  roomPop(`✨ ${th.label.toUpperCase()} THRIVES!`);
  if (stores['r-lvl'] < HIGHEST_LEVEL && Math.random() < 0.5) gain('r-lvl', 1);
  after(PAUSE_MS.complete, closeRoom);
}

/**
 * The streak has already been raised by checkAnswer. For an answer of 12 that makes a streak of 3,
 * it pays 12 + 6 = 18, with 28 pieces of confetti and 3 coins.
 */
function reward(visit: RoomVisit): void {
  const { th, streak } = visit;
  sfx('success');
  roomPop(pickOne(RM_PRAISE, Math.random));
  confettiBurst(th.ac, streak >= 3 ? 28 : 16);
  gain(th.res, roomPay(visit));
  coinFly(th.emoji, $(th.res), Math.min(6, 2 + Math.floor(streak / 2)));
  sfx('collect');
}

/**
 * A shown answer counts as solved too, so it can end the visit. If the child has typed over a miss
 * during the pause, there is no verdict left and the new digits stay.
 */
function goOn(visit: RoomVisit): void {
  if (visit.solved >= PROBLEMS_OF_A_VISIT) roomComplete(visit);
  else if (visit.verdict === 'right' || visit.verdict === 'shown') {
    nextRoomProblem(visit, Math.random);
  } else clearMiss(visit);
  drawRoom(visit);
}

/**
 * A second Enter during the pause gets no verdict, so it neither pays again nor restarts the
 * timer.
 */
function roomSubmit(visit: RoomVisit): void {
  const verdict = checkAnswer(visit, Math.random);
  if (!verdict) return;
  chime(verdict === 'right');
  if (verdict === 'right') reward(visit);
  else {
    sfx('wrong');
    replay(roomBoard(), 'shake');
  }
  after(PAUSE_MS[verdict], () => goOn(visit));
}

function roomKey(key: string): void {
  if (!room) return;
  sfx('tap');
  if (key === 'ok') roomSubmit(room.visit);
  else typeKey(room.visit, key);
  drawRoom(room.visit);
}

function onKeyDown(event: KeyboardEvent): void {
  if (!room || event.ctrlKey || event.metaKey) return;
  if (event.key === 'Escape') closeRoom();
  const key = /^\d$/.test(event.key) ? event.key : KEYBOARD[event.key];
  // Enter on a focused header button is left to the browser, so that it presses that button.
  if (!key || (key === 'ok' && document.activeElement?.matches('#room header button'))) return;
  // Enter would also press the key that was last clicked.
  event.preventDefault();
  roomKey(key);
}

export function installRooms(): void {
  buildPad(roomKey);
  $('room-back')?.addEventListener('click', closeRoom);
  $('room-page')?.addEventListener('click', turnToPage);
  addEventListener('keydown', onKeyDown);
  addEventListener('resize', () => room && frameBuilding(room.b));
  preloadBackdrops();
}
