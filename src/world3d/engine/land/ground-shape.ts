import { type BufferGeometry, PlaneGeometry } from 'three';
import { ADV } from '../mode';
import { FLAT, terrainH } from '../terrain-height';
import { inBridgeCircle, riverZ, SEA_Y } from '../world-layout';

/** So many rows of the mesh, this far apart, follow the river on either side. */
const BANK_ROWS = 12;
const BANK_STEP = 0.36;

/** The river leaves its own level at `from`, and has run down to the sea's at `to`. */
export const RAPIDS = { from: -43, to: -52 };
const RIVER_Y = -1.25;

/**
 * The water's surface as it is drawn. At the sea's level the river would lie so deep between its
 * banks that the map camera could not see it, nor the swan and the fish; so it fills its channel.
 */
export function waterLevel(x: number): number {
  const inland = Math.max(0, Math.min(1, (x - RAPIDS.to) / (RAPIDS.from - RAPIDS.to)));
  return FLAT ? SEA_Y + (RIVER_Y - SEA_Y) * inland : SEA_Y;
}

/** For walkers the bridge circle is dry land. To the eye the river runs on beneath the deck. */
function visibleHeight(x: number, z: number): number {
  if (!ADV || !FLAT || !inBridgeCircle(x, z)) return terrainH(x, z);
  return terrainH(x - 8, z + riverZ(x - 8) - riverZ(x));
}

/**
 * The banks are narrower than two cells of an even grid, which would saw them into teeth. So the
 * rows bend along the river and crowd there. `row` counts from the middle one.
 */
function rowZ(x: number, row: number, lastRow: number, half: number): number {
  const beyond = Math.max(0, Math.abs(row) - BANK_ROWS) / (lastRow - BANK_ROWS);
  const bank = riverZ(x) + Math.sign(row) * Math.min(Math.abs(row), BANK_ROWS) * BANK_STEP;
  return bank + (Math.sign(row) * half - bank) * beyond;
}

export function raiseGround(shape: BufferGeometry): void {
  const points = shape.getAttribute('position');
  for (let i = 0; i < points.count; i++) {
    points.setY(i, visibleHeight(points.getX(i), points.getZ(i)));
  }
  points.needsUpdate = true;
  shape.computeVertexNormals();
  shape.computeBoundingSphere();
}

export function makeGroundShape(half: number, segments: number): BufferGeometry {
  const shape = new PlaneGeometry(2 * half, 2 * half, segments, segments).rotateX(-Math.PI / 2);
  shape.deleteAttribute('uv');
  const points = shape.getAttribute('position');
  for (let i = 0; ADV && i < points.count; i++) {
    const row = Math.floor(i / (segments + 1)) - segments / 2;
    points.setZ(i, rowZ(points.getX(i), row, segments / 2, half));
  }
  raiseGround(shape);
  return shape;
}
