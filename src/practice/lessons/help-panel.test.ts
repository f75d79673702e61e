// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { seededRandom } from '../../shared/random';
import { run } from '../../shell/ground/state/run-variables';
import { closeEntry } from '../play/answer-blank';
import { GENERATORS } from '../problems/make-problem';
import type { Difficulty, ProblemRecord } from '../problems/problem-record';
import { HELP_CONTENT } from './help-content';
import { closeHelpPanel, showHelpPanel } from './help-panel';
import page from './help-panel.html?raw';

beforeEach(() => {
  // The lessons run on timers, so the tests move the clock by hand. Storage is emptied because the
  // count of lessons seen is kept there and decides how the next one goes.
  vi.useFakeTimers();
  localStorage.clear();
  document.body.innerHTML = page;
});
afterEach(() => {
  // Closing comes before the real timers return, so that it still meets the clock that the panel
  // was opened under.
  closeHelpPanel();
  vi.useRealTimers();
});

/**
 * Makes a problem the current one of the run. The given fields are spread last and so replace the
 * blanks.
 */
const pose = (problem: Partial<ProblemRecord>) => {
  run.currentProb = { topic: 'add', a: null, b: null, ans: 0, key: '', display: '', ...problem };
};
/**
 * Non-breaking spaces become plain ones, so expectations can be typed normally; a missing element
 * reads as empty text.
 */
const text = (id: string) =>
  document.getElementById(id)?.textContent?.replaceAll('\u00a0', ' ') ?? '';

test('the first lesson of a topic shows everything, the next one leaves the last step to the player', () => {
  // The answer of this topic is the remainder: 4 × 5 = 20 fits into 23 and leaves 3.
  pose({ topic: 'divide_remainder', a: 23, b: 5, ans: 3 });
  showHelpPanel();
  vi.advanceTimersByTime(30_000);
  expect(text('help-panel-mentor')).toContain('shows you');
  expect(document.querySelector('.eqe-head')?.textContent).toBe('23 ÷ 5 = 4 R 3');
  expect(text('help-panel-steps')).toContain('Left over: 23 − 20 = 3');

  closeHelpPanel();
  showHelpPanel();
  vi.advanceTimersByTime(30_000);
  expect(text('help-panel-mentor')).toContain('Your turn');
  const chips = [...document.querySelectorAll('.eqe-chip')].map(chip => chip.textContent);
  // Sorted first, so the order of the chips on the page does not matter.
  expect(chips.sort()).toEqual(['2', '3', '4']);
  expect(localStorage.getItem('zq_lesson_seen')).toBe('{"divide_remainder":2}');
});

test('a lesson is read once the mentor has finished speaking', () => {
  // The stub reads this at each call, which lets the test end the greeting halfway.
  let isGreeting = true;
  const speak = vi.fn();
  vi.stubGlobal('Voice', { play() {}, _stopAll() {}, isSpeaking: () => isGreeting });
  vi.stubGlobal('speechSynthesis', { speak, cancel() {}, getVoices: () => [] });
  vi.stubGlobal('SpeechSynthesisUtterance', class {});
  pose({ topic: 'percent', a: 50, b: 40, ans: 20 });
  showHelpPanel();
  vi.advanceTimersByTime(3000);
  // Three seconds have passed, but the mentor is still speaking, so the lesson has to wait.
  expect(speak).not.toHaveBeenCalled();
  isGreeting = false;
  vi.advanceTimersByTime(400);
  expect(speak).toHaveBeenCalledOnce();
  vi.unstubAllGlobals();
});

test('tips that are asked for right after an answer come with the next problem', () => {
  document.body.innerHTML += '<section id="screen-game" class="screen active"></section>';
  const isOpen = () => document.querySelector('#help-panel.open') !== null;
  pose({ topic: 'percent', a: 50, b: 40, ans: 20 });
  // Closes the entry as after an answer, which makes the panel wait instead of explaining a
  // problem that is already over.
  closeEntry();
  showHelpPanel();
  showHelpPanel();
  vi.advanceTimersByTime(700);
  // The same problem is still the current one, so even two requests and 700 ms open nothing.
  expect(isOpen()).toBe(false);
  pose({ topic: 'percent', a: 10, b: 60, ans: 6 });
  vi.advanceTimersByTime(100);
  expect(isOpen()).toBe(true);
  expect(text('help-panel-steps')).toContain('10% of 60 = 6');

  closeHelpPanel();
  closeEntry();
  showHelpPanel();
  // Leaving the game screen must drop the waiting request, so the next problem does not bring up
  // the panel even after five seconds.
  document.getElementById('screen-game')?.classList.remove('active');
  vi.advanceTimersByTime(100);
  pose({ topic: 'percent', a: 50, b: 40, ans: 20 });
  vi.advanceTimersByTime(5000);
  expect(isOpen()).toBe(false);
});

test('a panel that was taken out of the page opens again', () => {
  pose({ topic: 'percent', a: 33, b: 40, ans: 13 });
  showHelpPanel();
  closeHelpPanel();
  // The panel has been shown once by now, so an element remembered from that time would no longer
  // be in the page.
  document.getElementById('help-panel')?.remove();
  showHelpPanel();
  expect(document.querySelector('#help-panel.open')).not.toBeNull();
  expect(text('help-panel-steps')).toContain('33% of 40 = 13.2 ≈ 13, the nearest whole number');
});

test.each([
  ['3/8+2/8', 96, 60, ['3 + 2 = 5', '5/8', '96 ÷ 8 = 12, then × 5', '(3/8 + 2/8) of 96 = 60']],
  ['1/4', 24, 6, ['into 4 equal parts', '24 ÷ 4 = 6', 'top number, 1', '1/4 of 24 = 6']],
  ['x/4', 24, 6, ['Work out the fraction first', 'x/4 of 24 = 6']],
])('the fraction %s of %i is explained line by line', (a, b, ans, parts) => {
  const lines = HELP_CONTENT['fraction']!.steps({ topic: 'fraction', a, b, ans } as ProblemRecord);
  // One expected part per line, so an extra or missing line fails as well.
  expect(lines).toHaveLength(parts.length);
  for (const [i, part] of parts.entries()) expect(lines[i]).toContain(part);
});

/** Works out the sums that stand in a line, such as "15 ÷ 5 = 3". */
function wrongSums(line: string): string[] {
  // A sum is skipped if it follows a digit, an operator or an opening bracket, as it may be a
  // piece of a longer one. In "2 + 3 × 4 = 2 + 12 = 14" the part "3 × 4 = 2" is passed over, and
  // "2 + 12 = 14" is checked. The result must end in a digit, which leaves out the full stop of
  // the sentence.
  const sums = line.matchAll(
    /(?<![\d.]|[×÷+−(] ?)(\d[\d.]*)°? ([×÷+−]) (\d[\d.]*)°? = (\d[\d.]*\d|\d)/g,
  );
  const solve = {
    '×': (a: number, b: number) => a * b,
    '÷': (a: number, b: number) => a / b,
    '+': (a: number, b: number) => a + b,
    '−': (a: number, b: number) => a - b,
  };
  return [...sums]
    .filter(([, a, sign, b, result]) => {
      const exact = solve[sign as keyof typeof solve](Number(a), Number(b));
      // The lessons round to six decimal places, so a shown result may differ from the exact one
      // by up to half a millionth.
      return Math.abs(exact - Number(result)) > 1e-6;
    })
    .map(([sum]) => sum);
}

test('every sum in the lessons is right, for every problem', () => {
  // A fixed seed draws the same problems in each run, so a failure can be repeated.
  const random = seededRandom(2);
  const wrong = Object.entries(HELP_CONTENT).flatMap(([topic, help]) =>
    Array.from({ length: 300 }, (_, i) => {
      const problem = GENERATORS[topic]!({
        difficulty: (i % 3) as Difficulty,
        grade: 9,
        // The cycles of 12 and 7 share no factor, so 300 rounds go through all 84 pairs.
        drawFact: () => ({ a: 1 + (i % 12), b: 1 + (i % 7) }),
        addRange: () => ({ low: 2, high: 60 }),
        random,
      });
      const lines = help.steps({ topic, ...problem });
      // Also catches a missing number that slipped into the text as a word.
      return lines.filter(line => wrongSums(line).length > 0 || /NaN|undefined|null/.test(line));
    }).flat(),
  );
  // Comparing with an empty list makes a failure print the wrong lines themselves.
  expect(wrong).toEqual([]);
});
