import { isFine } from '../shapes/detail';
import { outward, type Shape, walkTo } from '../shapes/distance';
import { Geometry, type Paint, paintNumber } from '../shapes/geometry';
import { add, cross, lerp, scale, unit, type V3 } from '../shapes/math';

/** The thinned cloth of phone models cuts corners, so trims stand further off there. */
const clearance = () => (isFine() ? 0 : 0.006);

/** A ray that met nothing has gone this far. */
const MISSED = 3;

interface Stitch {
  /** A ray that meets the cloth from outside. */
  from: V3;
  toward: V3;
  /** Across the trim. */
  side: V3;
}

interface TrimLook {
  lift?: number;
  /** Belts and cords are thicker in the middle. */
  round?: number;
  steps?: number;
  rows?: number;
}

/** Sews a strip onto cloth: it follows every fold, because each of its points is found by a ray. */
function sewn(
  cloth: Shape,
  paint: Paint,
  stitchAt: (along: number, across: number) => Stitch,
  { lift = 0.005, round = 0, steps = 48, rows = 4 }: TrimLook,
  wayTo?: (step: number, row: number) => number,
): Geometry {
  const mesh = new Geometry();
  const number = paintNumber(paint);
  const grid = Array.from({ length: steps + 1 }, (_, i) =>
    Array.from({ length: rows + 1 }, (_, j) => {
      const [along, across] = [i / steps, j / rows];
      const { from, toward, side } = stitchAt(along, across);
      const way = wayTo ? wayTo(i, j) : walkTo(cloth, from, toward);
      if (way >= MISSED) throw new Error('A trim lies beyond the edge of its cloth');
      const point = add(from, scale(toward, way));
      const normal = wayTo ? scale(toward, -1) : outward(cloth, ...point, 0.003);
      const v = across * 2 - 1;
      const arch = round * Math.sqrt(Math.max(0, 1 - v * v));
      const edge = isFine() && (j === 0 || j === rows) ? 0.0035 : 0;
      return mesh.vertex(
        add(point, scale(normal, clearance() + lift + arch - edge)),
        round ? unit(add(normal, scale(side, v * 0.9))) : normal,
        number,
        'strip' in paint ? along * paint.repeat : 0.4,
        'strip' in paint ? across : 0.7,
      );
    }),
  );
  for (let i = 0; i < steps; i++) {
    for (let j = 0; j < rows; j++) {
      mesh.quad(grid[i][j], grid[i + 1][j], grid[i + 1][j + 1], grid[i][j + 1]);
    }
  }
  return mesh.faceOutward();
}

interface BeltLook extends TrimLook {
  width: number;
  /** Where the rays start; arms need a small one, or they meet the trunk. */
  reach?: number;
  /** Lies like a taut ribbon over dips. */
  taut?: boolean;
}

/** A strip all the way round, about an axis through `at`. */
export function belt(cloth: Shape, at: V3, axis: V3, paint: Paint, look: BeltLook): Geometry {
  const up = unit(axis);
  const right = unit(cross(Math.abs(up[1]) > 0.9 ? [0, 0, 1] : [0, 1, 0], up));
  const front = cross(up, right);
  const steps = isFine() ? (look.steps ?? 72) : Math.max(10, Math.round((look.steps ?? 72) / 4));
  const rows = isFine() ? (look.rows ?? 5) : 1;
  const reach = look.reach ?? 0.5;
  const stitchAt = (along: number, across: number): Stitch => {
    const a = along * Math.PI * 2;
    const out = add(scale(front, Math.cos(a)), scale(right, Math.sin(a)));
    const base = add(at, scale(up, (across - 0.5) * look.width));
    return { from: add(base, scale(out, reach)), toward: scale(out, -1), side: up };
  };
  const trim = { ...look, steps, rows };
  if (!look.taut) return sewn(cloth, paint, stitchAt, trim);
  const ways = Array.from({ length: steps }, (_, i) =>
    Math.min(
      ...Array.from({ length: rows + 1 }, (_, j) => {
        const { from, toward } = stitchAt(i / steps, j / rows);
        return walkTo(cloth, from, toward);
      }),
    ),
  );
  const around = (list: number[], i: number) =>
    [-2, -1, 0, 1, 2].map(k => list[(i + k + steps) % steps]);
  const nearest = ways.map((_, i) => Math.min(...around(ways, i)));
  const eased = nearest.map((_, i) => around(nearest, i).reduce((sum, way) => sum + way, 0) / 5);
  return sewn(cloth, paint, stitchAt, trim, step => eased[step % steps]);
}

/** A horizontal belt or hem. */
export const hem = (cloth: Shape, y: number, paint: Paint, look: BeltLook) =>
  belt(cloth, [0, y, 0], [0, 1, 0], paint, look);

/** Trims at both wrists; they end where the sleeves end. */
export function cuffs(cloth: Shape, paint: Paint, width = 0.036): Geometry[] {
  const up = (width / 2) * Math.SQRT1_2;
  return [1, -1].map(side =>
    belt(cloth, [side * (0.362 - up), 0.752 + up, 0.004], [side, -1, 0.02], paint, {
      width,
      reach: 0.1,
      steps: 40,
      round: 0.003,
    }),
  );
}

interface PanelLook extends TrimLook {
  back?: boolean;
}

/** A piece laid on from the front or the back: `at` gives x and y for along and across. */
export const panel = (
  cloth: Shape,
  at: (along: number, across: number) => [x: number, y: number],
  paint: Paint,
  look: PanelLook = {},
): Geometry => {
  const facing = look.back ? -1 : 1;
  const steps = isFine() ? (look.steps ?? 40) : Math.max(3, Math.round((look.steps ?? 40) / 5));
  return sewn(
    cloth,
    paint,
    (along, across) => {
      const [x, y] = at(along, across);
      return { from: [x, y, 0.6 * facing], toward: [0, 0, -facing], side: [1, 0, 0] };
    },
    {
      ...look,
      steps,
      rows: isFine() ? (look.rows ?? 4) : Math.max(1, Math.round((look.rows ?? 4) / 4)),
    },
  );
};

/** The band down the front of a coat. */
export const placket = (
  cloth: Shape,
  { top, bottom, width, x = 0 }: { top: number; bottom: number; width: number; x?: number },
  paint: Paint,
) => panel(cloth, (a, b) => [x + (b - 0.5) * width, lerp(top, bottom, a)], paint);

/** A trim along any line on a garment, seen from `out`. */
export const ribbon = (
  cloth: Shape,
  lineAt: (along: number) => V3,
  out: V3,
  side: V3,
  width: number,
  paint: Paint,
  look: TrimLook = {},
) =>
  sewn(
    cloth,
    paint,
    (along, across) => ({
      from: add(add(lineAt(along), scale(side, (across - 0.5) * width)), scale(out, 0.25)),
      toward: scale(out, -1),
      side,
    }),
    {
      ...look,
      steps: isFine() ? (look.steps ?? 32) : 6,
      rows: isFine() ? (look.rows ?? 4) : 1,
    },
  );

/** Two ends that hang from the knot of a belt. */
export const sashEnds = (cloth: Shape, x: number, y: number, paint: Paint): Geometry[] =>
  [
    { shift: 0, lean: -0.012, long: 0.17 },
    { shift: 0.03, lean: 0.03, long: 0.14 },
  ].map(({ shift, lean, long }) =>
    panel(cloth, (a, b) => [x + shift + (b - 0.5) * 0.026 + a * lean, y - a * long], paint, {
      lift: 0.014,
      steps: 14,
      rows: 3,
    }),
  );
