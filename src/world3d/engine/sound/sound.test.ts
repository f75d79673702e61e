// @vitest-environment happy-dom
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { $ } from '../../../shared/element';
import { cineEnd, cineMoment } from '../cinematic-beat';
import { cam, target } from '../view-state';
import { startMusic } from './music';
import { flipSound, loadSoundSettings } from './settings';

const volume = (id: string) => $<HTMLAudioElement>(id)?.volume;

beforeAll(() => {
  // The fake clock must be in place before any fade or beat asks for the time.
  vi.useFakeTimers();
  document.body.innerHTML =
    '<audio id="bgm"></audio><audio id="amb"></audio><div id="cine" hidden><p id="cine-t1"></p></div>';
  // The extra `save` key must neither replace the method nor come back in the stored text.
  localStorage.setItem('zq_snd_v1', '{"amb":false,"save":1}');
  loadSoundSettings();
  startMusic();
});

afterAll(() => void vi.useRealTimers());

test('music that is switched off while it still swells stays off, and the switches are kept', () => {
  // Stands for the first gesture, which starts the 1600 ms swell; 500 ms later it is still rising.
  dispatchEvent(new Event('pointerup'));
  vi.advanceTimersByTime(500);
  expect(volume('bgm')).toBeGreaterThan(0);
  flipSound('music');
  // Long enough for the old swell to have reached its end, had the switch not cancelled it.
  vi.advanceTimersByTime(2000);
  expect([volume('bgm'), volume('amb')]).toEqual([0, 0]);
  expect(localStorage.getItem('zq_snd_v1')).toBe(
    '{"music":false,"amb":false,"voice":true,"sfx":true}',
  );
  flipSound('music');
  // A flip fades in 400 ms, so the full level is reached. The music stays on for the tests below,
  // which rely on it.
  vi.advanceTimersByTime(500);
  expect(volume('bgm')).toBe(0.32);
});

test('a second beat takes the camera over from a longer first one', () => {
  cineMoment({ tx: 50, tz: 50, dur: 3000 });
  vi.advanceTimersByTime(500);
  cineMoment({ tx: -10, tz: 5, vs: 7, dur: 500 });
  // `dur` is not the whole length of a beat: 3400 ms after one of 500 the camera is still held,
  // and 1200 ms later it is free.
  vi.advanceTimersByTime(3400);
  expect([target.x, target.z, cam.viewSize].map(Math.round)).toEqual([-10, 5, 7]);
  expect(cam.cineActive).toBe(true);
  vi.advanceTimersByTime(1200);
  expect([cam.cineActive, $('cine')?.hidden, volume('bgm')]).toEqual([false, true, 0.32]);
});

test('a beat that starts as the last one fades is seen, over quiet music', () => {
  cineMoment();
  vi.advanceTimersByTime(400);
  cineEnd();
  // The new beat begins 100 ms after the end of the last, and whatever that end left running must
  // not hide it.
  vi.advanceTimersByTime(100);
  cineMoment({ t1: 'The <Harvest>' });
  vi.advanceTimersByTime(1500);
  // The angle brackets come back as plain text, so the title is not read as markup.
  expect([$('cine')?.hidden, $('cine')?.className, $('cine')?.textContent]).toEqual([
    false,
    'on show-title',
    'The <Harvest>',
  ]);
  // The ducked level: 0.32 × 0.3.
  expect(volume('bgm')).toBeCloseTo(0.096);
});
