/*
 * Checks that progress made in one copy survives when the other copy, with the heavier deeds, is
 * the one that stays. Each case builds two copies from a shared past, merges them in both
 * directions and expects the same result, including the hint scroll that only one of them had.
 */
import { expect, test } from 'vitest';
import { DEFAULT_STATE } from '../../shell/ground/state/player-state';
import { mergeCopies } from './merge-copies';

const house = (more: object) => ({ id: 'library', gx: 8, gy: 6, totalWork: 100, ...more });
/**
 * By builtOf this is 1 - 1 + 5/100 = 0.05 levels, against 1 for BUILT and 1.05 for RAISED.
 */
const SITE = house({ level: 1, status: 'building', progress: 5 });
const BUILT = house({ level: 1, status: 'complete', progress: 100 });
const RAISED = house({ level: 1, status: 'upgrading', _upgradingToLevel: 2, progress: 5 });

// In the last case 2.01 levels beat 1.05, but the copy that stays has paid only for level 2, so
// the house ends there, complete, and the work on level 3 is dropped.
test.each([
  // news, what both copies held, what the one has, what both have in the end
  ['grade', { grade: '4', gradeChoices: 1 }, { grade: '6', gradeChoices: 2 }],
  ['class', { classCode: 'OLD3' }, { classCode: 'NEW4', classChoices: 1 }],
  ['finished house', { empireBuildings: [SITE] }, { empireBuildings: [BUILT] }],
  [
    'finished house, wherever it was moved',
    { empireBuildings: [{ ...SITE, gx: 9 }] },
    { empireBuildings: [BUILT] },
    { empireBuildings: [{ ...BUILT, gx: 9 }] },
  ],
  [
    'finished house, but no work on the next one at its old place,',
    { empireBuildings: [{ ...BUILT, gx: 9 }, SITE] },
    { empireBuildings: [BUILT] },
    { empireBuildings: [{ ...BUILT, gx: 9 }, SITE] },
  ],
  [
    'work on a house',
    { empireBuildings: [SITE] },
    { empireBuildings: [house({ level: 1, status: 'building', progress: 60 })] },
  ],
  [
    'higher house, but no level that was paid for there alone',
    { empireBuildings: [RAISED] },
    {
      empireBuildings: [
        house({ level: 2, status: 'upgrading', _upgradingToLevel: 3, progress: 1 }),
      ],
    },
    { empireBuildings: [house({ level: 2, status: 'complete', progress: 1 })] },
  ],
] as [string, object, object, object?][])(
  'the new %s reaches a copy in which more was bought',
  (_, before, news, joined = news) => {
    const shared = { ...DEFAULT_STATE, playerCode: 'GRD1001', ...before };
    // A mark that ends in "+" is no loss, so this copy has nothing heavy that the other lacks,
    // while the tablet's 251 is what countDeed adds for 250 coins.
    const one = { ...shared, ...news, deeds: { both: 5, 'phone+': 1 } };
    const other = { ...shared, hintScrolls: 1, deeds: { both: 5, tablet: 251 } };
    for (const [copy, server] of [
      [one, other],
      [other, one],
    ] as const) {
      // Both copies are used again in the other direction, so each merge works on clones.
      const merged = structuredClone(copy);
      mergeCopies(merged, {}, structuredClone(server), {});
      expect(merged).toMatchObject({ ...joined, hintScrolls: 1 });
    }
  },
);
