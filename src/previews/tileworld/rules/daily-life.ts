/*
 * Moves each unit on by one frame: it works, waits, walks or, with neither idle time nor path
 * left, arrives. Work is tested first, so a leftover path or idle time cannot interrupt it. The
 * timers workT, idleT and animT are kept in seconds. When a wait, or the work of someone who is no
 * builder, runs out, _think picks the next goal.
 */
import { _arrived, _buildCapable, _faceTo, _think } from './decisions';
import { tileUnder } from './positions';
import { ANIM, roleOf } from './roles';
import { _gainXp } from './villagers';
import type { Unit, World } from './world';

/** After a long frame nobody leaps ahead. */
const LONGEST_STEP_MS = 50;
const HURRY_TO_JOB = 1.5;
const WORN_OUT = 5;

export function _updateVillagers(world: World, deltaMs = 16): void {
  // A 200 ms frame counts as 0.05 seconds, the same as a 50 ms one.
  const seconds = Math.min(deltaMs, LONGEST_STEP_MS) / 1000;
  for (const unit of world.units) {
    if (isAtWork(unit)) work(world, unit, seconds);
    else if (unit.idleT > 0) wait(world, unit, seconds);
    else if (unit.path.length > 0) walk(world, unit, seconds);
    else _arrived(world, unit);
  }
}

const isAtWork = ({ state }: Unit) => state === 'work' || state === 'working';

/**
 * Idle time has to be asked for as well: a unit that found no path waits with the walking
 * animation still set.
 */
export const standsStill = (unit: Unit): boolean =>
  unit.animState === 'idle' || (unit.idleT > 0 && !isAtWork(unit));

function work(world: World, unit: Unit, seconds: number): void {
  _advanceAnim(unit, seconds);
  unit.stamina = Math.max(0, unit.stamina - 2 * seconds);
  // Builders stay until their building stands or they are sent elsewhere.
  if (_buildCapable(unit)) return;
  unit.workT -= seconds;
  // A shift ends when its time is up or stamina falls to 5, whichever comes first.
  if (unit.workT > 0 && unit.stamina > WORN_OUT) return;
  _gainXp(world, unit, 1);
  unit.state = 'idle';
  _think(world, unit);
}

function wait(world: World, unit: Unit, seconds: number): void {
  unit.idleT -= seconds;
  if (unit.state === 'rest') {
    unit.stamina = Math.min(100, unit.stamina + 9 * seconds);
    unit.happiness = Math.min(100, unit.happiness + 2 * seconds);
  }
  if (unit.idleT <= 0) _think(world, unit);
}

function walk(world: World, unit: Unit, seconds: number): void {
  const next = unit.path[0];
  const distance = Math.hypot(next.x - unit.gx, next.y - unit.gy);
  const step = roleOf(unit.role).speed * seconds * (unit.goalType === 'job' ? HURRY_TO_JOB : 1);
  // The unit lands exactly on the tile instead of stepping past it. What is left of the step is
  // dropped, not carried into the next leg.
  if (distance <= step || distance < 0.001) {
    unit.gx = next.x;
    unit.gy = next.y;
    unit.path.shift();
    if (unit.path.length > 0) _faceTo(unit, unit.path[0].x, unit.path[0].y);
    else _arrived(world, unit);
  } else {
    unit.gx += ((next.x - unit.gx) / distance) * step;
    unit.gy += ((next.y - unit.gy) / distance) * step;
    unit.stamina = Math.max(0, unit.stamina - 0.5 * seconds);
  }
  _advanceAnim(unit, seconds);

  const { x, y } = tileUnder(unit);
  // Sight is counted from the rounded tile, so the fog needs no new look until that tile changes.
  if (x === unit.lastTX && y === unit.lastTY) return;
  unit.lastTX = x;
  unit.lastTY = y;
  world._fogDirty = true;
}

function _advanceAnim(unit: Unit, seconds: number): void {
  const { frames, fps } = ANIM[unit.animState];
  // A still picture has no frame time to wait for, so it is set straight to its only frame.
  if (fps === 0) {
    unit.frame = 1;
    return;
  }
  unit.animT += seconds;
  if (unit.animT < 1 / fps) return;
  unit.animT = 0;
  // Frames count from 1: with 4 frames, 3 gives 4, and 4 gives 4 % 4 + 1 = 1.
  unit.frame = (unit.frame % frames) + 1;
}
