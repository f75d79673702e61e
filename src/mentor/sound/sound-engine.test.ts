/*
 * Drives the sound engine with a hand-set clock and a fake audio context that logs oscillator
 * tones instead of playing them. Tones land in `notes`, and one that a later cue silences gets a
 * `cutAt`, so `heard` shows what remains. Recorded clips go to `FakeAudio`, and settings to the
 * plain object `stored`. The engine keeps its state in module variables, so each test imports it
 * anew after the globals are stubbed.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { FakeAudio } from './fake-audio';

let SoundEngine: typeof import('./sound-engine').SoundEngine;
let stored: Record<string, string>;

/** Notes by their start, with the moment at which a later cue cut them off. */
let notes: { hertz: number; start: number; cutAt?: number }[];
/**
 * Read through a getter, so a test can move time on under a context that the engine has already
 * opened.
 */
const clock = { currentTime: 0 };

class FakeContext {
  state = 'running';
  destination = {};
  get currentTime(): number {
    return clock.currentTime;
  }
  createGain = () => ({
    gain: {
      setValueAtTime: () => {},
      exponentialRampToValueAtTime: () => {},
      cancelScheduledValues: () => {},
    },
    connect: () => {},
  });
  createOscillator() {
    const note = { hertz: 0, start: -1 } as (typeof notes)[number];
    notes.push(note);
    // A tone plans its own end with a first `stop` as it starts. A second one can come only from a
    // cue that takes over.
    let stops = 0;
    return {
      frequency: {
        set value(hertz: number) {
          note.hertz = hertz;
        },
      },
      connect: () => {},
      start: (time: number) => {
        note.start = time;
      },
      stop: (time: number) => {
        if (++stops === 2) note.cutAt = time;
      },
    };
  }
}

/**
 * Tones that have simply run out by the clock still count; only cut ones drop out.
 */
const heard = () => notes.filter(note => note.cutAt === undefined).map(note => note.hertz);

beforeEach(async () => {
  stored = {};
  notes = [];
  clock.currentTime = 0;
  vi.stubGlobal('AudioContext', FakeContext);
  vi.stubGlobal('Audio', FakeAudio);
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored[key] ?? null,
    setItem: (key: string, value: string) => {
      stored[key] = value;
    },
  });
  vi.resetModules();
  ({ SoundEngine } = await import('./sound-engine'));
  // The class is imported once for the whole file, so its list outlives the module reset.
  FakeAudio.played = [];
});

// Priorities 1, 2 and 3 follow each other at time 0, each cutting the one before. Run 9 starts
// from 440, giving 440 × 1.25 = 550, × 1.5 = 660 and × 2 = 880. The fanfare has 7 + 1 tones and
// holds until 0.8: at 0.7 the streak is refused, at exactly 0.8 it sounds.
test('a streak is heard instead of the right answer, but not over a fanfare', () => {
  SoundEngine.correct();
  SoundEngine.streakMilestone(9);
  expect(heard()).toEqual([440, 550, 660, 880]);
  SoundEngine.fanfare();
  expect(heard()).toHaveLength(8);
  clock.currentTime = 0.7;
  SoundEngine.streakMilestone(10);
  expect(heard()).toHaveLength(8);
  clock.currentTime = 0.8;
  SoundEngine.streakMilestone(10);
  expect(heard()[0]).toBe(523.3);
});

test('keys sound their digits, and a cue cuts them', () => {
  SoundEngine.digit('7');
  // No digit can be read from this, so the pitch of 0 is used. Keys skip the priority check and do
  // not cut each other, but their tones are listed for the next cue to cut.
  SoundEngine.digit('?');
  expect(heard()).toEqual([523.3, 261.6]);
  SoundEngine.wrong();
  expect(heard()).toEqual([392, 349.2, 293.7]);
});

test('a muted game plays nothing, but a silent fanfare still holds back a streak', () => {
  expect(SoundEngine.toggleMute()).toBe(true);
  SoundEngine.fanfare();
  SoundEngine.sfx('coin');
  expect(SoundEngine.toggleMute()).toBe(false);
  // The clock is still at 0, within the 0.8 seconds claimed by the muted fanfare, so priority 2
  // loses to 3 although the sound is back on.
  SoundEngine.streakMilestone(5);
  expect(notes).toEqual([]);
  expect(FakeAudio.played).toEqual([]);
});

test('a clip never doubles over itself', () => {
  // An explicit 0 is kept; the default 0.55 steps in only when no volume is given.
  SoundEngine.sfx('coin', 0);
  SoundEngine.sfx('coin');
  expect(FakeAudio.played).toHaveLength(1);
  expect(FakeAudio.last.volume).toBe(0);
  FakeAudio.last.finish();
  SoundEngine.sfx('coin');
  expect(FakeAudio.last.volume).toBe(0.55);
  expect(FakeAudio.played).toHaveLength(2);
});

test.each([
  [2, 1],
  ['0.25', 0.25],
  ['loud', 0],
])('the volume %s is kept as %s', (given, kept) => {
  SoundEngine.setVolume(given);
  expect(SoundEngine.getVolume()).toBe(kept);
  expect(stored['zq_sound_vol']).toBe(String(kept));
});
