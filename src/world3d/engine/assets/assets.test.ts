import { describe, expect, test, vi } from 'vitest';
import { type FilePlugin, findDataFolder } from '../../../platform/data-folder';
import { makeAssetCache } from './asset-cache';
import { isOwnModel } from './backdrop';
import { makePhoneStore } from './phone-store';
import { _bust } from './release-token';

test.each([
  ['audio/tap.mp3', 'audio/tap.mp3?v=flat_world_v46'],
  ['characters/guide.GLB?v=2', 'characters/guide.GLB?v=2&v=flat_world_v46'],
  ['a.png?v=flat_world_v46', null],
  ['/img/a.png', null],
  ['https://example.com/a.glb', null],
  ['blob:1234.glb', null],
  ['rooms/farm.mp4?still=a.png', null],
])('the address %s', (address, changed) => {
  expect(_bust(address)).toBe(changed ?? address);
});

test.each([
  ['models/backdrop/world.glb', true],
  ['/assets/hills.glb', true],
  ['https://example.com/a.glb', false],
  ['//example.com/a.glb', false],
  ['/\\example.com/a.glb', false],
  ['data:model/gltf+json,{}', false],
])('a link may name the backdrop %s: %s', (address, allowed) => {
  expect(isOwnModel(address)).toBe(allowed);
});

describe('the asset cache of a phone', () => {
  const SERVER = 'https://game.test/world/';

  function phone(manifest: unknown = { assets: { 'b/mill.glb': { tier: 3 } } }) {
    const device = {
      files: new Map<string, string>(),
      downloads: [] as string[],
      status: 200,
      contentType: 'model/gltf-binary',
      diskFull: false,
    };
    const { files } = device;
    const plugin: FilePlugin = {
      stat: async ({ path }) =>
        files.has(path) ? { uri: `file:///${path}` } : Promise.reject(new Error('none')),
      mkdir: () => Promise.reject(new Error('exists')),
      async writeFile({ path, data }) {
        files.set(path, data);
        if (device.diskFull) throw new Error('cut short');
      },
      rename: async ({ from, to }) => files.set(to, files.get(from) ?? '').delete(from),
      rmdir: async () => files.clear(),
    };
    const get = async ({ url }: { url: string }) => {
      if (url.endsWith('.json')) return { status: 200, data: manifest };
      device.downloads.push(url);
      const headers = { 'content-type': device.contentType };
      return { status: device.status, headers, data: 'Z2xURg==' };
    };
    return {
      device,
      start: () => makeAssetCache(makePhoneStore(findDataFolder(plugin), { get }), SERVER),
    };
  }

  test('downloads a model once, however it is spelled and however often the app starts', async () => {
    const { device, start } = phone();
    const cache = start();
    const addresses = await Promise.all(
      ['b/mill.glb', './b/mill.glb', '/b/mill.glb?v=2'].map(cache.ensure),
    );
    expect([...new Set(addresses)]).toEqual(['file:///zq_assets/b/mill.glb']);
    expect([cache.tier('./b/mill.glb'), cache.tier('b/well.glb')]).toEqual([3, 1]);

    const nextDay = start();
    expect(nextDay.has('b/mill.glb')).toBe(false);
    await nextDay.prefetch(['b/mill.glb']);
    expect(nextDay.stats()).toEqual({ cached: 1, session: 1, native: true });
    expect(device.downloads).toEqual([`${SERVER}b/mill.glb`]);

    await nextDay.clear();
    expect([device.files.size, nextDay.has('b/mill.glb')]).toEqual([0, false]);
  });

  test.each([{ status: 404 }, { diskFull: true }])(
    'after %o it names the network, keeps nothing and tries again',
    async trouble => {
      const { device, start } = phone();
      const cache = start();
      Object.assign(device, trouble);
      expect(await cache.ensure('b/mill.glb')).toBe(`${SERVER}b/mill.glb`);
      Object.assign(device, { status: 200, diskFull: false });
      expect(await cache.ensure('b/mill.glb')).toBe('file:///zq_assets/b/mill.glb');
      expect(device.downloads).toHaveLength(2);
    },
  );

  test.each([{ status: 503 }, { contentType: 'text/html' }])(
    'during %o it keeps nothing and asks until the model comes',
    async trouble => {
      vi.useFakeTimers();
      const { device, start } = phone();
      const kept = start().ensure('b/mill.glb');
      Object.assign(device, trouble);
      await vi.advanceTimersByTimeAsync(5000);
      expect(device.files.size).toBe(0);
      Object.assign(device, { status: 200, contentType: 'model/gltf-binary' });
      await vi.advanceTimersByTimeAsync(5000);
      expect(await kept).toBe('file:///zq_assets/b/mill.glb');
      vi.useRealTimers();
    },
  );

  test('writes nothing outside its folder', async () => {
    const { device, start } = phone();
    await start().ensure('b/../../saves/player.glb');
    expect(device.files.size).toBe(0);
  });

  test.each([
    ['<html>', SERVER],
    [{ base: 7, assets: null }, SERVER],
    [{ base: 'https://near.test/' }, 'https://near.test/'],
  ])('with the manifest %j it downloads from %s', async (manifest, base) => {
    const { device, start } = phone(manifest);
    const cache = start();
    await cache.ensure('a.glb');
    expect([device.downloads, cache.tier('a.glb')]).toEqual([[`${base}a.glb`], 1]);
  });
});
