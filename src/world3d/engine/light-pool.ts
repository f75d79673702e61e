import { Color, type ColorRepresentation, Object3D, PointLight, Vector3 } from 'three';
import { isOnStage } from './scene-graph';
import { scene } from './view-state';

/** Every lit pixel pays for each of them, also for a dark one. */
const POOL_SIZE = 4;
const FADE_PER_SECOND = 4;

const glows = new Set<WeakRef<Glow>>();

/**
 * Takes the place of a point light: add it, move it, dim it and remove it like one. A changed number
 * of real lights would recompile every material, so a fixed few serve the glows nearest the player.
 */
export class Glow extends Object3D {
  readonly color: Color;

  constructor(
    color: ColorRepresentation = 0xffffff,
    public intensity = 1,
    public distance = 0,
    public decay = 2,
  ) {
    super();
    this.color = new Color(color);
    glows.add(new WeakRef(this));
  }

  override copy(source: this, recursive?: boolean): this {
    this.color.copy(source.color);
    this.intensity = source.intensity;
    this.distance = source.distance;
    this.decay = source.decay;
    return super.copy(source, recursive);
  }
}

const pool: { light: PointLight; glow: Glow | null; strength: number }[] = [];
const nearest: Glow[] = [];
const distances: number[] = [];
const spot = new Vector3();

export function addLightPool(): void {
  for (let i = 0; i < POOL_SIZE; i++) {
    const light = new PointLight(0xffffff, 0);
    pool.push({ light, glow: null, strength: 0 });
    scene.add(light);
  }
}

function findNearest(focus: Vector3): void {
  nearest.length = 0;
  distances.length = 0;
  for (const held of glows) {
    const glow = held.deref();
    if (!glow) glows.delete(held);
    if (!glow || glow.intensity <= 0 || !isOnStage(glow)) continue;
    const distance = spot.setFromMatrixPosition(glow.matrixWorld).distanceToSquared(focus);
    let place = nearest.length;
    for (; place > 0 && distances[place - 1] > distance; place--) {
      nearest[place] = nearest[place - 1];
      distances[place] = distances[place - 1];
    }
    nearest[place] = glow;
    distances[place] = distance;
    nearest.length = Math.min(nearest.length, POOL_SIZE);
  }
}

/** A light fades out of one glow before it fades into the next, so that none jumps. */
export function lendLights(focus: Vector3, dt: number): void {
  findNearest(focus);
  for (const lamp of pool) {
    if (lamp.strength === 0) {
      lamp.glow = null;
      lamp.glow = nearest.find(glow => pool.every(other => other.glow !== glow)) ?? null;
    }
    const { light, glow } = lamp;
    const change = (glow && nearest.includes(glow) ? dt : -dt) * FADE_PER_SECOND;
    lamp.strength = Math.max(0, Math.min(1, lamp.strength + change));
    light.intensity = (glow?.intensity ?? 0) * lamp.strength;
    if (!glow) continue;
    light.position.setFromMatrixPosition(glow.matrixWorld);
    light.color.copy(glow.color);
    light.distance = glow.distance;
    light.decay = glow.decay;
  }
}
