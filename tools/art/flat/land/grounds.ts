/*
 * Paints square tiles that repeat without a seam. Each tile gives painted a base colour, a seed
 * and a list of layers; a layer tells how many strokes it has and how to draw one round the
 * origin, and painted picks the places. One random source runs through all layers of a tile in
 * turn, so a changed count or one more random() call shifts the strokes that follow. Later layers
 * cover earlier ones.
 */
import { type Random, seeded } from '../../shapes/random';
import { box, circle, d, group, line, path, picture } from '../svg';

/** The ground of the 3D world: soft washes under loose brush strokes, without a seam. */
const SIDE = 512;

interface Layer {
  count: number;
  /**
   * Taken in turn by stroke number, so the list must not be empty.
   */
  colours: string[];
  /** One stroke around (0, 0). */
  paint: (colour: string, random: Random) => string;
}

/** A stroke that crosses an edge comes in again at the other. */
function painted(base: string, seed: number, ...layers: Layer[]): string {
  const random = seeded(seed);
  // Gives the place and its twin one tile away: 100 gives 100 and 612, 400 gives 400 and -112.
  // With both axes each stroke is drawn four times. This hides the seam as long as a stroke
  // reaches no more than half a tile from its centre.
  const copies = (at: number) => [at, at + (at < SIDE / 2 ? SIDE : -SIDE)];
  const strokes = layers.flatMap(({ count, colours, paint }) =>
    Array.from({ length: count }, (_, i) => {
      const [x, y] = [random() * SIDE, random() * SIDE];
      // Painted once, before the copying, so that all four copies are the same and meet at the
      // edges.
      const stroke = paint(colours[i % colours.length], random);
      return copies(x).flatMap(cx => copies(y).map(cy => group(d`translate(${cx} ${cy})`, stroke)));
    }).flat(),
  );
  return picture(SIDE, SIDE, box(0, 0, SIDE, SIDE, base), ...strokes);
}

const washes = (...colours: string[]): Layer => ({
  count: 46,
  colours,
  paint(colour, random) {
    const radius = 45 + random() * 60;
    // Five faint discs inside each other make a soft edge: the rim has an opacity of 0.09, the
    // middle about 0.38, which is 1 - 0.91^5.
    return [1, 0.85, 0.7, 0.55, 0.4]
      .map(share => circle(0, 0, radius * share, colour, 0.09))
      .join('');
  },
});

/**
 * The foot is at the origin, so a rotation swings the leaf about it. The curves reach only half
 * way to their control points, which makes the leaf as broad as wide says.
 */
const leaf = (long: number, wide: number, colour: string, opacity: number) =>
  path(d`M0 0Q${wide} ${-long / 2} 0 ${-long}Q${-wide} ${-long / 2} 0 0z`, colour, opacity);

const dabs = (count: number, size: number, opacity: number, ...colours: string[]): Layer => ({
  count,
  colours,
  paint: (colour, random) =>
    group(d`rotate(${random() * 360})`, leaf(size * (0.6 + random()), size * 0.4, colour, opacity)),
});

const sprigs = (count: number, turns: number[], size: number, ...colours: string[]): Layer => ({
  count,
  colours,
  paint(colour, random) {
    const [turn, long] = [random() * 360, size * (0.7 + random() * 0.6)];
    // The last angle decides the form, so it must be the largest: 26 gives a tuft of narrow
    // blades, 240 a ring of broad leaves.
    const wide = turns.at(-1)! > 180 ? long * 0.8 : long * 0.22;
    return turns.map(by => group(d`rotate(${turn + by})`, leaf(long, wide, colour, 0.8))).join('');
  },
});

const pebbles = (count: number, size: number, shadow: string, ...colours: string[]): Layer => ({
  count,
  colours,
  paint(colour, random) {
    const r = size * (0.5 + random());
    const stone = circle(r * 0.2, r * 0.3, r * 1.1, shadow, 0.5) + circle(0, 0, r, colour);
    return group(d`scale(1 ${0.6 + random() * 0.4})`, stone);
  },
});

export const grass = () =>
  painted(
    '#7bae44',
    1,
    washes('#70a742', '#88b748', '#76ac46'),
    dabs(700, 34, 0.35, '#6ba341', '#8cba4c', '#80b345'),
    sprigs(210, [-28, 0, 26], 30, '#659e3e', '#98c355', '#8fbd50'),
  );

export const moss = () =>
  painted(
    '#4c9444',
    2,
    washes('#3c8546', '#62a444'),
    dabs(500, 26, 0.35, '#3a8040', '#68ab4c'),
    sprigs(190, [0, 120, 240], 15, '#7dbb5c', '#37793f', '#69ae55'),
  );

export const dirt = () =>
  painted(
    '#d3a765',
    3,
    washes('#c39355', '#e0b978'),
    dabs(380, 44, 0.22, '#bd8c52', '#e6c285'),
    pebbles(60, 5.5, '#9c7044', '#e8d0a2', '#c7b08e', '#dcbb84'),
  );

const ripples: Layer = {
  count: 70,
  colours: ['#dfc088', '#f8e6ba'],
  paint(colour, random) {
    const long = 20 + random() * 26;
    // The t command mirrors the first curve, so the ripple rises, then dips, over twice the length
    // of long.
    return line(d`M0 0q${long / 2} -9 ${long} 0t${long} 0`, colour, 3.5);
  },
};

export const sand = () =>
  painted(
    '#ecd29c',
    4,
    washes('#e2c188', '#f6e2b2'),
    ripples,
    pebbles(50, 2.6, '#c9a770', '#fff4dc', '#e9b596'),
  );

const boulders: Layer = {
  count: 150,
  colours: ['#b39a7c', '#c4ad8c', '#a68d72', '#bba07c'],
  paint(colour, random) {
    const [w, h] = [36 + random() * 34, 20 + random() * 16];
    const slab = (fill: string, opacity: number) =>
      path(
        d`M${-w} 0Q${-w} ${-h} 0 ${-h}Q${w} ${-h * 1.1} ${w} 0Q${w} ${h} 0 ${h}Q${-w * 1.1} ${h} ${-w} 0z`,
        fill,
        opacity,
      );
    return group(
      d`rotate(${random() * 16 - 8})`,
      group('translate(0 5) scale(1.05)', slab('#75604c', 0.6)),
      slab(colour, 1),
      group(d`translate(-4 ${-h * 0.35}) scale(0.75 0.5)`, slab('#e2cfae', 0.4)),
    );
  },
};

export const rock = () => painted('#8e7860', 5, boulders, dabs(70, 24, 0.55, '#7ea348', '#6a9440'));
