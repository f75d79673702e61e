// @vitest-environment happy-dom
import { expect, test } from 'vitest';
import { _shouldPraise, getCompliment, showEncouragement } from './compliments';
import { COMPLIMENTS } from './praise-lines';

test('round streaks always earn praise, others now and then', () => {
  for (const streak of [5, 10, 20, 30]) {
    expect(Array.from({ length: 50 }, () => _shouldPraise(streak))).not.toContain(false);
  }
  const praised = Array.from({ length: 5000 }, () => _shouldPraise(15)).filter(Boolean).length;
  // One digit of closeness allows 0.05 either way, while 5000 draws stray by about 0.005, so
  // chance hardly ever fails this.
  expect(praised / 5000).toBeCloseTo(0.16, 1);
});

// Mastery wins over the streak, and a streak between two rows takes the lower one: 4 draws from
// s3.
test.each([
  [0, true, 'master'],
  [2, false, 'base'],
  [4, false, 's3'],
  [6, false, 's5'],
  [9, false, 's7'],
  [25, false, 's10'],
] as const)('a streak of %i (mastery: %s) draws fresh lines from %s', (streak, mastery, pool) => {
  const lines = Array.from({ length: 40 }, () => getCompliment(streak, mastery));
  lines.forEach((line, i) => {
    expect(COMPLIMENTS[pool]).toContain(line);
    // Each line must differ from the four before it, or from as many as there are at the start.
    expect(lines.slice(Math.max(0, i - 4), i)).not.toContain(line);
  });
});

test('no encouragement comes twice running', () => {
  document.body.innerHTML = '<div id="compliment"></div>';
  const line = () => {
    showEncouragement();
    return document.getElementById('compliment')!.textContent;
  };
  let last = line();
  // A single pair could differ by luck; a hundred in a row hardly can.
  for (let i = 0; i < 100; i++) {
    const next = line();
    expect(next).not.toBe(last);
    last = next;
  }
});
