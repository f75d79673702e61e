// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest';
import { run } from '../state/run-variables';
import { clearToasts, dropAnswerToast, showDispatch, showGainToast, showToastNow } from './toasts';

// The queue lives in the imported module and outlasts a test, so it is emptied once the fresh box
// stands.
beforeEach(() => {
  vi.useFakeTimers();
  document.body.innerHTML =
    '<div id="dispatch"><span id="dispatch-icon"></span><span id="dispatch-msg"></span></div>';
  clearToasts();
});

/**
 * Gives null while the box is hidden, otherwise icon and message joined without a blank.
 */
const shown = () => {
  const box = document.getElementById('dispatch')!;
  return box.classList.contains('show') ? box.textContent : null;
};

test('messages come one after the other, each for its full time, as plain text', () => {
  // The tags must come back as text; parsed as markup they would vanish from `textContent`.
  showDispatch('<b>ONE</b>');
  showDispatch('TWO', '🎯');
  expect(shown()).toBe('🏰<b>ONE</b>');
  vi.advanceTimersByTime(3999);
  expect(shown()).toBe('🏰<b>ONE</b>');
  vi.advanceTimersByTime(1);
  expect(shown()).toBeNull();
  // A message stands for 4000 ms and the next follows 350 ms later, so one full turn takes 4350
  // ms.
  vi.advanceTimersByTime(350);
  expect(shown()).toBe('🎯TWO');
  vi.advanceTimersByTime(4350);
  expect(shown()).toBeNull();
});

test('a message after a screen change shows at once and stays its full time', () => {
  showDispatch('OLD');
  showDispatch('WAITING');
  vi.advanceTimersByTime(3000);
  clearToasts();
  expect(shown()).toBeNull();
  showDispatch('NEW');
  // OLD had 1000 ms left when it was cleared. If its timer lived on, NEW would be gone before this
  // check.
  vi.advanceTimersByTime(3999);
  expect(shown()).toBe('🏰NEW');
  vi.advanceTimersByTime(60_000);
  expect(shown()).toBeNull();
});

const STEPS: Record<string, (text: string) => void> = {
  news: text => showDispatch(text, '·'),
  gain: text => showGainToast(text, '·'),
  hint: text => showToastNow('answer', text, '·'),
  wait: ms => vi.advanceTimersByTime(Number(ms)),
  next() {
    // The copy has the same content but a new identity, which is all that tells the next problem
    // from the last.
    run.currentProb = { ...run.currentProb };
    dropAnswerToast();
  },
};

// Steps run from left to right, and the last column is what shows at the end. A hint that cuts off
// news at once lets it return, but after 3000 ms the news counts as read and B follows instead.
test.each([
  ['a gain replaces the last one', 'gain:A next gain:B', 'B'],
  ['the gains of one answer stand together', 'gain:A gain:B', 'B\nA'],
  ['news does not wait for a gain', 'gain:A news:B', 'B'],
  ['a gain neither cuts off news nor comes late', 'news:A gain:B wait:4350', null],
  ['a hint shows at once', 'news:A news:B hint:C', 'C'],
  ['a hint leaves with its problem', 'hint:A next', null],
  ['news that a hint cut off comes again', 'news:A news:B hint:C next', 'A'],
  ['news that was read does not', 'news:A news:B wait:3000 hint:C next', 'B'],
  ['news behind a hint is not starved by gains', 'hint:A news:B gain:C next gain:D', 'B'],
])('%s', (_, steps, text) => {
  // Blanks part the steps and colons part name from value, so the texts can contain neither.
  for (const [step = '', value = ''] of steps.split(' ').map(word => word.split(':'))) {
    STEPS[step]?.(value);
  }
  // A null expectation stays null and so means a hidden box.
  expect(shown()).toBe(text && `·${text}`);
});

// An icon that the message already carries is taken out at both ends; a different emoji stays.
test.each([
  ['🔥 STREAK RESTORED! 7 🔥', '🔥', '🔥STREAK RESTORED! 7'],
  ['💡 ANSWER IS: 7', '📜', '📜💡 ANSWER IS: 7'],
])('"%s" shows its icon %s once', (msg, icon, text) => {
  showDispatch(msg, icon);
  expect(shown()).toBe(text);
});
