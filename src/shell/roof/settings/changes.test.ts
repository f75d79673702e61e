// @vitest-environment happy-dom
import { expect, test } from 'vitest';
import { resetPlayer, state } from '../../ground/state/player-state';
import { applyGradeCurriculum } from '../onboarding/grade-screen';
import { saveSettingsGrade } from './changes';

// Each row gives the first grade, changes to the player, the corrected grade, and the world and
// mode expected after it. The second and fifth rows differ only in `totalCorrect`: with 2000 right
// answers cosmos stays open to grade 1, without them the player is moved to village.
test.each([
  ['12', {}, '1', 'village', 'add'],
  ['12', { worldProgress: { cosmos: 3 } }, '1', 'village', 'add'],
  ['Adult', {}, '1', 'village', 'add'],
  ['1', {}, '9', 'citadel', 'squareroot'],
  // Who has earned a world, or is at home in one, stays there.
  ['12', { worldProgress: { cosmos: 3 }, totalCorrect: 2000 }, '1', 'cosmos', 'logarithm'],
  ['4', { worldProgress: { village: 3 } }, '9', 'village', 'add_sub'],
])('grade %s with %o, corrected to %s, practises in %s', (picked, player, grade, world, mode) => {
  resetPlayer();
  applyGradeCurriculum(picked);
  // The row's values go on top of what the first grade has set up, so they have to come after it.
  Object.assign(state, player);
  saveSettingsGrade(grade);
  expect([state.currentWorld, state.currentMode]).toEqual([world, mode]);
});

test('a new grade opens its worlds on the map that lies below the settings', () => {
  document.body.innerHTML = '<div id="worlds-grid"></div>';
  // The map is counted after every change. Going from `Adult` back to `1` shows that worlds also
  // close again, from 12 to 2.
  const open = ['K', '6', 'Adult', '1'].map(grade => {
    saveSettingsGrade(grade);
    return document.querySelectorAll('.world-card:not(.locked)').length;
  });
  expect(open).toEqual([2, 5, 12, 2]);
});
