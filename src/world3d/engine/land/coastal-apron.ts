import { BufferGeometry, Float32BufferAttribute, Mesh } from 'three';
import { terrainH } from '../terrain-height';
import { scene } from '../view-state';
import { SEA_Y } from '../world-layout';
import { ground } from './ground';
import { GW } from './ground-masks';

const EDGE = GW / 2;
const REACH = 42;
const SPACING = 3;

/** North, south and east: the point at `along` an edge and `out` from the world's middle. */
const EDGES: ((along: number, out: number) => [x: number, z: number])[] = [
  (along, out) => [along, -out],
  (along, out) => [-along, out],
  (along, out) => [out, along],
];

/** Flares just so much that two strips meet at a corner. */
function stripAlong(pointAt: (typeof EDGES)[number]): BufferGeometry {
  const [points, index]: number[][] = [[], []];
  for (let along = -EDGE; along <= EDGE; along += SPACING) {
    const [x, z] = pointAt(along, EDGE - 0.5);
    const [farX, farZ] = pointAt((along * (EDGE + REACH)) / EDGE, EDGE + REACH);
    const last = points.length / 3 - 2;
    const y = terrainH(x, z) - 0.02;
    // Where the edge lies under the ocean the strip stays there too.
    points.push(x, y, z, farX, Math.min(y, SEA_Y - 0.6), farZ);
    if (last >= 0) index.push(last, last + 2, last + 1, last + 1, last + 2, last + 3);
  }
  const strip = new BufferGeometry().setAttribute(
    'position',
    new Float32BufferAttribute(points, 3),
  );
  strip.setIndex(index).computeVertexNormals();
  return strip;
}

/** Hems the land's three cut edges. In the ground's own paint the meadow runs out into a beach. */
export function coastalApron(): { count: number; redo(): number } {
  const strips = EDGES.map(edge => new Mesh(stripAlong(edge), ground.material));
  for (const strip of strips)
    scene.add(Object.assign(strip, { name: 'apron', receiveShadow: true }));
  return {
    count: strips.length,
    redo() {
      strips.forEach((strip, i) => {
        strip.geometry.dispose();
        strip.geometry = stripAlong(EDGES[i]);
      });
      return strips.length;
    },
  };
}
