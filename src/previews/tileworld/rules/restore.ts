import { isRecord } from '../../../shared/stored';
import { DISCOVERED } from '../map/grid';
import { _findNearWalkable } from '../map/paths';
import { VILLAGE } from '../map/zones';
import { definitionOf } from './catalogue';
import { addJob } from './construction';
import { _spawnBuilding } from './placement';
import { amountsIn } from './resources';
import { tileCode } from './save-record';
import { _spawnHero, _spawnVillager } from './villagers';
import type { LogEntry, Tallies, World } from './world';

type Saved = Record<string, unknown>;

const list = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);
const fields = (value: unknown): Saved => (isRecord(value) ? value : {});
const text = (value: unknown) => (typeof value === 'string' ? value : '');
const amount = (value: unknown) =>
  typeof value === 'number' && Number.isFinite(value) && value >= 0 ? value : undefined;
const whole = (value: unknown) => Math.round(amount(value) ?? 0);

/** Lays a save over the new island. What is damaged is left out, and all the rest is kept. */
export function _loadWorld(world: World, saved: Saved): void {
  for (const [resource, start] of amountsIn(world.res)) {
    world.res[resource] = amount(fields(saved.res)[resource]) ?? start;
  }
  for (const kind of ['topics', 'buildings', 'roles'] as const) {
    world.mastery[kind] = talliesFrom(fields(fields(saved.mastery)[kind]));
  }

  const seen = new Set(list(saved.discovered));
  for (const tile of world.grid.tiles) if (seen.has(tileCode(tile))) tile.visibility = DISCOVERED;
  const found = new Set(list(saved.discoveries));
  for (const site of world.discoveries) site.found = found.has(tileCode(site));
  world.discoveryLog = list(saved.discoveryLog).filter(isRecord).map(logEntryFrom);

  for (const [i, entry] of list(saved.placed).entries()) restoreBuilding(world, fields(entry), i);
  const villagers = list(saved.villagers);
  for (const entry of villagers.filter(isRecord)) restoreUnit(world, entry);
  // The damaged entry may have been the hero's, without whom nothing could be built.
  if (!villagers.every(isRecord) && !world.units.some(unit => unit.isHero)) _spawnHero(world);
}

const talliesFrom = (saved: Saved): Tallies =>
  Object.fromEntries(
    Object.entries(saved).flatMap(([key, tally]) =>
      isRecord(tally)
        ? [[key, { correct: whole(tally.correct), attempts: whole(tally.attempts) }]]
        : [],
    ),
  );

const logEntryFrom = (saved: Saved): LogEntry => ({
  title: text(saved.title),
  detail: text(saved.detail),
  type: text(saved.type),
  icon: text(saved.icon),
});

function restoreBuilding(world: World, saved: Saved, index: number): void {
  const def = definitionOf(saved.id);
  if (!def || !Number.isInteger(saved.ox) || !Number.isInteger(saved.oy)) return;
  const at = { x: Number(saved.ox), y: Number(saved.oy) };
  if (!world.grid.canPlace(at.x, at.y, def.footprint.width, def.footprint.height)) return;
  const building = _spawnBuilding(world, def, at, text(saved.uid) || `${def.id}_saved_${index}`);
  building.level = whole(saved.level) || 1;
  building.xp = amount(saved.xp) ?? 0;
  const remainMs = amount(saved.remain);
  if (saved.built === false && remainMs) addJob(world, building, remainMs);
}

function restoreUnit(world: World, saved: Saved): void {
  const stood = world.grid.get(
    Math.round(amount(saved.gx) ?? -1),
    Math.round(amount(saved.gy) ?? -1),
  );
  const at = _findNearWalkable(world.grid, stood ?? VILLAGE, 4);
  const unit = _spawnVillager(world, text(saved.role) || 'farmer', at, {
    name: text(saved.name),
    level: whole(saved.level),
    xp: amount(saved.xp),
    happiness: amount(saved.happiness),
    stamina: amount(saved.stamina),
    skill: whole(saved.skill),
    productivity: amount(saved.productivity),
    isHero: saved.isHero === true,
    heroAvatarId: text(saved.heroAvatarId) || null,
    visualVariant: text(saved.visualVariant),
    stage: whole(saved.stage),
    createdByPlayer: saved.createdByPlayer === true,
    unlockedAt: whole(saved.unlockedAt),
  });
  unit.assignment = text(saved.assignment) || null;
}
