/*
 * Runs makeFileLine on a simulated line and clock, so that minutes pass in an instant. What
 * badLine answers depends on the address and the simulated moment, and each request is noted in
 * `asked`. A test starts fetchFile, lets time pass with `until`, and then looks at what came or
 * when it was asked for.
 */
import { expect, test } from 'vitest';
import { makeFileLine } from './file-line';

type Answer = 'file' | 'refused' | 'hangs' | 'stalls' | 'login page' | 502 | 404;

const page = (status: number) =>
  new Response('<html>', { status, headers: { 'Content-Type': 'text/html; charset=utf-8' } });

/** A line that answers as told, and a clock that goes only when it is told to. */
function badLine(answerTo: (address: string, atMs: number) => Answer) {
  let nowMs = 0;
  let timers: { atMs: number; action: () => void }[] = [];
  const browser = new EventTarget();
  const asked: [atMs: number, address: string][] = [];

  async function fetch(address: string, { signal }: RequestInit): Promise<Response> {
    asked.push([nowMs, address]);
    const answer = answerTo(address, nowMs);
    const cut = new Promise<never>((_, reject) => {
      signal?.addEventListener('abort', () => reject(new Error('aborted')));
    });
    if (answer === 'hangs') return cut;
    if (answer === 'stalls') {
      const body = new ReadableStream({
        // One byte comes, then silence. That byte is a sign of life, so the look at 3 s starts
        // from 0 and the abort comes at 18 s, not at 15 s as for 'hangs'.
        start: stream => {
          stream.enqueue(new Uint8Array(1));
          cut.catch(error => stream.error(error));
        },
      });
      return new Response(body);
    }
    if (answer === 'refused') throw new TypeError('Failed to fetch');
    if (answer === 'login page') return page(200);
    return answer === 502
      ? page(502)
      : new Response(address, { status: answer === 404 ? 404 : 200 });
  }

  // A real timer, so that waiting promise callbacks run first. Retries are planned in them, and
  // `until` would overlook their timers without this pause.
  const settle = () => new Promise(resolve => setTimeout(resolve));
  const line = makeFileLine({
    fetch,
    after(delayMs, action) {
      const timer = { atMs: nowMs + delayMs, action };
      timers.push(timer);
      return () => void (timers = timers.filter(one => one !== timer));
    },
    page: browser,
  });
  return {
    ...line,
    asked,
    browser,
    /** Lets time pass up to this moment. */
    async until(endMs: number) {
      for (await settle(); ; await settle()) {
        const next = timers.sort((a, b) => a.atMs - b.atMs)[0];
        if (!next || next.atMs > endMs) break;
        timers.shift();
        nowMs = next.atMs;
        next.action();
      }
      nowMs = endMs;
    },
  };
}

test.each<[Answer, number]>([
  ['refused', 31_000],
  ['login page', 31_000],
  [502, 31_000],
  // Each try takes its time until the line is taken for dead.
  ['hangs', 46_000],
  ['stalls', 46_000],
])('a file that is %s for 20 s comes by itself', async (trouble, atLatestMs) => {
  // A refused file is tried at 0, 1, 3, 7, 15 and 30 s, and then comes. A hanging one is given up
  // at 15 s, tried at 16 s, given up at 31 s and comes at 33 s.
  const line = badLine((_, atMs) => (atMs < 20_000 ? trouble : 'file'));
  let delays = 0;
  const file = line.fetchFile('mill.glb', { onDelay: () => delays++ });
  await line.until(atLatestMs);
  expect(await (await file)?.text()).toBe('mill.glb');
  expect(delays).toBe(1);
});

test('a file that the server does not have is asked for once', async () => {
  const line = badLine(() => 404);
  expect(await line.fetchFile('mill.glb')).toBe(null);
  await line.until(100_000);
  expect(line.asked).toHaveLength(1);
});

test('a dead line is tried by one request at a time, ever more rarely, and all come as soon as it lives', async () => {
  const line = badLine((_, atMs) => (atMs < 70_000 ? 'refused' : 'file'));
  const names = Array.from({ length: 50 }, (_, i) => `tree-${i}.glb`);
  const files = Promise.all(names.map(name => line.fetchFile(name)));
  await line.until(60_000);
  // The first 50 requests all go out at 0 s. The pauses then grow from 1 s to 15 s and stay there.
  expect(line.asked.slice(50).map(([atMs]) => atMs / 1000)).toEqual([1, 3, 7, 15, 30, 45, 60]);

  await line.until(70_000);
  line.browser.dispatchEvent(new Event('online'));
  expect(await files).toHaveLength(50);
});

test('one file that never comes holds up no other', async () => {
  const line = badLine((address, atMs) =>
    address === 'tune.mp3' || (atMs >= 200_000 && atMs < 200_500) ? 'login page' : 'file',
  );
  void line.fetchFile('tune.mp3');
  await line.until(200_000);
  // Its failure at 200 s sets the pause back to 1 s. The tune stands first in the queue and goes
  // at 201 s, the mill at 203 s.
  const late = line.fetchFile('mill.glb');
  await line.until(204_000);
  expect(await (await late)?.text()).toBe('mill.glb');
});

test('a view that is put away asks for nothing, and for all at once when it is back', async () => {
  const line = badLine((_, atMs) => (atMs < 50_000 ? 'refused' : 'file'));
  const file = line.fetchFile('mill.glb');
  await line.until(2000);
  line.restFiles();
  const soFar = line.asked.length;
  await line.until(60_000);
  // This asks for all who wait, except while the view rests. The second `until` at the same moment
  // gives a request that slipped through time to be noted.
  line.browser.dispatchEvent(new Event('online'));
  await line.until(60_000);
  expect(line.asked).toHaveLength(soFar);
  line.resumeFiles();
  expect(await (await file)?.text()).toBe('mill.glb');
});
