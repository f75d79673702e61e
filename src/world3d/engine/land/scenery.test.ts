// @vitest-environment happy-dom
import { BoxGeometry, Matrix4, MeshBasicMaterial } from 'three';
import { expect, test, vi } from 'vitest';
import { seededRandom } from '../../../shared/random';
import { NAV } from '../navigation';
import { SOLIDS } from '../solid-circles';
import { terrainH } from '../terrain-height';
import { BRIDGE, groundDistance, SEA_Y } from '../world-layout';
import { makeDeerMind, stepDeer } from './deer-behaviour';
import { clearForestAt, forests } from './forests';
import { _reseatScatter, drawMany } from './instances';
import { reseatProp, seedFootbridge, seedProp } from './props';
import { lapPoint } from './swan';

// No model ever arrives.
vi.stubGlobal('fetch', () => new Promise(() => {}));

/**
 * Each spot becomes one instance of size 1, in the order given, so slot numbers in the results
 * match the arguments.
 */
const drawn = (...spots: [x: number, z: number][]) =>
  drawMany(
    new BoxGeometry(),
    new MeshBasicMaterial(),
    spots.map(([x, z]) => ({ x, z, ry: 1, s: 1 })),
  );

/**
 * Reads 1 for an instance still shown and 0 for one shrunk away. Rounding takes off the small
 * error that the turn of 1 radian leaves in the scale.
 */
const sizesOf = (mesh: ReturnType<typeof drawn>) =>
  Array.from({ length: mesh.count }, (_, slot) => {
    const matrix = new Matrix4();
    mesh.getMatrixAt(slot, matrix);
    return Math.round(matrix.getMaxScaleOnAxis());
  });

test('what grows in water is hidden, and counted only once', () => {
  const plants = drawn([0, 20], [-12, 0], [-100, -60]);
  // The second call must answer 0, since the two plants in water are hidden by then.
  expect([_reseatScatter(plants), _reseatScatter(plants)]).toEqual([2, 0]);
  expect(sizesOf(plants)).toEqual([1, 0, 0]);
});

test('a site clears the trees that it touches, once', () => {
  const trees = drawn([50, 50], [53, 50], [53.1, 50]);
  forests.fir = { plan: [], meshes: [trees], positions: [50, 53, 53.1].map(x => ({ x, z: 50 })) };
  // The radius is inclusive: trees 0 and 3 away go, the one 3.1 away stays.
  expect([clearForestAt(50, 50, 3), clearForestAt(50, 50, 3)]).toEqual([2, 0]);
  expect(sizesOf(trees)).toEqual([0, 0, 1]);
});

test.each([
  ['in the river', 12.6, -8],
  ['on the deck', 7.4, -3],
])('a prop set %s moves to the bank with its circle, clear of the footbridge', (_, x, z) => {
  const prop = seedProp({ glb: 'bush.glb', x, z, foot: 1.6, maxH: 1.6 });
  reseatProp(prop);
  const { position } = prop;
  expect(NAV.walkable(NAV.MASK_LAND, position.x, position.z)).toBe(true);
  // `walkable` counts the bridge's circle as land, so the check above would accept a spot on the
  // deck.
  expect(groundDistance(position, BRIDGE)).toBeGreaterThan(BRIDGE.r + 0.64);
  // The prop's circle is the newest in the list, and must have moved along with it.
  expect(SOLIDS.at(-1)).toMatchObject({ x: position.x, z: position.z });
});

test('the footbridge itself stays, level and at its turn', () => {
  const bridge = seedFootbridge();
  reseatProp(bridge);
  // Position first, then the turn as x, y, z and the order of axes.
  expect([...bridge.position, ...bridge.rotation.toArray()]).toEqual([
    9.5,
    0,
    -5.5,
    0,
    -0.84,
    0,
    'XYZ',
  ]);
});

test('the swan has water under it all round its lap', () => {
  // 6.3 is just over a full turn, so no part of the lap is left out.
  for (let a = 0; a < 6.3; a += 0.1) {
    const { x, z } = lapPoint({ cx: 16.5, r: 2.2 }, a);
    expect(terrainH(x, z)).toBeLessThan(SEA_Y - 1);
  }
});

test('a deer set down in the river rests, grazes and wanders on its own bank', () => {
  const random = seededRandom(3);
  const deer = makeDeerMind(-12, 0, random);
  // `stepDeer` changes the deer in place, so the start has to be a copy.
  const [start, states] = [{ ...deer }, new Set<string>()];
  // 3000 steps of 0.04 make 120 seconds, long enough for this seed to reach all three states.
  for (let frame = 0; frame < 3000; frame++) {
    stepDeer(deer, 0.04, random);
    states.add(deer.state);
    expect(NAV.walkable(NAV.MASK_LAND, deer.x, deer.z)).toBe(true);
    if (deer.state !== 'wander') expect(deer.speed).toBe(0);
  }
  expect(states.size).toBe(3);
  expect(groundDistance(deer, start)).toBeGreaterThan(2);

  // Set down elsewhere in mid-wander, the deer must be idle and out of the water after a single
  // step.
  stepDeer(Object.assign(deer, { x: -70, z: -40, state: 'wander' as const }), 0.04, random);
  expect([deer.state, NAV.isWaterAt(deer.x, deer.z)]).toEqual(['idle', false]);
});
