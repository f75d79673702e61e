import { expect, test } from 'vitest';
import { DEFAULT_STATE, type PlayerState } from './player-state';
import { takeStoredRecord } from './stored-record';

const loaded = (stored: object): PlayerState => {
  const state = structuredClone(DEFAULT_STATE);
  takeStoredRecord(state, JSON.parse(JSON.stringify(stored)));
  return state;
};

test.each<[string, object, object]>([
  ['a balance kept in gold', { money: 200, gold: 500 }, { money: 500 }],
  ['gold that is behind', { money: 600, gold: 500 }, { money: 600 }],
  ['a goal of nothing', { dailyGoal: 0 }, { dailyGoal: 20 }],
  ['an empty list', { recentAnswers: [] }, { recentAnswers: [] }],
  ['no grade', { grade: '' }, { grade: '4', gradeWorldUnlock: 0 }],
  ['a grade from before it opened worlds', { grade: '7' }, { gradeWorldUnlock: 500 }],
  ['worlds opened by the grade', { grade: '7', gradeWorldUnlock: 0 }, { gradeWorldUnlock: 0 }],
  ['a named player who never chose a grade', { name: 'Mira' }, { gradeSelected: true }],
  ['a field of a later version', { petName: 'Rex' }, { petName: 'Rex' }],
  [
    'progress in two worlds',
    { worldProgress: { plains: 3, division: 8 } },
    { worldProgress: { ...DEFAULT_STATE.worldProgress, plains: 3, division: 8 } },
  ],
  [
    'values that the game could not read',
    { name: 12, money: 'many', upgrades: null, tutorialsSeen: 'add', topicStats: [] },
    { name: '12', money: 0, upgrades: {}, tutorialsSeen: [], topicStats: {} },
  ],
  ['a phase before the first', { currentPhase: -7 }, { currentPhase: 0 }],
  ['half a phase', { currentPhase: 0.5 }, { currentPhase: 0 }],
  [
    'numbers that are none',
    {
      upgrades: { guild: 'max', mint: '2' },
      dailyStreak: null,
      builderSlots: null,
      lastRewardAdAt: 'x',
    },
    {
      upgrades: expect.not.objectContaining({ guild: 'max' }),
      dailyStreak: 0,
      builderSlots: 3,
      lastRewardAdAt: 0,
    },
  ],
  [
    'a city with broken entries beside those of an old save',
    { empireBuildings: [null, 'farm'], empireWalls: 'many' },
    { empireBuildings: ['farm'], empireWalls: [] },
  ],
])('loads %s', (_, stored, expected) => {
  const state = loaded(stored);
  expect(state).toMatchObject(expected);
  expect(state).not.toHaveProperty('gold');
});

test('a record cannot reach the prototype of all records', () => {
  const state = structuredClone(DEFAULT_STATE);
  takeStoredRecord(state, JSON.parse('{"__proto__":{"money":9}}'));
  expect(Object.getPrototypeOf(state)).toBe(Object.prototype);
});
