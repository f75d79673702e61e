/*
 * Sorts pointer input on the canvas into taps, drags and pinches. A press is stored on the way
 * down, becomes a drag once it has moved far enough, and otherwise ends as a tap. Touch events run
 * alongside to measure two fingers, and a pinch throws the stored press away. Camera changes go
 * through the shared cam and target.
 */
import { MathUtils, type Vector3 } from 'three';
import { preventStrayClick } from '../../../shared/stray-click';
import { updateCamera, zoomTo } from '../cameras/map-camera';
import { CameraManager } from '../cameras/two-mode-camera';
import { aimAt, groundAt } from '../screen-points';
import { pressClaimants, slots } from '../slots';
import { cam, target } from '../view-state';
import { onHidden } from '../visibility';
import { onTap } from './tap-routing';

const DRAG_FROM_PX = 6;
const FOLLOW_HOLD_MS = 9000;
const CAM_ELEV_MIN = 0.82;
const CAM_ELEV_MAX = 2.45;
const STEEPEST_LOOK = 1.25;

interface Press {
  start: PointerEvent;
  last: PointerEvent;
  dragged: boolean;
  rotating: boolean;
  /** The ground point that stays under the pointer while the map is dragged. */
  grabStart: Vector3 | undefined;
}

let press: Press | null = null;
/** The distance between the two fingers; null while there is no pinch. */
let pinchPx: number | null = null;

function onDown(event: PointerEvent): void {
  // A further finger belongs to a pinch.
  if (event.pointerType === 'touch' && !event.isPrimary) return;
  const { clientX: x, clientY: y } = event;
  const rotating = event.button === 2 || event.altKey;
  press = null;
  // The first claimant to accept the press keeps it: press stays null, so the later move and
  // release neither drag nor tap. Turning the map is not offered to them.
  if (!rotating && pressClaimants.some(claim => claim(aimAt(x, y)))) return;
  press = {
    start: event,
    last: event,
    dragged: false,
    rotating,
    grabStart: groundAt(x, y)?.clone(),
  };
}

function drag({ last, rotating, grabStart }: Press, event: PointerEvent): void {
  const dx = event.clientX - last.clientX;
  const dy = event.clientY - last.clientY;
  cam._camHold = performance.now() + FOLLOW_HOLD_MS;
  if (cam.viewMode !== 'iso') {
    cam.fpYaw -= 0.005 * dx;
    // The limit of 1.25 rad is short of a right angle (1.57), so a drag cannot tip the view over
    // the vertical.
    cam.fpPitch = MathUtils.clamp(cam.fpPitch - 0.005 * dy, -STEEPEST_LOOK, STEEPEST_LOOK);
  } else if (rotating) {
    cam.camYawTarget += 0.006 * dx;
    cam.camElev = MathUtils.clamp(cam.camElev - 0.004 * dy, CAM_ELEV_MIN, CAM_ELEV_MAX);
  } else {
    const under = groundAt(event.clientX, event.clientY);
    // If x = 10 was grabbed and x = 12 is now under the pointer, the target moves by -2, which
    // brings 10 back under it. The camera has to be updated before the next move is measured, or
    // the same shift would be added again.
    if (under && grabStart) target.add(grabStart).sub(under);
  }
  updateCamera();
}

function onMove(event: PointerEvent): void {
  const { clientX: x, clientY: y } = event;
  const overMap = cam.viewMode === 'iso' && event.target instanceof HTMLCanvasElement;
  // A finger would leave the marker lying where it was lifted.
  slots.hover?.(overMap && event.pointerType !== 'touch' ? groundAt(x, y) : null);
  if (!press || event.pointerId !== press.start.pointerId) return;
  // Stays true once set, so a pointer that returns to its starting point does not end as a tap.
  press.dragged ||= Math.hypot(x - press.start.clientX, y - press.start.clientY) > DRAG_FROM_PX;
  if (!press.dragged) return;
  drag(press, event);
  // Until the drag begins, last is still the start, so the first step makes up for the pixels
  // already travelled.
  press.last = event;
}

function onUp(event: PointerEvent): void {
  CameraManager.endDrag();
  if (!press || event.pointerId !== press.start.pointerId) return;
  // A cancelled press is no tap, even if it never moved.
  const clean = event.type === 'pointerup' && !press.dragged && !press.rotating;
  press = null;
  if (clean) onTap(event.clientX, event.clientY);
}

const spread = ({ touches }: TouchEvent): number | null =>
  touches.length < 2
    ? null
    : Math.hypot(touches[0].clientX - touches[1].clientX, touches[0].clientY - touches[1].clientY);

function onTouchStart(event: TouchEvent): void {
  pinchPx = spread(event);
  // The first finger had already stored a press; without this it would drag the map during the
  // pinch.
  if (pinchPx !== null) press = null;
}

function onTouchMove(event: TouchEvent): void {
  if (pinchPx === null) return;
  const now = spread(event);
  // Fingers going from 100 to 125 px apart take a view size of 40 to 32. A distance of 0 is
  // skipped, as it gives no usable ratio.
  if (pinchPx && now) zoomTo((cam.viewSize * pinchPx) / now);
  pinchPx = now;
  if (event.cancelable) event.preventDefault();
}

function onTouchEnd(event: TouchEvent): void {
  // touches no longer holds the lifted finger. If two remain of three, the pinch goes on from
  // their own distance, so the zoom does not jump.
  if (pinchPx !== null) pinchPx = event.type === 'touchcancel' ? null : spread(event);
}

/** Presses start on the canvas alone, so one on a control is never a tap or a drag of the world. */
export function bindPointer(canvas: HTMLCanvasElement): void {
  canvas.addEventListener('pointerdown', onDown);
  // Moves and releases are heard on the whole window, so a drag that leaves the canvas still goes
  // on and ends.
  addEventListener('pointermove', onMove);
  addEventListener('pointerup', onUp);
  addEventListener('pointercancel', onUp);
  canvas.addEventListener('wheel', event => zoomTo(cam.viewSize + 0.012 * event.deltaY), {
    passive: true,
  });
  canvas.addEventListener('touchstart', onTouchStart, { passive: true });
  preventStrayClick(canvas);
  // Not passive, because onTouchMove has to stop the browser's own zoom during a pinch.
  addEventListener('touchmove', onTouchMove, { passive: false });
  addEventListener('touchend', onTouchEnd);
  addEventListener('touchcancel', onTouchEnd);
  // The right button turns the map.
  addEventListener('contextmenu', event => event.preventDefault());
  onHidden(() => {
    press = null;
    pinchPx = null;
  });
}
