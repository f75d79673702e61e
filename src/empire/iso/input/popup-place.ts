import { lookNow, sizeOf } from '../buildings/pictures';
import { type Box, type CityEntry, iso } from '../city';
import { clamp, footprintCentre, TH, TW } from '../projection';

/** Between the popup and what it keeps clear of. */
const GAP = 6;
/** A pixel farther from the building is as bad as hiding this many of its pixels. */
const WAY_WEIGHT = 30;

/** All that is drawn of a building, its plot included. */
function outlineOf(entry: CityEntry): Box {
  const { zoom } = iso._cam;
  const { x, y } = footprintCentre(entry.gx, entry.gy, entry.def.w, entry.def.h);
  const width = TW * sizeOf(entry) * zoom;
  const depth = (TH / 2) * sizeOf(entry) * zoom;
  const height = lookNow(entry).height * zoom;
  return { x: x - width / 2, y: y - height, w: width, h: height + depth };
}

/** Where the screen's own buttons lie over the map. */
function screenButtons(): Box | null {
  const map = iso._canvas?.getBoundingClientRect();
  const box = document.querySelector('.city-hud')?.getBoundingClientRect();
  if (!map || !box) return null;
  return { x: box.left - map.left, y: box.top - map.top, w: box.width, h: box.height };
}

const sharedArea = (a: Box, b: Box): number =>
  Math.max(0, Math.min(a.x + a.w, b.x + b.w) - Math.max(a.x, b.x)) *
  Math.max(0, Math.min(a.y + a.h, b.y + b.h) - Math.max(a.y, b.y));

/**
 * A place in view for a building's popup: never under the screen's buttons, beside the
 * building wherever there is room, and as near to it as can be.
 */
export function placePopup(entry: CityEntry, w: number, h: number): Box {
  const building = outlineOf(entry);
  const buttons = screenButtons();
  const middle = { x: building.x + (building.w - w) / 2, y: building.y + (building.h - h) / 2 };
  const obstacles = buttons ? [building, buttons] : [building];
  const lefts = [middle.x, ...obstacles.flatMap(box => [box.x - w - GAP, box.x + box.w + GAP])];
  const tops = [middle.y, ...obstacles.flatMap(box => [box.y - h - GAP, box.y + box.h + GAP])];
  const places = tops.flatMap(top =>
    lefts.map(left => ({
      x: clamp(left, GAP, Math.max(GAP, iso._viewW - w - GAP)),
      y: clamp(top, GAP, Math.max(GAP, iso._viewH - h - GAP)),
      w,
      h,
    })),
  );
  const flaw = (place: Box) =>
    (buttons ? 1000 * sharedArea(place, buttons) : 0) +
    sharedArea(place, building) +
    WAY_WEIGHT * Math.hypot(place.x - middle.x, place.y - middle.y);
  // Above and below are equally near; the first, above, stays clear of the hand.
  return places.reduce((best, place) => (flaw(place) < flaw(best) - 1 ? place : best));
}
