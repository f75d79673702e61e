/*
 * Heaps puffs of leaves round a core and sets three flowers on each outer puff, turned to face
 * away from it, then lifts whatever lies below the ground to zero.
 */
import { type Colour, colourNumber } from '../palette';
import { Geometry } from '../shapes/geometry';
import { add, scale, sub, unit, type V3 } from '../shapes/math';
import { crownOf, heapOf, type Puff } from './foliage';

const PETALS = 5;
const FLOWERS_EACH = 3;
const SIZE = 0.17;

/** A flat star with a yellow heart, like the flowers in the grass. */
function flower(): Geometry {
  const star = new Geometry();
  // Here turn counts in petals, so 1 is 72 degrees.
  const corner = (colour: Colour, turn: number, out: number, lift = 0) => {
    const a = (turn / PETALS) * Math.PI * 2;
    const at = scale([Math.sin(a) * out, lift, Math.cos(a) * out], SIZE);
    return star.vertex(at, [0, 1, 0], colourNumber(colour), 1, 0.8);
  };
  for (let i = 0; i < PETALS; i++) {
    const petal = (turn: number, out: number) => corner('white', i + turn, out);
    star.quad(petal(0, 0), petal(-0.38, 0.8), petal(0, 1), petal(0.38, 0.8));
    const heart = (turn: number, out: number) => corner('leafGold', i + turn, out, 0.1);
    // The heart's corners reach half a petal to each side and meet those of the next, while the
    // petals stop at 0.38 and leave gaps between them.
    star.triangle(heart(0, 0), heart(-0.5, 0.34), heart(0.5, 0.34));
  }
  return star.faceOutward();
}

/** In bloom, so that nobody takes it for one with berries to gather. */
export function floweringBush(): Geometry {
  const [core, ...puffs] = heapOf([0, 0.62, 0, 0.95, 0.65], 10, 0.48, 12, -0.2);
  const middleOf = ([x, y, z]: Puff): V3 => [x, y, z];
  const flowers = puffs.flatMap((puff, i) =>
    Array.from({ length: FLOWERS_EACH }, (_, k) => {
      const a = i + (k / FLOWERS_EACH) * Math.PI * 2;
      const open = unit(sub(middleOf(puff), middleOf(core)));
      const out = unit(add(open, [Math.sin(a) * 0.7, 0.35, Math.cos(a) * 0.7]));
      const at = add(middleOf(puff), scale(out, puff[3] * 1.03));
      // The first angle tips the flower from upright, the second turns it to its compass
      // direction: out = [1, 0, 0] gives 90 degrees for both.
      return flower().move(at, [Math.acos(out[1]), Math.atan2(out[0], out[2]), 0]);
    }),
  );
  const bush = crownOf([core, ...puffs], 'green').add(...flowers);
  return bush.warp(([x, y, z]) => [x, Math.max(0, y), z]);
}
