import type { Geometry } from '../../shapes/geometry';
import { rad, type V3 } from '../../shapes/math';
import type { Shot } from '../../studio';

/** From this height a square on the ground is twice as wide as it is tall. */
const TILE_VIEW_RAD = rad(30);
/** People are seen from lower down, so that their faces show. */
const PERSON_VIEW_RAD = rad(18);

/** A frame `high` units tall that shows the model's foot at `foot` of its height, from the top. */
function seenFrom(viewRad: number, high: number, foot: number): Shot['camera'] {
  const middle = ((foot - 0.5) * high) / Math.cos(viewRad);
  const from: V3 = [0, middle + 20 * Math.sin(viewRad), 20 * Math.cos(viewRad)];
  return { from, to: [0, middle, 0], frame: high };
}

/** Sides are powers of two, so that the game can shrink the pictures smoothly. */
export const personShot = (model: string, turnRad: number, width: number, foot: number): Shot => ({
  items: [{ model, turnRad }],
  width,
  height: 256,
  passes: 10,
  camera: seenFrom(PERSON_VIEW_RAD, 2, foot),
  lit: { at: [0, 0.85, 0], radius: 1.1 },
  floorShadow: { depth: 0.7, reach: 0.4 },
});

const DECOR_FRAME = 4;
const DECOR_FOOT = 0.88;

export const decorShot = (model: string): Shot => ({
  items: [{ model }],
  width: 256,
  height: 256,
  passes: 16,
  camera: seenFrom(TILE_VIEW_RAD, DECOR_FRAME, DECOR_FOOT),
  lit: { at: [0, 1.6, -0.3], radius: 2.6 },
  floorShadow: { depth: 0.6, reach: 1 },
});

export function grownTo(mesh: Geometry, height: number): Geometry {
  return mesh.move([0, 0, 0], [0, 0, 0], height / mesh.bounds().high[1]);
}

/** Low things stand a little farther back, in the middle of their tile, so that their front shows. */
export function spreadTo(mesh: Geometry, width: number, turnRad = 0): Geometry {
  const { low, high } = mesh.move([0, 0, 0], [0, turnRad, 0]).bounds();
  return mesh.move([0, 0, -0.9], [0, 0, 0], width / (high[0] - low[0]));
}

/** The side of a building's plot. Its picture is a twentieth wider than the plot's diagonal. */
export const PLOT = 5;
const PLOT_FRAME = PLOT * Math.SQRT2 * 1.05;

/** The game holds a picture at 82 % of its height, half a tile below the middle of the plot. */
export const buildingShot = (model: string, tiles: number): Shot => ({
  items: [{ model, turnRad: -Math.PI / 4 }],
  width: 512,
  height: 512,
  passes: 16,
  camera: seenFrom(TILE_VIEW_RAD, PLOT_FRAME, 0.82 - 1 / (4 * 1.05 * tiles)),
  lit: { at: [0, 2, 0], radius: 4.6 },
  floorShadow: { depth: 0.6, reach: 3.8 },
  light: { lamps: 0.25 },
});

/** As large as fits into its picture; `share` is how much of the plot's side it may take. */
export function onPlot(mesh: Geometry, share = 0.94): Geometry {
  const { low, high } = mesh.bounds();
  const size = Math.min(
    (share * PLOT) / Math.max(high[0] - low[0], high[2] - low[2]),
    (1.18 * PLOT) / high[1],
  );
  const centred = mesh.move([-(low[0] + high[0]) / 2, 0, -(low[2] + high[2]) / 2]);
  return centred.move([0, 0, 0], [0, 0, 0], size);
}
