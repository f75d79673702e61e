/*
 * Turns a house given in parts into one mesh for a chosen building stage. `atStage` adds parts in
 * building order, puts a scaffold round the middle stages and hands the last one to `whole`. On
 * each path `finished` runs once at the end, on the merged mesh, so that the baked shade can take
 * account of neighbouring parts.
 */
import { Geometry } from '../shapes/geometry';
import { block, log } from '../shapes/joinery';
import { smooth } from '../shapes/math';
import { withBakedShade } from '../shapes/occlusion';

/** A house in the order in which it is built. */
export interface House {
  footing: Geometry;
  walls: Geometry;
  /**
   * Appears from stage 3 on, whereas the crowning waits for stage 4.
   */
  roof: Geometry;
  /** Domes, sails, signs: what makes the house itself. */
  crowning: Geometry;
  /** Outer measures, for the scaffold. */
  size: { width: number; depth: number; wallTop: number; roofTop: number };
}

export type Stage = 1 | 2 | 3 | 4;

/** Houses are a little darker toward the ground. */
const finished = (mesh: Geometry) =>
  withBakedShade(mesh.faceOutward().reshade((p, shade) => shade - 0.12 * smooth(0.5, 0, p[1])));

export const whole = ({ footing, walls, roof, crowning }: House): Geometry =>
  finished(new Geometry().add(footing, walls, roof, crowning));

/** Poles, planks and a ladder round a house that still grows. */
function scaffold(width: number, depth: number, height: number): Geometry {
  const frame = new Geometry();
  // Half measures of the scaffold, set clear of the house by 0.22 at the ends and 0.3 at front and
  // back.
  const [x, z] = [width / 2 + 0.22, depth / 2 + 0.3];
  const pole = (length: number, seed: number) => log(length, 0.045, seed, 'woodPale');
  // At least one floor, since the height is divided by this number below.
  const floors = Math.max(1, Math.round(height / 1.05));
  // Counts on with each pole so that no two share a seed; a pole inserted early changes the look
  // of those after it.
  let seed = 1;
  for (const side of [-1, 1]) {
    const columns = Math.max(2, Math.round(width / 1.2));
    // Runs to `columns` inclusive, so a width of 4.3 gives 4 gaps and 5 poles.
    for (let i = 0; i <= columns; i++) {
      const at = -x + (i / columns) * x * 2;
      frame.add(
        pole(height + 0.3, seed++).move([at, height / 2 + 0.1, side * z], [0, 0, Math.PI / 2]),
      );
    }
    for (let floor = 1; floor <= floors; floor++) {
      const y = (height / floors) * floor - 0.16;
      frame.add(
        pole(x * 2 + 0.3, seed++).move([0, y, side * (z + 0.05)]),
        block([x * 2 + 0.1, 0.045, 0.3], 'wood', { edge: 0.01, tint: 0.7 }).move([
          0,
          y + 0.06,
          side * (z - 0.12),
        ]),
        pole(z * 2, seed++).move([side * x, y, 0], [0, Math.PI / 2, 0]),
      );
    }
  }
  const lean = 0.2;
  for (const rail of [-0.15, 0.15]) {
    // The rail is stood upright first and leaned in a second move, about its middle.
    const upright = pole(height + 0.2, seed++).move([0, 0, 0], [0, 0, Math.PI / 2]);
    frame.add(upright.move([x * 0.62 + rail, height / 2, z + 0.3], [-lean, 0, 0]));
  }
  for (let y = 0.25; y < height; y += 0.26) {
    // Keeps the rungs on the leaning rails: 0.3 out at half height, more below and less above.
    // With height 3.37 the rung at 0.25 lies 0.59 out.
    const forward = 0.3 + (height / 2 - y) * Math.tan(lean);
    frame.add(
      block([0.34, 0.035, 0.035], 'woodDark', { edge: 0.008 }).move([x * 0.62, y, z + forward]),
    );
  }
  return frame;
}

/** Foundation, framing, finishing, and at last the whole house. */
export function atStage(house: House, stage: Stage): Geometry {
  const { width, depth, wallTop, roofTop } = house.size;
  if (stage === 4) return whole(house);
  const mesh = new Geometry().add(house.footing);
  if (stage === 1) {
    // Corner posts show where the walls will stand; logs lie ready.
    for (const x of [-1, 1]) {
      for (const z of [-1, 1]) {
        const post = block([0.14, wallTop * 0.55, 0.14], 'wood', { edge: 0.02 });
        mesh.add(post.move([(x * width) / 2.3, wallTop * 0.27 + 0.3, (z * depth) / 2.3]));
      }
    }
    // Two logs side by side on the ground and a third resting in the hollow between them.
    for (const [i, [y, z]] of [
      [0.09, 0],
      [0.09, 0.19],
      [0.25, 0.1],
    ].entries()) {
      mesh.add(log(width * 0.45, 0.09, i + 3).move([-width * 0.1, y, depth / 2 + 0.55 + z]));
    }
    return finished(mesh);
  }
  mesh.add(house.walls);
  if (stage === 3) mesh.add(house.roof);
  // Scaffolding reaches just over the walls in stage 2, but follows the roof's height in stage 3.
  return finished(mesh.add(scaffold(width, depth, stage === 2 ? wallTop + 0.3 : roofTop * 0.8)));
}
