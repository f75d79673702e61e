/** Workers and anomalies, for test drivers. Nothing in play goes through here. */
import { toDecimals } from '../engine/hooks/publish';
import {
  addAnomaly,
  anomalies,
  deflect,
  pickAnomalyAt,
  SLOW_FACTOR,
  SLOW_RADIUS,
  sentinelDist,
  spawnAnomaly,
  tickAnomalies,
} from './actors/anomalies';
import { loadRoleClip, roleClips } from './actors/worker-figure';
import {
  drawBadge,
  spawnWorker,
  tickWorkers,
  treasuryFull,
  WORKERS,
  workerRoleFor,
} from './actors/workers';
import { curGold, getMaxGold, setGold } from './treasury';

const workers = {
  list: WORKERS,
  spawn: spawnWorker,
  // Puts a worker straight into the state of a full pack that waits for a problem. `Object.assign`
  // returns the same worker, so the badge is drawn from the new values. An index without a worker
  // gives null.
  fill(index = 0) {
    const worker = WORKERS[index];
    if (!worker) return null;
    drawBadge(
      Object.assign(worker, { state: 'gather', pack: worker.cap, requiresMathClear: true }),
    );
    return { pack: worker.pack, full: true };
  },
  state: () =>
    WORKERS.map(worker => ({
      state: worker.state,
      pack: toDecimals(worker.pack, 1),
      full: worker.requiresMathClear,
      blocked: worker.blocked,
      node: worker.node?.kind ?? null,
      burst: toDecimals(worker.burst, 1),
      speed: toDecimals(worker.speed, 2),
    })),
  // `role` is what the worker should be doing, `playing` whether a clip for it is running; they
  // differ while the clip or the model has not loaded.
  roles: () =>
    WORKERS.map(worker => ({
      state: worker.state,
      node: worker.node?.kind ?? null,
      role: workerRoleFor(worker),
      playing: !!worker.figure.role(),
    })),
  roleClipsLoaded: () => [...roleClips.keys()],
  testRoleClip: loadRoleClip,
  // Needs at least one worker. The gold is raised to the maximum but not lowered: with 120 held
  // and a maximum of 100, `setGold` is handed 120.
  treasuryTest() {
    const [worker] = WORKERS;
    setGold(Math.max(curGold(), getMaxGold()));
    if (!worker.blocked) treasuryFull();
    Object.assign(worker, { pack: worker.cap, blocked: true, requiresMathClear: false });
    return { gold: curGold(), max: getMaxGold(), blocked: worker.blocked };
  },
  tick(dt = 0.12) {
    tickWorkers(dt);
    return { blocked: WORKERS[0].blocked, full: WORKERS[0].requiresMathClear };
  },
};

const threat = {
  spawn: spawnAnomaly,
  deflect,
  tick: tickAnomalies,
  pickAt: pickAnomalyAt,
  list: anomalies,
  sentinelDist,
  slowRadius: SLOW_RADIUS,
  slowFactor: SLOW_FACTOR,
  // Skips the conditions of `spawnAnomaly`. The rate of 1 keeps the bare point a valid target,
  // since `approach` drops one that earns nothing; siphoned, it is still round(0.8) = 1.
  spawnAt: (x: number, z: number, tx: number, tz: number) =>
    addAnomaly(x, z, { x: tx, z: tz, productionRate: 1 }),
  // A target made by `spawnAt` has no id and shows as null.
  states: () =>
    anomalies.map(({ state, x, z, siphoned, _slowed, target }) => ({
      state,
      x: toDecimals(x, 1),
      z: toDecimals(z, 1),
      siphoned,
      slowed: _slowed,
      target: target?.id ?? null,
    })),
};

export const actorHooks = { __workers: workers, __threat: threat };
