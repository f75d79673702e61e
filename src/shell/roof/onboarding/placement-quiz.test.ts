// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest';
import { handleQuizKey, startPlacementQuiz } from './placement-quiz';
import { QUIZ_QUESTIONS } from './quiz-questions';

// Fake timers let a test step over the quiz's pauses at once. The page holds only what these tests
// touch: an overlay to draw into, two screens to switch between, and grade buttons for 11 and K.
beforeEach(() => {
  vi.useFakeTimers();
  document.body.innerHTML = `
    <div class="screen" id="screen-quiz"><div id="quiz-overlay"></div></div>
    <div class="screen" id="screen-grade"><div id="grade-grid">
      <button class="grade-btn" data-grade="11"></button><button class="grade-btn" data-grade="K"></button>
    </div><button id="grade-confirm-btn" disabled></button></div>`;
});

const text = (selector: string) => document.querySelector(selector)?.textContent?.trim();

/**
 * An empty string sends `enter` alone, which counts as a miss.
 */
function answer(typed: string): void {
  for (const key of [...typed, 'enter']) handleQuizKey(key);
}

/** Answers the first questions right and leaves the others empty. */
function play(rightAnswers: number): void {
  startPlacementQuiz();
  QUIZ_QUESTIONS.forEach((question, index) => {
    answer(index < rightAnswers ? String(question.answer) : '');
    // One second covers both the 900 ms pause between questions and the 1000 ms wait before the
    // result, so the result is on view when the loop ends.
    vi.advanceTimersByTime(1000);
  });
}

// The rows cover each emblem: 9 of 11 is 82%, 7 is 64% and 4 is 36%.
test.each([
  [11, '11', '🌟'],
  [9, '9', '🌟'],
  [7, '7', '⚔️'],
  [4, '4', '🌱'],
  [0, 'K', '🌱'],
])('%i right answers suggest grade %s', (rightAnswers, grade, icon) => {
  play(rightAnswers);
  expect(text('.quiz-grade')).toBe(grade);
  expect(text('.emblem')).toBe(icon);
});

test('the suggested grade is picked on the grade screen, ready to be confirmed', () => {
  play(11);
  document.getElementById('quiz-accept-btn')?.click();
  expect(document.querySelector('.grade-btn.active')?.getAttribute('data-grade')).toBe('11');
  expect(document.querySelector('.screen.active')?.id).toBe('screen-grade');
  expect(document.querySelector('#grade-confirm-btn')).toHaveProperty('disabled', false);
});

test('typing: five digits at most, a miss shows the answer, and what is typed in the pause belongs to the next question', () => {
  startPlacementQuiz();
  for (const key of '123456') handleQuizKey(key);
  expect(text('#quiz-ans-display')).toBe('12345');
  // Five digits and six deletes: the last delete meets an empty input and changes nothing.
  for (let i = 0; i < 6; i++) handleQuizKey('del');
  expect(text('#quiz-ans-display')).toBe('?');

  answer('');
  // This second `enter` must be ignored. If it counted, the feedback would already show 15, the
  // answer to the next question.
  handleQuizKey('enter');
  expect(text('#quiz-feedback')).toBe('✗ Answer: 7');
  handleQuizKey('1');
  vi.advanceTimersByTime(900);
  expect(text('.quiz-question')).toBe('8 + 7 = 1');
});
