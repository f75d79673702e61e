/*
 * Decides where a building may stand and puts it there. tryPlace and _devBuild both ask obstacleTo
 * first and then call place, which spawns the building, takes the gold and starts the job.
 * _spawnBuilding only records the building and its ground, so loading a save can use it without
 * paying or announcing anything.
 */
import { footprintOf, HIDDEN, isFreeLand, type Point } from '../map/grid';
import { squareAround } from '../map/paths';
import { VILLAGE } from '../map/zones';
import { computeAdjacency, linesPerMinute } from './adjacency';
import { type BuildingDefinition, definitionOf } from './catalogue';
import { _assignBuilder, addJob, freeBuilders } from './construction';
import type { Building, World } from './world';

const FARTHEST_AUTOMATIC_PLOT = 23;

export const plotTiles = ({ footprint }: BuildingDefinition, { x, y }: Point): Point[] =>
  footprintOf(x, y, footprint.width, footprint.height);

export function isOpenGround(world: World, { x, y }: Point): boolean {
  const tile = world.grid.get(x, y);
  // isFreeLand has to come first, as there may be no tile at that point. Ground that was seen once
  // is enough, even if nobody sees it now.
  return isFreeLand(tile) && tile.visibility !== HIDDEN;
}

export const _canBuild = (world: World, def: BuildingDefinition, at: Point): boolean =>
  plotTiles(def, at).every(tile => isOpenGround(world, tile));

/**
 * Here ok speaks of the ground alone. Gold and free builders are checked when the building is
 * really placed.
 */
export const placementPreview = (world: World, def: BuildingDefinition, at: Point) => ({
  ok: _canBuild(world, def, at),
  name: def.name,
  cost: def.cost.gold,
  lines: linesPerMinute(computeAdjacency(def, at.x, at.y, world.grid, world.placed).lines, 1),
});
export type PlacementPreview = ReturnType<typeof placementPreview>;

export function _spawnBuilding(world: World, def: BuildingDefinition, at: Point, uid: string) {
  const building: Building = {
    id: def.id,
    uid,
    ox: at.x,
    oy: at.y,
    level: 1,
    xp: 0,
    boostPct: 0,
    boostUntil: 0,
    mastered: 0,
  };
  // The same uid goes on the ground and into the list, which ties the two together. Nothing is
  // checked here, so callers have to make sure that the plot is free.
  world.grid.setOccupied(at.x, at.y, def.footprint.width, def.footprint.height, uid);
  world.placed.push(building);
  return building;
}

function place(world: World, def: BuildingDefinition, at: Point, mark: number | 'dev'): void {
  // The third building, a farm at 33, 29, becomes farm_2_33x29. The place in the name also keeps
  // apart those that share the mark 'dev'.
  const building = _spawnBuilding(world, def, at, `${def.id}_${mark}_${at.x}x${at.y}`);
  world.res.gold -= def.cost.gold;
  // Build times are in seconds, jobs in milliseconds.
  _assignBuilder(world, addJob(world, building, def.buildTime * 1000));
  world._fogDirty = true;
  world.tell.worthSaving();
  world.tell.buildingPlaced(def);
  world.tell.buildersChanged();
  world.tell.resourcesChanged();
}

/**
 * The first obstacle found is the one the player reads, so the order matters. Null means nothing
 * is in the way, and gold that just covers the cost is enough.
 */
function obstacleTo(world: World, def: BuildingDefinition, at: Point): string | null {
  if (!_canBuild(world, def, at)) return 'Can’t build there';
  if (def.cost.gold > world.res.gold) return 'Not enough gold';
  if (freeBuilders(world).length === 0) return 'All builders are busy — study math to unlock more!';
  return null;
}

/** Says why not, and answers false, when the building cannot be placed. */
export function tryPlace(world: World, def?: BuildingDefinition, at?: Point): boolean {
  if (!def || !at) {
    world.tell.toast('Move it onto open ground');
    return false;
  }
  const obstacle = obstacleTo(world, def, at);
  if (obstacle) world.tell.toast(obstacle);
  else place(world, def, at, world.placed.length);
  return !obstacle;
}

/** For scripted play: takes the first plot round the village that will do. */
export function _devBuild(world: World, id: string) {
  const def = definitionOf(id);
  if (!def) return false;
  // Asked once up front to give an answer of its own. Inside the search it would merely rule out
  // plot after plot.
  if (freeBuilders(world).length === 0) return 'no free builder';
  // The reach grows step by step, so plots close to the village are tried first. Too little gold
  // rules out each plot and ends in false.
  for (let reach = 1; reach <= FARTHEST_AUTOMATIC_PLOT; reach++) {
    const at = squareAround(VILLAGE, reach).find(plot => !obstacleTo(world, def, plot));
    if (!at) continue;
    place(world, def, at, 'dev');
    return { ox: at.x, oy: at.y };
  }
  return false;
}
