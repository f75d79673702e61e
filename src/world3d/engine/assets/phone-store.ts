import type { DataFolder } from '../../../platform/data-folder';
import type { HttpPlugin, HttpRequest } from '../../../platform/http';
import { type AssetStore, logAssets } from './asset-cache';

const CACHE_ROOT = 'zq_assets';

/** Keeps assets as files of the app, so that the world works offline once it has been seen. */
export function makePhoneStore(
  folder: DataFolder,
  http: Pick<HttpPlugin, 'get'> | undefined,
): AssetStore {
  async function download(request: HttpRequest): Promise<unknown> {
    if (!http) throw new Error('no HTTP plugin');
    const { status, data } = await http.get(request);
    if (!(status >= 200 && status <= 299)) throw new Error(`fetch ${status} ${request.url}`);
    return data;
  }

  return {
    isNative: true,
    async provide(path, url) {
      const file = `${CACHE_ROOT}/${path}`;
      const kept = await folder.addressOf(file).catch(() => null);
      if (kept) return kept;
      logAssets('download', url);
      const base64 = await download({ url, responseType: 'arraybuffer' });
      if (typeof base64 !== 'string' || !base64) throw new Error(`no bytes from ${url}`);
      await folder.write(file, base64);
      return folder.addressOf(file);
    },
    async readJson(url) {
      const data = await download({ url, headers: { 'Cache-Control': 'no-cache' } });
      return typeof data === 'string' ? JSON.parse(data) : data;
    },
    clear: () => folder.remove(CACHE_ROOT),
  };
}
