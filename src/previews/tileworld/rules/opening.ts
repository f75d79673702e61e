import { _scatterDecor } from '../map/decor';
import { _genWorld } from '../map/island';
import { _placeDiscoveries } from '../map/sites';
import { _assignBuilder, _syncBuilders } from './construction';
import { _recomputeVisibility } from './fog';
import { START_RESOURCES } from './resources';
import { _loadWorld } from './restore';
import { _spawnHero } from './villagers';
import type { Surroundings, World } from './world';

/** The bare island, all in fog. */
export function newWorld(surroundings: Surroundings): World {
  const grid = _genWorld();
  return {
    ...surroundings,
    grid,
    decor: _scatterDecor(grid),
    placed: [],
    units: [],
    jobs: [],
    res: { ...START_RESOURCES },
    discoveries: _placeDiscoveries(grid),
    discoveryLog: [],
    mastery: { topics: {}, buildings: {}, roles: {} },
    mission: null,
    selectedVillager: null,
    _fogDirty: true,
  };
}

/** Brings in what was saved, and whoever has to be there. */
export function settleWorld(world: World, saved: Record<string, unknown> | null): void {
  if (saved) _loadWorld(world, saved);
  // Also beside others: without the hero a new player could build nothing.
  if (!world.units.some(unit => unit.isHero)) _spawnHero(world);
  _syncBuilders(world, false);
  for (const job of world.jobs) _assignBuilder(world, job);
  world.tell.buildersChanged();
  _recomputeVisibility(world);
  world.tell.resourcesChanged();
}
