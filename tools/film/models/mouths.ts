/*
 * Makes the separate mouth models laid over a speaker's face, one for each opening and shape.
 * mouthName turns the mouth of a frame into a model name, and MOUTHS holds a maker under that same
 * name, so both must go through that function. mouthModel cuts teeth, tongue and the dark behind
 * them to the gap between two lip curves.
 */
import { type HeadForm, headShape, spot, stroke } from '../../art/figure/face';
import { Figure } from '../../art/figure/figure';
import type { Colour } from '../../art/palette';
import { Geometry } from '../../art/shapes/geometry';
import { clamp } from '../../art/shapes/math';
import { CLOSED, type Mouth, WIDEST_OPENING } from '../lip-sync';
import type { Makers } from './maker';
import { VASILISA_HEAD } from './vasilisa';

/** In head space. */
interface MouthPlace {
  head: HeadForm;
  y: number;
  halfWidth: number;
  /** How far it stands out from the skin, to show within a beard. */
  lift: number;
}

const DETAIL = 2.2;

/** Only a mouth, on a grown-up's skeleton: it takes the speaker's pose and so stays on the face. */
function mouthModel({ head, y, halfWidth, lift }: MouthPlace, { opening, round }: Mouth) {
  const face = headShape(head);
  const open = opening / WIDEST_OPENING;
  const width = halfWidth * (round ? 0.68 : 1 + 0.08 * open);
  // Opening 1 gives a depth of 0.069 and opening 4 gives 0.17.
  const depth = opening ? 0.035 + 0.135 * open : 0;
  const lipsAt = (x: number) => {
    // 0 in the middle, 1 at the corners. Beyond them 1 - across is negative, and a fractional
    // power of that is NaN, hence the clamp below.
    const across = (x / width) ** 2;
    const middle = y + (round ? 0.012 : 0.05) * across;
    const gap = depth * clamp(1 - across) ** (round ? 0.5 : 0.7);
    return { upper: middle + gap * (round ? 0.35 : 0.2), lower: middle - gap * 0.8 };
  };
  // Parts are stacked by layer: the dark at 0.004, the tongue at 0.007 and the teeth at 0.009, so
  // the later ones show in front.
  const part = (colour: Colour, centre: number, size: [number, number], layer: number) =>
    spot(face, {
      at: [0, centre],
      size,
      colour,
      lift: () => lift + layer,
      detail: DETAIL * 1.5,
      shade: () => (colour === 'mouth' ? 0.45 : 0.8),
      clip: (x, at) => [x, clamp(at, lipsAt(x).lower, lipsAt(x).upper)],
    });
  const lip = (side: 'upper' | 'lower', colour: Colour, thick: number, below = 0) =>
    stroke(face, {
      points: [-1, -0.92, -0.6, 0, 0.6, 0.92, 1].map(x => [
        x * width,
        lipsAt(x * width)[side] - below * (1 - x * x),
        thick * (1 - 0.65 * x * x),
      ]),
      colour,
      lift: () => lift + 0.008,
      height: 0.012,
      detail: DETAIL,
    });
  const mesh = new Geometry();
  if (opening) {
    mesh.add(
      part('mouth', y, [width, 0.5], 0.004),
      part('tongue', y - depth * 0.85, [width * 0.6, depth * 0.4], 0.007),
      part('teeth', lipsAt(0).upper, [width * 0.8, round ? 0.018 : 0.04], 0.009),
      lip('upper', 'lip', 0.012),
      lip('lower', 'lip', 0.017),
    );
  } else mesh.add(lip('upper', 'mouth', 0.014), lip('lower', 'lip', 0.016, 0.024));
  const figure = new Figure('adult', 'modest');
  figure.wearOnHead(mesh);
  return figure;
}

const SPEAKERS = {
  vasilisa: { head: VASILISA_HEAD, y: -0.56, halfWidth: 0.19, lift: 0 },
  elder: { head: { jaw: 0.96, cheeks: 0.95, nose: 1.55 }, y: -0.53, halfWidth: 0.15, lift: 0.24 },
} satisfies Record<string, MouthPlace>;

export const mouthName = (speaker: keyof typeof SPEAKERS, { opening, round }: Mouth): string =>
  `${speaker}-mouth-${opening}${round ? '-round' : ''}`;

/**
 * Four openings in two shapes and one closed make nine models a speaker. There is no round closed
 * mouth, so opening 0 must come with round false, as in CLOSED.
 */
const SHAPES = Array.from({ length: WIDEST_OPENING }, (_, i) => i + 1)
  .flatMap(opening => [true, false].map(round => ({ opening, round })))
  .concat(CLOSED);

export const MOUTHS: Makers = Object.fromEntries(
  (['vasilisa', 'elder'] as const).flatMap(speaker =>
    SHAPES.map(mouth => [mouthName(speaker, mouth), () => mouthModel(SPEAKERS[speaker], mouth)]),
  ),
);
