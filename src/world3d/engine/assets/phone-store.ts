import type { DataFolder } from '../../../platform/data-folder';
import type { HttpPlugin, HttpRequest } from '../../../platform/http';
import { insist } from '../../../shared/file-line';
import { isPage } from '../../../shared/is-page';
import { type AssetStore, logAssets } from './asset-cache';

const CACHE_ROOT = 'zq_assets';
/** The phone's own client would wait for ever on a dead line. */
const PATIENCE = { connectTimeout: 15_000, readTimeout: 15_000 };

const contentType = (headers: Record<string, string> = {}): string | undefined =>
  Object.entries(headers).find(([name]) => /^content-type$/i.test(name))?.[1];

/** Keeps assets as files of the app, so that the world works offline once it has been seen. */
export function makePhoneStore(
  folder: DataFolder,
  http: Pick<HttpPlugin, 'get'> | undefined,
): AssetStore {
  /** Answers nothing where the server has no such file. */
  async function download(request: HttpRequest): Promise<unknown> {
    if (!http) throw new Error('no HTTP plugin');
    return insist(async () => {
      const { status, headers, data } = await http.get({ ...request, ...PATIENCE });
      if (isPage(contentType(headers))) throw new Error('a page in its place');
      if (status === 404) return undefined;
      if (!(status >= 200 && status <= 299)) throw new Error(`fetch ${status} ${request.url}`);
      return data;
    });
  }

  return {
    isNative: true,
    async provide(path, source) {
      const file = `${CACHE_ROOT}/${path}`;
      const kept = await folder.addressOf(file).catch(() => null);
      if (kept) return kept;
      const url = await source;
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
