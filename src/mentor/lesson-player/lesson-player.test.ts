// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest';
import { FakeAudio } from '../sound/fake-audio';

let TutorialEngine: typeof import('./lesson-player').TutorialEngine;
const showScreen = vi.fn();
const screen = () => document.getElementById('screen-tutorial') as HTMLElement;
/**
 * Looks for a button by its whole label. A label that is not on the page presses nothing and
 * raises no error, so only a later expectation can notice.
 */
const press = (text: string) =>
  [...screen().querySelectorAll('button')]
    .find(button => button.textContent?.trim() === text)
    ?.click();
/**
 * Cuts 'audio/tut/male/mixed_1.mp3' down to 'mixed_1', which keeps the tests independent of the
 * mentor's voice.
 */
const narrated = () => FakeAudio.played.map(clip => clip.src.replace(/.*\/|\.mp3/g, ''));

beforeEach(async () => {
  vi.useFakeTimers();
  vi.stubGlobal('Audio', FakeAudio);
  vi.stubGlobal('showScreen', showScreen);
  showScreen.mockClear();
  FakeAudio.played = [];
  // The stubbed showScreen switches nothing, so the section has to be active from the start.
  document.body.innerHTML = '<section id="screen-tutorial" class="screen active"></section>';
  vi.resetModules();
  ({ TutorialEngine } = await import('./lesson-player'));
});

test('a lesson leads step by step to the start, reading only the steps that are looked at', () => {
  const onDone = vi.fn();
  TutorialEngine.show('mixed', onDone);
  expect(showScreen).toHaveBeenCalledWith('tutorial');
  // Leaves step 0 after 500 ms, before its narration is due at 600, so that clip is not played
  // yet.
  vi.advanceTimersByTime(500);
  press('Next →');
  expect(screen().querySelector('.badge')?.textContent).toBe('EXAMPLE 1: MULTIPLY');
  vi.advanceTimersByTime(600);
  expect(narrated()).toEqual(['mixed_1']);
  press('← Back');
  expect(FakeAudio.last.paused).toBe(true);
  // This time step 0 is looked at for the whole wait, which is why mixed_0 comes after mixed_1 in
  // the list.
  vi.advanceTimersByTime(600);
  press('Next →');
  press('Next →');
  expect(onDone).not.toHaveBeenCalled();
  press('START!');
  // The button is still there, as finishing does not redraw the page, but the callback was cleared
  // by the first press.
  press('START!');
  vi.advanceTimersByTime(600);
  expect(onDone).toHaveBeenCalledOnce();
  expect(narrated()).toEqual(['mixed_1', 'mixed_0']);
});

test('the only step of a lesson is the first and the last at once', () => {
  TutorialEngine.show('add_sub');
  const buttons = [...screen().querySelectorAll('.tut-nav button')];
  expect(buttons.map(button => button.textContent?.trim())).toEqual([
    'Skip ⏭',
    'START!',
    '💡 How To',
  ]);
});

test('without a lesson the player goes on at once', () => {
  const onDone = vi.fn();
  TutorialEngine.show('divide_long', onDone);
  // Every plain object inherits this name, so a lookup that did not ask for own keys would take it
  // for a lesson.
  TutorialEngine.show('constructor', onDone);
  expect(onDone).toHaveBeenCalledTimes(2);
  expect(showScreen).not.toHaveBeenCalled();
});

test('leaving by the back button calls nobody, and a failing callback breaks nothing', () => {
  const onDone = vi.fn(() => {
    throw new Error('no game screen');
  });
  const complain = vi.spyOn(console, 'error').mockImplementation(() => {});
  document.body.insertAdjacentHTML('beforeend', '<div id="mentor-popup"></div>');
  TutorialEngine.show('add', onDone);
  TutorialEngine.abort();
  vi.advanceTimersByTime(600);
  expect(onDone).not.toHaveBeenCalled();
  expect(narrated()).toEqual([]);
  expect(document.getElementById('mentor-popup')).toBeNull();
  TutorialEngine.show('add', onDone);
  // Unlike abort, the cross finishes the lesson and so calls back. The error is logged, and the
  // lesson can be opened and finished again.
  press('✕');
  expect(complain).toHaveBeenCalledWith('tutorial onDone:', expect.any(Error));
  TutorialEngine.show('add', onDone);
  press('Skip ⏭');
  expect(onDone).toHaveBeenCalledTimes(2);
});

test('the How-To panel opens over a step and is closed by a tap beside it, or by the next step', () => {
  TutorialEngine.show('add');
  const panel = () => document.getElementById('tut-howto-overlay') as HTMLElement;
  press('💡 How To');
  // The tap bubbles up to the overlay, but its target is the list item, so the panel stays open.
  panel().querySelector('li')?.click();
  expect(panel().hidden).toBe(false);
  panel().click();
  expect(panel().hidden).toBe(true);
  press('💡 How To');
  // The next step builds a new panel, which starts out hidden.
  press('Next →');
  expect(panel().hidden).toBe(true);
});

test('the ring of the percent lesson fills to one half and stops', () => {
  TutorialEngine.show('percent');
  expect(document.getElementById('tutPctNum')?.textContent).toBe('0%');
  vi.advanceTimersByTime(5000);
  expect(document.getElementById('tutPctNum')?.textContent).toBe('50%');
  expect(document.getElementById('tutPctRing')?.style.getPropertyValue('--turn')).toBe('180deg');
});

test('the problem below a picture is worked out only while its step is looked at', () => {
  const animate = vi.fn();
  vi.stubGlobal('EquationEngine', { animate, stop: () => {} });
  TutorialEngine.show('subtract');
  // The picture waits 1200 ms before it works out the problem. Leaving after 1100 drops that wait,
  // and coming back starts it from zero: nothing at 1199, the call at 1200.
  vi.advanceTimersByTime(1100);
  press('Next →');
  press('← Back');
  vi.advanceTimersByTime(1199);
  expect(animate).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1);
  // Leaves out the first argument and compares only the two numbers and the sign.
  expect(animate.mock.calls.map(call => call.slice(1, 4))).toEqual([[53, '-', 26]]);
  press('Next →');
  press('← Back');
  press('✕');
  // Does by hand what the stubbed screen change would not; the wait begun by the last Back must
  // then come to nothing.
  screen().classList.remove('active');
  vi.advanceTimersByTime(1200);
  expect(animate).toHaveBeenCalledOnce();
});
