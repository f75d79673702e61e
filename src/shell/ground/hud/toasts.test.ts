// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest';
import { clearToasts, showDispatch } from './toasts';

beforeEach(() => {
  vi.useFakeTimers();
  document.body.innerHTML =
    '<div id="dispatch"><span id="dispatch-icon"></span><span id="dispatch-msg"></span></div>';
  clearToasts();
});

const shown = () => {
  const box = document.getElementById('dispatch')!;
  return box.classList.contains('show') ? box.textContent : null;
};

test('messages come one after the other, each for its full time, as plain text', () => {
  showDispatch('<b>ONE</b>');
  showDispatch('TWO', '🎯');
  expect(shown()).toBe('🏰<b>ONE</b>');
  vi.advanceTimersByTime(3999);
  expect(shown()).toBe('🏰<b>ONE</b>');
  vi.advanceTimersByTime(1);
  expect(shown()).toBeNull();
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
  vi.advanceTimersByTime(3999);
  expect(shown()).toBe('🏰NEW');
  vi.advanceTimersByTime(60_000);
  expect(shown()).toBeNull();
});
