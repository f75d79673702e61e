/*
 * Checks the land's height, slopes and water, the river's geometry, the layouts' random numbers
 * and how animals keep to walkable ground. Many expected figures follow from the constants of the
 * world layout, so moving the river or a gate can change them. Mode, terrain and solids are state
 * shared between modules, so a reset follows each test.
 */
import { Object3D } from 'three';
import { afterEach, describe, expect, test } from 'vitest';
import { seededRandom } from '../../shared/random';
import { layoutRandom } from './layout-random';
import { chooseMode } from './mode';
import { NAV, type SteeringAgent } from './navigation';
import { SOLIDS } from './solid-circles';
import { inWater, setFlat, snapToGround, TERRAIN, terrainH, tooSteep } from './terrain-height';
import { _polyDist, getRiverWidthAt, riverDist, snap } from './world-layout';

afterEach(() => {
  chooseMode('?mode=adventure');
  setFlat(true);
  // Enough to put the image out of use: `hgt` stays set, but is not read while this is false.
  TERRAIN.ready = false;
  SOLIDS.length = 0;
});

describe('the height of the land', () => {
  test.each([
    ['the middle of the river', -36, 7, -4.8],
    ['the origin, on the lip of the bank', 0, 0, -0.12],
    ['the floor of the ocean', -63, -60, -4.8],
    ['half way up the beach', -53, -60, -2.4],
    ['the top of the beach', -43, -60, 0],
    ['the footbridge, though the river runs under it', 9.5, -5.5, 0],
    ['the river, where it meets the beach', -62, 13, -4.8],
  ])('%s', (_, x, z, height) => {
    // Half way up the beach, x = -53 lies 3 inland of -56: (3 + 7) / 20 = 0.5, which leaves half
    // of the floor's -4.8.
    expect(terrainH(x, z)).toBeCloseTo(height, 3);
  });

  test('the village is level in town and rolls outside, and has no river', () => {
    chooseMode('');
    // (-12, 0) is a corner of the river's line, so 0 there shows that no channel is cut.
    expect([terrainH(-12, 0), terrainH(45, 0), terrainH(0, 60)].map(h => h.toFixed(3))).toEqual([
      '0.000',
      '1.929',
      '-2.793',
    ]);
  });

  test('an image can be the land, with a level shelf under every gate', () => {
    Object.assign(TERRAIN, { N: 2, hgt: Float32Array.of(0, 10, 20, 30), ready: true });
    expect(terrainH(-75, 75)).toBeCloseTo(-4.8);
    setFlat(false);
    // Here u = 0.25 and v = 0.75: the rows give 2.5 and 22.5, and 2.5 + 20 * 0.75 = 17.5.
    expect(terrainH(-75, 75)).toBeCloseTo(17.5);
    expect(terrainH(151, 0)).toBe(-20);
    // 3.9 from the harvest gate, inside the radius of 4 where the shelf is fully level.
    expect(terrainH(26.5, 5.9)).toBe(0);
  });

  test('the bank is too steep to walk, the beach is not, and the bridge is dry', () => {
    // The bank falls about 0.29 over this step of 0.1.
    expect(tooSteep(-36, 9.2, -36, 9.1)).toBe(true);
    expect(tooSteep(-53, -60, -53.1, -60)).toBe(false);
    // Just as steep, but shorter than 1e-4, which never counts as a climb.
    expect(tooSteep(-36, 9.2, -36, 9.19995)).toBe(false);
    expect([inWater(9.5, -5.5), inWater(14, -6.7)]).toEqual([false, true]);
  });

  test('a thing that is seated on a slope again and again keeps its turn', () => {
    const prop = new Object3D();
    prop.position.set(-53, 5, -60);
    // More than a quarter turn, which a yaw read back from Euler angles would lose.
    prop.rotation.y = 2.5;
    snapToGround(prop, true);
    const first = prop.quaternion.clone();
    snapToGround(prop, true);
    expect(prop.position.y).toBeCloseTo(-2.4);
    expect(prop.quaternion.angleTo(first)).toBeLessThan(1e-6);
  });
});

test('tiles, lines and the width of the river', () => {
  expect([0, 3, -0.5].map(snap)).toEqual([1, 3, -1]);
  // Two equal points make a segment of no length, which must not divide 0 by 0; the distance is
  // that of 3 and 4.
  expect(
    _polyDist(
      [
        [1, 1],
        [1, 1],
      ],
      4,
      5,
    ),
  ).toBe(5);
  expect([0, 3, 6].map(far => getRiverWidthAt(9.5 + far, -5.5).toFixed(2))).toEqual([
    '1.49',
    '2.09',
    '2.70',
  ]);
});

test('the layouts are drawn from the same numbers for ever', () => {
  const random = layoutRandom(4242);
  expect([random(), random(), random()][2]).toBeCloseTo(0.2512, 4);
});

describe('navigation', () => {
  const deer = (x: number, z: number): SteeringAgent => ({
    x,
    z,
    vx: 0,
    vz: 0,
    mask: NAV.MASK_LAND,
    accel: 6,
    maxSpeed: 1.7,
  });

  test('a legal spot is kept, and from the river the nearest one is found', () => {
    expect(NAV.snapToValid(NAV.MASK_LAND, -4, 9)).toEqual({ x: -4, z: 9 });
    expect(NAV.snapToValid(NAV.MASK_LAND, -36, 7, 1)).toBeNull();
    const ashore = NAV.snapToValid(NAV.MASK_LAND, -36, 7);
    // 2.4 of channel and 0.8 of bank: beyond 3.2 the ground is level.
    expect(ashore && riverDist(ashore.x, ashore.z)).toBeGreaterThan(3.2);
    expect(NAV.walkable(NAV.MASK_WATER, 9.5, -5.5)).toBe(false);
    expect(NAV.walkable(NAV.MASK_WATER, -36, 7)).toBe(true);
  });

  test('an animal wanders along the bank for minutes and never steps in, however long the frames', () => {
    const random = seededRandom(5);
    const agent = deer(-30, 10);
    let walked = 0;
    for (let frame = 0; frame < 5000; frame++) {
      const { x, z } = agent;
      NAV.steer(agent, 0.2, random);
      const step = Math.hypot(agent.x - x, agent.z - z);
      walked += step;
      // A frame of 0.2 s may move the animal no further than 0.05 s at full speed would.
      expect(step).toBeLessThanOrEqual(1.7 * 0.05 + 1e-9);
      expect(NAV.walkable(NAV.MASK_LAND, agent.x, agent.z)).toBe(true);
    }
    expect(walked).toBeGreaterThan(200);
  });

  test('an animal turns away from a rock ahead', () => {
    SOLIDS.push({ x: 40, z: 43.5, r: 1 });
    const agent = { ...deer(40, 40), wander: 0 };
    NAV.steer(agent, 0.05, () => 0.5);
    expect(agent.vz).toBeLessThan(0);
  });
});
