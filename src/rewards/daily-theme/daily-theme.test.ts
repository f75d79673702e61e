// @vitest-environment happy-dom
import { afterEach, expect, test, vi } from 'vitest';
import { renderDailyThemeBadge } from './daily-theme';

afterEach(() => vi.useRealTimers());

// In 2026 the 3rd is a Saturday, with the add_sub theme, and the 4th a Sunday, whose mixed theme
// pays for multiply and divide.
test.each([
  [3, 'Play ± MIXED for bonus gold'],
  [4, 'Play × MULTIPLY or ÷ FACTS for bonus gold'],
])('on %i January the badge names modes as their tabs do', (day, text) => {
  vi.useFakeTimers({ now: new Date(2026, 0, day, 12) });
  document.body.innerHTML = '<div id="daily-theme-badge"></div>';
  renderDailyThemeBadge();
  // Tab names contain no-break spaces, which \s matches too, so they compare as plain ones.
  expect(document.querySelector('small')?.textContent?.replace(/\s/g, ' ')).toBe(text);
});
