import { CABS } from '../cabinets';

/** World units between the middles of two cabinets. */
export const SPACING = 2.4;

const LAST = CABS.length - 1;
const PIXELS_PER_UNIT = 110;
/** How far the row can be pulled past its ends. */
const SLACK = 0.6;
const LONGEST_TAP_PX = 22;
const GLIDE = 0.12;

/** Where the camera is along the row of cabinets. */
export interface Browsing {
  cameraX: number;
  /** Where it comes to rest. */
  targetX: number;
  drag?: { dragStartX: number; camStartX: number; dragMoved: boolean };
}

const within = (value: number, low: number, high: number) => Math.max(low, Math.min(high, value));

/** The place in the row that is nearest to the camera. */
export const focusOf = ({ cameraX }: Browsing): number =>
  within(Math.round(cameraX / SPACING), 0, LAST);

export function press(row: Browsing, pointerX: number): void {
  row.drag = { dragStartX: pointerX, camStartX: row.cameraX, dragMoved: false };
}

export function dragTo(row: Browsing, pointerX: number): void {
  if (!row.drag) return;
  const travel = pointerX - row.drag.dragStartX;
  const x = row.drag.camStartX - travel / PIXELS_PER_UNIT;
  row.cameraX = within(x, -SLACK, LAST * SPACING + SLACK);
  // A swipe stays one when the finger comes back.
  if (Math.abs(travel) > LONGEST_TAP_PX) row.drag.dragMoved = true;
}

/** Lets the camera settle on the nearest cabinet. Answers whether a tap has ended. */
export function release(row: Browsing): boolean {
  const tapped = row.drag?.dragMoved === false;
  row.drag = undefined;
  row.targetX = focusOf(row) * SPACING;
  return tapped;
}

/** Sends the camera some cabinets further; quick keys add up. */
export function stepBy(row: Browsing, cabinets: number): void {
  row.targetX = within(Math.round(row.targetX / SPACING) + cabinets, 0, LAST) * SPACING;
}

export function glide(row: Browsing): void {
  if (!row.drag) row.cameraX += (row.targetX - row.cameraX) * GLIDE;
}
