import type { GuestSave } from '../../../../contract/sync-messages';
import type { BuildingItem, WallItem } from '../../../empire/economy/city-records';
import type { Answered, Coins } from '../../../shared/copies/coins-and-answers';
import type { Given } from '../../../shared/copies/gifts';
import type { Tally } from '../../../shared/copies/tally';
import { layOver } from '../../../shared/lay-over';

/** Results of a practice mode. */
export interface TopicStats {
  /** The last ten, oldest first: 1 for right, 0 for wrong. */
  h: number[];
  /** Right answers in all. */
  n: number;
}

/** One fact in the review scheduler. `due` is a time in milliseconds. */
export interface ReviewEntry {
  box: number;
  due: number;
  seen: number;
  lapses: number;
}

export interface CognitiveWeakness {
  failCount: number;
  responseTimeAvg: number;
  n: number;
}

/**
 * Everything the game knows about a player. It is stored and sent whole, so a
 * field keeps its name for ever, and fields that this version does not know
 * stay in the record as they came.
 */
export interface PlayerState {
  name: string;
  money: number;
  totalCorrect: number;
  isGoogle: boolean;
  googleEmail: string;
  gender: string;
  gradeWorldUnlock: number;
  /** How often a grade was chosen. */
  gradeChoices: number;
  dailyStreak: number;
  lastLogin: string;
  streakFreezes: number;
  weeklyXP: number;
  weekStart: string;
  isTeacher: boolean;
  teacherCode: string;
  classCode: string;
  classUid: string;
  classStatus: string;
  /** How often another class was joined. */
  classChoices: number;
  topicStats: Record<string, TopicStats>;
  hardMode: boolean;
  streakFreezeUsed: number;
  blitzHighScore: number;
  dailyGoal: number;
  dailyGoalProgress: number;
  dailyGoalDate: string;
  dailyGoalCompleted: boolean;
  referralsUsed: number;
  hintScrolls: number;
  goldRushExpiry: number;
  goldRushAnswers: number;
  bossKills: number;
  bossMaxDefeated: number;
  hintsUsed: number;
  goldRushUsed: number;
  faction: string;
  perfectRuns: number;
  marathonBest: number;
  currentWorld: string;
  currentMode: string;
  worldProgress: Record<string, number>;
  upgrades: Record<string, number>;
  projectIndex: number;
  projectCount: number;
  grade: string;
  currentPhase: number;
  gradeSelected: boolean;
  adultMode: boolean;
  empireBuildings: BuildingItem[];
  builderSlots: number;
  kp: number;
  _infraVersion: number;
  lastFarmTick: number;
  lastDecreeDate: string;
  lastBossDate: string;
  lastShareDate: string;
  lastPuzzleDate: string;
  lastPuzzleAnswered: boolean;
  playerCode: string;
  tutorialsSeen: string[];
  unlockedAchievements: string[];
  bestStreak: number;
  fastAnswers: number;
  recentAnswers: boolean[];
  unlockedStoryChapters: unknown[];
  storyFragmentsCount: number;
  cognitiveWeaknesses: Record<string, CognitiveWeakness>;

  // Absent from a fresh record; whoever first needs one adds it.
  srs?: Record<string, ReviewEntry>;
  mentor?: string;
  telemetryConsent?: boolean;
  /** Friends' codes of which the server has not heard, parted by blanks. */
  pendingRef?: string;
  parentLinkedCode?: string | null;
  classWeeklyGoal?: number;
  empireName?: string;
  empireWalls?: WallItem[];
  lastEmpireGold?: number;
  lastEmpireProjectIndex?: number;
  lastRewardAdAt?: number;
  /** So that deleting the account erases these too. */
  guestSaves?: GuestSave[];
  /** Tells which of two copies of the game goes on from the other. */
  deeds?: Tally;
  /** What right answers brought, which every copy takes over from the others. */
  answered?: Answered;
  /** Other coins of that kind. */
  coins?: Coins;
  /** Days in a row, by the day. */
  days?: Tally;
  /** The gifts and corrections that this copy contains. */
  given?: Given;
}

/** Fact key, such as `6x7`, to its level. */
export type MasteryMap = Record<string, number>;

export const DEFAULT_STATE: PlayerState = {
  name: '',
  money: 0,
  totalCorrect: 0,
  isGoogle: false,
  googleEmail: '',
  gender: 'm',
  gradeWorldUnlock: 0,
  gradeChoices: 0,
  dailyStreak: 0,
  lastLogin: '',
  streakFreezes: 0,
  weeklyXP: 0,
  weekStart: '',
  isTeacher: false,
  teacherCode: '',
  classCode: '',
  classUid: '',
  classStatus: '',
  classChoices: 0,
  topicStats: {},
  hardMode: false,
  streakFreezeUsed: 0,
  blitzHighScore: 0,
  dailyGoal: 20,
  dailyGoalProgress: 0,
  dailyGoalDate: '',
  dailyGoalCompleted: false,
  referralsUsed: 0,
  hintScrolls: 0,
  goldRushExpiry: 0,
  goldRushAnswers: 0,
  bossKills: 0,
  bossMaxDefeated: 0,
  hintsUsed: 0,
  goldRushUsed: 0,
  faction: '',
  perfectRuns: 0,
  marathonBest: 0,
  currentWorld: 'plains',
  currentMode: 'multiply',
  worldProgress: {
    village: 0,
    plains: 0,
    caves: 0,
    forge: 0,
    depths: 0,
    kingdom: 0,
    citadel: 0,
    cosmos: 0,
  },
  upgrades: {},
  projectIndex: 0,
  projectCount: 0,
  grade: '4',
  currentPhase: 0,
  gradeSelected: false,
  adultMode: false,
  empireBuildings: [],
  builderSlots: 3,
  kp: 0,
  _infraVersion: 0,
  lastFarmTick: 0,
  lastDecreeDate: '',
  lastBossDate: '',
  lastShareDate: '',
  lastPuzzleDate: '',
  lastPuzzleAnswered: false,
  playerCode: '',
  tutorialsSeen: [],
  unlockedAchievements: [],
  bestStreak: 0,
  fastAnswers: 0,
  recentAnswers: [],
  unlockedStoryChapters: [],
  storyFragmentsCount: 0,
  cognitiveWeaknesses: {},
};

/** The one record of this view. Change it in place; every script holds the same object. */
export const state: PlayerState = structuredClone(DEFAULT_STATE);

export const tableMastery: MasteryMap = {};

/** Empties both records in place, as on a new device. */
export function resetPlayer(): void {
  replaceRecord(state, structuredClone(DEFAULT_STATE));
  replaceRecord(tableMastery, {});
}

/** Gives `target` exactly the fields of `source`, without becoming another object. */
export function replaceRecord(target: object, source: object): void {
  for (const key of Object.keys(target)) delete (target as Record<string, unknown>)[key];
  layOver(target, source);
}
