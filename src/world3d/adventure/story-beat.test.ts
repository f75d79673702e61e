// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import { cam, target } from '../engine/view-state';
import { playStoryBeat } from './story-beat';

test('the high camera, which follows nobody, returns from a story beat to where the player looked', () => {
  vi.useFakeTimers();
  document.body.innerHTML = '<div id="cine"></div>';
  cam.overview = true;
  target.set(10, 0, 20);
  const beat = { title: 'The Order', subtitle: 'Fractions', viewSize: 12 };
  playStoryBeat({ ...beat, panMs: 2800, holdMs: 4800 }, -40, -30);
  vi.advanceTimersByTime(4000);
  expect([target.x, target.z]).toEqual([-40, -30]);
  vi.advanceTimersByTime(2000);
  expect(target.x).toBeCloseTo(10, 1);
  expect(target.z).toBeCloseTo(20, 1);
  vi.useRealTimers();
});
