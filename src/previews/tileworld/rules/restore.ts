/*
 * Fills a freshly made world from a save whose contents may be of any shape. Each value passes a
 * helper that checks its type or range, so a bad one falls back or is skipped without stopping the
 * rest. Buildings come before units, so that units look for a tile with the ground already taken.
 * Jobs are only listed here, and settleWorld gives them builders afterwards.
 */
import {
  amountOf,
  countOf,
  fieldsOf,
  listOf,
  recordsOf,
  textOf,
} from '../../../shared/saved-values';
import { isRecord } from '../../../shared/stored';
import { DISCOVERED } from '../map/grid';
import { _findNearWalkable } from '../map/paths';
import { VILLAGE } from '../map/zones';
import { xpNeeded } from './building-page';
import { definitionOf } from './catalogue';
import { addJob } from './construction';
import { _spawnBuilding } from './placement';
import { amountsIn } from './resources';
import { tileCode } from './save-record';
import { _spawnVillager } from './villagers';
import type { LogEntry, Tallies, World } from './world';

type Saved = Record<string, unknown>;

/** Far above what play reaches. A building's level also sets how large the numbers of its missions are. */
const HIGHEST_LEVEL = 999;

/** Lays a save over the new island. What is damaged is left out, and all the rest is kept. */
export function _loadWorld(world: World, saved: Saved): void {
  // Goes by the world's own resources, so unknown names in the save are ignored and missing ones
  // keep their starting amount.
  for (const [resource, start] of amountsIn(world.res)) {
    world.res[resource] = amountOf(fieldsOf(saved.res)[resource]) ?? start;
  }
  for (const kind of ['topics', 'buildings', 'roles'] as const) {
    world.mastery[kind] = talliesFrom(fieldsOf(fieldsOf(saved.mastery)[kind]));
  }

  const seen = new Set(listOf(saved.discovered));
  // Tiles come back as discovered at best. What is in sight now is worked out by
  // _recomputeVisibility once everyone is in place.
  for (const tile of world.grid.tiles) if (seen.has(tileCode(tile))) tile.visibility = DISCOVERED;
  const found = new Set(listOf(saved.discoveries));
  // Has to be done before sight is worked out again, or the sites in view would pay their rewards
  // a second time.
  for (const site of world.discoveries) site.found = found.has(tileCode(site));
  world.discoveryLog = recordsOf(saved.discoveryLog).map(logEntryFrom);

  // Damaged entries keep their index here, so the uid made up for a building without one does not
  // depend on how many before it were dropped.
  for (const [i, entry] of listOf(saved.placed).entries()) {
    restoreBuilding(world, fieldsOf(entry), i);
  }
  for (const entry of recordsOf(saved.villagers)) restoreUnit(world, entry);
}

/**
 * A tally that is no record yields an empty list, which flatMap drops together with its key.
 */
const talliesFrom = (saved: Saved): Tallies =>
  Object.fromEntries(
    Object.entries(saved).flatMap(([key, tally]) =>
      isRecord(tally)
        ? [[key, { correct: countOf(tally.correct), attempts: countOf(tally.attempts) }]]
        : [],
    ),
  );

const logEntryFrom = (saved: Saved): LogEntry => ({
  title: textOf(saved.title),
  detail: textOf(saved.detail),
  type: textOf(saved.type),
  icon: textOf(saved.icon),
});

function restoreBuilding(world: World, saved: Saved, index: number): void {
  const def = definitionOf(saved.id);
  if (!def || !Number.isInteger(saved.ox) || !Number.isInteger(saved.oy)) return;
  const at = { x: Number(saved.ox), y: Number(saved.oy) };
  // Buildings placed earlier in this loop already hold their ground, so of two that overlap the
  // first one stays.
  if (!world.grid.canPlace(at.x, at.y, def.footprint.width, def.footprint.height)) return;
  const building = _spawnBuilding(world, def, at, textOf(saved.uid) || `${def.id}_saved_${index}`);
  // The level has to be set before the experience, whose upper limit comes from xpNeeded for this
  // building.
  building.level = countOf(saved.level, 1, HIGHEST_LEVEL);
  building.xp = amountOf(saved.xp, 0, xpNeeded(building)) ?? 0;
  // A longer job would keep its builder for ever.
  const remainMs = amountOf(saved.remain, 0, def.buildTime * 1000);
  // Only an explicit false with time remaining makes a building site. In all other cases the
  // building counts as finished.
  if (saved.built === false && remainMs) addJob(world, building, remainMs);
}

function restoreUnit(world: World, saved: Saved): void {
  // An unreadable coordinate becomes -1, where no tile is found, and the unit starts from the
  // village instead.
  const tileAt = (place: unknown) => Math.round(amountOf(place, -1) ?? -1);
  const stood = world.grid.get(tileAt(saved.gx), tileAt(saved.gy));
  const at = _findNearWalkable(world.grid, stood ?? VILLAGE, 4);
  const role = textOf(saved.role) || 'farmer';
  const unit = _spawnVillager(world, role, at, {
    name: textOf(saved.name),
    level: countOf(saved.level, 1, HIGHEST_LEVEL),
    xp: amountOf(saved.xp, 0, HIGHEST_LEVEL),
    happiness: amountOf(saved.happiness, 0, 100),
    stamina: amountOf(saved.stamina, 0, 100),
    skill: countOf(saved.skill, 1, HIGHEST_LEVEL),
    productivity: amountOf(saved.productivity, 0, HIGHEST_LEVEL),
    isHero: saved.isHero === true || role === 'hero',
    heroAvatarId: textOf(saved.heroAvatarId) || null,
    visualVariant: textOf(saved.visualVariant),
    stage: countOf(saved.stage),
    createdByPlayer: saved.createdByPlayer === true,
    unlockedAt: countOf(saved.unlockedAt),
  });
  // An empty text becomes null, which lets _think go by the role.
  unit.assignment = textOf(saved.assignment) || null;
}
