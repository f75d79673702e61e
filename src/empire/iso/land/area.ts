import { iso } from '../city';
import { TH, TW } from '../projection';

/** A rectangle of the map at zoom 1; tile (0, 0) has its centre at the origin. */
export interface Area {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

export const grown = (area: Area, left: number, up: number, right = left, down = up): Area => ({
  left: area.left - left,
  top: area.top - up,
  right: area.right + right,
  bottom: area.bottom + down,
});

export function areaInView(): Area {
  const { x, y, zoom } = iso._cam;
  return {
    left: -x / zoom,
    top: -y / zoom,
    right: (iso._viewW - x) / zoom,
    bottom: (iso._viewH - y) / zoom,
  };
}

/** Calls with every tile whose centre lies in the area, from the back to the front. */
export function eachTile(
  area: Area,
  visit: (gx: number, gy: number, x: number, y: number) => void,
): void {
  const [firstRow, lastRow] = [Math.ceil((2 * area.top) / TH), Math.floor((2 * area.bottom) / TH)];
  const [first, last] = [Math.ceil((2 * area.left) / TW), Math.floor((2 * area.right) / TW)];
  for (let sum = firstRow; sum <= lastRow; sum++) {
    // Column and row differ by an even number exactly when their sum is even.
    const start = (first + sum) % 2 === 0 ? first : first + 1;
    for (let difference = start; difference <= last; difference += 2) {
      visit((sum + difference) / 2, (sum - difference) / 2, (difference * TW) / 2, (sum * TH) / 2);
    }
  }
}
