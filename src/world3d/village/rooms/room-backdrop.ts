/** Behind a room's board lie its film, its picture, and last the building itself, seen from close by. */
import { $ } from '../../../shared/element';
import { fetchFile } from '../../../shared/file-line';
import { startPlayer } from '../../../shared/sound-gate';
import { _bust } from '../../engine/assets/release-token';
import { lookAtPoint } from '../../engine/cameras/map-camera';
import { drawViewMode } from '../../engine/cameras/view-modes';
import { groundAt } from '../../engine/screen-points';
import { cam, target } from '../../engine/view-state';
import { snap } from '../../engine/world-layout';
import type { VillageBuilding } from '../scenery/village-plan';
import { roomBoard } from './room-screen';
import { ROOM_THEME, type RoomTheme } from './room-themes';

/** Seen a little from the side, a front shows its depth. */
const SIDEWAYS_RAD = 0.45;

let putCameraBack: (() => void) | undefined;

/** Where the films and pictures lie that have come already. */
const arrived = new Map<string, string>();

const addressOf = (file: string) => arrived.get(file) ?? _bust(file);

const film = () => $<HTMLVideoElement>('room-vid')!;

function rememberCamera(): () => void {
  const { viewMode, viewSize, camElev, camYawTarget } = cam;
  const { x, z } = target;
  return () => {
    Object.assign(cam, { viewMode, camElev, camYawTarget, camYaw: camYawTarget });
    lookAtPoint(x, z, viewSize);
    drawViewMode();
  };
}

/** Shows the building's door in the part of the screen that the board leaves free. */
export function frameBuilding({ tx, tz, rot, foot }: VillageBuilding): void {
  putCameraBack ??= rememberCamera();
  const freePx = Math.max(roomBoard().offsetTop, innerHeight / 4);
  // On a lying phone the whole building would be tiny: its roof may run off the top.
  const stagePx = Math.max(freePx, innerHeight / 2);
  const pxPerUnit = Math.min(stagePx / (foot * 1.5 + 2.5), innerWidth / (foot * 2.2 + 2));
  const [x, z, camYaw] = [snap(tx), snap(tz), rot - SIDEWAYS_RAD];
  Object.assign(cam, { viewMode: 'iso', camElev: 0.82, camYaw, camYawTarget: camYaw });
  lookAtPoint(x, z, innerHeight / 2 / pxPerUnit);
  const wanted = groundAt(innerWidth / 2, freePx - 0.25 * stagePx);
  if (wanted) lookAtPoint(2 * x - wanted.x, 2 * z - wanted.z);
}

function playFilm(vid: string | undefined): void {
  const video = film();
  if (!vid) return;
  if (video.getAttribute('src') !== addressOf(vid)) video.src = addressOf(vid);
  video.currentTime = 0;
  startPlayer(video).then(
    () => video.classList.toggle('on', !video.paused),
    () => {
      // What lies behind the film stays.
    },
  );
}

export function showBackdrop(building: VillageBuilding, { bg, vid }: RoomTheme): void {
  $('room-bg')?.style.setProperty('background-image', `url("${addressOf(bg)}")`);
  playFilm(vid);
  frameBuilding(building);
}

export function hideBackdrop(): void {
  film().pause();
  film().classList.remove('on');
  putCameraBack?.();
  putCameraBack = undefined;
}

/** Fetched early, they are there at the moment a room opens. */
export function preloadBackdrops(): void {
  for (const file of Object.values(ROOM_THEME).flatMap(({ bg, vid }) => (vid ? [bg, vid] : bg))) {
    fetchFile(_bust(file), { priority: 'low' }).then(
      data => data && arrived.set(file, URL.createObjectURL(data)),
    );
  }
}
