import { MathUtils, type Object3D, Vector3 } from 'three';
import { alongView, mapHeading, panFromJoy, updateCamera } from '../cameras/map-camera';
import { wayOverRim } from '../footbridge';
import { roomPop } from '../messages';
import { ADV } from '../mode';
import { SOLIDS } from '../solid-circles';
import { inRiverChannel, terrainH, tooSteep } from '../terrain-height';
import { _grassHeroU, cam, joy, player, target } from '../view-state';
import { groundDistance, groundSize, SEA_Y, type WorldPoint } from '../world-layout';
import { heroMotion, setHeroRun } from './hero-actions';
import { _nearestLand, applyHeroDepth, heroSwimState } from './hero-depth';

/** Units a second. */
const SPEED = { person: 3.6, map: 3.2, tap: 2.8 };
const RUN_FACTOR = 1.7;
const SWIM_FACTOR = 0.5;
const WALK_PACE = { stick: 1.5, tap: 1.35 };
/** Beyond it the map camera, which stops there too, would lose him. */
const WORLD_EDGE = groundSize / 2 - 4;
const DEEPEST_GROUND = SEA_Y - 1.15;
/** A long frame is walked in slices, or one stride would cross the river or a wall. */
const SLICE_SECONDS = 0.05;
const MOST_SLICES = 60;
/** After this long without getting nearer he gives up a tapped goal, and stops treading the spot. */
const PATIENCE_SECONDS = 0.4;
/** A step that meets the bank at a slant is turned by one of these, so that he follows it. */
const SWERVES_RAD = [0, 0.3, -0.3, 0.6, -0.6, 0.9, -0.9, 1.2, -1.2];
const UP = new Vector3(0, 1, 0);

export const swimming = { allowed: false };

const before = new Vector3();
const way = new Vector3();
const wanted = new Vector3();
let stuckSeconds = 0;

const stickPushed = (): boolean => joy.x !== 0 || joy.y !== 0;
/** Whether the stick moves the map and leaves the hero standing. */
const stickPans = (): boolean => cam.viewMode === 'iso' && (cam.overview || cam.placing);

function stride(hero: Object3D, length: number): void {
  hero.position.addScaledVector(way.normalize(), length);
  hero.rotation.y = Math.atan2(way.x, way.z);
}

/** Any push of the stick walks at full speed; only its rim runs. */
function walkByStick(hero: Object3D, dt: number): void {
  const onMap = cam.viewMode === 'iso';
  player.moving = false;
  if (alongView(onMap ? mapHeading() : cam.fpYaw, joy.x, joy.y, way).lengthSq() <= 0.0001) return;
  stride(hero, dt * (onMap ? SPEED.map : SPEED.person) * (joy.run ? RUN_FACTOR : 1));
  heroMotion.walkPace = WALK_PACE.stick;
  if (!onMap || cam.cineActive) return;
  target.lerp(way.copy(hero.position).setY(0), 1 - 0.88 ** (dt * 60));
  updateCamera();
}

/** Things are passed along their rim. He is turned where one would stop him dead, or squeeze him against the river. */
function turnAside({ x, z }: Vector3): void {
  way.normalize();
  for (const solid of SOLIDS) {
    const { r } = solid;
    const [dx, dz] = [solid.x - x, solid.z - z];
    const ahead = way.x * dx + way.z * dz;
    const touches = !solid._b && ahead > 0 && Math.hypot(dx, dz) < r + 0.01;
    if (!touches || groundDistance(player.moveTarget, solid) <= r) continue;
    const side = way.x * dz < way.z * dx ? -1 : 1;
    const barred = ADV && inRiverChannel(solid.x + side * r * way.z, solid.z - side * r * way.x);
    const turn = barred ? -side : side;
    if (barred || ahead > 0.995 * r) way.set(turn * dz, 0, -turn * dx);
  }
}

function walkToTap(hero: Object3D, dt: number): void {
  const distance = way.subVectors(player.moveTarget, hero.position).setY(0).length();
  player.moving = distance > 0.05;
  if (!player.moving) return;
  const next = wayOverRim(hero.position, player.moveTarget);
  way.set(next.x - hero.position.x, 0, next.z - hero.position.z);
  turnAside(hero.position);
  stride(hero, Math.min(distance, dt * SPEED.tap));
  heroMotion.walkPace = WALK_PACE.tap;
}

function pushOutOfSolids(at: Vector3): void {
  for (const solid of SOLIDS) {
    const distance = groundDistance(at, solid);
    if (solid._b || distance >= solid.r) continue;
    // From the very centre every way out is as good as another.
    if (distance < 0.0001) at.x = solid.x + solid.r;
    else {
      at.x = solid.x + ((at.x - solid.x) * solid.r) / distance;
      at.z = solid.z + ((at.z - solid.z) * solid.r) / distance;
    }
  }
}

const withinEdge = (at: number): number => MathUtils.clamp(at, -WORLD_EDGE, WORLD_EDGE);

/** The place itself, or the nearest land to one where he would be out of sight or could not get away. */
export function soundPlace({ x, z }: WorldPoint): WorldPoint {
  const inSight = withinEdge(x) === x && withinEdge(z) === z && terrainH(x, z) >= DEEPEST_GROUND;
  return inSight && !inRiverChannel(x, z) ? { x, z } : _nearestLand(x, z);
}

function mayStep({ x, z }: Vector3, afloat: boolean): boolean {
  if (!ADV) return true;
  const ground = terrainH(x, z);
  // Taken slantwise the bank is not too steep, but a child would never find the slant that leads out.
  const sinking = ground < terrainH(before.x, before.z) && inRiverChannel(x, z);
  if (sinking && !swimming.allowed) return false;
  return (afloat || !tooSteep(before.x, before.z, x, z)) && ground >= DEEPEST_GROUND;
}

/** Keeps as much of the step from `before` to `at` as the land allows. */
function settleStep(at: Vector3, afloat: boolean): void {
  wanted.subVectors(at, before);
  for (const turn of SWERVES_RAD) {
    at.copy(wanted).applyAxisAngle(UP, turn).multiplyScalar(Math.cos(turn)).add(before);
    pushOutOfSolids(at);
    at.setX(withinEdge(at.x)).setZ(withinEdge(at.z));
    if (mayStep(at, afloat)) return;
    if (turn === 0 && !inRiverChannel(at.x, at.z)) break;
  }
  at.copy(before);
}

function giveUpWhenStuck(at: Vector3, dt: number): void {
  const gained = groundDistance(before, player.moveTarget) - groundDistance(at, player.moveTarget);
  const moved = groundDistance(before, at);
  stuckSeconds =
    player.moving && Math.max(gained * 10, moved) < 0.02 * SPEED.tap * dt ? stuckSeconds + dt : 0;
  if (stuckSeconds > PATIENCE_SECONDS) player.moving = false;
}

function keepInWorld(at: Vector3, afloat: boolean): void {
  const ground = terrainH(at.x, at.z);
  const fellOut = !(at.y >= SEA_Y - 2.6 && Number.isFinite(at.y));
  if (!fellOut) {
    if (!afloat && at.y < ground - 0.2) at.y = ground;
    return;
  }
  const { x, z } = _nearestLand(at.x, at.z);
  at.set(x, terrainH(x, z) + 0.05, z);
  roomPop('🌊 Back to dry land!');
}

function walk(hero: Object3D, dt: number): void {
  const afloat = swimming.allowed && heroSwimState();
  const time = afloat ? dt * SWIM_FACTOR : dt;
  const steered = cam.viewMode !== 'iso' || (stickPushed() && !stickPans());
  const at = hero.position;
  before.copy(at);
  heroMotion.walkPace = 0;

  if (steered) walkByStick(hero, time);
  else if (player.moving) walkToTap(hero, time);
  setHeroRun(steered && stickPushed() && joy.run);

  settleStep(at, afloat);
  giveUpWhenStuck(at, dt);
  applyHeroDepth(afloat, dt);
  if (ADV) keepInWorld(at, afloat);
}

export function stepHero(dt: number): void {
  if (stickPans() && stickPushed()) panFromJoy(dt);
  const { hero } = player;
  if (!hero) return;
  const slices = Math.max(1, Math.min(MOST_SLICES, Math.ceil(dt / SLICE_SECONDS)));
  for (let i = 0; i < slices; i++) walk(hero, dt / slices);
  _grassHeroU.value.copy(hero.position);
}
