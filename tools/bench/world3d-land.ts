import { planGrass, planGrassClearings } from '../../src/world3d/adventure/decoration/meadow-plans';
import { measureShore } from '../../src/world3d/engine/land/ground-masks';
import { makeGroundShape } from '../../src/world3d/engine/land/ground-shape';
import { planWoods } from '../../src/world3d/engine/land/layouts';
import { type BenchRow, middleOf } from './row';

/** What the 3D world works out once, while the child waits for its first picture. */
const STEPS = {
  'shaping the ground': () => makeGroundShape(150, 184),
  'planning woods and grass': () => [
    planWoods('fir'),
    planWoods('birch'),
    planGrass(planGrassClearings(Math.random), Math.random),
  ],
  'finding the shore': measureShore,
};

function millisecondsOf(step: () => unknown): number {
  const start = performance.now();
  step();
  return performance.now() - start;
}

export const benchLand = (): BenchRow[] =>
  Object.entries(STEPS).map(([name, step]) => ({
    name: `3D land, ${name}`,
    value: `${middleOf([1, 2, 3].map(() => millisecondsOf(step))).toFixed(0)} ms`,
  }));
