// @vitest-environment happy-dom
import { expect, test } from 'vitest';
import { saveSettingsGrade } from './changes';

test('a new grade opens its worlds on the map that lies below the settings', () => {
  document.body.innerHTML = '<div id="worlds-grid"></div>';
  const open = ['K', '6', 'Adult', '1'].map(grade => {
    saveSettingsGrade(grade);
    return document.querySelectorAll('.world-card:not(.locked)').length;
  });
  expect(open).toEqual([2, 5, 12, 2]);
});
