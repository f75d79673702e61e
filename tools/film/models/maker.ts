import type { Skeleton } from '../../art/figure/skeleton';
import { coarsely } from '../../art/shapes/detail';
import type { Geometry } from '../../art/shapes/geometry';

export interface Rigged {
  mesh: Geometry;
  skeleton: Skeleton;
}

export type Made = Geometry | Rigged;
export type Makers = Record<string, () => Made | Promise<Made>>;

/** What is seen only from afar is made as for phones. */
export const coarse = (makers: Makers): Makers =>
  Object.fromEntries(Object.entries(makers).map(([name, make]) => [name, () => coarsely(make)]));
