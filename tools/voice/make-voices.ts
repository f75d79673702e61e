/**
 * Makes every clip of the mentors and of the 3D world's people from the game's own texts, and hears
 * each one. Only clips whose text, voice or settings have changed are made again.
 */
import { existsSync } from 'node:fs';
import { mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises';
import { availableParallelism, tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { checkClips } from './check';
import { type ClipJob, clipJobs } from './clip-jobs';
import { spokenClips } from './clips';
import { encodeClip } from './encode';
import { MANIFEST, readManifest, recipeHash } from './manifest';
import { sideBySide } from './run';
import { prepareVoiceModels } from './voice-model';
import { GUIDE_MANIFEST, guideManifest } from './world-clips';

async function makeClip(job: ClipJob, folder: string): Promise<void> {
  const work = await mkdtemp(join(folder, 'clip-'));
  const clip = join('public', job.file);
  await mkdir(dirname(clip), { recursive: true });
  await encodeClip(await job.make(work), clip);
  await rm(work, { recursive: true });
}

async function main(): Promise<void> {
  const folder = await mkdtemp(join(tmpdir(), 'voices-'));
  const spoken = spokenClips();
  const jobs = clipJobs(folder);

  const before = await readManifest();
  const manifest = Object.fromEntries(jobs.map(job => [job.file, recipeHash(job.recipe)]));
  const due = jobs.filter(
    ({ file }) => before[file] !== manifest[file] || !existsSync(join('public', file)),
  );
  const forgotten = Object.keys(before).filter(file => !(file in manifest));
  for (const file of forgotten) await rm(join('public', file), { force: true });
  console.log(`${due.length} of ${jobs.length} clips to make, ${forgotten.length} removed`);

  await prepareVoiceModels(folder);
  await mkdir(dirname(GUIDE_MANIFEST), { recursive: true });
  await writeFile(GUIDE_MANIFEST, `${JSON.stringify(guideManifest(), null, 2)}\n`);
  const workers = Math.ceil(availableParallelism() / 2);
  await sideBySide(due, workers, job => makeClip(job, folder));

  const made = new Set(due.map(job => job.file));
  const faults = await checkClips(
    spoken,
    spoken.filter(clip => made.has(clip.file)),
    folder,
  );
  for (const [file, fault] of faults) {
    console.error(`${file}: ${fault}`);
    // It stays due, so the next run makes and hears it again.
    delete manifest[file];
  }
  await writeFile(MANIFEST, `${JSON.stringify(manifest, null, 2)}\n`);
  await rm(folder, { recursive: true });
  if (faults.size > 0) process.exitCode = 1;
  else console.log('All of them can be understood');
}

await main();
