import { createHash } from 'node:crypto';
import { existsSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { encodingRecipe } from './encode';

/** Holds, by file, a hash of what each clip was made from. */
export const MANIFEST = join(import.meta.dirname, 'made-clips.json');

export async function readManifest(): Promise<Record<string, string>> {
  return existsSync(MANIFEST) ? JSON.parse(await readFile(MANIFEST, 'utf8')) : {};
}

export const recipeHash = (recipe: unknown): string =>
  createHash('sha256')
    .update(JSON.stringify([recipe, encodingRecipe]))
    .digest('hex')
    .slice(0, 16);
