/*
 * Sends anomalies from a ring around the origin toward the nearest earning building, where they
 * cut its production until they are driven off. `tickAnomalies` spawns them on a timer, moves the
 * entries of the shared `anomalies` list and removes those that have dwindled away. One found by
 * `pickAnomalyAt` can be handed to `deflect`, which pauses the engine and gives `driveOff` to the
 * strike pad as the callback for a solved problem. `siphonLights` ties a drained building to its
 * glow, so `letGo` has to run before an anomaly gives up its target.
 */
import { type Raycaster, Vector3 } from 'three';
import { wholeBetween } from '../../../shared/random';
import { discard, Engine3D } from '../../engine/engine-switch';
import { Glow } from '../../engine/light-pool';
import { roomPop } from '../../engine/messages';
import { chime, sfx } from '../../engine/sound/effects';
import { terrainH } from '../../engine/terrain-height';
import { scene } from '../../engine/view-state';
import { groundDistance, type WorldPoint } from '../../engine/world-layout';
import { adventure } from '../adventure-state';
import { upgradeBurst } from '../building/gold-burst';
import { placedBuildings } from '../building/kingdom';
import { breatherActive, showBreather } from '../learning/breather';
import { SRS } from '../learning/learning-model';
import { StrikePad } from '../learning/strike-pad';
import { regionState } from '../regions/regions';
import { grantGold } from '../treasury';
import { makeAnomalyFigure } from './anomaly-figure';
import { liftSiphon, type SiphonTarget, siphon } from './siphon';

const MOST_AT_ONCE = 3;
const STOP_DISTANCE = 1.6;
export const SLOW_RADIUS = 12;
export const SLOW_FACTOR = 0.4;
const DEFLECTION_GOLD = 50;
/** Wider than the core, which is smaller than a child's fingertip. */
const TAP_REACH = 1.5;

export interface Anomaly extends WorldPoint, ReturnType<typeof makeAnomalyFigure> {
  target?: SiphonTarget;
  speed: number;
  state: 'move' | 'flee';
  /**
   * Whether this anomaly began the draining; the target carries a flag of its own with the same
   * name.
   */
  siphoned: boolean;
  _slowed: boolean;
}

/**
 * Changed in place, never replaced, because other modules hold this same array.
 */
export const anomalies: Anomaly[] = [];
const siphonLights = new Map<SiphonTarget, Glow>();
const corePoint = new Vector3();

/**
 * Between three and five minutes ahead, in milliseconds.
 */
const nextVisit = (now: number) => now + 180_000 + Math.random() * 120_000;
let nextSpawnAt = nextVisit(performance.now());

/**
 * The filter yields a new array, so sorting does not reorder `placedBuildings`. Undefined when
 * nothing earns.
 */
function nearestEarner(point: WorldPoint): SiphonTarget | undefined {
  return placedBuildings
    .filter(building => building.productionRate > 0)
    .sort((a, b) => groundDistance(a, point) - groundDistance(b, point))[0];
}

/**
 * Without any spire the answer is 1e9, far outside `SLOW_RADIUS`, so nothing is slowed.
 */
export const sentinelDist = (x: number, z: number): number =>
  placedBuildings.reduce(
    (least, building) =>
      building.def.sentinel ? Math.min(least, Math.hypot(building.x - x, building.z - z)) : least,
    1e9,
  );

export function addAnomaly(x: number, z: number, target: SiphonTarget): Anomaly {
  const anomaly: Anomaly = {
    ...makeAnomalyFigure(),
    x,
    z,
    target,
    speed: 1,
    state: 'move',
    siphoned: false,
    _slowed: false,
  };
  anomaly.g.position.set(x, terrainH(x, z), z);
  scene.add(anomaly.g);
  anomalies.push(anomaly);
  return anomaly;
}

/** None comes before the hero has crossed the river, nor to a kingdom that earns nothing. */
export function spawnAnomaly(): Anomaly | null {
  // Those in flight do not count, so one that is still dwindling takes up no place. The new one
  // starts 68 to 84 units from the origin.
  const about = anomalies.filter(({ state }) => state !== 'flee').length;
  const [angle, radius] = [Math.random() * 2 * Math.PI, 68 + Math.random() * 16];
  const [x, z] = [Math.cos(angle) * radius, Math.sin(angle) * radius];
  const target = nearestEarner({ x, z });
  if (!adventure.crossedThreshold || about >= MOST_AT_ONCE || !target) return null;
  roomPop('⚠️ A Chaos Anomaly drifts toward your empire — tap it to deflect!');
  sfx('wrong');
  return addAnomaly(x, z, target);
}

function startSiphon(anomaly: Anomaly, target: SiphonTarget): void {
  const light = new Glow(0xff2090, 1.7, 6);
  light.position.set(target.x, terrainH(target.x, target.z) + 2.4, target.z);
  scene.add(light);
  siphonLights.set(target, light);
  anomaly.siphoned = true;
  siphon(target);
  roomPop(`🟣 ${target.def?.name ?? 'A structure'} is being siphoned — production −20%!`);
}

/**
 * For an anomaly whose target is not being siphoned this changes no income: `liftSiphon` returns
 * early and there is no light to remove.
 */
function letGo({ target }: Anomaly): void {
  if (!target) return;
  liftSiphon(target);
  siphonLights.get(target)?.removeFromParent();
  siphonLights.delete(target);
}

function feelSentinels(anomaly: Anomaly, now: number): void {
  const slowed = sentinelDist(anomaly.x, anomaly.z) < SLOW_RADIUS;
  // Compares with the flag of the previous tick, so it must run before `_slowed` is overwritten;
  // otherwise the message would never appear.
  if (slowed && !anomaly._slowed) roomPop('🔮 A Sentinel Spire dampens the anomaly!');
  const pulse = Math.sin(now * 0.0026);
  anomaly._slowed = anomaly.aura.visible = slowed;
  anomaly.aura.material.opacity = 0.3 + 0.22 * pulse;
  anomaly.aura.scale.setScalar(1 + 0.18 * pulse);
}

function approach(anomaly: Anomaly, dt: number, now: number): void {
  // A target that is gone or earns nothing is exchanged for the nearest earner, and the flag is
  // cleared so that the siphon can start anew there.
  if (!anomaly.target?.productionRate) {
    letGo(anomaly);
    anomaly.target = nearestEarner(anomaly);
    anomaly.siphoned = false;
  }
  const { target } = anomaly;
  // With no earner left it hovers where it is and looks again on the next tick.
  if (!target) return;
  feelSentinels(anomaly, now);
  const distance = groundDistance(anomaly, target);
  if (distance > STOP_DISTANCE) {
    // The share of the remaining way covered in this tick. At distance 10 and speed 1, slowed to
    // 0.4, a `dt` of 0.5 gives 0.2 / 10 = 0.02. The cap at 1 keeps a long tick from overshooting
    // the target.
    const part = Math.min(1, (anomaly.speed * (anomaly._slowed ? SLOW_FACTOR : 1) * dt) / distance);
    anomaly.x += (target.x - anomaly.x) * part;
    anomaly.z += (target.z - anomaly.z) * part;
    anomaly.g.position.set(anomaly.x, terrainH(anomaly.x, anomaly.z), anomaly.z);
  } else if (!anomaly.siphoned && !target.siphoned) startSiphon(anomaly, target);
}

/** Answers true once it has dwindled away. */
function flee({ g }: Anomaly, dt: number): boolean {
  g.position.y += dt * 4;
  // `multiplyScalar` returns the scale itself, so `x` is already the shrunken size. The floor of
  // 0.001 keeps the factor positive when `dt` exceeds about 0.77.
  return g.scale.multiplyScalar(Math.max(0.001, 1 - dt * 1.3)).x < 0.12;
}

export function tickAnomalies(dt: number): void {
  const now = performance.now();
  if (now >= nextSpawnAt) {
    // Set whether or not one appears: a visit that `spawnAnomaly` refuses is skipped, not retried
    // on the next tick.
    nextSpawnAt = nextVisit(now);
    spawnAnomaly();
  }
  // Runs backwards because `splice` shifts the later entries down, and a forward loop would pass
  // over one.
  for (let i = anomalies.length - 1; i >= 0; i--) {
    const anomaly = anomalies[i];
    anomaly.g.rotation.y += dt * 1.2;
    anomaly.core.position.y = 1.1 + Math.sin(now * 0.004 + i) * 0.12;
    if (anomaly.state === 'move') approach(anomaly, dt, now);
    else if (flee(anomaly, dt)) discard(anomalies.splice(i, 1)[0].g);
  }
}

/**
 * Measures from the ray to the core's centre, so a building in front does not block the tap. With
 * several in reach the earliest in the list wins, not the nearest.
 */
export const pickAnomalyAt = ({ ray }: Raycaster): Anomaly | null =>
  anomalies.find(
    ({ state, core }) =>
      state !== 'flee' && ray.distanceToPoint(core.getWorldPosition(corePoint)) < TAP_REACH,
  ) ?? null;

function driveOff(anomaly: Anomaly): void {
  Engine3D.resume();
  anomaly.state = 'flee';
  anomaly.aura.visible = false;
  letGo(anomaly);
  const paid = grantGold(DEFLECTION_GOLD);
  roomPop(`✦ DEFLECTED ✦ ${paid > 0 ? `+${paid} 🪙` : 'The treasury is full.'}`);
  upgradeBurst(anomaly.x, anomaly.z);
  chime(true);
}

/** The world stands still until the problem is solved or put away. */
export function deflect(anomaly: Anomaly | null | undefined): void {
  // One in flight has already paid its gold, and must not pay again.
  if (!anomaly || anomaly.state === 'flee') return;
  if (breatherActive()) {
    showBreather();
    return;
  }
  // Comes after the breather check, since returning there with the engine paused would leave the
  // world standing still. `driveOff` resumes it.
  Engine3D.pause();
  const onSolve = () => driveOff(anomaly);
  if (regionState.sectorUnlocked === 3) {
    StrikePad.sectorProblem(onSolve);
    return;
  }
  const draw = () => wholeBetween(10, 49, Math.random);
  // The weakest pair stays the weakest however well it goes, and must not be all that is ever asked.
  const [a, b] = (Math.random() < 0.5 && SRS.weakestPair()) || [draw(), draw()];
  // The weakest pair may hold fractions: 2.5 and 4 are asked in decimal mode, 12 and 30 in the
  // mode of the sector.
  const whole = Number.isInteger(a) && Number.isInteger(b);
  StrikePad.show(a, b, onSolve, { mode: whole ? StrikePad.sectorMode() : 'decimal' });
}
