/*
 * Lays out the ground as one mesh: a height field, a sandy strip along a spline, and tufts and
 * flowers scattered clear of that strip. A single random stream passes through the path, then the
 * tufts, then the flowers, so an extra draw in one of them rearranges what comes later. PATH is
 * shared by the strip and by the test that keeps plants off it. The cloud stands apart: it is
 * meshed from a distance field and arrives as a promise.
 */
import { type Colour, colourNumber } from '../palette';
import { common, ellipsoid, melted, sphere } from '../shapes/distance';
import { Geometry } from '../shapes/geometry';
import { ball, block } from '../shapes/joinery';
import { clamp, smooth, spline, unit, type V3 } from '../shapes/math';
import { noise, type Random, seeded } from '../shapes/random';
import { modelled } from '../shapes/surface-nets';

/**
 * Points are [x, z], from the viewer's end to the far end, so t = 0 is the near end wherever the
 * curve is sampled.
 */
const PATH = [
  [0.2, 9.5],
  [-0.5, 6],
  [0.4, 3],
  [0, -0.5],
  [0, -4.1],
];

/**
 * Sampled points stand in for the true distance to the curve. They lie roughly 0.7 apart, so
 * circles of 0.95 overlap and leave no gaps; a longer path would need more samples.
 */
const onPath = (x: number, z: number) =>
  Array.from({ length: 21 }, (_, i) => spline(PATH, i / 20)).some(
    ([px, pz]) => Math.hypot(x - px, z - pz) < 0.95,
  );

/** Flat where people walk, hilly further off. */
function heightAt(x: number, z: number): number {
  // Nothing rises within 11 of the point (0, −2), and hills have their full height from 34 on.
  const far = smooth(11, 34, Math.hypot(x, z + 2));
  const hills = 1.6 + 2.6 * noise(x * 0.07, 3, z * 0.07) + 1.2 * noise(x * 0.15, 9, z * 0.15);
  // From z = 6 toward the viewer the hills shrink to a fifth, which keeps the foreground low.
  return far * hills * (z < 6 ? 1 : 0.2);
}

function ground(): Geometry {
  const mesh = new Geometry();
  const grass = colourNumber('grass');
  const steps = 90;
  // Finer cells near the middle, where the camera looks.
  const placeAt = (i: number) => {
    const t = (i / steps) * 2 - 1;
    // The sign is taken out first because a fractional power of a negative number is NaN. Cells
    // are about 0.11 wide at the middle and 2.6 at the edge, which lies 70 out.
    return Math.sign(t) * Math.abs(t) ** 1.7 * 70;
  };
  const grid = Array.from({ length: steps + 1 }, (_, i) =>
    Array.from({ length: steps + 1 }, (_, j) => {
      const [x, z] = [placeAt(i), placeAt(j)];
      const e = 0.3;
      // The slope is measured from heights 0.3 to either side. The common divisor is left out,
      // since only the direction matters; level ground gives [0, 1, 0].
      const normal = unit([
        heightAt(x - e, z) - heightAt(x + e, z),
        2 * e,
        heightAt(x, z - e) - heightAt(x, z + e),
      ]);
      const tint = 0.35 + 0.35 * noise(x * 0.35, 1, z * 0.35) + 0.2 * noise(x * 1.3, 1, z * 1.3);
      return mesh.vertex([x, heightAt(x, z), z], normal, grass, clamp(tint));
    }),
  );
  for (let i = 0; i < steps; i++) {
    for (let j = 0; j < steps; j++) {
      // Going along z before x winds the quad so that it faces up.
      mesh.quad(grid[i][j], grid[i][j + 1], grid[i + 1][j + 1], grid[i + 1][j]);
    }
  }
  return mesh;
}

function path(random: Random): Geometry {
  const mesh = new Geometry();
  const sand = colourNumber('bast');
  let before: number[] | undefined;
  for (let i = 0; i <= 40; i++) {
    const t = i / 40;
    const [x, z] = spline(PATH, t);
    const [ahead, further] = spline(PATH, Math.min(1, t + 0.02));
    const along = unit([ahead - x, 0, further - z]);
    // This is half the width: 0.97 at the near end, narrowing to about 0.62 beyond t = 0.6, with a
    // ripple of 0.06.
    const wide = 0.62 + 0.06 * Math.sin(i * 0.9) + 0.35 * smooth(0.6, 0, t);
    // The outer two of the four points lie almost on the ground and are darker, the inner two are
    // raised to 0.018, so the strip has a soft bevelled rim.
    const row = [-1, -0.82, 0.82, 1].map(side => {
      const edge = Math.abs(side) === 1;
      const at: V3 = [x - along[2] * wide * side, edge ? 0.001 : 0.018, z + along[0] * wide * side];
      return mesh.vertex(at, [0, 1, 0], sand, 0.15 + random() * 0.2, edge ? 0.45 : 0.66);
    });
    if (before) {
      for (let k = 0; k < 3; k++) mesh.quad(before[k], before[k + 1], row[k + 1], row[k]);
    }
    before = row;
  }
  return mesh;
}

/** A few blades that lean their own way. */
function tuft(x: number, z: number, random: Random): Geometry {
  const mesh = new Geometry();
  const grass = colourNumber('grass');
  for (let blade = 0; blade < 5; blade++) {
    const a = random() * Math.PI * 2;
    const high = 0.07 + random() * 0.09;
    const [dx, dz] = [Math.cos(a) * 0.013, Math.sin(a) * 0.013];
    const [bx, bz] = [x + (random() - 0.5) * 0.09, z + (random() - 0.5) * 0.09];
    const tip: V3 = [bx + (random() - 0.5) * 0.07, high, bz + (random() - 0.5) * 0.07];
    // A normal that points mostly up lights the blade like the ground under it, whichever way it
    // is turned.
    const facing: V3 = [0, 1, 0.2];
    const [p, q] = [-1, 1].map(side =>
      mesh.vertex([bx + side * dx, 0, bz + side * dz], facing, grass, 0.3, 0.58),
    );
    const top = mesh.vertex(tip, facing, grass, 0.95, 0.8);
    mesh.triangle(p, q, top);
    // The same three corners wound the other way make the blade visible from behind.
    mesh.triangle(p, top, q);
  }
  return mesh;
}

function flower(x: number, z: number, colour: Colour, height: number): Geometry {
  // The flower is built round x 0, z 0 and carried to its place only at the end, so petals and
  // stalk need no offsets.
  const bloom = ball(0.02, 'orange', { rough: 0 }).move([0, height + 0.01, 0]);
  for (let petal = 0; petal < 5; petal++) {
    const a = (petal / 5) * Math.PI * 2;
    const at: V3 = [Math.cos(a) * 0.03, height, Math.sin(a) * 0.03];
    // Petals are balls squashed to half their height, a fifth of a turn apart.
    bloom.add(ball(0.024, colour, { rough: 0 }).move(at, [0, 0, 0], [1, 0.5, 1]));
  }
  const stalk = block([0.009, height, 0.009], 'leaf').move([0, height / 2, 0]);
  return bloom.add(stalk).move([x, 0, z]);
}

/** The ground of the village: hills behind, a path, grass and flowers toward the viewer. */
export function meadow(): Geometry {
  const random = seeded(11);
  // Orientation is settled for ground and path alone. The tufts come later because their blades
  // depend on pairs of opposite triangles.
  const mesh = ground().add(path(random)).faceOutward();
  // 1500 counts attempts, not tufts: a place on the path is skipped and not tried again.
  for (let i = 0; i < 1500; i++) {
    const [x, z] = [(random() * 2 - 1) * 9, -5 + random() * 13];
    if (!onPath(x, z)) mesh.add(tuft(x, z, random));
  }
  const colours: Colour[] = ['white', 'paintYellow', 'white', 'paintRed', 'paintBlue'];
  for (let i = 0; i < 170; i++) {
    const [x, z] = [(random() * 2 - 1) * 7, random() * 7.5];
    // Colour goes by the number of the attempt, and white stands twice in the list, so it comes up
    // twice as often as the others.
    if (!onPath(x, z)) mesh.add(flower(x, z, colours[i % 5], 0.09 + random() * 0.05));
  }
  return mesh;
}

/** Flat below and heaped above. */
export const cloud = (): Promise<Geometry> =>
  modelled(
    common(
      0.1,
      melted(
        0.25,
        ellipsoid([0, 0, 0], [1.3, 0.5, 0.6]),
        sphere([-0.5, 0.35, 0], 0.55),
        sphere([0.3, 0.5, 0.05], 0.7),
        sphere([0.95, 0.2, 0], 0.45),
        sphere([-1.1, 0.05, 0], 0.4),
      ),
      (_x, y) => -0.22 - y,
    ),
    {
      low: [-2, -0.5, -1],
      high: [2, 1.5, 1],
      step: 0.07,
      triangles: 9000,
      colour: 'glint',
      tint: 0,
      shade: 1,
    },
  );
