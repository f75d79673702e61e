import { expect, test } from 'vitest';
import { DEFAULT_STATE, type PlayerState } from './player-state';
import { takeStoredRecord } from './stored-record';

const loaded = (stored: object, pooledCoins: number | null = null): PlayerState => {
  const state = structuredClone(DEFAULT_STATE);
  takeStoredRecord(state, JSON.parse(JSON.stringify(stored)), pooledCoins);
  return state;
};

test.each<[string, object, number | null, object]>([
  ['a balance kept in gold', { money: 200, gold: 500 }, null, { money: 500 }],
  ['gold that is behind', { money: 600, gold: 500 }, null, { money: 600 }],
  ['coins spent in the 3D world', { money: 200, gold: 500 }, 13, { money: 13 }],
  ['a goal of nothing', { dailyGoal: 0 }, null, { dailyGoal: 20 }],
  ['an empty list', { recentAnswers: [] }, null, { recentAnswers: [] }],
  ['no grade', { grade: '' }, null, { grade: '4', gradeWorldUnlock: 0 }],
  ['a grade from before it opened worlds', { grade: '7' }, null, { gradeWorldUnlock: 500 }],
  [
    'worlds opened by the grade',
    { grade: '7', gradeWorldUnlock: 0 },
    null,
    { gradeWorldUnlock: 0 },
  ],
  ['a named player who never chose a grade', { name: 'Mira' }, null, { gradeSelected: true }],
  ['a field of a later version', { petName: 'Rex' }, null, { petName: 'Rex' }],
  [
    'progress in two worlds',
    { worldProgress: { plains: 3, division: 8 } },
    null,
    { worldProgress: { ...DEFAULT_STATE.worldProgress, plains: 3, division: 8 } },
  ],
  [
    'values that the game could not read',
    { name: 12, money: 'many', upgrades: null, tutorialsSeen: 'add', topicStats: [] },
    null,
    { name: '12', money: 0, upgrades: {}, tutorialsSeen: [], topicStats: {} },
  ],
  ['a phase before the first', { currentPhase: -7 }, null, { currentPhase: 0 }],
  ['half a phase', { currentPhase: 0.5 }, null, { currentPhase: 0 }],
  [
    'numbers that are none',
    {
      upgrades: { guild: 'max', mint: '2' },
      dailyStreak: null,
      builderSlots: null,
      lastRewardAdAt: 'x',
    },
    null,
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
    null,
    { empireBuildings: ['farm'], empireWalls: [] },
  ],
])('loads %s', (_, stored, pooledCoins, expected) => {
  const state = loaded(stored, pooledCoins);
  expect(state).toMatchObject(expected);
  expect(state).not.toHaveProperty('gold');
});

test('a record cannot reach the prototype of all records', () => {
  const state = structuredClone(DEFAULT_STATE);
  takeStoredRecord(state, JSON.parse('{"__proto__":{"money":9}}'), null);
  expect(Object.getPrototypeOf(state)).toBe(Object.prototype);
});
