/*
 * Builds a wagon from one side that is mirrored and a middle that is not. `wheel` gives a wheel
 * already standing on the ground; `wagon` sets two sizes of it with a rail and a shaft on one
 * side, doubles that side, adds hood, body and axles, and bakes the shade last.
 */
import { bead, bough } from '../nature/foliage';
import type { Colour } from '../palette';
import { Geometry } from '../shapes/geometry';
import { archway, block, lathe, log, plate, starOutline } from '../shapes/joinery';
import { withBakedShade } from '../shapes/occlusion';

function wheel(radius: number): Geometry {
  const inner = radius - 0.13;
  // biome-ignore format: a table
  const rim = [[inner, -0.07], [radius, -0.07], [radius, 0.07], [inner, 0.07], [inner, -0.07]];
  // Four bars across the full width make eight spokes, 45 degrees apart; the extra 0.05 sinks each
  // end 0.025 into the rim.
  const spokes = [0, 1, 2, 3].map(i =>
    block([inner * 2 + 0.05, 0.06, 0.07], 'paintYellow').move([0, 0, 0], [0, (i * Math.PI) / 4, 0]),
  );
  return lathe(rim, 22, 'paintRed')
    .add(...spokes, bead([0, 0, 0], 0.16, 'woodDark'))
    .move([0, radius, 0], [0, 0, Math.PI / 2]);
}

/** A travellers' wagon under a striped felt hood, its shafts resting on the ground. */
export function wagon(): Geometry {
  const stripes: Colour[] = ['red', 'linen', 'linen', 'teal', 'linen', 'linen', 'red'];
  const hood = stripes.map((colour, i) => {
    // Halving this for the height lets a coloured stripe stand out by 0.03 at the top as well as
    // at either side.
    const proud = colour === 'linen' ? 0 : 0.06;
    return plate(archway(1.8 + proud, 1.4 + proud / 2, 0.9, 18), 0.4, colour, { back: true }).move([
      0,
      1.3,
      -1.7 + i * 0.4,
    ]);
  });
  const side = wheel(0.68)
    .move([1.05, 0, -1])
    .add(
      wheel(0.54).move([1.05, 0, 0.95]),
      block([0.06, 0.14, 3.3], 'paintBlue').move([0.93, 1.27, -0.1]),
      bough(
        [
          [0.55, 0.75, 1.3, 0.06],
          [0.5, 0.07, 2.9, 0.05],
        ],
        'wood',
        { steps: 1 },
      ),
    );
  // The axles lie at 0.68 and 0.54, the radii of the wheels they carry, and their length of 2.1 is
  // twice the wheels' 1.05; change these together.
  const whole = new Geometry().add(
    ...hood,
    side.onBothSides(),
    block([1.85, 0.55, 3.3], 'wood').move([0, 1.03, -0.1]),
    block([1.5, 0.12, 0.45], 'woodPale').move([0, 1.42, 1.35]),
    plate(archway(0.9, 1.05), 0.03, 'wine').move([0, 1.3, 1.1]),
    plate(starOutline(8, 0.36, 0.2), 0.03, 'paintYellow').move([0, 1.95, -1.7], [0, Math.PI, 0]),
    plate(starOutline(8, 0.2, 0.11), 0.03, 'paintYellow').move([0, 1.95, 1.13]),
    log(2.1, 0.07, 1, 'woodDark').move([0, 0.68, -1]),
    log(2.1, 0.07, 2, 'woodDark').move([0, 0.54, 0.95]),
  );
  // The wagon reaches from -1.75 at the back to 2.9 at the shafts; the shift puts its middle close
  // to the origin.
  return withBakedShade(whole.move([0, 0, -0.55]), { strength: 0.25 });
}
