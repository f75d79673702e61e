// @vitest-environment happy-dom
import { afterEach, expect, test, vi } from 'vitest';
import { deviceId } from './device-id';
import { openOutside } from './outside-link';
import { openShareSheet } from './share-sheet';

/**
 * Replaces the global that phone-plugin.ts looks up at each call, so a second call in the same
 * test swaps the plugins at once. A service left out of the object counts as missing.
 */
const phone = (Plugins: object) =>
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true, Plugins });

afterEach(() => vi.unstubAllGlobals());

test('only web addresses leave the game, through the phone where it can', async () => {
  const opened: string[] = [];
  vi.stubGlobal('open', (url: string) => opened.push(`window ${url}`));
  // Leaves no entry: four calls are made, but only three addresses are expected below.
  openOutside('javascript:alert(1)');
  openOutside('https://shop.example/app');
  phone({ Browser: { open: async ({ url }: { url: string }) => opened.push(`phone ${url}`) } });
  openOutside('https://shop.example/app');
  // Here the plugin exists but rejects, so the same address has to arrive through the window after
  // all.
  phone({ Browser: { open: () => Promise.reject(new Error('no browser')) } });
  openOutside('https://shop.example/app');
  // The fallback runs only after the rejected promise has settled, so the list is not complete
  // right after the last call.
  await vi.waitFor(() => expect(opened).toHaveLength(3));
  expect(opened).toEqual([
    'window https://shop.example/app',
    'phone https://shop.example/app',
    'window https://shop.example/app',
  ]);
});

test('a closed share sheet has shared nothing', async () => {
  const shared = { title: 'Calcarion', text: 'Look!' };
  phone({ Share: { share: () => Promise.reject(new Error('Share canceled')) } });
  expect(await openShareSheet(shared)).toBe(false);
  phone({ Share: { share: async () => ({}) } });
  expect(await openShareSheet(shared)).toBe(true);
});

test('the device identifier comes from either field, or from nowhere', async () => {
  // Nothing is stubbed yet, so there is no bridge to ask.
  expect(await deviceId()).toBeUndefined();
  phone({ Device: { getId: async () => ({ uuid: 'old-phone' }) } });
  expect(await deviceId()).toBe('old-phone');
  phone({ Device: { getId: () => Promise.reject(new Error('refused')) } });
  expect(await deviceId()).toBeUndefined();
});
