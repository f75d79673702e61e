import { createHash } from 'node:crypto';
import { readFile, stat } from 'node:fs/promises';
import { join } from 'node:path';
import type { VersionFile } from '../../contract/version-file';
import { isRecord } from '../../src/shared/stored';
import { buildTimeOf } from '../../src/shared/version';

/** The files of the main page that an installed app can receive anew. */
export const LIVE_FILES = { js: 'js/game.js', iso: 'js/empire-iso.js', css: 'style.css' };

/** Nobody is shut out, and nothing is offered, until a host says so. */
const DEFAULTS = { min_version: '0.0.0', version: '7.0.0', web_version: '6.4.0', apk_url: '' };

export type LiveSet = ReturnType<typeof makeLiveSet>;

/**
 * The live files on offer: those of the live folder once all three are there, else
 * the built ones. The folder's own `version.json` can raise the other versions.
 */
export function makeLiveSet(appFolder: string, liveFolder: string) {
  let last = { mark: '', description: {} as Partial<VersionFile> };

  async function currentFolder(): Promise<string> {
    return liveFolder && (await markOf(liveFolder)) ? liveFolder : appFolder;
  }

  /** Version and check values come from the files themselves, so they always fit. */
  async function describeFiles(folder: string): Promise<Partial<VersionFile>> {
    const mark = await markOf(folder);
    if (!mark) return {};
    if (last.mark !== mark) last = { mark, description: await readSet(folder) };
    return last.description;
  }

  return {
    currentFolder,
    async versionFile(): Promise<VersionFile> {
      const published = liveFolder ? await readPublished(join(liveFolder, 'version.json')) : {};
      return { ...DEFAULTS, ...published, ...(await describeFiles(await currentFolder())) };
    },
  };
}

/** Changes with the files; empty when one is missing. */
async function markOf(folder: string): Promise<string> {
  try {
    const files = Object.values(LIVE_FILES).map(name => stat(join(folder, name)));
    const marks = (await Promise.all(files)).map(({ mtimeMs, size }) => `${mtimeMs}/${size}`);
    return [folder, ...marks].join();
  } catch {
    // A set is offered whole or not at all.
    return '';
  }
}

async function readSet(folder: string): Promise<Partial<VersionFile>> {
  const read = (name: string) => readFile(join(folder, name), 'utf8');
  const [js, iso, css] = await Promise.all([
    read(LIVE_FILES.js),
    read(LIVE_FILES.iso),
    read(LIVE_FILES.css),
  ]);
  const webVersion = /WEB_VERSION\s*=\s*'([^']+)'/.exec(js)?.[1];
  return {
    ...(webVersion && { web_version: webVersion }),
    web_built_at: buildTimeOf(js),
    integrity: { js: sha256(js), iso: sha256(iso), css: sha256(css) },
  };
}

async function readPublished(file: string): Promise<Partial<VersionFile>> {
  try {
    const record: unknown = JSON.parse(await readFile(file, 'utf8'));
    if (!isRecord(record)) return {};
    const known = Object.entries(record).filter(
      ([name, value]) => name in DEFAULTS && typeof value === 'string',
    );
    return Object.fromEntries(known);
  } catch {
    // No such file: the defaults hold. A broken one must not shut players out.
    return {};
  }
}

const sha256 = (text: string) => createHash('sha256').update(text).digest('hex');
