import { expect, test } from 'vitest';
import { dayOfYear, daysLater, dayText } from './day-text';
import { compareVersions } from './version';

test('days keep their stored form and follow the calendar', () => {
  expect(dayText(new Date(2026, 0, 5))).toBe('Mon Jan 05 2026');
  expect(dayText(daysLater(new Date(2026, 0, 1, 0, 30), -1))).toBe('Wed Dec 31 2025');
  expect(dayOfYear(new Date(2026, 0, 1, 0, 30))).toBe(1);
  expect(dayOfYear(new Date(2026, 6, 1, 0, 30))).toBe(182);
  expect(dayOfYear(new Date(2028, 11, 31, 23, 59))).toBe(366);
});

test.each([
  ['6.10.0', '6.9.3', 1],
  ['6.4', '6.4.0', 0],
  ['6.4.0', '6.5.8', -1],
  ['7', '7.0.1', -1],
])('version %s against %s', (a, b, sign) => {
  expect(Math.sign(compareVersions(a, b))).toBe(sign);
});
