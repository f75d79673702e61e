/*
 * Builds the tower from the ground up: a plinth, one drum with windows per tier, a scaled skirt of
 * roof, and a crystal with hoops above it. `radiusAt` and `floorAt` place whatever depends on a
 * storey, so walls, windows, door and roof stay together when the proportions change. Shade is
 * baked last, over the finished whole.
 */
import { crystal } from '../props/crystal';
import type { Geometry } from '../shapes/geometry';
import { block, faceted, lathe } from '../shapes/joinery';
import { lerp, smooth } from '../shapes/math';
import { withBakedShade } from '../shapes/occlusion';
import { lineThrough, roundScales } from '../shapes/roofs';
import { archWindow, door, facing } from './parts';
import type { Stage } from './stages';

/** A golden hoop round the tower; lamps of aether sit on it. */
function hoop(radius: number, lamps: number): Geometry {
  const ring = lathe(
    [
      [radius - 0.05, -0.03],
      [radius, -0.045],
      [radius + 0.05, 0],
      [radius, 0.045],
      [radius - 0.05, 0.03],
    ],
    40,
    'gold',
    { tint: 0.6 },
  );
  for (let i = 0; i < lamps; i++) {
    // Set at the front first; the second move then turns it about the axis, so four lamps stand a
    // quarter turn apart.
    const lamp = crystal(0.14, 0.3, 'aether').move([0, -0.05, radius]);
    ring.add(lamp.move([0, 0, 0], [0, (i / lamps) * Math.PI * 2, 0]));
  }
  return ring;
}

const STOREY = 0.92;

/** Each tier adds a storey, a hoop and a larger crystal. */
export function aetherTower(tier: Stage): Geometry {
  const tower = faceted(
    lathe(
      [
        [1.15, 0],
        [1.1, 0.3],
        [0.98, 0.36],
        [0.5, 0.36],
      ],
      8,
      'stone',
      { turnRad: Math.PI / 8 },
    ),
  );
  // Storeys narrow upward: 0.72, 0.64, 0.56, 0.48.
  const radiusAt = (storey: number) => 0.72 - storey * 0.08;
  // Starts at 0.34, just under the plinth's top at 0.36, so no gap shows. At tier 4 the roof
  // begins at 0.34 + 4 × 0.92 = 4.02.
  const floorAt = (storey: number) => 0.34 + storey * STOREY;
  for (let storey = 0; storey < tier; storey++) {
    const [r, y] = [radiusAt(storey), floorAt(storey)];
    tower.add(
      lathe(
        [
          [r + 0.09, y],
          [r + 0.07, y + 0.08],
          [r, y + 0.12],
          [r - 0.05, y + STOREY - 0.12],
          [r + 0.05, y + STOREY - 0.05],
          [r + 0.06, y + STOREY],
          [0, y + STOREY],
        ],
        32,
        storey % 2 ? 'plaster' : 'white',
      ),
      lathe(
        [
          [r - 0.02, y + STOREY - 0.24],
          [r - 0.025, y + STOREY - 0.17],
        ],
        32,
        storey % 2 ? 'paintRed' : 'paintBlue',
      ),
    );
    for (const turn of Object.values(facing)) {
      // The door takes this place on the ground floor.
      if (storey === 0 && turn === facing.front) continue;
      const window = archWindow(0.2, 0.42).move([0, y + 0.2, r - 0.03]);
      tower.add(window.move([0, 0, 0], [0, turn, 0]));
    }
  }
  const top = floorAt(tier);
  // The topmost storey is number `tier - 1`, and the roof must fit that one.
  const r = radiusAt(tier - 1);
  const skirt = lineThrough([
    [r * 0.42, top + 0.36],
    [r * 0.66, top + 0.2],
    [r + 0.24, top - 0.06],
  ]);
  // From 0.42 at tier 1 to 0.86 at tier 4.
  const size = lerp(0.42, 0.86, (tier - 1) / 3);
  tower.add(
    door(0.46, 0.78, 'paintBlue').move([0, 0.36, radiusAt(0) - 0.02]),
    block([0.7, 0.16, 0.4], 'stone', { open: true }).move([0, 0.08, 1.2]),
    roundScales(skirt, 3, 14, 'shingleTeal', { thick: 0.035, uneven: 0.4 }),
    lathe(
      [
        [r * 0.5, top + 0.3],
        [r * 0.46, top + 0.42],
        [r * 0.62, top + 0.5],
        [r * 0.3, top + 0.5],
      ],
      24,
      'gold',
    ),
    crystal(size * 0.78, size * 1.8, 'aether').move([0, top + 0.52, 0]),
  );
  // Hoops float round the crystal, one more with every tier.
  for (let i = 1; i < tier; i++) {
    const wide = size * (0.56 + i * 0.16);
    // Three leans suffice for tier 4; a higher tier would need another entry.
    const lean = [0.32, -0.26, 0.12][i - 1];
    tower.add(
      hoop(wide, i === 1 ? 0 : 2 + i).move(
        [0, top + 0.5 + size * (0.42 + i * 0.24), 0],
        [lean, i, 0],
      ),
    );
  }
  // None at tier 1, then two more with each tier. The extra 0.5 radians puts the first at x =
  // 0.52, beside the doorstep.
  for (let i = 0; i < (tier - 1) * 2; i++) {
    const side = crystal(0.2, 0.5, 'aether').move([0, 0.2, 1.08], [0.12, 0, 0]);
    tower.add(side.move([0, 0, 0], [0, (i / ((tier - 1) * 2)) * Math.PI * 2 + 0.5, 0]));
  }
  // Darkens the foot by up to 0.12, fading out at a height of 0.5.
  const darker = (p: number[], shade: number) => shade - 0.12 * smooth(0.5, 0, p[1]);
  return withBakedShade(tower.faceOutward().reshade(darker));
}
