/*
 * Holds the sample players whose saved games the pictures start from, and turns one into the texts
 * of the browser's store. Most players are the middle one with some fields replaced, and their
 * mastery is computed from a single number. `storedPlayer` fills the gaps with the default state
 * and works out the achievements, so a sample needs to name only what sets it apart.
 */
import type { BuildingItem } from '../../src/empire/economy/city-records';
import { ACHIEVEMENTS } from '../../src/rewards/achievements/achievement-table';
import { daysLater, dayText } from '../../src/shared/day-text';
import {
  DEFAULT_STATE,
  type MasteryMap,
  type PlayerState,
} from '../../src/shell/ground/state/player-state';

/**
 * Fields left out of `state` are filled in when the player is stored; a state without a name means
 * that nothing is stored at all.
 */
export interface SamplePlayer {
  state: Partial<PlayerState>;
  mastery: MasteryMap;
}

/**
 * Base of most other players, who spread it first and then replace fields. Nested objects are
 * replaced whole: the rich player's `upgrades` must list every upgrade that player is to have.
 */
const MIDDLE: Partial<PlayerState> = {
  name: 'Mira',
  gender: 'f',
  grade: '4',
  gradeSelected: true,
  money: 2480,
  kp: 140,
  totalCorrect: 312,
  dailyStreak: 9,
  bestStreak: 23,
  playerCode: 'KTM4821',
  faction: 'scholars',
  dailyGoalProgress: 13,
  projectIndex: 12,
  projectCount: 12,
  hintScrolls: 2,
  currentPhase: 1,
  weeklyXP: 96,
  blitzHighScore: 18,
  upgrades: { pickaxe: 2, tome: 1 },
  worldProgress: { ...DEFAULT_STATE.worldProgress, village: 64, plains: 90, caves: 31, forge: 12 },
  tutorialsSeen: ['add', 'multiply', 'divide', 'fraction', 'percent', 'graphing'],
  recentAnswers: [true, true, false, true, true, true, true, false, true, true],
  topicStats: {
    multiply: { h: [1, 1, 1, 0, 1, 1, 1, 1], n: 140 },
    add: { h: [1, 1, 1, 1], n: 90 },
    fraction: { h: [1, 0, 0, 1, 1], n: 31 },
  },
};

/** Has had today's bonus, so nothing covers the first screen. */
const TODAY = dayText(new Date());

/** By this key the sample server knows the teacher. */
export const TEACHER_KEY = 'sample-teacher';
/** Player code of a child in the teacher's class. */
export const CHILD_CODE = 'SKY8234';

/** Players as they are after a minute, some weeks, a year; the game must look good for each. */
export const PLAYERS = {
  stranger: { state: {}, mastery: {} },
  new: {
    state: {
      name: 'Tom',
      grade: '1',
      gradeSelected: true,
      playerCode: 'ABC1234',
      currentWorld: 'village',
      currentMode: 'add',
    },
    mastery: {},
  },
  middle: { state: MIDDLE, mastery: masteryUpTo(7) },
  rich: {
    state: {
      ...MIDDLE,
      name: 'Alexandrina',
      gender: 'm',
      grade: '9',
      money: 1_254_300,
      kp: 4210,
      totalCorrect: 4620,
      dailyStreak: 114,
      gradeWorldUnlock: 1400,
      upgrades: { pickaxe: 5, tome: 1, banner: 1, charm: 3, crown: 5, magnet: 3 },
    },
    mastery: masteryUpTo(12),
  },
  /** Has a city with something of everything: sites, full stores, walls. */
  mayor: {
    state: {
      ...MIDDLE,
      money: 12_400,
      kp: 740,
      _infraVersion: 4,
      empireBuildings: [
        building('townhall', 44, 44, { level: 3 }),
        building('builder_hut', 38, 44),
        building('builder_hut', 38, 48),
        building('farm', 49, 49, { level: 2, storedGold: 260 }),
        building('market', 49, 44),
        building('cathedral', 43, 50, { storedKP: 40 }),
        building('archer_tower', 54, 45),
        building('barracks', 41, 39),
        building('cottage', 46, 40, { level: 3 }),
        building('garden', 48, 54),
        building('cottage', 39, 53, { status: 'building', progress: 7, totalWork: 12 }),
        building('castle', 53, 50, { status: 'upgrading', progress: 30, totalWork: 220 }),
      ],
      empireWalls: Array.from({ length: 12 }, (_, i) => ({
        gx: 42 + i,
        gy: 58,
        tier: Math.floor(i / 4),
        hp: 100,
      })),
    },
    mastery: masteryUpTo(7),
  },
  /** Comes back after a night, so the day's bonus waits. */
  returning: {
    state: { ...MIDDLE, lastLogin: dayText(daysLater(new Date(), -1)) },
    mastery: masteryUpTo(7),
  },
  adult: {
    state: {
      ...MIDDLE,
      name: 'Dr. Okafor',
      gender: 'm',
      grade: 'Adult',
      adultMode: true,
      totalCorrect: 58,
    },
    mastery: masteryUpTo(4),
  },
  teacher: {
    state: {
      ...MIDDLE,
      name: 'Ms. Lindqvist',
      isTeacher: true,
      teacherCode: 'MATH42',
    },
    mastery: masteryUpTo(12),
  },
  /** In the teacher's class. */
  student: { state: { ...MIDDLE, classCode: 'MATH42' }, mastery: masteryUpTo(7) },
} satisfies Record<string, SamplePlayer>;

/**
 * `satisfies` checks the table but keeps its keys, so this is the union of the real names; a
 * `Record<string, …>` annotation would make it any string.
 */
export type PlayerName = keyof typeof PLAYERS;

/**
 * A finished building of level 1 with empty stores, unless `more` says otherwise. This and
 * `masteryUpTo` have to stay function declarations: `PLAYERS` calls them while the module loads,
 * before their place in the file is reached.
 */
function building(
  id: string,
  gx: number,
  gy: number,
  more: Partial<BuildingItem> = {},
): BuildingItem {
  // `more` is spread last, so it can replace any default, as the cottage under construction does
  // with its status and its work.
  return {
    id,
    gx,
    gy,
    level: 1,
    status: 'complete',
    progress: 0,
    totalWork: 1,
    storedGold: 0,
    storedKP: 0,
    lastCollect: Date.now(),
    ...more,
  };
}

/** Facts up to a factor, the larger ones known less well. */
function masteryUpTo(largest: number): MasteryMap {
  const mastery: MasteryMap = {};
  for (let a = 1; a <= largest; a++) {
    for (let b = 1; b <= largest; b++) {
      // The score falls as the product grows and stays within 0 to 5. Up to 7, the fact 1x1 gives
      // 2 + round(34 / 7) = 7, cut to 5; 5x7 gives 2 + 0 = 2; 7x7 gives 2 - 2 = 0. Up to 4, even
      // 4x4 still gets 2 + 1 = 3. Both orders of a pair have an entry of their own with the same
      // score.
      mastery[`${a}x${b}`] = Math.max(
        0,
        Math.min(5, 2 + Math.round((largest * 5 - a * b) / largest)),
      );
    }
  }
  return mastery;
}

/** The texts under which the browser's store holds a player. */
export function storedPlayer({ state, mastery }: SamplePlayer): Record<string, string> {
  // The stranger has no name and so gets an empty store, like a browser that has never opened the
  // game.
  if (!state.name) return {};
  // The order matters: today's dates replace the defaults, and the player's own state comes last.
  // So the returning player keeps yesterday's `lastLogin`, while those who name none have already
  // been here today.
  const player = { ...DEFAULT_STATE, lastLogin: TODAY, dailyGoalDate: TODAY, ...state };
  // Every achievement whose check this player passes is stored as unlocked, so the game does not
  // find it newly earned. The checks need the completed player, since a sample's state may lack
  // fields that they read.
  const unlocked = ACHIEVEMENTS.filter(({ check }) => check(player, player.bestStreak, mastery));
  return {
    imperial_v3: JSON.stringify({ ...player, unlockedAchievements: unlocked.map(({ id }) => id) }),
    imperial_mastery_v3: JSON.stringify(mastery),
    zq_shared_coins: String(player.money),
  };
}
