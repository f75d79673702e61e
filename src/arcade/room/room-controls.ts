import { view } from '../../shell/ground/view';
import { isPlainKeyOn } from '../plain-key';
import { type Browsing, dragTo, press, release, stepBy } from './browsing';

/** Fingers and keys in the room. `choose` plays the cabinet in focus. */
export function bindRoomControls(
  canvas: HTMLCanvasElement,
  row: Browsing,
  room: { isRunning(): boolean; choose(): void },
): void {
  canvas.addEventListener('pointerdown', event => {
    if (!event.isPrimary || event.button !== 0) return;
    canvas.setPointerCapture(event.pointerId);
    press(row, event.clientX);
  });
  canvas.addEventListener('pointermove', event => {
    if (event.isPrimary) dragTo(row, event.clientX);
  });
  const lift = (event: PointerEvent) => {
    if (event.isPrimary && row.drag && release(row)) room.choose();
  };
  canvas.addEventListener('pointerup', lift);
  canvas.addEventListener('pointercancel', lift);

  function chooseByKey(): void {
    // Enter right after an arrow means the cabinet that the camera is heading for.
    row.cameraX = row.targetX;
    room.choose();
  }

  const keys: Record<string, () => void> = {
    ArrowLeft: () => stepBy(row, -1),
    ArrowRight: () => stepBy(row, 1),
    Enter: chooseByKey,
    ' ': chooseByKey,
    Escape: () => view.closeArcade?.(),
  };
  document.addEventListener('keydown', event => {
    const action = keys[event.key];
    if (!action || !room.isRunning() || !isPlainKeyOn(canvas, event)) return;
    // Enter belongs to the back button while that has the focus.
    if (action === chooseByKey && event.target instanceof HTMLButtonElement) return;
    event.preventDefault();
    if (!event.repeat) action();
  });
}
