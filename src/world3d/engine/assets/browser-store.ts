import { fetchFile, fetchJson } from '../../../shared/file-line';
import { isPage } from '../../../shared/is-page';
import type { AssetStore } from './asset-cache';

const WEB_CACHE = 'zq-assets-v1';

/** Pages without HTTPS have no buckets, and a full disk refuses them; assets then come each time. */
async function quietly<T>(step: () => Promise<T> | undefined): Promise<T | undefined> {
  try {
    return await step();
  } catch {
    return undefined;
  }
}

export const browserStore: AssetStore = {
  isNative: false,
  async provide(_path, source) {
    const address = await source;
    const bucket = await quietly(() => caches.open(WEB_CACHE));
    const kept = await quietly(() => bucket?.match(address));
    if (kept && !isPage(kept.headers.get('Content-Type'))) {
      return URL.createObjectURL(await kept.blob());
    }
    const file = await fetchFile(address);
    if (!file) throw new Error(`there is no ${address}`);
    await quietly(() => bucket?.put(address, new Response(file)));
    return URL.createObjectURL(file);
  },
  readJson: address => fetchJson(address, { cache: 'no-store' }),
  clear: () => quietly(() => caches.delete(WEB_CACHE)),
};
