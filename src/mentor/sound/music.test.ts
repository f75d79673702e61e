// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest';
import { settled } from './fake-audio';

/**
 * Loaded afresh for each test, because the engine reads its switch and volume from storage while
 * the module is evaluated.
 */
let MusicEngine: typeof import('./music').MusicEngine;
let present: string[];
let sources: { track: string; loop: boolean }[];
/**
 * `value` is what the engine has set directly; the ramps are only noted and never move it.
 */
let gain: { value: number; ramps: [level: number, seconds: number][] };

class FakeContext {
  /**
   * Time stands still at 0, so the end time of a ramp equals its length: 1500 ms arrives as 0 +
   * 1500 / 1000 = 1.5.
   */
  currentTime = 0;
  resume = async () => {};
  createGain = () => ({
    connect: () => {},
    gain: {
      get value() {
        return gain.value;
      },
      set value(level: number) {
        gain.value = level;
      },
      cancelScheduledValues: () => {},
      setValueAtTime: () => {},
      linearRampToValueAtTime: (level: number, seconds: number) => {
        gain.ramps.push([level, seconds]);
      },
    },
  });
  createBufferSource() {
    const source = { track: '', loop: false };
    sources.push(source);
    // The recorded object itself is returned, so a loop flag set later by the engine shows up in
    // `sources`.
    return Object.assign(source, {
      connect: () => {},
      start: () => {},
      set buffer(track: string) {
        source.track = track;
      },
    });
  }
  decodeAudioData = async (bytes: ArrayBuffer) => bytes;
}

/**
 * Nobody hands the test the promise of the load, which runs through fetching, reading and
 * decoding; several rounds of waiting let it get to the end.
 */
const tapAnywhere = async () => {
  document.body.click();
  for (let i = 0; i < 4; i++) await settled();
};

beforeEach(async () => {
  localStorage.clear();
  present = ['village_1', 'village_2', 'focus'];
  sources = [];
  gain = { value: 0, ramps: [] };
  vi.stubGlobal('AudioContext', FakeContext);
  vi.stubGlobal('fetch', async (path: string) => {
    const status = present.some(name => path.includes(name)) ? 200 : 404;
    return new Response(path, { status });
  });
  vi.resetModules();
  ({ MusicEngine } = await import('./music'));
});

test('each start leads with the next track, or with the one after it that is there', async () => {
  // `init` reads this counter, so setting it after the import is early enough. Lead 2 stores (2 +
  // 1) % 3 = 0; a second `init` that counted again would store 1.
  localStorage.setItem('zq_music_rot', '2');
  present = ['village_2'];
  MusicEngine.init();
  MusicEngine.init();
  expect(localStorage.getItem('zq_music_rot')).toBe('0');
  expect(sources).toEqual([]);
  await tapAnywhere();
  expect(sources.map(source => source.loop)).toEqual([true]);
  expect(gain.ramps).toEqual([[0.3, 1.5]]);
});

test('the switch fades the running track out and in again, even at volume 0', async () => {
  MusicEngine.init();
  await tapAnywhere();
  expect(MusicEngine.toggle()).toBe(false);
  // While the music is off, a new volume is stored without a fade, so no ramp stands between the
  // two below. Volume 0 is raised to 0.0001 for the fade in.
  MusicEngine.setVolume('0');
  expect(MusicEngine.toggle()).toBe(true);
  expect(gain.ramps.slice(1)).toEqual([
    [0, 0.6],
    [0.0001, 0.8],
  ]);
  expect(sources).toHaveLength(1);
});

test('music that was off at the first tap starts once, when it is switched on', async () => {
  MusicEngine.toggle();
  MusicEngine.init();
  await tapAnywhere();
  expect(sources).toEqual([]);
  // On, off and on again before the load is over: both switch-ons wait for the same load, and the
  // second finds a source already there.
  MusicEngine.toggle();
  MusicEngine.toggle();
  MusicEngine.toggle();
  await tapAnywhere();
  expect(sources).toHaveLength(1);
  expect(gain.ramps.at(-1)).toEqual([0.3, 0.8]);
});

test('without any track or audio output the settings still work', async () => {
  present = [];
  MusicEngine.init();
  await tapAnywhere();
  expect(MusicEngine.toggle()).toBe(false);
  // A text without a number counts as 0 here, not as the default 0.3.
  MusicEngine.setVolume('loud');
  expect(localStorage.getItem('zq_music')).toBe('0');
  expect(localStorage.getItem('zq_music_vol')).toBe('0');
  expect(sources).toEqual([]);
});
