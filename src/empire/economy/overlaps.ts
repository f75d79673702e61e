import { getBuildingData, getBuildingLevelData } from '../catalogue/building-data';
import type { BuildingItem } from './city-records';

/** Tiles 1 to 88 can be built on. */
const LAST_TILE = 88;
const CENTRE = 45;
const WIDEST_RING = 15;

/**
 * Gives every building tiles of its own. The town hall and the dearest buildings stay,
 * the others move to the next free place round the middle. Sorts the list by price.
 */
export function _resolveOverlaps(buildings: BuildingItem[]): void {
  buildings.sort((a, b) => rank(b) - rank(a));
  const taken = new Set<string>();
  for (const building of buildings) {
    const size = getBuildingData(building.id);
    if (!size) continue;
    const tilesAt = ({ gx, gy }: Spot) =>
      Array.from({ length: size.gridW * size.gridH }, (_, i) => ({
        gx: gx + (i % size.gridW),
        gy: gy + Math.floor(i / size.gridW),
      }));
    const fits = (spot: Spot) =>
      tilesAt(spot).every(tile => isOnGrid(tile) && !taken.has(keyOf(tile)));

    const spot = fits(building) ? building : spotsFromCentre().find(fits);
    if (!spot) continue;
    building.gx = spot.gx;
    building.gy = spot.gy;
    for (const tile of tilesAt(spot)) taken.add(keyOf(tile));
  }
}

interface Spot {
  gx: number;
  gy: number;
}

const rank = ({ id }: BuildingItem): number =>
  id === 'townhall' ? Number.MAX_SAFE_INTEGER : (getBuildingLevelData(id, 1)?.cost ?? 0);

const keyOf = ({ gx, gy }: Spot) => `${gx},${gy}`;

const isOnGrid = ({ gx, gy }: Spot) => gx >= 1 && gy >= 1 && gx <= LAST_TILE && gy <= LAST_TILE;

/** Square rings round the middle, the smallest first. */
function spotsFromCentre(): Spot[] {
  const spots: Spot[] = [];
  for (let ring = 0; ring <= WIDEST_RING; ring++) {
    for (let dx = -ring; dx <= ring; dx++) {
      for (let dy = -ring; dy <= ring; dy++) {
        if (Math.max(Math.abs(dx), Math.abs(dy)) !== ring) continue;
        spots.push({ gx: CENTRE + dx, gy: CENTRE + dy });
      }
    }
  }
  return spots;
}
