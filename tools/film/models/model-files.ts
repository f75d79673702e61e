import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { offsetOf } from '../../art/figure/skeleton';
import { fingerprint } from '../../art/fingerprint';
import { studioPlace } from '../../art/palette';
import { Geometry } from '../../art/shapes/geometry';
import type { V3 } from '../../art/shapes/math';
import { CAST } from './cast';
import type { Made } from './maker';
import { MOUTHS } from './mouths';
import { SCENERY } from './scenery';

export const CACHE = join(import.meta.dirname, '../../../node_modules/.cache/film');

/** By their files: a change in one leaves the kept models of the others alone. */
const TABLES = { 'cast.ts': CAST, 'mouths.ts': MOUTHS, 'scenery.ts': SCENERY };

/** What the camera's page gets of a model. */
export interface ModelFile
  extends Pick<Geometry, 'position' | 'normal' | 'joints' | 'weights' | 'index'> {
  places: number[];
  bones: { name: string; parent: number; offset: V3 }[];
}

function fileOf(made: Made): ModelFile {
  const { mesh, skeleton } = made instanceof Geometry ? { mesh: made, skeleton: undefined } : made;
  const { position, normal, joints, weights, index } = mesh;
  const places = mesh.colour.flatMap((colour, i) =>
    studioPlace(colour, mesh.tint[i], mesh.shade[i]),
  );
  const bones = skeleton?.bones.map(bone => ({ ...bone, offset: offsetOf(skeleton, bone) })) ?? [];
  return { position, normal, joints, weights, index, places, bones };
}

/** A fine figure takes a quarter of a minute, so models are kept beside the installed packages. */
export async function modelText(name: string): Promise<string> {
  const [source, makers] = Object.entries(TABLES).find(([, table]) => name in table) ?? [];
  if (!makers) throw new Error(`There is no model ${name}`);
  const kept = join(CACHE, `${name}-${fingerprint([`../film/models/${source}`], null)}.json`);
  if (!existsSync(kept)) {
    mkdirSync(CACHE, { recursive: true });
    const short = (_key: string, value: unknown) =>
      typeof value === 'number' ? Math.round(value * 1e5) / 1e5 : value;
    writeFileSync(kept, JSON.stringify(fileOf(await makers[name]()), short));
  }
  return readFileSync(kept, 'utf8');
}
