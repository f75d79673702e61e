import { Buffer } from 'node:buffer';
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';
import sharp, { type Sharp } from 'sharp';
import {
  DRAWINGS,
  type Drawing,
  PHONE_MODELS,
  PHOTOGRAPHS,
  type PhoneModel,
  type Photograph,
} from './catalogue';
import { clipOf } from './figure/clips';
import { POSES, posed } from './figure/poses';
import { MODELS } from './models';
import { coarsely } from './shapes/detail';
import { Geometry } from './shapes/geometry';
import { thinned, withoutHidden } from './shapes/thinning';
import { openStudio, type Studio } from './studio';
import { writeGlb } from './write-glb';

/**
 * Makes every picture and model whose recipe has changed: `npm run art`, or `npm run art knight`
 * for those with "knight" in their name. Files whose inputs are as they were stay untouched.
 */

const KIT = dirname(fileURLToPath(import.meta.url));
const PICTURES = join(KIT, '../../public/img');
const MODEL_CACHE = join(KIT, '../../node_modules/.cache/art');
const NOTES = join(KIT, 'built.json');

const readNotes = (): Record<string, string> =>
  existsSync(NOTES) ? JSON.parse(readFileSync(NOTES, 'utf8')) : {};

const sourceTexts = new Map<string, string>();

/** A source file with everything of the kit that it imports, each file once. */
function sourcesFrom(path: string, found = new Set<string>()): Set<string> {
  if (found.has(path)) return found;
  found.add(path);
  const text = sourceTexts.get(path) ?? readFileSync(path, 'utf8');
  sourceTexts.set(path, text);
  for (const [, name] of text.matchAll(/from '(\.[^']+)'/g)) {
    // What is not TypeScript belongs to other tools and draws nothing.
    if (!name.endsWith('.mjs')) sourcesFrom(resolve(dirname(path), `${name}.ts`), found);
  }
  return found;
}

function fingerprint(sources: string[], settings: unknown): string {
  const files = new Set<string>();
  for (const source of sources) sourcesFrom(join(KIT, source), files);
  const hash = createHash('sha256').update(
    // A recipe may call the same maker with other words.
    JSON.stringify(settings, (_key, value) => (typeof value === 'function' ? `${value}` : value)),
  );
  for (const file of [...files].sort()) hash.update(sourceTexts.get(file)!);
  return hash.digest('hex').slice(0, 16);
}

const MODEL_FILES = ['write-glb.ts', 'figure/poses.ts'];
const STUDIO_FILES = [...MODEL_FILES, 'studio.ts', 'studio-page.ts'];

const modelsIn = (photograph: Photograph) => [
  ...new Set(photograph.shot.items.map(item => item.model)),
];

/** Figures take a quarter of a minute each, so they are kept beside the installed packages. */
async function modelFile(name: string): Promise<Uint8Array> {
  const { source, make, pose } = MODELS[name];
  const kept = join(
    MODEL_CACHE,
    `${name}-${fingerprint([source, ...MODEL_FILES], MODELS[name])}.glb`,
  );
  if (existsSync(kept)) return readFileSync(kept);
  const made = await make();
  const still =
    made instanceof Geometry
      ? made
      : posed(made.mesh, made.skeleton, pose ? POSES[pose] : made.bearing);
  const file = await writeGlb(name, still, 'studio');
  mkdirSync(MODEL_CACHE, { recursive: true });
  writeFileSync(kept, file);
  return file;
}

/** Pictures are served small: few colours where the path asks for PNG, else WebP. */
const printed = (picture: Sharp, file: string, quality = 80): Promise<Buffer> =>
  file.endsWith('.webp')
    ? picture.webp({ quality, alphaQuality: 80, effort: 6 }).toBuffer()
    : picture.png({ palette: true, colours: 128, dither: 0.7, effort: 10 }).toBuffer();

async function drawn({ file, draw, width }: Drawing): Promise<Buffer> {
  const text = Buffer.from(draw());
  return file.endsWith('.svg') ? text : printed(sharp(text).resize(width), file);
}

async function photographed(photograph: Photograph, studio: Studio): Promise<Buffer> {
  const { file, shot, width, backdrop, quality } = photograph;
  const models = new Map<string, Uint8Array>();
  for (const name of modelsIn(photograph)) models.set(name, await modelFile(name));
  let picture = sharp(await studio.photograph(shot, models));
  if (backdrop) {
    const input = await picture.toBuffer();
    const behind = sharp(Buffer.from(backdrop)).resize(shot.width, shot.height, { fit: 'fill' });
    picture = sharp(await behind.composite([{ input }]).removeAlpha().png().toBuffer());
  }
  return printed(picture.resize(width, undefined, { kernel: 'lanczos3' }), file, quality);
}

/** Phones draw the same person from far fewer triangles. */
async function phoneModel({ file, make, triangles, clips }: PhoneModel): Promise<Uint8Array> {
  const { mesh, skeleton } = await coarsely(make);
  const light = await thinned(withoutHidden(mesh, 0.05), triangles, 'person');
  const name = file.replace('.glb', '');
  return writeGlb(name, light, 'phone', {
    skeleton,
    clips: clips.map(clip => clipOf(clip, skeleton)),
  });
}

async function buildAll(wanted: string[]) {
  const notes = readNotes();
  let studio: Promise<Studio> | undefined;
  const jobs = [
    ...DRAWINGS.map(drawing => ({
      file: drawing.file,
      print: fingerprint([drawing.source], { width: drawing.width }),
      make: () => drawn(drawing),
    })),
    ...PHONE_MODELS.map(model => ({
      file: model.file,
      print: fingerprint(
        [model.source, 'write-glb.ts', 'shapes/thinning.ts', 'figure/clips.ts'],
        model,
      ),
      make: () => phoneModel(model),
    })),
    ...PHOTOGRAPHS.map(photograph => ({
      file: photograph.file,
      print: fingerprint(
        [...STUDIO_FILES, ...modelsIn(photograph).map(name => MODELS[name].source)],
        [photograph, modelsIn(photograph).map(name => MODELS[name])],
      ),
      make: async () => photographed(photograph, await (studio ??= openStudio())),
    })),
  ];
  for (const { file, print, make } of jobs) {
    const path = join(PICTURES, file);
    if (wanted.length && !wanted.some(word => file.includes(word))) continue;
    if (notes[file] === print && existsSync(path)) continue;
    const start = Date.now();
    const content = await make();
    mkdirSync(dirname(path), { recursive: true });
    writeFileSync(path, content);
    // Another run may have noted other files meanwhile.
    const noted = { ...readNotes(), [file]: print };
    const sorted = Object.fromEntries(Object.entries(noted).sort(([a], [b]) => (a < b ? -1 : 1)));
    writeFileSync(NOTES, `${JSON.stringify(sorted, undefined, 2)}\n`);
    const seconds = ((Date.now() - start) / 1000).toFixed(1);
    console.log(`${file}  ${(content.length / 1024).toFixed(1)} kB  ${seconds} s`);
  }
  await (await studio)?.close();
}

await buildAll(process.argv.slice(2));
