import { isRecord } from '../../../shared/stored';

export interface AssetManifest {
  base: string;
  tiers: Record<string, string>;
  assets: Record<string, { tier?: number; slot?: string } | undefined>;
}

/** Where downloaded assets are kept from one visit to the next. */
export interface AssetStore {
  isNative: boolean;
  /** Answers an address that a loader can use. Downloads `source` only when `path` is not kept yet. */
  provide(path: string, source: Promise<string>): Promise<string>;
  /** The parsed file, never from a stored copy. */
  readJson(address: string): Promise<unknown>;
  clear(): Promise<unknown>;
}

const safeRel = (path: string): string =>
  String(path)
    .replace(/^\.?\//, '')
    .split('?')[0];

export function logAssets(...what: unknown[]): void {
  if ((globalThis as { __assetDebug?: boolean }).__assetDebug)
    console.info('[AssetCache]', ...what);
}

export function makeAssetCache(store: AssetStore, remoteBase: string) {
  let manifest: AssetManifest = { base: remoteBase, tiers: {}, assets: {} };
  const mem = new Map<string, string>();
  const inflight = new Map<string, Promise<string>>();

  async function loadManifest(): Promise<AssetManifest> {
    logAssets('start', store.isNative ? 'native' : 'web', remoteBase);
    try {
      const file = await store.readJson(`${remoteBase}assets_manifest.json`);
      if (!isRecord(file)) throw new Error('not a record');
      const base = typeof file.base === 'string' && file.base ? file.base : remoteBase;
      const assets = isRecord(file.assets) ? (file.assets as AssetManifest['assets']) : {};
      manifest = { ...manifest, ...file, base, assets };
    } catch (error) {
      logAssets('no manifest', error);
    }
    return manifest;
  }

  const ready = loadManifest();

  async function resolve(path: string): Promise<string> {
    // A phone that is offline finds what it keeps without the manifest.
    const source = ready.then(({ base }) => base + path);
    try {
      if (path.split(/[/\\]/).includes('..')) throw new Error('the path leaves the asset folder');
      const address = await store.provide(path, source);
      mem.set(path, address);
      return address;
    } catch (error) {
      // Not remembered: the loader asks the network itself, and the next request starts anew.
      logAssets('failed', path, error);
      return source;
    } finally {
      inflight.delete(path);
    }
  }

  /** Never fails. */
  function ensure(asked: string): Promise<string> {
    const path = safeRel(asked);
    const known = mem.get(path);
    if (known) return Promise.resolve(known);
    const pending = inflight.get(path) ?? resolve(path);
    inflight.set(path, pending);
    return pending;
  }

  return {
    ready,
    isNative: store.isNative,
    has: (path: string): boolean => mem.has(safeRel(path)),
    ensure,
    /** One at a time, so that what the player waits for is not held up. */
    async prefetch(paths: readonly string[]): Promise<string[]> {
      const addresses: string[] = [];
      for (const path of paths) addresses.push(await ensure(path));
      return addresses;
    },
    tier: (path: string): number => manifest.assets[safeRel(path)]?.tier ?? 1,
    stats: () => ({ cached: mem.size, session: mem.size, native: store.isNative }),
    async clear(): Promise<void> {
      mem.clear();
      await store.clear().catch(error => logAssets('not cleared', error));
    },
    get manifest(): AssetManifest {
      return manifest;
    },
  };
}
