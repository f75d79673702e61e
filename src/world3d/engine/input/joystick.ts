/*
 * Turns a thumb on the stick into the shared joy values. One pointer at a time is the holder; its
 * moves pass through stickInput, and letting go sets joy to zero.
 */
import { $ } from '../../../shared/element';
import { joy } from '../view-state';
import { onHidden } from '../visibility';

const TRAVEL_PX = 35;
const RUN_FROM_PX = 31.5;

let holder: number | null = null;

export const isStickHeld = (): boolean => holder !== null;

/** What it means when the thumb is so many pixels right of and below the middle. */
export function stickInput(dx: number, dy: number): typeof joy {
  const length = Math.hypot(dx, dy);
  // Up to 35 px the push is proportional, beyond that its length stays 1: 21 right and 28 up give
  // x 0.6, y 0.8 and a run, 70 right gives x 1. It also keeps a length of 0 from being divided by
  // 0.
  const full = Math.max(length, TRAVEL_PX);
  return { x: dx / full, y: (0 - dy) / full, run: length >= RUN_FROM_PX };
}

export function bindJoystick(): void {
  const [base, knob] = [$('joy'), $('joyk')];
  if (!base || !knob) return;
  const centre = { x: 0, y: 0 };

  const push = (dx: number, dy: number) => {
    Object.assign(joy, stickInput(dx, dy));
    knob.style.transform = `translate(${joy.x * TRAVEL_PX}px, ${-joy.y * TRAVEL_PX}px)`;
  };
  const follow = (event: PointerEvent) => {
    if (event.pointerId === holder) push(event.clientX - centre.x, event.clientY - centre.y);
  };
  const letGo = () => {
    holder = null;
    push(0, 0);
  };

  base.addEventListener('pointerdown', event => {
    const box = base.getBoundingClientRect();
    centre.x = box.left + box.width / 2;
    centre.y = box.top + box.height / 2;
    // Must be set before follow, which ignores any pointer but the holder.
    holder = event.pointerId;
    follow(event);
    base.setPointerCapture(event.pointerId);
  });
  base.addEventListener('pointermove', follow);
  for (const end of ['pointerup', 'pointercancel', 'lostpointercapture'] as const) {
    // Lifting a finger also ends its capture; by then holder is null, so letGo does not run twice.
    base.addEventListener(end, event => event.pointerId === holder && letGo());
  }
  onHidden(letGo);
}
