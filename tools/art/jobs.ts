/*
 * Turns an art set into a flat list of jobs, each holding a file name, a fingerprint and a
 * function that gives the file's bytes. Listing the jobs builds nothing; the work starts when a
 * caller runs make. Photographs are the only kind that calls the studio it is given, and they
 * first gather the models in the shot, taking each from a cache on disk or building it.
 */
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { ArtSet, DataFile, Model, Photograph } from './art-set';
import { framesOf, type Motion } from './figure/clips';
import { POSES, posed } from './figure/poses';
import { fingerprint, KIT } from './fingerprint';
import { clipFile, skinnedModel, staticModel } from './phone-models';
import { developed, drawn, painted } from './pictures';
import { Geometry } from './shapes/geometry';
import type { Studio } from './studio';
import { studioGlb } from './write-glb';

/** One file of a set. */
export interface Job {
  file: string;
  /** Stays the same for as long as the file would. */
  print: () => string;
  /**
   * The studio comes as a function, so jobs that need none can leave it uncalled.
   */
  make: (studio: () => Promise<Studio>) => Promise<Uint8Array>;
}

const MODEL_CACHE = join(KIT, '../../node_modules/.cache/art');
const MODEL_FILES = ['write-glb.ts', 'figure/poses.ts'];
const STUDIO_FILES = [...MODEL_FILES, 'studio.ts', 'studio-page.ts'];

/** Figures take a quarter of a minute each, so they are kept beside the installed packages. */
async function studioModel(name: string, model: Model): Promise<Uint8Array> {
  const { source, make, pose } = model;
  // The fingerprint is part of the name, so a changed source or setting leads to a new path and an
  // outdated file is no longer found. Nothing here deletes the old ones.
  const kept = join(MODEL_CACHE, `${name}-${fingerprint([source, ...MODEL_FILES], model)}.glb`);
  if (existsSync(kept)) return readFileSync(kept);
  const made = await make();
  // Plain geometry is used as it is. Anything else is a figure that must be posed first, by the
  // named pose if there is one and otherwise by its own bearing.
  const still =
    made instanceof Geometry
      ? made
      : posed(made.mesh, made.skeleton, pose ? POSES[pose] : made.bearing);
  const file = await studioGlb(name, still);
  mkdirSync(MODEL_CACHE, { recursive: true });
  writeFileSync(kept, file);
  return file;
}

function photographJob(photograph: Photograph, all: Record<string, Model>): Job {
  const names = [...new Set(photograph.shot.items.map(item => item.model))];
  // A missing model throws while the list of jobs is being made, before any file of the set is
  // built.
  const models = names.map(name => {
    if (!all[name]) throw new Error(`${photograph.file} shows ${name}, which its set lacks`);
    return all[name];
  });
  return {
    file: photograph.file,
    print: () =>
      fingerprint([...STUDIO_FILES, ...models.map(model => model.source)], [photograph, models]),
    async make(studio) {
      const files = new Map<string, Uint8Array>();
      // Position i in names and in models means the same model. The studio is asked for only after
      // all of them are ready.
      for (const [i, name] of names.entries()) files.set(name, await studioModel(name, models[i]));
      return developed(await (await studio()).photograph(photograph.shot, files), photograph);
    },
  };
}

function jobsFor<Row extends { file: string; source?: string | string[] }>(
  rows: Row[] | undefined,
  maker: string,
  make: (row: Row) => Promise<Uint8Array>,
  settings: (row: Row) => unknown = row => row,
): Job[] {
  return (rows ?? []).map(row => ({
    file: row.file,
    print: () => fingerprint([maker, row.source ?? []], settings(row)),
    make: () => make(row),
  }));
}

/** Motions count by their frames, so that a new motion in the same file changes no other model. */
const withFrames = (row: { clips: Record<string, Motion> }) => [
  row,
  Object.values(row.clips).map(framesOf),
];

const dataJob = ({ file, data }: DataFile): Job => ({
  file,
  print: () => fingerprint([], data),
  make: async () => Buffer.from(`${JSON.stringify(data, undefined, 2)}\n`),
});

export const jobsOf = (set: ArtSet): Job[] => [
  ...jobsFor(set.drawings, 'pictures.ts', drawn),
  ...jobsFor(set.bitmaps, 'pictures.ts', painted),
  ...jobsFor(set.statics, 'phone-models.ts', staticModel),
  ...jobsFor(set.skinned, 'phone-models.ts', skinnedModel, withFrames),
  ...jobsFor(set.clipFiles, 'phone-models.ts', clipFile, withFrames),
  ...(set.dataFiles ?? []).map(dataJob),
  ...(set.photographs ?? []).map(photograph => photographJob(photograph, set.models ?? {})),
];
