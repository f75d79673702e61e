/** Trodden paths, patches of colour and two lights, which lead the eye over the footbridge. */
import {
  BufferGeometry,
  Color,
  Float32BufferAttribute,
  MathUtils,
  Mesh,
  MeshStandardMaterial,
} from 'three';
import { mergeGeometries } from 'three/addons/utils/BufferGeometryUtils.js';
import { Glow } from '../../engine/light-pool';
import type { Circle } from '../../engine/solid-circles';
import { terrainH } from '../../engine/terrain-height';
import { scene } from '../../engine/view-state';
import { type Polyline, smoothstep } from '../../engine/world-layout';
import { spinners } from '../../engine/world-lists';

const EARTH = 0xa6814f;

// biome-ignore format: a table
const PATHS: { points: Polyline; halfWidth: number }[] = [
  { points: [[-6, 9], [-3, 4], [2, 2], [8, 1.4], [10.9, -1.2]], halfWidth: 1.7 },
  { points: [[8, -9.4], [10.5, -12.4], [15.5, -12.5]], halfWidth: 1.6 },
  { points: [[9, -10.6], [-2, -8.4], [-14.5, -5.5]], halfWidth: 1.4 },
];

interface Patch extends Circle {
  /**
   * The colour is the same over the whole patch; the fade lies in the opacity alone.
   */
  colour: number;
  /**
   * The strength at the centre, from which groundPatch fades outwards to nothing at the rim.
   */
  opacity: number;
}

const PATCHES: Patch[] = [
  { x: 14, z: -9, r: 6, colour: 0x4f7a52, opacity: 0.45 },
  { x: 9.5, z: -5.5, r: 5, colour: 0x4f7a52, opacity: 0.4 },
  { x: 17, z: -13, r: 5.5, colour: 0x6f9a48, opacity: 0.5 },
];

/** Across a path, close together where its edges feather out. */
const ACROSS = [0, 0.04, 0.085, 0.18, 0.35, 0.5, 0.65, 0.82, 0.915, 0.96, 1];
const STEPS_PER_LEG = 16;

/**
 * One corner of a net. It has no height, since drape asks the terrain for that.
 */
type Dab = { x: number; z: number; colour: Color; opacity: number };

/** A net of `rows` × `columns` dabs of colour that lies on the ground and ends at the river's bank. */
function drape(
  rows: number,
  columns: number,
  lift: number,
  dabAt: (row: number, column: number) => Dab,
): BufferGeometry {
  const places: number[] = [];
  const colours: number[] = [];
  const triangles: number[] = [];
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      const { x, z, colour, opacity } = dabAt(row, column);
      const y = terrainH(x, z);
      places.push(x, y + lift, z);
      // The paint fades by the ground's own height, without the lift: the argument is 1 at height
      // 0, 0.5 at 0.15 below and 0 at 0.3 below.
      colours.push(colour.r, colour.g, colour.b, opacity * smoothstep(1 + y / 0.3));
      const at = row * columns + column;
      // From the second row and column on, each dab closes one cell with three earlier ones. With
      // 11 columns, row 1 and column 1 make index 12 and the triangles 0, 1, 12 and 0, 12, 11.
      // Rows along x with columns along z give faces that look up; with the corners turned round,
      // the front-sided material would show nothing from above.
      if (row && column)
        triangles.push(at - columns - 1, at - columns, at, at - columns - 1, at, at - 1);
    }
  }
  // The normals all point straight up whatever the slope, so the paint is lit like flat ground.
  // The colour has four parts because the fourth is the alpha of each corner. Both kinds of net
  // carry the same attributes and an index, which mergeGeometries needs.
  return new BufferGeometry()
    .setIndex(triangles)
    .setAttribute('position', new Float32BufferAttribute(places, 3))
    .setAttribute(
      'normal',
      new Float32BufferAttribute(
        places.map((_, i) => Number(i % 3 === 1)),
        3,
      ),
    )
    .setAttribute('color', new Float32BufferAttribute(colours, 4));
}

/** The point of a line at `along`, which counts its legs. */
function pointAlong(points: Polyline, along: number): [x: number, z: number] {
  // The leg is clamped but `along` is not, so a value past either end runs on in a straight line:
  // −0.5 gives a point half a leg before the start. makePath leans on this for the heading at its
  // ends. A line needs at least two points.
  const leg = MathUtils.clamp(Math.floor(along), 0, points.length - 2);
  const [from, to] = [points[leg]!, points[leg + 1]!];
  return [MathUtils.lerp(from[0], to[0], along - leg), MathUtils.lerp(from[1], to[1], along - leg)];
}

function makePath({ points, halfWidth }: (typeof PATHS)[number]): BufferGeometry {
  // Rows count from 0 and include both ends: five points make four legs, so lastRow is 64 and the
  // net has 65 rows.
  const lastRow = (points.length - 1) * STEPS_PER_LEG;
  return drape(lastRow + 1, ACROSS.length, 0.02, (row, column) => {
    const along = row / STEPS_PER_LEG;
    const [x, z] = pointAlong(points, along);
    // The heading is taken from half a leg behind to half a leg ahead, so it turns gradually round
    // a corner. The direction of the current leg alone would jump there and kink the edges.
    const [behind, ahead] = [pointAlong(points, along - 0.5), pointAlong(points, along + 0.5)];
    const heading = Math.atan2(ahead[1] - behind[1], ahead[0] - behind[0]);
    const across = ACROSS[column]!;
    // Runs from −halfWidth to halfWidth: `across` 0.18 on a path of half width 1.7 gives −0.64 ×
    // 1.7, about −1.09.
    const side = (2 * across - 1) * halfWidth;
    const toEdge = Math.min(across, 1 - across);
    // The earth is darkest at the edge, at 0.74 of its colour, and reaches 1.26 at 0.18 of the way
    // across. The opacity is full sooner, at 0.085, and the first and last four rows fade the
    // path's ends.
    return {
      x: x - Math.sin(heading) * side,
      z: z + Math.cos(heading) * side,
      colour: new Color(EARTH).multiplyScalar(0.74 + 0.52 * smoothstep(toEdge / 0.18)),
      opacity: 0.96 * smoothstep(toEdge / 0.085) * smoothstep(Math.min(row, lastRow - row) / 4),
    };
  });
}

function groundPatch({ x, z, r, colour, opacity }: Patch): BufferGeometry {
  // Nine rings of 31 dabs. The first ring lies wholly on the centre, and column 30 falls on the
  // place of column 0, which closes the disc without special triangles. The lift is a little less
  // than a path's, so paths lie on top.
  return drape(9, 31, 0.015, (row, column) => {
    const out = row / 8;
    const angle = (column / 30) * 2 * Math.PI;
    return {
      x: x + Math.cos(angle) * out * r,
      z: z + Math.sin(angle) * out * r,
      colour: new Color(colour),
      opacity: opacity * (1 - smoothstep((out - 0.3) / 0.7)),
    };
  });
}

function lightTheCrossing(): void {
  const grove = new Glow(0xffd98a, 0.85, 9);
  const bridge = new Glow(0xffe0a0, 0.55, 13);
  grove.position.set(17, 1.8, -13);
  bridge.position.set(10.5, 2.6, -6.5);
  scene.add(grove, bridge);
  // The grove light alone is listed here, together with its present intensity as the base; the
  // bridge light is not.
  spinners.push({ glow: grove, base: grove.intensity });
}

/**
 * Each of the first ten clearings gets a patch 3 wider in radius than itself, so the colour
 * reaches past its rim. Clearings 0, 3, 6 and 9 take the lighter green.
 */
export function layPaths(grassClearings: readonly Circle[]): void {
  const underGrass = grassClearings.slice(0, 10).map(({ x, z, r }, i) => ({
    x,
    z,
    r: r + 3,
    colour: i % 3 === 0 ? 0x6b8a3e : 0x59722f,
    opacity: 0.5,
  }));
  // One mesh holds all the paint. Its triangles blend in the order they were merged, so the paths
  // come last to cover the patches. Without depth writing the overlapping layers can blend, and
  // the polygon offset keeps the thin paint from flickering against the ground just below it.
  const paint = new Mesh(
    mergeGeometries([...[...underGrass, ...PATCHES].map(groundPatch), ...PATHS.map(makePath)]),
    new MeshStandardMaterial({
      vertexColors: true,
      roughness: 1,
      transparent: true,
      depthWrite: false,
      polygonOffset: true,
      polygonOffsetFactor: -1,
      polygonOffsetUnits: -2,
    }),
  );
  // Under every pad, shadow and ring.
  paint.renderOrder = -3;
  paint.receiveShadow = true;
  scene.add(paint);
  lightTheCrossing();
}
