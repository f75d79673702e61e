import { type Colour, colourNumber } from '../palette';
import type { Geometry } from './geometry';

export type Repaint = Partial<Record<Colour, Colour>>;

/** The same house with another roof, the same person with other skin and hair. Changes `mesh`. */
export function recoloured(mesh: Geometry, repaint: Repaint): Geometry {
  const numbers = new Map(
    Object.entries(repaint).map(([from, to]) => [colourNumber(from as Colour), colourNumber(to)]),
  );
  mesh.colour = mesh.colour.map(number => numbers.get(number) ?? number);
  return mesh;
}
