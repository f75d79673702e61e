import { mkdtemp } from 'node:fs/promises';
import { join, resolve } from 'node:path';
import { checkClips } from './check';
import { encodeClip } from './encode';
import { speak } from './speak';
import { prepareVoiceModels } from './voice-model';
import type { Role } from './voices';

/**
 * For other tools: speaks a text into a new file below `folder`, as loud as the game's clips,
 * and answers its path. Throws when the recogniser does not understand it.
 */
export async function recordLine(text: string, role: Role, folder: string): Promise<string> {
  const work = await mkdtemp(resolve(folder, 'line-'));
  await prepareVoiceModels(work);
  const clip = { file: join(work, 'line.mp3'), text, role };
  await encodeClip(await speak(text, role, { models: work, work }), clip.file);
  const fault = (await checkClips([clip], [clip], work)).get(clip.file);
  if (fault) throw new Error(`"${text}": ${fault}`);
  return clip.file;
}
