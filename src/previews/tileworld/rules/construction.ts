/*
 * Takes a building from the start of its job to the arrival of its worker, and adds builders as
 * right answers grow. addJob fixes the end time, _assignBuilder ties a free builder to the job,
 * and _updateJobs completes whatever is due. While someone is building, job and unit point at each
 * other; completion takes the job off the list and clears the unit's side.
 */
import { _findNearWalkable } from '../map/paths';
import { VILLAGE } from '../map/zones';
import { BUILDINGS } from './catalogue';
import { _arrived, _buildCapable, approachOf, pause, setOut, spokenName } from './decisions';
import { footOfBuilding } from './positions';
import { ROLE_FOR_BUILDING, roleOf } from './roles';
import { _maxBuilders, BUILDER_THRESHOLDS, MAX_BUILDERS } from './tech';
import { _gainXp, _spawnVillager, cheer } from './villagers';
import type { Building, Job, Unit, World } from './world';

export const freeBuilders = (world: World): Unit[] =>
  world.units.filter(unit => _buildCapable(unit) && !unit.job);

export const builderStatus = (world: World) => ({
  total: world.units.filter(_buildCapable).length,
  free: freeBuilders(world).length,
  max: MAX_BUILDERS,
  thresholds: BUILDER_THRESHOLDS,
  progress: world.player().progress,
});

/** Builders only ever join: nobody leaves when the count of right answers falls. */
export function _syncBuilders(world: World, announce: boolean): void {
  // One place is left for the hero, who builds too but is not counted by the role below.
  const wanted = _maxBuilders(world.player().progress) - 1;
  const present = world.units.filter(unit => unit.role === 'builder').length;
  for (let count = present; count < wanted; count++) {
    const builder = _spawnVillager(world, 'builder', _findNearWalkable(world.grid, VILLAGE, 8));
    if (announce) cheer(world, builder, '👷 New builder unlocked!');
  }
  world.tell.buildersChanged();
}

/**
 * The clock starts now, not when a builder arrives: a farm's 12 s end 12,000 ms after this call
 * however long the walk is.
 */
export function addJob(world: World, building: Building, durationMs: number): Job {
  const startAt = world.now();
  const ap = approachOf(world, building);
  const job = { building, ap, startAt, endAt: startAt + durationMs, builder: null };
  world.jobs.push(job);
  return job;
}

/** Sends the nearest free builder. The job ends on time with or without one. */
export function _assignBuilder(world: World, job: Job): void {
  // Straight distance to the approach point, which may differ from the length of the walk.
  const away = (unit: Unit) => Math.hypot(unit.gx - job.ap.x, unit.gy - job.ap.y);
  const [builder] = freeBuilders(world).sort((a, b) => away(a) - away(b));
  // The job stays on the list with builder null, and _completeJob allows for that.
  if (!builder) return;
  job.builder = builder;
  builder.job = job;
  builder.idleT = 0;
  setOut(world, builder, 'job', `building the ${spokenName(job.building)}`, job.ap);
  // With no path to follow, the builder is put on the spot and the arrival is triggered by hand.
  if (builder.path.length > 0) return;
  builder.gx = job.ap.x;
  builder.gy = job.ap.y;
  _arrived(world, builder);
}

/** Completes, the latest first, the jobs that end by `time`. */
export function _updateJobs(world: World, time = world.now()): void {
  // Runs backwards because splice moves later jobs down by one. Going forwards, the job after a
  // finished one would be skipped.
  for (let i = world.jobs.length - 1; i >= 0; i--) {
    if (time >= world.jobs[i].endAt) _completeJob(world, world.jobs.splice(i, 1)[0]);
  }
}

function _completeJob(world: World, { building, builder }: Job): void {
  world.tell.sparkle(footOfBuilding(building));
  if (builder) {
    // Cleared before buildersChanged is told, so that the builder already counts as free.
    builder.job = null;
    builder.goalType = 'roam';
    builder.animState = 'celebrate';
    pause(builder, 'idle', 0.7);
    _gainXp(world, builder, 2);
  }
  _unlockWorkerFor(world, building);
  world.tell.buildersChanged();
  world._fogDirty = true;
}

function _unlockWorkerFor(world: World, { id, uid, ox, oy }: Building): void {
  // A building whose id has no role brings nobody.
  const role = ROLE_FOR_BUILDING[id];
  if (!role) return;
  // Looks near the tile just past the footprint in y: for a 2×2 farm at 33, 29 that is 33, 31.
  const door = _findNearWalkable(world.grid, { x: ox, y: oy + BUILDINGS[id].footprint.height }, 5);
  const unlockedAt = world.player().progress;
  const worker = _spawnVillager(world, role, door, { createdByPlayer: true, unlockedAt });
  // This link is what lists the worker on the building's page.
  worker.workplace = uid;
  cheer(world, worker, `🎉 ${roleOf(role).label} ${worker.name} has joined your kingdom!`);
}
