/** Records the tunes, the meadow and the 3D world's effects: all, or those with a given word in their path. */
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { faultOf, master } from './master';
import { RECORDINGS } from './recordings';

const word = process.argv[2] ?? '';
const folder = await mkdtemp(join(tmpdir(), 'music-'));
for (const recording of RECORDINGS.filter(({ file }) => file.includes(word))) {
  const sound = await recording.make(folder);
  await master(sound, recording, folder);
  const fault = await faultOf(recording, sound);
  console.log(`${recording.file}: ${fault ?? 'fine'}`);
  if (fault) process.exitCode = 1;
}
await rm(folder, { recursive: true });
