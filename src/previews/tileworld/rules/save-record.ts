import { HIDDEN, type Point } from '../map/grid';
import type { Building, Unit, World } from './world';

export const tileCode = ({ x, y }: Point): number => x * 1000 + y;

function savedBuilding(world: World, building: Building) {
  const { id, ox, oy, uid, level, xp } = building;
  const job = world.jobs.find(each => each.building === building);
  // A job that is due but not yet completed keeps a moment, or its worker would never join.
  const remain = job ? Math.max(1, Math.round(job.endAt - world.now())) : 0;
  return { id, ox, oy, uid, built: !job, remain, level, xp };
}

const savedUnit = (unit: Unit) => ({
  role: unit.role,
  name: unit.name,
  level: unit.level,
  xp: unit.xp,
  gx: unit.gx,
  gy: unit.gy,
  assignment: unit.assignment,
  happiness: unit.happiness,
  stamina: unit.stamina,
  skill: unit.skill,
  productivity: unit.productivity,
  isHero: unit.isHero,
  heroAvatarId: unit.heroAvatarId,
  visualVariant: unit.visualVariant,
  stage: unit.stage,
  createdByPlayer: unit.createdByPlayer,
  unlockedAt: unit.unlockedAt,
});

/** Only what the player changed: the island itself is generated anew at every start. */
export const saveRecord = (world: World) => ({
  v: 5,
  res: world.res,
  mastery: world.mastery,
  placed: world.placed.map(building => savedBuilding(world, building)),
  villagers: world.units.map(savedUnit),
  discovered: world.grid.tiles.filter(tile => tile.visibility !== HIDDEN).map(tileCode),
  discoveries: world.discoveries.filter(site => site.found).map(tileCode),
  discoveryLog: world.discoveryLog,
});
