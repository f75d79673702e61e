/*
 * Checks which voice reads a lesson step, and when none may. The browser's audio, storage and
 * speech and the game's own globals are stubs, several of which look into one shared settings
 * object, so a test changes the settings before it narrates. Clips are recorded by FakeAudio and
 * device speech in a list, while failures and refusals are set off by hand.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { FakeAudio } from '../sound/fake-audio';

const spoken: string[] = [];
/**
 * The storage stub returns lessonVoice for whatever key is asked; null stands for nothing stored,
 * which leaves narration on.
 */
const settings = { muted: false, lessonVoice: null as string | null, mentor: 'archimedes' };
const stopNumbers = vi.fn();
let narration: typeof import('./lesson-narration');

beforeEach(async () => {
  vi.useFakeTimers();
  vi.stubGlobal('Audio', FakeAudio);
  vi.stubGlobal('localStorage', { getItem: () => settings.lessonVoice });
  vi.stubGlobal('SoundEngine', { isMuted: () => settings.muted, getVolume: () => 1 });
  vi.stubGlobal('Mentor', { getSelected: () => ({ id: settings.mentor }) });
  vi.stubGlobal('MegaVoice', { stop: stopNumbers });
  vi.stubGlobal(
    'SpeechSynthesisUtterance',
    class {
      constructor(public text: string) {}
    },
  );
  vi.stubGlobal('speechSynthesis', {
    speaking: false,
    pending: false,
    getVoices: () => [{ lang: 'en-US', name: 'Samantha' }],
    speak: ({ text }: { text: string }) => spoken.push(text),
    cancel: () => {},
    resume: () => {},
  });
  // The module remembers its current clip, so it is loaded anew once the stubs are in place.
  vi.resetModules();
  narration = await import('./lesson-narration');
  Object.assign(settings, { muted: false, lessonVoice: null, mentor: 'archimedes' });
  FakeAudio.played = [];
  // Emptied in place, because the speech stub goes on pushing into this same array.
  spoken.length = 0;
  stopNumbers.mockClear();
});

test('without its own clip a step is read in the plain voice, without that by the device, once', async () => {
  settings.mentor = 'sofia';
  narration._narrateClip('add', 0, 'One and one is two.');
  expect(FakeAudio.last.src).toBe('audio/tut/female/add_0.mp3');
  await FakeAudio.last.fail();
  expect(FakeAudio.last.src).toBe('audio/tut/add_0.mp3');
  expect(spoken).toEqual([]);
  await FakeAudio.last.fail();
  // Runs out any waiting timer, so that a second reading would show up below.
  vi.runAllTimers();
  expect(spoken).toEqual(['One and one is two.']);
});

test('a clip that may not start lets the device speak', async () => {
  narration._narrateClip('add', 0, 'One and one is two.');
  expect(FakeAudio.last.src).toBe('audio/tut/male/add_0.mp3');
  // A refusal is no missing file, so the plain clip is not tried first.
  await FakeAudio.last.forbid();
  expect(spoken).toEqual(['One and one is two.']);
});

test('a step that has been left is never heard again', async () => {
  narration._narrateClip('add', 0, 'Old.');
  const old = FakeAudio.last;
  narration._narrateClip('add', 1, 'New.');
  expect(old.paused).toBe(true);
  // The old clip's handler sees that another clip has taken its place and tries neither the plain
  // file nor the device.
  await old.fail();
  vi.runAllTimers();
  expect(spoken).toEqual([]);
  expect(FakeAudio.last.src).toBe('audio/tut/male/add_1.mp3');
});

test.each([
  ['the game is muted', { muted: true }],
  ['narration is off', { lessonVoice: '0' }],
])('when %s, nothing is read, but other voices still stop', (_, change) => {
  Object.assign(settings, change);
  // Speech is stopped before the settings are looked at, which is why the number voice falls
  // silent even here.
  narration._narrateClip('add', 0, 'One and one is two.');
  expect(FakeAudio.played).toEqual([]);
  expect(stopNumbers).toHaveBeenCalled();
});
