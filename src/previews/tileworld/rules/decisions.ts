/*
 * Chooses what a unit does next and what happens when it gets there. _think turns assignment and
 * role into a goal, setOut stores the goal with a path, and _arrived reads the goal to begin work,
 * a rest or a short pause. When that time runs out the frame loop calls _think again, so the cycle
 * goes on. Goal, state and animation are separate fields and have to be changed together.
 */
import { wholeBetween } from '../../../shared/random';
import { gridToWorld, type Point } from '../map/grid';
import { _findNearWalkable, _siteApproach, _tileWalkable, findPathToward } from '../map/paths';
import { FOREST, LAKE, MEADOW, MOUNTAIN, RUINS, VILLAGE } from '../map/zones';
import { BUILDINGS, type BuildingId } from './catalogue';
import { _hiddenCount } from './fog';
import { tileUnder } from './positions';
import { roleOf } from './roles';
import type { Building, Unit, World } from './world';

const TOUR = [MOUNTAIN, LAKE, RUINS, MEADOW, FOREST];
const ROAMING_TRIES = 8;

export const _buildCapable = (unit: Unit): boolean => unit.isHero || unit.role === 'builder';

export const spokenName = ({ id }: Building): string => BUILDINGS[id].name.toLowerCase();

export function approachOf(world: World, { id, ox, oy }: Building): Point {
  const { width, height } = BUILDINGS[id].footprint;
  return _siteApproach(world.grid, ox, oy, width, height);
}

/** The player's assignment comes first, then the role. */
export function _think(world: World, unit: Unit): void {
  const { assignment, role } = unit;
  const { workplace } = roleOf(role);
  if (assignment === 'rest') {
    const home = _findNearWalkable(world.grid, VILLAGE, 6);
    setOut(world, unit, 'rest', 'heading home to rest', home);
  } else if (assignment === 'explore' || (!assignment && role === 'explorer')) {
    _exploreThink(world, unit);
  } else if (assignment === 'study') _workThink(world, unit, 'school');
  else if (assignment === 'work') _workThink(world, unit, workplace);
  else if (_buildCapable(unit)) {
    // A builder with a job keeps its path and state. Choosing again would send it roaming away
    // from the site.
    if (unit.job) return;
    _roamPick(world, unit, unit.isHero ? 'surveying the kingdom' : 'patrolling the village');
  } else if (workplace) _workThink(world, unit, workplace);
  else _roamPick(world, unit, 'wandering');
}

/**
 * The stop in unit.wp moves on only in _arrived, so an explorer who is interrupted heads for the
 * same stop again. Once no tile is hidden the tour gives way to roaming.
 */
function _exploreThink(world: World, unit: Unit): void {
  if (_hiddenCount(world) === 0) _roamPick(world, unit, 'roaming home');
  else {
    const stop = _findNearWalkable(world.grid, TOUR[unit.wp], 6);
    setOut(world, unit, 'explore', 'scouting the frontier', stop);
  }
}

function _nearestBuilding(world: World, unit: Unit, id?: BuildingId): Building | null {
  const away = ({ ox, oy }: Building) => (ox - unit.gx) ** 2 + (oy - unit.gy) ** 2;
  // The filter makes a new array, so sorting leaves world.placed in its order. Squared distances
  // sort like real ones. Without an id nothing matches and the answer is null.
  return world.placed.filter(each => each.id === id).sort((a, b) => away(a) - away(b))[0] ?? null;
}

function _workThink(world: World, unit: Unit, id?: BuildingId): void {
  const building = _nearestBuilding(world, unit, id);
  // _arrived reads workBld to begin the shift, while the uid in workplace lets a solved mission
  // find whom to reward.
  unit.workBld = building;
  if (!building) _roamPick(world, unit, 'looking for work');
  else {
    unit.workplace = building.uid;
    const task = `heading to the ${spokenName(building)}`;
    setOut(world, unit, 'work', task, approachOf(world, building));
  }
}

function _roamPick(world: World, unit: Unit, task: string): void {
  const here = tileUnder(unit);
  // The tries are limited because a unit that is shut in may have no walkable tile around it. It
  // then stands for 0.6 to 1.6 seconds before it decides again.
  for (let i = 0; i < ROAMING_TRIES; i++) {
    const x = here.x + wholeBetween(-3, 3, world.random);
    const y = here.y + wholeBetween(-3, 3, world.random);
    if (!_tileWalkable(world.grid, x, y)) continue;
    setOut(world, unit, 'roam', task, { x, y });
    return;
  }
  intend(unit, 'roam', task);
  pause(unit, 'idle', 0.6 + world.random());
}

/**
 * Leaves unit.state alone: the caller follows up with a path, a pause or an arrival, which sets
 * it.
 */
function intend(unit: Unit, goal: Unit['goalType'], task: string): void {
  unit.goalType = goal;
  unit.animState = goal === 'explore' ? 'explore' : 'walk';
  unit.task = task;
}

export function pause(unit: Unit, state: 'idle' | 'rest', seconds: number): void {
  unit.state = state;
  unit.idleT = seconds;
}

/** A unit that can get no nearer to `to` waits a moment and decides again. */
export function setOut(world: World, unit: Unit, goal: Unit['goalType'], task: string, to: Point) {
  // The goal has to be stored before the path is looked at, since _arrived may be called below and
  // acts on goalType.
  intend(unit, goal, task);
  unit.path = findPathToward(world.grid, tileUnder(unit), to);
  if (unit.path.length === 0) {
    // Who stands on a stop of the tour has arrived, or would wait there for good.
    if (goal === 'explore') _arrived(world, unit);
    else pause(unit, 'idle', 0.5 + world.random());
  } else {
    unit.state = 'move';
    _faceTo(unit, unit.path[0].x, unit.path[0].y);
  }
}

export function _faceTo(unit: Unit, tx: number, ty: number): void {
  // The direction is judged in the picture, not on the grid, so the difference is converted first.
  // The larger part decides, and a tie counts as sideways.
  const { x, y } = gridToWorld(tx - unit.gx, ty - unit.gy);
  if (Math.abs(x) >= Math.abs(y)) unit.dir = x > 0 ? 'side' : 'side2';
  else unit.dir = y > 0 ? 'front' : 'back';
}

/**
 * Rounding puts the unit on a whole tile before anything else. A goal whose job or building is
 * gone matches none of the special cases and ends in a pause of 0.4 to 1.2 seconds, after which
 * the unit thinks again.
 */
export function _arrived({ random }: World, unit: Unit): void {
  const { goalType, job, workBld } = unit;
  unit.gx = Math.round(unit.gx);
  unit.gy = Math.round(unit.gy);
  unit.animState = 'idle';
  if (goalType === 'job' && job) {
    // Building sites use 'working' and workplaces use 'work'. The economy pays only for 'work', so
    // the two must stay apart.
    unit.state = 'working';
    unit.animState = 'work';
    _faceTo(unit, job.building.ox, job.building.oy);
  } else if (goalType === 'work' && workBld) {
    const studies = unit.assignment === 'study' || roleOf(unit.role).workplace === 'school';
    unit.state = 'work';
    unit.animState = studies ? 'study' : 'work';
    // A shift lasts 4 to 8 seconds, unless stamina gives out sooner.
    unit.workT = 4 + 4 * random();
    unit.task = `${studies ? 'studying' : 'working'} at the ${spokenName(workBld)}`;
    _faceTo(unit, workBld.ox, workBld.oy);
  } else if (goalType === 'explore') {
    // After the fifth stop, (4 + 1) % 5 leads back to the first.
    unit.wp = (unit.wp + 1) % TOUR.length;
    pause(unit, 'idle', 0.4 + 0.5 * random());
  } else if (goalType === 'rest') {
    unit.task = 'resting at home';
    pause(unit, 'rest', 3 + 3 * random());
  } else pause(unit, 'idle', 0.4 + 0.8 * random());
}
