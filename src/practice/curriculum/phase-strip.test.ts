// @vitest-environment happy-dom
import { beforeEach, expect, test } from 'vitest';
import { resetPlayer, state, tableMastery } from '../../shell/ground/state/player-state';
import { checkPhasePromotion, renderPhaseStrip } from './phase-strip';

/**
 * The nine ordered pairs of 2, 5 and 10, the factors of the first phase. That phase asks for 8, so
 * 7, 8 and 9 facts test both sides of the limit.
 */
const FIRST_FACTS = ['2x2', '2x5', '2x10', '5x2', '5x5', '5x10', '10x2', '10x5', '10x10'];

beforeEach(resetPlayer);

test.each([
  ['4', 7, 0, 0],
  ['4', 8, 0, 1],
  ['4', 9, 0, 1], // never two phases at once
  ['K', 9, 0, 0],
  ['5', 9, 0, 0],
  ['Adult', 9, 0, 0],
  ['3', 9, 4, 4], // the last phase is final
])('grade %s with %i learned facts goes from phase %i to %i', (grade, facts, from, to) => {
  Object.assign(state, { grade, currentPhase: from });
  // Level 4 is the lowest that counts as learned.
  for (const fact of FIRST_FACTS.slice(0, facts)) tableMastery[fact] = 4;
  checkPhasePromotion();
  expect(state.currentPhase).toBe(to);
});

test('only beginners of grades 2 to 4 see the strip', () => {
  document.body.innerHTML = '<div id="phase-strip"></div>';
  const strip = document.getElementById('phase-strip')!;
  const seen = (grade: string, totalCorrect: number) => {
    // Phase 9 lies beyond the last index, 4, and has to be shown as the last phase.
    Object.assign(state, { grade, totalCorrect, currentPhase: 9 });
    renderPhaseStrip();
    return !strip.hidden;
  };
  expect([seen('1', 0), seen('2', 399), seen('4', 400), seen('Adult', 0)]).toEqual([
    false,
    true,
    false,
    false,
  ]);
  // This text is left from the grade 2 call, since a hidden strip is not rendered again.
  expect(strip.textContent).toContain('Master');
});
