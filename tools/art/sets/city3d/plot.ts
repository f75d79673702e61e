import { colourNumber } from '../../palette';
import { Geometry } from '../../shapes/geometry';
import { unit } from '../../shapes/math';
import { noise } from '../../shapes/random';
import { recoloured } from '../../shapes/recolour';

/** For the city's bright noon: the windows mirror the sky, and the walls are toned down so that they keep their shape. */
export const byDay = (house: Geometry) =>
  recoloured(house, { glass: 'paintBlue' }).reshade((_point, shade) => shade * 0.88);

const CORNERS = 28;
/** 2 would be an ellipse; more makes the plot squarer. */
const SQUARENESS = 3;

/** From the lawn's middle down to the tip of the earth: share of the width, and of the depth. */
// biome-ignore format: a table
const RINGS = [
  { wide: 0, deep: 0, colour: 'grass', shade: 0.56, up: 1 },
  { wide: 0.97, deep: 0, colour: 'grass', shade: 0.62, up: 1 },
  { wide: 1.02, deep: 0.14, colour: 'grass', shade: 0.46, up: 0.4 },
  { wide: 1.02, deep: 0.14, colour: 'soil', shade: 0.5, up: 0 },
  { wide: 0.93, deep: 0.5, colour: 'soil', shade: 0.68, up: -0.2 },
  { wide: 0.62, deep: 0.88, colour: 'soil', shade: 0.55, up: -0.6 },
  { wide: 0, deep: 1, colour: 'soil', shade: 0.45, up: -1 },
] as const;

/**
 * The city sets each building deep into its ground. So every one brings its own clod of earth,
 * which takes `share` of the whole height and leaves only a lawn to be seen.
 */
export function plotUnder(house: Geometry, share: number): Geometry {
  const { low, high } = house.bounds();
  const depth = (high[1] * share) / (1 - share);
  const middle = [0, 2].map(axis => (low[axis] + high[axis]) / 2);
  const half = [0, 2].map(axis => (high[axis] - low[axis]) / 2);
  const reachOf = (x: number, z: number) =>
    (Math.abs(x) ** SQUARENESS + Math.abs(z) ** SQUARENESS) ** (1 / SQUARENESS);

  let grown = 1;
  for (let vertex = 0; vertex < house.vertices; vertex++) {
    const [x, y, z] = house.pointAt(vertex);
    if (y > 0.1) continue;
    grown = Math.max(grown, 1.06 * reachOf((x - middle[0]) / half[0], (z - middle[1]) / half[1]));
  }

  const plot = new Geometry();
  const rings = RINGS.map(({ wide, deep, colour, shade, up }) =>
    Array.from({ length: CORNERS }, (_, i) => {
      const [dx, dz] = [Math.sin, Math.cos].map(of => of((i / CORNERS) * Math.PI * 2));
      const out = (wide * grown) / reachOf(dx, dz);
      const [x, z] = [middle[0] + dx * out * half[0], middle[1] + dz * out * half[1]];
      const normal = unit([dx * (1 - Math.abs(up)), up, dz * (1 - Math.abs(up))]);
      const tint = 0.3 + 0.4 * noise(x, deep * 5, z);
      return plot.vertex([x, -0.01 - deep * depth, z], normal, colourNumber(colour), tint, shade);
    }),
  );
  for (const [row, lower] of rings.slice(1).entries()) {
    if (RINGS[row].colour !== RINGS[row + 1].colour) continue;
    for (let i = 0; i < CORNERS; i++) {
      const next = (i + 1) % CORNERS;
      plot.quad(rings[row][i], lower[i], lower[next], rings[row][next]);
    }
  }
  return plot;
}
