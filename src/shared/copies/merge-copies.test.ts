import { expect, test } from 'vitest';
import { DEFAULT_STATE } from '../../shell/ground/state/player-state';
import { mergeCopies } from './merge-copies';

test('the grade that a parent has chosen reaches a copy in which more was bought', () => {
  const shared = { ...DEFAULT_STATE, playerCode: 'GRD1001', grade: '4', gradeChoices: 1 };
  const parent = { ...shared, grade: '6', gradeChoices: 2, deeds: { both: 5, 'phone+': 1 } };
  const child = { ...shared, hintScrolls: 1, deeds: { both: 5, tablet: 251 } };
  for (const [copy, other] of [
    [{ ...parent }, child],
    [{ ...child }, parent],
  ] as const) {
    mergeCopies(copy, {}, { ...other }, {});
    expect(copy).toMatchObject({ grade: '6', gradeChoices: 2, hintScrolls: 1 });
  }
});
