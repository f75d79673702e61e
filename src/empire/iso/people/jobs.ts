/*
 * Chooses where a unit goes next and what it does there, leaving the unit itself unchanged.
 * _pickJob draws a random number, goes down the JOBS table and ends in a stroll if no job finds a
 * spot; _heroWander looks for a tile near the town hall. _isBlockedForPath judges single tiles for
 * the path search. Buildings and walls are read from iso at each call, while the river bank is
 * worked out once.
 */
import { pickOne, type Random, shuffled, wholeBetween } from '../../../shared/random';
import { type CityEntry, iso, tileKey } from '../city';
import { _inCave, isRiver, RIVER_TILES } from '../land/river';
import { _terrainZone } from '../land/terrain-map';
import { clamp } from '../projection';
import type { Job, Unit } from './units';

export interface Destination {
  tx: number;
  ty: number;
  job: Job;
}

const CENTRE = 45;
/** Nobody is sent to the outermost tiles. */
const NEAR = 3;
const FAR = 86;
/**
 * The four tiles that share an edge must come first, since _bankTiles slices them off and leaves
 * the diagonals.
 */
const BESIDE = [
  [1, 0],
  [-1, 0],
  [0, 1],
  [0, -1],
  [1, 1],
  [-1, -1],
] as const;

const isWithin = (x: number, y: number) => x >= NEAR && x <= FAR && y >= NEAR && y <= FAR;
const isDryGround = (x: number, y: number) => isWithin(x, y) && !isRiver(x, y) && !_inCave(x, y);
const isBuiltOn = (x: number, y: number) =>
  iso._gridOccupied.has(tileKey(x, y)) || iso._wallSet.has(tileKey(x, y));

/** What nobody walks through: water, rock, forest, buildings and walls. */
export const _isBlockedForPath = (x: number, y: number): boolean =>
  isRiver(x, y) || _inCave(x, y) || isBuiltOn(x, y) || 'WRF'.includes(_terrainZone(x, y));

/**
 * Kept after the first call, which relies on river and cave staying as they are. Buildings can
 * change, so they play no part in it.
 */
let bank: { x: number; y: number }[] | undefined;

/** Where one can fish. */
function _bankTiles() {
  if (bank) return bank;
  // Keyed by tile, so a spot that touches several river tiles is listed once and is no likelier to
  // be picked.
  const found = new Map<number, { x: number; y: number }>();
  for (const { x, y } of RIVER_TILES) {
    for (const [dx, dy] of BESIDE.slice(0, 4)) {
      const spot = { x: x + dx, y: y + dy };
      if (isDryGround(spot.x, spot.y)) found.set(tileKey(spot.x, spot.y), spot);
    }
  }
  bank = [...found.values()];
  return bank;
}

/** A free tile next to a building's first corner. */
function _adjTile(building: CityEntry, random: Random) {
  return shuffled(BESIDE, random)
    .map(([dx, dy]) => ({ x: building.gx + dx, y: building.gy + dy }))
    .find(({ x, y }) => isDryGround(x, y) && !isBuiltOn(x, y));
}

/** Each row's share ends at its number; a job without a place to do it falls to the next row. */
const JOBS: { below: number; job: Job; at?: string[] }[] = [
  { below: 0.3, job: 'fish' },
  { below: 0.55, job: 'farm', at: ['farm', 'garden', 'greenhouse'] },
  { below: 0.78, job: 'gather', at: ['fountain', 'basilica'] },
  { below: 1, job: 'carry' },
];

export function _pickJob(unit: Unit, random: Random): Destination {
  const chance = random();
  for (const { below, job, at } of JOBS) {
    // With a chance of 0.4 fishing is passed over and farming tried; without a spot there,
    // gathering and then carrying follow, as 0.4 is below their limits too.
    if (chance >= below) continue;
    const spot = job === 'fish' ? pickOne(_bankTiles(), random) : spotAtBuilding(at, random);
    if (spot) return { tx: spot.x, ty: spot.y, job };
  }
  return _pickDest(unit, random);
}

function spotAtBuilding(ids: string[] | undefined, random: Random) {
  const buildings = ids ? iso._placed.filter(({ id }) => ids.includes(id)) : iso._placed;
  // One building is picked and tried; if no tile around it is free, the job counts as impossible.
  return buildings.length > 0 ? _adjTile(pickOne(buildings, random), random) : undefined;
}

function _pickDest(unit: Unit, random: Random): Destination {
  const byBuildings = iso._placed.flatMap(({ gx, gy }) =>
    BESIDE.map(([dx, dy]) => ({ x: gx + dx, y: gy + dy })),
  );
  const stroll = () => wholeBetween(-4, 3, random);
  const nearby = Array.from({ length: 6 }, () => ({
    x: clamp(Math.round(unit.wx) + stroll(), NEAR, FAR),
    y: clamp(Math.round(unit.wy) + stroll(), NEAR, FAR),
  }));
  const spots = [...byBuildings, ...nearby].filter(({ x, y }) => isDryGround(x, y));
  const spot = pickOne(spots, random) ?? { x: CENTRE, y: CENTRE };
  return { tx: spot.x, ty: spot.y, job: 'wander' };
}

/** The hero strolls in front of the town hall. */
export function _heroWander(random: Random): Destination {
  const hall = iso._placed.find(({ id }) => id === 'townhall');
  // A missing or zero width counts as 3. A hall at 40 covers 40 to 42, which gives 44 and leaves
  // one tile between.
  const x = hall ? hall.gx + (hall.def.w || 3) + 1 : 48;
  const y = hall ? hall.gy + (hall.def.h || 3) + 1 : 48;
  const stroll = () => wholeBetween(-3, 3, random);
  for (let tries = 0; tries < 16; tries++) {
    const tx = x + stroll();
    const ty = y + stroll();
    if (isWithin(tx, ty) && !_isBlockedForPath(tx, ty)) return { tx, ty, job: 'hero' };
  }
  // After 16 failed tries the middle of the area is returned without a check.
  return { tx: x, ty: y, job: 'hero' };
}
