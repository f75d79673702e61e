import { pickOne } from '../../../shared/random';
import type { Point } from '../map/grid';
import { _findNearWalkable } from '../map/paths';
import { VILLAGE } from '../map/zones';
import { BUILDINGS } from './catalogue';
import { _think, pause } from './decisions';
import { footOfWalker } from './positions';
import { toHundredths } from './resources';
import { AVATAR_STAGES, NAMES, roleOf } from './roles';
import type { Player, Traits, Unit, World } from './world';

export function _spawnVillager(
  world: World,
  role: string,
  at: Point,
  traits: Partial<Traits> = {},
): Unit {
  const unit: Unit = {
    id: `v${world.units.length + 1}`,
    role,
    name: traits.name || pickOne(NAMES, world.random),
    level: traits.level || 1,
    xp: traits.xp || 0,
    happiness: traits.happiness ?? 80,
    stamina: traits.stamina ?? 100,
    skill: traits.skill || 1,
    productivity: traits.productivity || 0.5,
    isHero: traits.isHero ?? false,
    heroAvatarId: traits.heroAvatarId ?? null,
    visualVariant: traits.visualVariant || role,
    stage: traits.stage || 1,
    createdByPlayer: traits.createdByPlayer ?? false,
    unlockedAt: traits.unlockedAt ?? 0,
    task: 'idle',
    assignment: null,
    gx: at.x,
    gy: at.y,
    dir: 'front',
    frame: 1,
    animT: 0,
    animState: 'idle',
    state: 'idle',
    goalType: 'roam',
    idleT: 1.2 * world.random(),
    workT: 0,
    path: [],
    lastTX: at.x,
    lastTY: at.y,
    job: null,
    workBld: null,
    workplace: null,
    wp: 0,
  };
  world.units.push(unit);
  _think(world, unit);
  return unit;
}

function _activeAvatarId({ progress, female, name }: Player) {
  const stage = AVATAR_STAGES.filter(({ min }) => min <= progress).length;
  return { id: AVATAR_STAGES[stage - 1].id + (female ? '_f' : ''), stage, name: name || 'Hero' };
}

export function _spawnHero(world: World): Unit {
  const { id, stage, name } = _activeAvatarId(world.player());
  const at = _findNearWalkable(world.grid, VILLAGE, 4);
  return _spawnVillager(world, 'hero', at, { isHero: true, heroAvatarId: id, stage, name });
}

export function cheer({ tell }: World, unit: Unit, message: string): void {
  tell.sparkle(footOfWalker(unit.gx, unit.gy));
  tell.toast(message);
}

/** At most one level at a time; what is left over is kept. */
export function _gainXp(world: World, unit: Unit, xp: number): void {
  const need = unit.level * 5;
  unit.xp += xp;
  if (unit.xp < need) return;
  unit.xp -= need;
  unit.level++;
  unit.productivity += 0.1;
  unit.skill++;
  cheer(world, unit, `⭐ ${unit.name} reached level ${unit.level}!`);
}

export const _villagerData = (unit: Unit) => ({
  id: unit.id,
  name: unit.name,
  role: unit.role,
  roleLabel: roleOf(unit.role).label,
  level: unit.level,
  xp: unit.xp,
  task: unit.task,
  happiness: Math.round(unit.happiness),
  stamina: Math.round(unit.stamina),
  productivity: toHundredths(unit.productivity * unit.level),
  assignment: unit.assignment ?? 'auto',
  workplace: unit.workBld && BUILDINGS[unit.workBld.id].name,
  isHero: unit.isHero,
  heroAvatarId: unit.heroAvatarId,
  visualVariant: unit.visualVariant,
  stage: unit.stage,
  createdByPlayer: unit.createdByPlayer,
  unlockedAt: unit.unlockedAt,
});
export type VillagerView = ReturnType<typeof _villagerData>;

export function _selectVillager(world: World, id: string): VillagerView | null {
  const unit = world.units.find(each => each.id === id);
  if (!unit) return null;
  world.selectedVillager = unit;
  world.tell.villagerShown(unit);
  return _villagerData(unit);
}

export function assignVillager(world: World, id: string, task?: string): VillagerView | null {
  const unit = world.units.find(each => each.id === id);
  if (!unit) return null;
  if (unit.role === 'builder' && unit.job) {
    world.tell.toast(`${unit.name} is busy building`);
    return _villagerData(unit);
  }
  unit.assignment = task && task !== 'auto' ? task : null;
  unit.path = [];
  pause(unit, 'idle', 0);
  _think(world, unit);
  if (unit === world.selectedVillager) world.tell.villagerShown(unit);
  return _villagerData(unit);
}
