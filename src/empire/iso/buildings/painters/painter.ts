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
  /** Height of the walls and of the highest point, in hundredths of a tile. */
  walls(level: number): number;
  height(level: number): number;
}
