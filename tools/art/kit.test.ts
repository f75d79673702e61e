/*
 * Checks the art kit from three sides: the shipped files exist and stay small, the shape builders
 * give meshes whose triangles face outward, and posed figures keep tools, trims and motions in
 * order. The first group reads files under public, so the sets have to be built before it can
 * pass. The other tests make their geometry in memory.
 */
import { existsSync, statSync } from 'node:fs';
import { describe, expect, test } from 'vitest';
import { loadSet, setNames } from './art-set';
import { clipOf } from './figure/clips';
import { MOTIONS } from './figure/motions';
import { backToRest, POSES, posed } from './figure/poses';
import { humanSkeleton } from './figure/skeleton';
import { followBody, followBones } from './figure/skin-weights';
import { jobsOf } from './jobs';
import { ellipsoid } from './shapes/distance';
import { Geometry } from './shapes/geometry';
import { archFrame, ball, block, lathe, log, plate, plusOutline } from './shapes/joinery';
import { cross, dot, sub, type V3 } from './shapes/math';
import { onionLine, roundScales, saggingLine, shingles } from './shapes/roofs';
import { modelled } from './shapes/surface-nets';

const fileOf = (name: string) => new URL(`../../public/${name}`, import.meta.url);
const sizeOf = (name: string) => statSync(fileOf(`img/${name}`)).size;

describe('the pictures that ship', () => {
  test.each(setNames())('everything in the set %s has been built', async name => {
    const set = await loadSet(name);
    const files = jobsOf(set).map(({ file }) => `${set.folder}/${file}`);
    expect(files.filter(file => !existsSync(fileOf(file)))).toEqual([]);
  });

  test.each(['welcome-tall.webp', 'welcome-wide.webp'])(
    'the first screen with %s loads less than 150 kB of pictures',
    welcome => {
      const shown = [
        welcome,
        'avatar_paladin.png',
        'ui/acoin.png',
        'ui/crown.svg',
        'ui/rosette.svg',
      ];
      // The limit counts in units of 1024, so it is 153,600 bytes for the five files together.
      expect(shown.reduce((sum, file) => sum + sizeOf(file), 0)).toBeLessThan(150 * 1024);
    },
  );
});

/** Triangles that look away from their own normals: holes in the picture. */
function insideOut(mesh: Geometry): number {
  let wrong = 0;
  for (let i = 0; i < mesh.index.length; i += 3) {
    const [a, b, c] = mesh.index.slice(i, i + 3);
    const face = cross(
      sub(mesh.pointAt(b), mesh.pointAt(a)),
      sub(mesh.pointAt(c), mesh.pointAt(a)),
    );
    // A triangle counts only if it disagrees with the normals at both a and b. Corners (0,0,0),
    // (1,0,0), (0,1,0) give a face of (0,0,1); with both normals at (0,0,-1) the products are -1
    // and it is counted. A triangle without area gives 0 and passes.
    if (dot(face, mesh.normalAt(a)) < -1e-9 && dot(face, mesh.normalAt(b)) < -1e-9) wrong++;
  }
  return wrong;
}

test.each<[string, () => Geometry | Promise<Geometry>]>([
  ['block', () => block([1, 2, 0.5], 'wood')],
  ['open block', () => block([1, 1, 1], 'wood', { open: true })],
  ['log', () => log(2, 0.1, 3)],
  [
    'plate with a hole',
    () => plate(plusOutline(1, 0.3), 0.1, 'gold', { holes: [plusOutline(0.2, 0.1)] }),
  ],
  ['arch frame', () => plate(archFrame(0.5, 1, 0.1), 0.1, 'white')],
  ['ball', () => ball(1, 'leaf')],
  [
    'lathe',
    () =>
      lathe(
        [
          [0, 0],
          [1, 0.5],
          [0, 1],
        ],
        12,
        'gold',
      ),
  ],
  ['shingles', () => shingles(saggingLine(1, 2, 1), 2, 3, 4, 'shingle')],
  ['round scales', () => roundScales(onionLine(1, 2), 5, 9, 'shingleTeal')],
  [
    'clay',
    () =>
      modelled(ellipsoid([0, 0, 0], [1, 0.6, 0.8]), {
        low: [-1.2, -1, -1],
        high: [1.2, 1, 1],
        step: 0.1,
        triangles: 400,
        colour: 'skin',
      }),
  ],
])('%s faces outward, also when it is mirrored', async (_name, make) => {
  const mesh = await make();
  // An empty mesh would have no wrong triangles either, so this keeps the next checks from passing
  // on nothing.
  expect(mesh.triangles).toBeGreaterThan(10);
  expect(insideOut(mesh)).toBe(0);
  expect(insideOut(mesh.mirrored())).toBe(0);
});

describe('people in a pose', () => {
  const skeleton = humanSkeleton();
  const pointOf = (at: V3) => {
    const mesh = new Geometry();
    mesh.vertex(at, [0, 0, 1], 0);
    return mesh;
  };

  test('a tool made for a pose comes back to its place there', () => {
    const place: V3 = [0.5, 1.1, 0.3];
    const resting = backToRest(pointOf(place), skeleton, POSES.royal, 'hand_r');
    // Bone and pose must be the same in both steps, since posing has to undo exactly what
    // backToRest did.
    const held = posed(followBones(resting, skeleton, ['hand_r']), skeleton, POSES.royal);
    held.position.forEach((x, axis) => {
      expect(x).toBeCloseTo(place[axis], 6);
    });
    expect(held.normalAt(0)[2]).toBeCloseTo(1, 6);
  });

  test('a trim stays on its cloth, wherever it is sewn', () => {
    for (const at of [
      [0.3, 0.8, 0.05],
      [0.1, 0.3, 0.15],
      [0, 0.9, 0.15],
    ] as V3[]) {
      // Cloth and trim are weighted and posed separately, 0.006 apart at rest. With two digits
      // toBeCloseTo allows a difference below 0.005, so the gap may end between 0.001 and 0.011.
      const [cloth, trim] = [at, [at[0], at[1], at[2] + 0.006] as V3].map(point =>
        posed(followBody(pointOf(point), skeleton), skeleton, POSES.alert).pointAt(0),
      );
      expect(Math.hypot(...sub(trim, cloth))).toBeCloseTo(0.006, 2);
    }
  });

  test.each(['Idle', 'Walk', 'Jog', 'Chop', 'Mine', 'Build', 'Swim'] as const)(
    '%s ends as it begins, and no bone spins the long way round',
    name => {
      for (const { values, path } of clipOf(name, MOTIONS[name], skeleton).tracks) {
        const size = path === 'rotation' ? 4 : 3;
        values.slice(0, size).forEach((value, i) => {
          // Signs are dropped because a quaternion and its negative are the same turn.
          expect(Math.abs(values[values.length - size + i])).toBeCloseTo(Math.abs(value), 5);
        });
        for (let i = size; path === 'rotation' && i < values.length; i += 4) {
          // The product of two neighbouring unit quaternions is the cosine of half the angle
          // between them. Above 0.9 that angle is under about 52 degrees. A flipped sign, which
          // could send the blend the long way, gives a negative number and fails.
          const same = [0, 1, 2, 3].reduce((sum, k) => sum + values[i + k] * values[i - 4 + k], 0);
          expect(same).toBeGreaterThan(0.9);
        }
      }
    },
  );
});
