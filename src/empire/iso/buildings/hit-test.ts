import { type CityEntry, iso, type Point } from '../city';
import { bodyHeight } from '../placement';
import { footprintCentre } from '../projection';
import { lookNow, sizeOf } from './pictures';

const depthOf = ({ gx, gy, def }: CityEntry) => gx + gy + def.w + def.h;

/** Whether the point lies on the drawn body: its plan, drawn in a little, raised to its height. */
function showsAt(entry: CityEntry, { x, y }: Point): boolean {
  const { zoom } = iso._cam;
  const centre = footprintCentre(entry.gx, entry.gy, entry.def.w, entry.def.h);
  const half = 64 * 0.82 * zoom * sizeOf(entry);
  const height = 0.8 * zoom * lookNow(entry).height;
  const across = Math.abs(x - centre.x);
  if (across > half) return false;
  const reach = (half - across) / 2;
  return y <= centre.y + reach && y >= centre.y - Math.max(reach, height - across * 0.6);
}

/** Whether the point lies in the box round the footprint and the storeys above it. */
function isInBox(entry: CityEntry, { x, y }: Point): boolean {
  const { zoom } = iso._cam;
  const centre = footprintCentre(entry.gx, entry.gy, entry.def.w, entry.def.h);
  const half = 64 * zoom * sizeOf(entry);
  return (
    Math.abs(x - centre.x) <= half &&
    y >= centre.y - bodyHeight(entry) - half / 2 &&
    y <= centre.y + half / 2
  );
}

/** What one sees is what one touches; beside that, the latest building whose box holds the point. */
export function _buildingAtPt(point: Point): CityEntry | null {
  const seen = iso._placed
    .filter(entry => showsAt(entry, point))
    .sort((a, b) => depthOf(a) - depthOf(b));
  return seen.at(-1) ?? iso._placed.findLast(entry => isInBox(entry, point)) ?? null;
}
