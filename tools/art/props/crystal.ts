import type { Colour } from '../palette';
import type { Geometry } from '../shapes/geometry';
import { faceted, lathe } from '../shapes/joinery';

/** A cut stone that stands on its point. */
export const crystal = (width: number, height: number, colour: Colour): Geometry =>
  faceted(
    lathe(
      [
        [0, 0],
        [width * 0.5, height * 0.3],
        [width * 0.46, height * 0.68],
        [0, height],
      ],
      7,
      colour,
      { tint: (around, y) => 0.25 + 0.5 * ((around * 5) % 1) + 0.2 * (y / height) },
    ),
  );
