/*
 * Keeps track of which tiles are hidden, discovered or in sight, and pays for the sites that come
 * into view. Each new look takes sight away, gives it back around the village, units and
 * buildings, and then checks the sites, which rely on the finished tiles.
 */
import { DISCOVERED, HIDDEN, type Point, VISIBLE } from '../map/grid';
import type { Site } from '../map/sites';
import { VILLAGE } from '../map/zones';
import { footOfMarker, footprintCentre, tileUnder } from './positions';
import { amountsIn } from './resources';
import { roleOf } from './roles';
import type { World } from './world';

const VISION_BUILDING = 4;
const VISION_VILLAGE = 6;

export function _recomputeVisibility(world: World): void {
  const { grid } = world;
  const see = ({ x, y }: Point, radius: number) =>
    grid.eachInRadius(x, y, radius, tile => {
      tile.visibility = VISIBLE;
    });
  // Has to come before the circles of sight are drawn. A tile that nobody sees any more stays
  // discovered and does not fall back to hidden.
  for (const tile of grid.tiles) if (tile.visibility === VISIBLE) tile.visibility = DISCOVERED;
  see(VILLAGE, VISION_VILLAGE);
  for (const unit of world.units) see(tileUnder(unit), roleOf(unit.role).vision);
  for (const building of world.placed) see(footprintCentre(building), VISION_BUILDING);
  _checkDiscoveries(world);
}

export function _revealAll(world: World): void {
  for (const tile of world.grid.tiles) tile.visibility = VISIBLE;
  _checkDiscoveries(world);
  world._fogDirty = true;
}

/**
 * Counts only tiles that were never seen. At 0, explorers give up their tour.
 */
export const _hiddenCount = (world: World): number =>
  world.grid.tiles.reduce((count, tile) => count + Number(tile.visibility === HIDDEN), 0);

function _checkDiscoveries(world: World): void {
  for (const site of world.discoveries) {
    if (!site.found && world.grid.get(site.x, site.y)?.visibility === VISIBLE) {
      _onDiscover(world, site);
    }
  }
}

function _onDiscover({ res, discoveryLog, tell }: World, site: Site): void {
  const { title, type, icon } = site;
  const rewards = amountsIn(site.reward);
  // The mark makes sure a site pays once, since _checkDiscoveries passes over found ones.
  site.found = true;
  for (const [resource, amount] of rewards) res[resource] += amount;
  // Rewards of 5 gold and 2 wood read "+5 gold, +2 wood".
  const detail = rewards.map(([resource, amount]) => `+${amount} ${resource}`).join(', ');
  const entry = { title, detail, type, icon };
  discoveryLog.push(entry);
  tell.toast(`🔎 ${title} — ${detail}`);
  tell.discovered(entry);
  tell.sparkle(footOfMarker(site));
  tell.resourcesChanged();
  tell.worthSaving();
}
