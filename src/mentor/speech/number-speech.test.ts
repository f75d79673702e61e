/*
 * Checks how numbers and signs become clip names, and how queued jobs are spoken, chained,
 * interrupted and stopped. The module is imported once, so its queue and player carry over between
 * tests, and `stop` clears what the last one left. Clips do not end by themselves: a test finishes
 * them and then moves the fake timers past the gap.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { FakeAudio } from '../sound/fake-audio';
import { _tokenClips, MegaVoice } from './number-speech';

/**
 * Reduces the addresses to bare names: `audio/megavoice/37.mp3` becomes `37`.
 */
const said = () => FakeAudio.clips.map(clip => clip.replace(/.*\/|\.mp3/g, '')).join(' ');

/** Lets every clip play to its end, until nothing more is said. */
function hearAll(): void {
  for (let clip = FakeAudio.last; clip && !clip.ended; clip = FakeAudio.last) {
    clip.finish();
    // The default gap between clips; with less, the next one would not have started and the loop
    // would end early.
    vi.advanceTimersByTime(90);
  }
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('Audio', FakeAudio);
  MegaVoice.stop();
  FakeAudio.played = [];
  FakeAudio.clips = [];
});

// 245 splits into 245 - 45 and 45, a round 600 stays whole, and 1005 is read digit by digit. The
// typographic minus is turned into a hyphen before the text is read as a number.
test.each([
  [245, '200 45'],
  [600, '600'],
  [105, '100 5'],
  [1005, '1 0 0 5'],
  [-7, 'minus 7'],
  [3.6, '4'],
  [Number.NaN, ''],
  [' 12 ', '12'],
  ['−12', 'minus 12'],
  ['−', 'minus'],
  ['x', 'times'],
  ['÷', 'divided_by'],
  ['cap_add_big', 'cap_add_big'],
])('%s is said as "%s"', (token, clips) => {
  expect(_tokenClips(token).join(' ')).toBe(clips);
});

test('jobs are said one after another, each reporting its end', () => {
  const order: string[] = [];
  MegaVoice.speak([37, 'plus', 51], { onDone: () => order.push(`first after ${said()}`) });
  MegaVoice.speak(88, { onDone: () => order.push('second') });
  hearAll();
  expect(said()).toBe('37 plus 51 88');
  expect(order).toEqual(['first after 37 plus 51', 'second']);
  expect(MegaVoice.isSpeaking()).toBe(false);
});

test('a missing clip is skipped once, although it is reported twice', async () => {
  MegaVoice.speak(['nonsense', 7, 8]);
  // The failed load and the refused start both report an end. If both counted, two timers would
  // run and 8 would be said as well.
  await FakeAudio.last.fail();
  vi.advanceTimersByTime(90);
  expect(said()).toBe('nonsense 7');
});

test('after a stop nothing of the old chain is heard or called, not even from its pause', () => {
  const onDone = vi.fn();
  MegaVoice.speak([1, 2], { onDone });
  // Leaves the chain in its pause, with a timer pending that `stop` does not clear; the raised
  // generation makes it do nothing.
  FakeAudio.last.finish();
  MegaVoice.stop();
  vi.runAllTimers();
  expect(said()).toBe('1');
  expect(onDone).not.toHaveBeenCalled();
});

test('a caller that interrupts from its own callback is heard to the end', () => {
  // The interruption starts a new chain inside the callback of the old one. The old one must then
  // not drain the queue, or it would mark the voice as idle while 2 is being said.
  MegaVoice.speak(1, { onDone: () => MegaVoice.speak([2, 3], { interrupt: true }) });
  hearAll();
  expect(said()).toBe('1 2 3');
});

test('with narration switched off the callback runs at once and no mentor is cut short', () => {
  const _stopAll = vi.fn();
  vi.stubGlobal('Voice', { _stopAll });
  vi.stubGlobal('localStorage', { getItem: () => '0' });
  const onDone = vi.fn();
  MegaVoice.speak(5, { onDone });
  expect(onDone).toHaveBeenCalledOnce();
  expect(_stopAll).not.toHaveBeenCalled();
  expect(said()).toBe('');
  // A stub left in place would keep narration switched off in the tests that follow.
  vi.unstubAllGlobals();
});

test('with the sound off, the running clip and those after it are not heard', () => {
  MegaVoice.speak([5, 'times', 4]);
  vi.stubGlobal('SoundEngine', { isMuted: () => true, getVolume: () => 1 });
  // Mutes the clip that is running; the later ones take over the mute state as they start.
  MegaVoice.followMute();
  hearAll();
  expect(FakeAudio.played.map(clip => clip.muted)).toEqual([true, true, true]);
  vi.unstubAllGlobals();
});
