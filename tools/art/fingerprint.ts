import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { dirname, join, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';

export const KIT = dirname(fileURLToPath(import.meta.url));
const PALETTE = join(KIT, 'palette.ts');

const texts = new Map<string, string>();

/** A source file with all the code that it imports, each file once. Types draw nothing. */
function gather(path: string, found: Map<string, string>): void {
  if (found.has(path)) return;
  const text = texts.get(path) ?? readFileSync(path, 'utf8');
  texts.set(path, text);
  found.set(path, text);
  for (const [, name] of text.matchAll(/^(?:import|export) (?!type )[^;]*?from '(\.[^']+)'/gm)) {
    // What is not TypeScript belongs to other tools and draws nothing.
    if (!/\.(mjs|json)$/.test(name)) gather(resolve(dirname(path), `${name}.ts`), found);
  }
}

/** Of the palette's rows only those count that the recipe names, each with its place. */
function paletteFor(palette: string, recipe: string): string {
  let place = 0;
  return palette.replace(/^ {2}(\w+): \['#.*\n/gm, (row, name) => {
    place++;
    return new RegExp(`['"]${name}\\\\?['"]`).test(recipe) ? `${place}${row}` : '';
  });
}

/** Changes whenever the sources or the settings of a file do. */
export function fingerprint(sources: (string | string[])[], settings: unknown): string {
  const files = new Map<string, string>();
  for (const source of sources.flat()) gather(join(KIT, source), files);
  const palette = files.get(PALETTE) ?? '';
  files.delete(PALETTE);
  const recipe = [
    // A recipe may call the same maker with other words.
    JSON.stringify(settings, (_key, value) => (typeof value === 'function' ? `${value}` : value)),
    ...[...files.keys()].sort().map(path => files.get(path)),
  ].join('\n');
  const hash = createHash('sha256').update(recipe).update(paletteFor(palette, recipe));
  return hash.digest('hex').slice(0, 16);
}
