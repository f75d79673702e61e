/*
 * Builds rooms and furnishings as geometry from a few carpentry shapes, each around its own origin
 * so that a stage can place it. The table is shared: the tea table and the desk set their things
 * on it at one common height. One list of colours serves the books and the flags, picked by index,
 * so its order and length matter to several models. Small variations come from arithmetic on the
 * index rather than from chance, so a model comes out the same on each build.
 */
import {
  all,
  blob,
  built,
  flat,
  pole,
  slab,
  times,
  turned,
  upright,
} from '../../art/buildings/carpentry';
import { keelWindow } from '../../art/buildings/walls';
import type { Colour } from '../../art/palette';
import { log } from '../../art/shapes/joinery';

/** A back wall of logs at z = -2 with windows at `windows`, a plank floor, and a round rug. */
export function parlour(windows: number[], accent: Colour, rug: Colour) {
  // One colour per ring, from the rim inwards. The number of entries also sets the ring width:
  // with six, the first ring spans radius 1 to 5/6 and the last 1/6 to 0, which closes the middle.
  const rings: Colour[] = [rug, 'linen', 'goldCloth', rug, 'linen', rug];
  return all(
    times(20, i => log(22, 0.15, i + 1).move([0, 0.13 + i * 0.27, -2.15])),
    flat(upright(22, 6), 'woodDark', -2.15),
    times(44, i =>
      slab([0.48, 0.1, 12], 'woodPale', [(i - 22) * 0.5, -0.1, 3.5], (i * 0.37) % 0.7),
    ),
    slab([22, 0.05, 12], 'woodDark', [0, -0.1, 3.5]),
    windows.map(x => keelWindow({ accent, flowers: true }).move([x, 1, -2], [0, 0, 0], 1.5)),
    rings.map((colour, i) => {
      const [outer, inner] = [i, i + 1].map(ring => 1 - ring / rings.length);
      return turned(`${outer},.012 ${inner},.012`, 40, colour).move(
        [0, 0, 1.4],
        [0, 0, 0],
        [3, 1, 2],
      );
    }),
  );
}

/**
 * Two legs at z and -z, then mirrored across x, which makes four. `height` is also where the seat
 * or top has to start.
 */
const legs = (x: number, z: number, height: number) =>
  all([z, -z].map(at => slab([0.08, height, 0.08], 'wood', [x, 0, at]))).onBothSides();

export const bench = () =>
  built(legs(0.7, 0.12, 0.34), slab([1.7, 0.07, 0.4], 'wood', [0, 0.34, 0], 0.9));

/**
 * The board's base at 0.6 plus its thickness of 0.08. Change it together with `table`, or things
 * will float or sink.
 */
const TABLE_TOP = 0.68;
const table = () => all(legs(0.6, 0.28, 0.6), slab([1.5, 0.08, 0.8], 'wood', [0, 0.6, 0], 0.9));

/** A samovar, two cups and three pies. */
export const teaTable = () =>
  built(
    table(),
    all(
      slab([1.2, 0.01, 0.82], 'linen'),
      turned('.13,0 .05,.08 .17,.18 .2,.34 .13,.46 .06,.5 .08,.58 0,.6', 14, 'gold', 0.7).move([
        0.3, 0, -0.1,
      ]),
      [0.05, 0.52].map(x => turned('.04,0 .07,.1 0,.08', 10, 'paintBlue').move([x, 0, 0.25])),
      turned('0,.01 .24,.01 .28,.05', 14, 'white').move([-0.35, 0, 0.05]),
      times(3, i => blob([0.07, 0.06, 0.15], 'crust', [-0.5 + i * 0.15, 0.08, 0.05], 8)),
    ).move([0, TABLE_TOP, 0]),
  );

const BOOKS: Colour[] = ['paintRed', 'paintBlue', 'paintYellow', 'teal', 'wine', 'paintGreen'];

export const desk = () =>
  built(
    table(),
    times(3, i =>
      slab([0.4, 0.07, 0.3], BOOKS[i], [-0.35 + (i % 2) * 0.04, TABLE_TOP + i * 0.07, 0]),
    ),
    slab([0.4, 0.01, 0.3], 'paper', [0.25, TABLE_TOP, 0.1]),
  );

export const bookcase = () =>
  built(
    slab([1.4, 2, 0.04], 'woodDark', [0, 0, -0.18]),
    slab([0.07, 2, 0.4], 'woodPale', [0.7, 0, 0]).onBothSides(),
    times(5, row => slab([1.45, 0.06, 0.42], 'woodPale', [0, row * 0.49, 0])),
    times(36, i => {
      // Nine books to a row on four rows. Book 20 gets row 2 and place 2, so it stands at x =
      // -0.28 and y = 1.04.
      const [row, place] = [Math.floor(i / 9), i % 9];
      // Between 0.28 and 0.4 high, which fits the 0.43 left between two boards.
      const size = 0.28 + ((i * 0.37) % 1) * 0.12;
      // Stepping by 5 through six colours gives neighbours in a row different ones.
      return slab([0.12, size, 0.26], BOOKS[(i * 5 + row) % 6], [
        (place - 4) * 0.14,
        0.06 + row * 0.49,
        0.04,
      ]);
    }),
  );

/** Its lower edge lies on the origin. */
export const blackboard = () =>
  all(
    slab([2.5, 1.3, 0.06], 'woodPale'),
    flat(upright(2.34, 1.14, 0, 0.08), 'greenDeep', 0.035, 0.3),
    slab([2.5, 0.05, 0.2], 'woodPale', [0, 0, 0.08]),
  );

/** A string of flags that sags along x, 6 long. */
export function bunting() {
  // Lowest in the middle at -0.4 and almost 0 at the ends: at x = 3 it gives 0.005.
  const sag = (x: number) => 0.045 * x * x - 0.4;
  return times(15, i => {
    const [from, to] = [i * 0.4 - 3, i * 0.4 - 2.6];
    const corners = [
      [from + 0.04, sag(from)],
      [from + 0.2, sag(from + 0.2) - 0.34],
      [to - 0.04, sag(to)],
    ];
    // Takes just the first four colours of the list. The piece of string runs the full 0.4, past
    // the flag's narrower corners, so that it joins the next piece.
    return flat(corners, BOOKS[i % 4], 0, 0.7, 0.8).add(
      pole([from, sag(from), 0], [to, sag(to), 0], 0.012, 'linen'),
    );
  });
}

/** Without its wings, which beat by themselves. */
export const dove = () =>
  all(
    blob([0.09, 0.08, 0.22], 'fur', [0, 0, 0], 7),
    blob(0.07, 'fur', [0, 0.05, 0.2], 6),
    blob([0.09, 0.015, 0.12], 'fur', [0, 0.01, -0.25], 5),
  );

/**
 * Moved out by its own 0.27 so that the root lies on the origin; a roll then beats the wing like a
 * hinge.
 */
export const doveWing = () => blob([0.27, 0.018, 0.11], 'fur', [0.27, 0, 0], 6);
