/*
 * Turns the rows of the art set into the bytes of phone models. A mesh is made coarsely, loses
 * what is hidden and is then thinned to its row's triangles, in that order, so the budget goes to
 * what can be seen. Motions become clips for the skeleton, with or without a mesh.
 */
import { basename } from 'node:path';
import type { ClipFile, SkinnedModel, StaticModel } from './art-set';
import { clipOf, type Motion } from './figure/clips';
import type { Skeleton } from './figure/skeleton';
import { thinnedPerson } from './figure/thin-person';
import { coarsely } from './shapes/detail';
import type { Geometry } from './shapes/geometry';

import { thinned, withoutHidden } from './shapes/thinning';
import { type Movement, phoneGlb } from './write-phone-glb';

const nameOf = (file: string) => basename(file, '.glb');

/**
 * A row can pass 0 to keep everything, since the defaults below only replace a missing value.
 */
const visible = (mesh: Geometry, within: number) => (within ? withoutHidden(mesh, within) : mesh);

export const movementOf = (
  skeleton: Skeleton,
  motions: Record<string, Motion>,
  size = 1,
): Movement => ({
  skeleton,
  size,
  clips: Object.entries(motions).map(([name, motion]) => clipOf(name, motion, skeleton)),
});

export async function staticModel(row: StaticModel): Promise<Uint8Array> {
  const plain = await coarsely(row.make);
  const made = row.finish?.(plain) ?? plain;
  const details = row.details && (await coarsely(row.details));
  const seen = visible(made, row.hiddenWithin ?? 0.12);
  // The details are spared the thinning but still count: with 5000 triangles allowed and 800 in
  // the details, the rest is brought down to 4200.
  const mesh = await thinned(seen, row.triangles - (details?.triangles ?? 0), 'building');
  if (details) mesh.add(details);
  return phoneGlb(nameOf(row.file), { mesh, glow: row.glow });
}

export async function skinnedModel(row: SkinnedModel): Promise<Uint8Array> {
  const made = await coarsely(row.make);
  const mesh = await thinnedPerson(visible(made.mesh, row.hiddenWithin ?? 0.05), row.triangles);
  return phoneGlb(nameOf(row.file), {
    mesh,
    glow: row.glow,
    movement: movementOf(made.skeleton, row.clips, row.size),
  });
}

export const clipFile = ({ file, skeleton, clips, size }: ClipFile): Promise<Uint8Array> =>
  phoneGlb(nameOf(file), { movement: movementOf(skeleton, clips, size) });
