/*
 * Runs the bridge to the server over both of its ways, with a stubbed phone plugin or a stubbed
 * `fetch`. Which global a test stubs decides the way, since the bridge looks for the plugin at
 * every call. The cases compare answers, request bodies and time limits.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { ZQHttp } from './http-bridge';

// A `Capacitor` stub left behind would send later browser cases through the plugin.
afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

const inApp = (status: number, data: unknown) => {
  const plugin = { get: vi.fn(), post: vi.fn() };
  for (const call of [plugin.get, plugin.post]) call.mockResolvedValue({ status, data });
  vi.stubGlobal('Capacitor', { Plugins: { CapacitorHttp: plugin } });
  return plugin;
};
/**
 * Builds a new Response for each call, because a body can be read only once.
 */
const inBrowser = (status: number, text: string) => {
  const fetch = vi.fn(
    async (_url: string, _options: RequestInit) => new Response(text, { status }),
  );
  vi.stubGlobal('fetch', fetch);
  return fetch;
};

test.each([
  // The phone's client hands answers over as text or already parsed.
  ['app', 200, '{"ok":true}', { ok: true }, '{"ok":true}'],
  ['app', 200, { ok: true }, { ok: true }, '{"ok":true}'],
  ['app', 500, '{"ok":false}', 'http 500', 'http 500'],
  ['app', 200, '', 'JSON', ''],
  ['browser', 200, '{"ok":true}', { ok: true }, '{"ok":true}'],
  // A refusal with a body is an answer; a file that is missing is none.
  ['browser', 403, '{"ok":false}', { ok: false }, 'fetch failed: /x'],
  ['browser', 500, 'The server failed', 'JSON', 'fetch failed: /x'],
])('in the %s, status %i with %j', async (place, status, data, json, text) => {
  if (place === 'app') inApp(status, data);
  else inBrowser(status, data as string);
  for (const request of [ZQHttp.getJson('/x'), ZQHttp.postJson('/x')]) {
    // A text in the `json` column is part of the expected error message; 'JSON' matches what the
    // parser itself throws.
    if (typeof json === 'string') await expect(request).rejects.toThrow(json);
    else expect(await request).toEqual(json);
  }
  // The last column holds either the text or the error, told apart by its wording.
  if (text.includes('fail') || text.startsWith('http')) {
    await expect(ZQHttp.getText('/x')).rejects.toThrow(text);
  } else {
    expect(await ZQHttp.getText('/x')).toBe(text);
  }
});

test('a body arrives as the same JSON on both ways, with one content type', async () => {
  const fetch = inBrowser(200, '{}');
  const lowerCase = { 'content-type': 'application/json' };
  await ZQHttp.postJson('/x', {}, { a: 1 });
  await ZQHttp.postJson('/x', lowerCase, '{"a":1}');
  expect(fetch.mock.calls.map(([, options]) => options.body)).toEqual(['{"a":1}', '{"a":1}']);
  expect(fetch.mock.calls[0]?.[1].headers).toEqual({ 'Content-Type': 'application/json' });
  // The bridge adds its default to the headers object it is given, so a second spelling would show
  // up here as a second key.
  expect(Object.keys(lowerCase)).toHaveLength(1);

  const plugin = inApp(200, {});
  for (const body of [{ a: 1 }, '{"a":1}', 'no JSON']) await ZQHttp.postJson('/x', {}, body);
  // Text that holds JSON reaches the plugin parsed; other text goes as it is.
  expect(plugin.post.mock.calls.map(([{ data }]) => data)).toEqual([{ a: 1 }, { a: 1 }, 'no JSON']);
});

test('a request ends when no answer begins within 30 seconds, and lets a slow one come', async () => {
  vi.useFakeTimers();
  const line = (beginsMs: number, lastsMs: number) =>
    vi.stubGlobal('fetch', async (_url: string, { signal }: RequestInit) => {
      const after = (ms: number) =>
        new Promise<void>((resolve, reject) => {
          setTimeout(resolve, ms);
          // Rejects on abort as the real `fetch` does, both before the answer begins and while its
          // body arrives.
          signal?.addEventListener('abort', () => reject(new Error('aborted')));
        });
      await after(beginsMs);
      return { ok: true, text: () => after(lastsMs).then(() => '{"ok":true}') };
    });
  const askAll = () =>
    Promise.allSettled([ZQHttp.getJson('/x'), ZQHttp.postJson('/x'), ZQHttp.getText('/x')]);

  // The first line begins at 29 s, inside the 30 s limit, and ends at 149 s, well within the
  // longer limit for a body. The second would begin at 31 s and is cut off before.
  for (const [beginsMs, lastsMs, status] of [
    [29_000, 120_000, 'fulfilled'],
    [31_000, 0, 'rejected'],
  ] as const) {
    line(beginsMs, lastsMs);
    const all = askAll();
    // The clock is moved before the requests are awaited; under fake timers they would otherwise
    // never settle.
    await vi.advanceTimersByTimeAsync(150_000);
    expect((await all).map(outcome => outcome.status)).toEqual([status, status, status]);
  }

  const { get } = inApp(200, {});
  await ZQHttp.getJson('/x');
  // On the phone the plugin keeps the limits itself, so only the options passed to it are checked.
  expect(get.mock.calls[0]?.[0]).toMatchObject({ connectTimeout: 30_000, readTimeout: 30_000 });
});
