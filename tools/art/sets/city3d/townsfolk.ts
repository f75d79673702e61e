/*
 * Dresses a figure as one of the city's trades. A table gives each trade its body, coat colour,
 * hat and load, and townsperson lays these over a figure from ruler: boots first, then coat and
 * trims, then hat and load. Hats are fitted to the head and loads hang from a bone of the back, so
 * both move with the figure.
 */
import { all, blob, faceForward, points, pole, slab, turned } from '../../buildings/carpentry';
import { addBoots } from '../../figure/body';
import { coatBody, sleeves, wearCloth } from '../../figure/clothes';
import type { Figure } from '../../figure/figure';
import { addFurHat, addHelmet } from '../../figure/headwear';
import { cuffs, hem } from '../../figure/trims';
import type { Colour } from '../../palette';
import { ruler, type Who } from '../../people/ruler';
import { melted } from '../../shapes/distance';
import type { Geometry } from '../../shapes/geometry';
import { plate, plusOutline } from '../../shapes/joinery';
import { hammer } from './trades';

/** From above a trade is known by three things: the coat's colour, the hat, and the load on the back. */
interface Trade {
  who: Who;
  coat: Colour;
  /**
   * The result is ignored but awaited, so a hat may be put on at once or through a promise.
   */
  hat: (figure: Figure) => unknown;
  /** Upright, with its middle at the origin. */
  load: () => Geometry;
}

/** Hats are made in the measures of the head, with their brim at 0. */
const wearing = (hat: () => Geometry) => (figure: Figure) =>
  figure.wearOnHead(hat().faceOutward().move([0, 0.52, -0.1], [-0.22, 0, 0]));

const cap = (colour: Colour) => turned('0,0 1.1,0 1.08,.25 .85,.58 .45,.76 0,.8', 12, colour);

/**
 * Tilts a tool by 0.75 radians, about 43 degrees, to lie aslant on the back. It turns about the
 * origin, so a tool that is not centred there would swing off to one side.
 */
const slung = (tool: Geometry) => tool.move([0, 0, 0], [0, 0, 0.75]);

/**
 * Checked against Trade with satisfies, which keeps the keys as literals for TradeName to be drawn
 * from.
 */
const TRADES = {
  farmer: {
    who: 'girl',
    coat: 'green',
    hat: wearing(() =>
      all(
        cap('straw'),
        turned('0,-.02 1.75,-.1 1.75,-.04 1.05,.1', 14, 'straw'),
        turned('1.13,.08 1.1,.28', 12, 'red'),
      ),
    ),
    load: () =>
      all(
        turned('0,-.2 .1,-.2 .15,.08 0,.06', 8, 'bast'),
        [-0.07, 0, 0.07].map(x => blob([0.05, 0.14, 0.05], 'leafGold', [x, 0.16, 0])),
      ),
  },
  miner: {
    who: 'boy',
    coat: 'brownCloth',
    hat: wearing(() =>
      all(
        cap('iron'),
        turned('0,0 1.28,-.04 1.08,.1', 12, 'iron'),
        faceForward(turned('.24,0 .28,.3 0,.36', 8, 'glass')).move([0, 0.36, 0.85]),
      ),
    ),
    load: () =>
      slung(
        all(
          pole([0, -0.35, 0], [0, 0.5, 0], 0.022, 'wood'),
          plate(points('-.26,.34 -.1,.48 .1,.48 .26,.34 0,.41'), 0.04, 'steel', { back: true }),
        ),
      ),
  },
  builder: {
    who: 'boy',
    coat: 'orange',
    hat: wearing(() =>
      all(cap('paintYellow'), blob([0.85, 0.06, 0.7], 'paintYellow', [0, 0.04, 0.95], 10)),
    ),
    // Lowered by 0.2 before it is slung, to bring the middle of the scaled hammer near the point
    // it turns about.
    load: () => slung(hammer().move([0, -0.2, 0], [0, 0, 0], 0.55)),
  },
  trader: {
    who: 'girl',
    coat: 'goldCloth',
    hat: figure => addFurHat(figure, 'wine', 'furBrown', 'emerald'),
    load: () =>
      all(
        blob([0.2, 0.22, 0.13], 'leather', [0, -0.03, -0.04], 8),
        pole([-0.26, 0.2, -0.06], [0.26, 0.2, -0.06], 0.06, 'teal', 6),
      ),
  },
  scholar: {
    who: 'girl',
    coat: 'violet',
    hat: wearing(() =>
      all(
        turned('0,0 1.08,0 1,.62', 12, 'jerseyDark'),
        slab([2.1, 0.08, 2.1], 'jerseyDark').move([0, 0.62, 0], [0, Math.PI / 4, 0]),
        pole([0, 0.73, 0], [1.4, 0.73, 0], 0.04, 'gold', 4),
        blob([0.1, 0.3, 0.1], 'gold', [1.45, 0.45, 0]),
      ),
    ),
    // A book: the pages are thinner than the cover but shifted 0.02 sideways and slightly taller,
    // so they show 0.01 at top, bottom and one edge, while the other edge stays closed as the
    // spine.
    load: () =>
      all(
        slab([0.3, 0.38, 0.1], 'red', [0, -0.2, 0]),
        slab([0.28, 0.4, 0.06], 'paper', [0.02, -0.21, 0]),
      ),
  },
  guard: {
    who: 'boy',
    coat: 'red',
    hat: figure => addHelmet(figure, 'steel', 'red'),
    // Made facing forward, then turned half round, because the load hangs behind the figure and
    // the cross must face away from the back.
    load: () =>
      all(
        faceForward(turned('0,-.02 .25,-.02 .25,.02 0,.05', 12, 'paintBlue')),
        plate(plusOutline(0.15, 0.04), 0.06, 'gold'),
      ).move([0, 0, 0], [0, Math.PI, 0]),
  },
} satisfies Record<string, Trade>;

/**
 * Every villager role is passed to townsperson as such a name, so a new role needs an entry in the
 * table.
 */
export type TradeName = keyof typeof TRADES;

/**
 * Entries in own replace those of the trade one by one. The scholar hero passes a boy and a blue
 * coat and keeps the scholar's hat and book.
 */
export async function townsperson(name: TradeName, own: Partial<Trade> = {}): Promise<Figure> {
  const { who, coat, hat, load }: Trade = { ...TRADES[name], ...own };
  const { figure } = await ruler(who, { bearing: 'modest', underHat: true });
  await addBoots(figure, 'brownCloth', 'boot');
  // Chosen by the merged who, so a trade given another body also gets the coat cut for it.
  const body = who === 'girl' ? coatBody(0.3, 0.235) : coatBody(0.42, 0.205);
  const tunic = melted(0.05, body, sleeves(0.074, 0.068, 0.064));
  await wearCloth(figure, tunic, coat);
  // The hem follows the body without its sleeves, while the cuffs need the whole tunic, where the
  // sleeves are.
  figure.wear(hem(body, 0.675, { strip: 'festive', repeat: 3 }, { width: 0.05, lift: 0.009 }));
  for (const trim of cuffs(tunic, { strip: 'embroidery', repeat: 1 })) figure.wear(trim);
  await hat(figure);
  // The move takes the load from the origin to the upper back, 0.2 behind the middle, which is why
  // loads are made centred.
  figure.hang(load().faceOutward().move([0, 0.82, -0.2]), 'spine_03');
  return figure;
}
