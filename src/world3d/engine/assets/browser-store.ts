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

async function download(address: string, options?: RequestInit): Promise<Response> {
  const answer = await fetch(address, options);
  if (!answer.ok) throw new Error(`fetch ${answer.status} ${address}`);
  return answer;
}

export const browserStore: AssetStore = {
  isNative: false,
  async provide(_path, source) {
    const bucket = await quietly(() => caches.open(WEB_CACHE));
    let answer = await quietly(() => bucket?.match(source));
    if (!answer) {
      const fresh = await download(source);
      await quietly(() => bucket?.put(source, fresh.clone()));
      answer = fresh;
    }
    return URL.createObjectURL(await answer.blob());
  },
  readJson: async address => (await download(address, { cache: 'no-store' })).json(),
  clear: () => quietly(() => caches.delete(WEB_CACHE)),
};
