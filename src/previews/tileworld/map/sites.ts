/*
 * Lists the hidden sites of the island: fixed landmarks placed relative to the zones' centres,
 * followed by a few caches at seeded random places. The landmarks go in without a look at their
 * tile, while a cache needs walkable ground outside the village. The grid is only read, so it must
 * already hold the finished terrain and regions.
 */
import { wholeBetween } from '../../../shared/random';
import type { Amounts } from '../rules/resources';
import { fixedChance } from './fixed-chance';
import type { IsoGrid, Point } from './grid';
import { FOREST, LAKE, MEADOW, MOUNTAIN, RUINS } from './zones';

/** Something hidden in the fog that pays once, when it is first seen. */
export interface Site extends Point {
  type: string;
  title: string;
  icon: string;
  reward: Amounts;
  found: boolean;
}

type Landmark = [Point, dx: number, dy: number, type: string, title: string, icon: string, Amounts];

/**
 * The two numbers are steps from the zone's centre: with the ruins at 54,40, the offset 3,-2 puts
 * the stones at 57,38.
 */
const LANDMARKS: Landmark[] = [
  [RUINS, 0, 0, 'ruins', 'Ruined Observatory', '🏛\uFE0F', { knowledge: 25 }],
  [RUINS, 3, -2, 'shrine', 'Ancient Number Stones', '🪨', { knowledge: 10 }],
  [MOUNTAIN, 2, 3, 'resource', 'Ore Vein', '⛏\uFE0F', { tools: 12 }],
  [MOUNTAIN, -2, 1, 'treasure', 'Buried Treasure', '💰', { gold: 60 }],
  [FOREST, 2, -3, 'grove', 'Berry Grove', '🫐', { food: 20 }],
  [FOREST, -3, 2, 'clearing', 'Forest Clearing', '🌲', { wood: 25 }],
  [LAKE, -2, 4, 'crossing', 'River Crossing', '🌉', { gold: 15 }],
  [MEADOW, 3, -2, 'shrine', 'Math Shrine', '🔢', { knowledge: 15 }],
  [MEADOW, -3, 3, 'site', 'Expansion Site', '🏗\uFE0F', { wood: 15 }],
];

/**
 * Spreading this copies only the reference to reward, so the caches share one object and must not
 * change it in place.
 */
const CACHE = { type: 'treasure', title: 'Hidden Cache', icon: '🎁', reward: { gold: 30 } };
const CACHE_TRIES = 4;

export function _placeDiscoveries(grid: IsoGrid): Site[] {
  const sites = LANDMARKS.map(([zone, dx, dy, type, title, icon, reward]) => ({
    x: zone.x + dx,
    y: zone.y + dy,
    type,
    title,
    icon,
    reward,
    found: false,
  }));
  const random = fixedChance(0xd15c0);
  // A try that lands badly is dropped, not repeated, so there may be fewer caches than tries. Both
  // draws come before the check, which keeps later tries independent of the terrain.
  for (let i = 0; i < CACHE_TRIES; i++) {
    const x = wholeBetween(4, 59, random);
    const y = wholeBetween(4, 59, random);
    const tile = grid.get(x, y);
    if (tile?.walkable && tile.region !== 'village') sites.push({ x, y, ...CACHE, found: false });
  }
  return sites;
}
