import { iso } from './city';
import { _isoX, _isoY, clamp, GRID, TH } from './projection';

const ZOOM_MIN = 0.05;
const ZOOM_MAX = 1.8;
/** Tiles beyond the grid that still count as island when the camera is held back. */
const MARGIN = 3;
/** Share of the view that may show what lies beyond. */
const OVERSHOOT = 0.15;

export const clampZoom = (zoom: number): number => clamp(zoom, ZOOM_MIN, ZOOM_MAX);

/** Puts the middle of the grid, where the town hall stands, a little above the middle of the view. */
export function _centerCamera(): void {
  iso._cam.x = iso._viewW / 2;
  iso._cam.y = 0.38 * iso._viewH - GRID * (TH / 2) * iso._cam.zoom;
}

/** Keeps the island in view; a side on which all of it fits is centred. */
export function _clampCamera(): void {
  const near = -MARGIN;
  const far = GRID + MARGIN;
  iso._cam.x += correction(_isoX(near, far), _isoX(far, near), iso._viewW);
  iso._cam.y += correction(_isoY(near, near), _isoY(far, far), iso._viewH);
}

function correction(start: number, end: number, view: number): number {
  if (end - start <= view) return (view - (start + end)) / 2;
  if (start > OVERSHOOT * view) return OVERSHOOT * view - start;
  if (end < (1 - OVERSHOOT) * view) return (1 - OVERSHOOT) * view - end;
  return 0;
}
