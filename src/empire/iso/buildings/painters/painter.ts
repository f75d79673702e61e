import type { Toy } from '../../toy/toy';

/** How one type of building looks. */
export interface BuildingPainter {
  /** The plot it stands on: paths, beds, water. Laid under the shadows. */
  plot?(toy: Toy, level: number): void;
  body(toy: Toy, level: number): void;
  /** Moving parts, drawn over the body in every frame. */
  life?(toy: Toy, level: number, now: number): void;
  /** The mouth of a chimney that smokes. */
  chimney?(level: number): { x: number; y: number; z: number };
  /** Height of the walls, in hundredths of a tile. */
  walls(level: number): number;
  /**
   * Level 1 first: pixels at zoom 1 from the middle of the plot up to the highest painted
   * point. Pictures are cut off a little above it.
   */
  tops: readonly number[];
}
