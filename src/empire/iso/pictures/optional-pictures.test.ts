import { beforeEach, expect, test, vi } from 'vitest';
import { onNewPictures, picture } from './optional-pictures';

interface Request {
  src: string;
  onload(): void;
  onerror(): void;
}
const requests: Request[] = [];

beforeEach(() => {
  vi.stubGlobal(
    'Image',
    class {
      constructor() {
        requests.push(this as unknown as Request);
      }
    },
  );
});

test('pictures are asked for once and a few at a time, and missing ones stay missing', () => {
  const redraw = vi.fn();
  onNewPictures(redraw);
  const names = ['mill', 'oak', 'reeds', 'hero'];
  const drawFrame = () => names.map(name => picture(name) !== undefined);
  drawFrame();
  drawFrame();
  expect(requests.length).toBeLessThan(names.length);
  for (const request of requests) request.src === 'oak' ? request.onload() : request.onerror();
  expect(requests.map(({ src }) => src)).toEqual(names);
  expect(drawFrame()).toEqual([false, true, false, false]);
  expect(requests).toHaveLength(names.length);
  expect(redraw).toHaveBeenCalledTimes(1);
});
