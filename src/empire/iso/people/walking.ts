/*
 * Moves the units in iso._units by one frame per call, so their pace depends on how often
 * _updateUnits runs. An idle unit counts down, then takes a destination and a route and starts
 * walking; a walking one follows its path and on arrival turns idle with a new countdown.
 */
import { type Random, wholeBetween } from '../../../shared/random';
import { iso } from '../city';
import { host } from '../host';
import { _getIsoDirection } from '../projection';
import { _heroWander, _isBlockedForPath, _pickJob } from './jobs';
import type { Unit } from './units';

/** Tiles per frame. */
const _WALK_SPEED = 0.038;
const _WALK_FRAME_COUNT = 4;
const STRIDE = 0.12;
/** Too near to be worth a walk. */
const AT_HAND = 0.8;

/** Moves every walker by one frame. */
export function _updateUnits(random: Random = Math.random): void {
  for (const unit of iso._units) {
    if (unit.state === 'walk') walkOn(unit, random);
    else if (--unit.stateTimer <= 0) setOff(unit, random);
  }
}

function setOff(unit: Unit, random: Random): void {
  const { tx, ty, job } = unit.isHero ? _heroWander(random) : _pickJob(unit, random);
  unit.job = job;
  if (Math.hypot(tx - unit.wx, ty - unit.wy) < AT_HAND) {
    unit.stateTimer = wholeBetween(80, 239, random);
    return;
  }
  const x = Math.round(unit.wx);
  const y = Math.round(unit.wy);
  const route = host.Pathfinding?.findPath(x, y, tx, ty, _isBlockedForPath);
  // No path finder, no route and a route of a single point all end here: the unit waits and then
  // chooses anew.
  if (!route || route.length < 2) {
    unit.stateTimer = wholeBetween(60, 139, random);
    return;
  }
  unit.path = host.Pathfinding?.smoothPath(route) ?? route;
  // Point 0 is where the unit already stands.
  unit.pathIdx = 1;
  unit.tx = tx;
  unit.ty = ty;
  unit.state = 'walk';
  unit.facing = _getIsoDirection(route[1]!.x - x, route[1]!.y - y);
}

function walkOn(unit: Unit, random: Random): void {
  const next = unit.path[unit.pathIdx];
  if (!next) {
    arrive(unit, random);
    return;
  }
  const isLast = unit.pathIdx === unit.path.length - 1;
  const dx = next.x - unit.wx;
  const dy = next.y - unit.wy;
  const distance = Math.hypot(dx, dy);
  // A full step would overshoot a point this near, and the unit would swing back and forth around
  // it.
  if (distance < _WALK_SPEED) {
    if (isLast) {
      arrive(unit, random);
      return;
    }
    unit.pathIdx++;
    const turn = unit.path[unit.pathIdx]!;
    unit.facing = _getIsoDirection(turn.x - unit.wx, turn.y - unit.wy);
    return;
  }
  // Slows down before the goal: the factor is 1 at a distance of 1.2, so there is no jump, and 0.5
  // at 0.2.
  const speed = isLast && distance < 1.2 ? _WALK_SPEED * (0.4 + distance / 2) : _WALK_SPEED;
  unit.wx += (dx / distance) * speed;
  unit.wy += (dy / distance) * speed;
  unit.walkPhase += 8 * speed;
  unit.distMoved += speed;
  // At full speed the fourth frame reaches 0.152 and changes the picture.
  if (unit.distMoved > STRIDE) {
    unit.walkFrame = (unit.walkFrame + 1) % _WALK_FRAME_COUNT;
    unit.distMoved = 0;
  }
}

function arrive(unit: Unit, random: Random): void {
  unit.wx = unit.tx;
  unit.wy = unit.ty;
  unit.state = 'idle';
  unit.stateTimer = wholeBetween(150, 389, random);
  unit.walkPhase = 0;
  unit.path = [];
}
