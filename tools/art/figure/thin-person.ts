import { type Colour, colourNumber } from '../palette';
import type { Geometry } from '../shapes/geometry';
import { thinned } from '../shapes/thinning';

const EYES: Colour[] = ['eyeWhite', 'irisBrown', 'irisBlue', 'irisGreen', 'pupil', 'glint', 'ink'];

/** The eyes stay whole: thinned, their layers cut through each other and the look goes blind. */
export async function thinnedPerson(model: Geometry, triangles: number): Promise<Geometry> {
  const spared = new Set(EYES.map(colourNumber));
  const part = (eyes: boolean) =>
    model.keep(model.index.filter(vertex => spared.has(model.colour[vertex]) === eyes));
  const eyes = part(true);
  return (await thinned(part(false), triangles - eyes.triangles, 'person')).add(eyes);
}
