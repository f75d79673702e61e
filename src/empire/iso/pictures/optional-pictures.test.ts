/*
 * Follows four pictures from first request to redraw, with fetch and Image replaced by stubs whose
 * answers the test gives by hand.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { onNewPictures, picture } from './optional-pictures';

const requests: { file: string; answer(status: number): void }[] = [];
/**
 * A timer fires after the waiting promise callbacks, so the loader has dealt with the answer by
 * then.
 */
const settled = () => new Promise(resolve => setTimeout(resolve));

beforeEach(() => {
  vi.stubGlobal(
    'Image',
    class {
      decode = async () => {};
    },
  );
  vi.stubGlobal(
    'fetch',
    (file: string) =>
      new Promise(resolve => {
        requests.push({ file, answer: status => resolve(new Response('', { status })) });
      }),
  );
});

test('pictures are asked for once and a few at a time, and missing ones stay missing', async () => {
  const redraw = vi.fn();
  onNewPictures(redraw);
  const names = ['mill', 'oak', 'reeds', 'hero'];
  const drawFrame = () => names.map(name => picture(name) !== undefined);
  drawFrame();
  drawFrame();
  expect(requests.length).toBeLessThan(names.length);
  // Each answer lets the loader send another request, and the loop also reaches those added while
  // it runs.
  for (const { file, answer } of requests) {
    answer(file === 'oak' ? 200 : 404);
    await settled();
  }
  expect(requests.map(({ file }) => file)).toEqual(names);
  expect(drawFrame()).toEqual([false, true, false, false]);
  expect(requests).toHaveLength(names.length);
  expect(redraw).toHaveBeenCalledTimes(1);
});
