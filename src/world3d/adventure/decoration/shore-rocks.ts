/*
 * Lays heaps of boulders along an arc of the shore. The spots are fixed, while the size, turn and
 * place of each boulder come from Math.random. The boulders of a heap are merged into one
 * geometry, so a heap is a single mesh in a group that carries its shadow.
 */
import { Group, IcosahedronGeometry } from 'three';
import { mergeGeometries } from 'three/addons/utils/BufferGeometryUtils.js';
import { addShadow } from '../../engine/land/decals';
import { partOf } from '../../engine/land/instances';
import { between } from '../../engine/land/layouts';
import { castShadows } from '../../engine/scene-graph';
import { terrainH } from '../../engine/terrain-height';
import { scene } from '../../engine/view-state';
import { SEA_Y } from '../../engine/world-layout';

const any = (low: number, high: number) => between(low, high, Math.random);

/** Sunk by a third, so that none seems to balance on a corner. */
function boulder() {
  const radius = any(0.5, 1.45);
  // The turns come before the scale, so the flattening is always vertical. At radius 1 the stone
  // reaches at most 0.8 from its centre, which lies 0.25 up, so about 0.55 can be below ground.
  return new IcosahedronGeometry(radius)
    .rotateX(any(0, 3))
    .rotateY(any(0, 6))
    .scale(1, 0.8, 1)
    .translate(any(-1.3, 1.3), radius * 0.25, any(-1.3, 1.3));
}

export function addShoreRocks(): void {
  for (let spot = 0; spot < 14; spot++) {
    // The angle runs from −1.15 to 0.345 radians and the distance cycles through 72, 78 and 84:
    // spot 4 lies at −0.69 and 78.
    const [angle, out] = [-1.15 + 0.115 * spot, 72 + 6 * (spot % 3)];
    const [x, z] = [Math.cos(angle) * out, Math.sin(angle) * out];
    const y = terrainH(x, z);
    // Spots in the sea or less than about 0.15 above it are skipped, as are those higher than 1.4,
    // so there may be fewer than 14 heaps.
    if (y <= SEA_Y + 0.15 || y > 1.4) continue;
    const heap = mergeGeometries(Array.from({ length: 2 + (spot % 3) }, boulder));
    const rocks = new Group().add(
      castShadows(partOf(heap, 0, { color: 0x9a958f, flatShading: true })),
    );
    rocks.position.set(x, y, z);
    addShadow(rocks, 2.4);
    scene.add(rocks);
  }
}
