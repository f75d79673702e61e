/*
 * Makes fish leap from the river now and then, with a ring on the water at both ends of the leap.
 * `tickFish` counts down to the next leap, lets `spawnFishJump` add it to `fishItems`, and moves
 * the leaps under way until they end. Fish share their geometry and material.
 */
import {
  ConeGeometry,
  DoubleSide,
  IcosahedronGeometry,
  Mesh,
  MeshBasicMaterial,
  MeshStandardMaterial,
  RingGeometry,
} from 'three';
import { mergeGeometries } from 'three/addons/utils/BufferGeometryUtils.js';
import { wholeBetween } from '../../../shared/random';
import { warmUp } from '../shader-warm-up';
import { scene } from '../view-state';
import { RIVER_PTS, type WorldPoint } from '../world-layout';
import { waterLevel } from './ground-shape';
import { between } from './layouts';

interface Jump extends WorldPoint {
  fish: Mesh;
  t: number;
  dur: number;
  dir: number;
}

const SPLASH_MS = 500;
/**
 * Turned so that the cone's tip points forward into the body and its wide end trails; the nose is
 * thus at +z.
 */
const TAIL = new ConeGeometry(0.26, 0.4, 4)
  .rotateX(Math.PI / 2)
  .scale(1, 0.25, 1)
  .translate(0, 0, -0.52);
/**
 * Merging needs parts that are all indexed or all not, and the icosahedron has no index.
 */
const BODY = mergeGeometries([new IcosahedronGeometry(0.26).scale(1, 0.5, 2), TAIL.toNonIndexed()]);
const SCALES = new MeshStandardMaterial({
  color: 0x9fc4d6,
  roughness: 0.45,
  metalness: 0.12,
  flatShading: true,
});
const RING = new RingGeometry(0.12, 0.22, 16).rotateX(-Math.PI / 2);

const fishItems = new Set<Jump>();
let _fishTimer = 3;

function makeRing() {
  const paint = { color: 0xbfe0e8, transparent: true, opacity: 0.7, depthWrite: false };
  return new Mesh(
    RING,
    new MeshBasicMaterial({ ...paint, side: DoubleSide, forceSinglePass: true }),
  );
}

export function prepareFish(): void {
  warmUp(new Mesh(BODY, SCALES).add(makeRing()));
}

/** Runs on the page's clock, so that a ring also ends while the world is paused. */
function _splash({ x, z }: WorldPoint): void {
  // Each ring has a material of its own because it fades by itself. That is disposed of at the
  // end, while the shared geometry stays.
  const ring = makeRing();
  ring.position.set(x, waterLevel(x) + 0.06, z);
  scene.add(ring);
  const startMs = performance.now();
  const spread = () => {
    // Halfway, at 250 ms, the ring has 3 times its size and an opacity of 0.35.
    const k = (performance.now() - startMs) / SPLASH_MS;
    if (k >= 1) return ring.removeFromParent().material.dispose();
    ring.scale.setScalar(1 + 4 * k);
    ring.material.opacity = 0.7 * (1 - k);
    requestAnimationFrame(spread);
  };
  spread();
}

function spawnFishJump(): void {
  // Starting at 1 leaves out the river's first segment.
  const segment = wholeBetween(1, RIVER_PTS.length - 3, Math.random);
  const [[x0, z0], [x1, z1]] = RIVER_PTS.slice(segment);
  const along = between(0.2, 0.8, Math.random);
  const spot = { x: x0 + (x1 - x0) * along, z: z0 + (z1 - z0) * along };
  const fish = new Mesh(BODY, SCALES);
  // Yaw is applied over pitch, so the nose tips within the plane of the leap.
  fish.rotation.order = 'YXZ';
  scene.add(fish);
  fishItems.add({
    ...spot,
    fish,
    t: 0,
    dur: between(0.95, 1.25, Math.random),
    dir: Math.random() * 6.283,
  });
  _splash(spot);
}

export function tickFish(dt: number): void {
  _fishTimer -= dt;
  if (_fishTimer <= 0) {
    _fishTimer = between(2.6, 6.4, Math.random);
    spawnFishJump();
  }
  for (const jump of fishItems) {
    const { fish, x, z, dir } = jump;
    jump.t += dt;
    // Capped at 1, so that a long frame still ends the leap at water level, where the second
    // splash starts.
    const k = Math.min(1, jump.t / jump.dur);
    const [dx, dz] = [0.7 * k * Math.cos(dir), 0.7 * k * Math.sin(dir)];
    fish.position.set(x + dx, waterLevel(x) + 1.15 * Math.sin(k * Math.PI), z + dz);
    // Nose first: up out of the water, and down into it again.
    fish.rotation.set((k - 0.5) * 2.2, Math.PI / 2 - dir, 0);
    if (k < 1) continue;
    _splash(fish.position);
    fish.removeFromParent();
    fishItems.delete(jump);
  }
}
