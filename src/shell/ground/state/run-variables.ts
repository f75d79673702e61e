import type { Boss } from '../../../practice/modes/boss-roster';
import type { Card, DeckMode } from '../../../practice/modes/flashcard-deck';
import type { ProblemRecord } from '../../../practice/problems/problem-record';
import type { ChestPrize } from '../../../rewards/chest/chest-prizes';

export interface ToastEntry {
  msg: string;
  icon: string;
  /** A new screen, which clears all other messages, only puts it off. */
  outlastsScreen?: boolean;
}

type Timer = ReturnType<typeof setTimeout>;

/**
 * What lives only while the view runs. The fields are published one by one on
 * the window, where other scripts read and write them by name.
 */
export const run = {
  currentProb: { a: 0, b: 0, ans: 0, key: '', topic: 'multiply', display: '' } as ProblemRecord,
  currentInput: '',
  gameStreak: 0,
  problemStartTime: 0,
  lastCompliment: '',
  pendingDispatch: [] as ToastEntry[],
  dispatchTimer: null as Timer | null,
  advisorShown: false,
  _topicWrongStreak: {} as Record<string, number>,
  _projectPerfect: true,
  // The data of a mode are empty until it runs for the first time.
  decreeActive: false,
  decreeData: { count: 0, score: 0, timerLeft: 60, intervalId: null } as DecreeData,
  blitzActive: false,
  blitzData: {} as BlitzData,
  bossActive: false,
  bossData: {} as BossData,
  drillActive: false,
  drillData: {} as DrillData,
  marathonActive: false,
  marathonData: {} as MarathonData,
  _fcDeck: [] as Card[],
  _fcIndex: 0,
  _fcFlipped: false,
  /** 0 stands for all tables. */
  _fcTable: 0,
  _fcMode: 'multiply' as DeckMode,
  /** Known cards since the screen opened or the last deck was done. */
  _fcSessionRight: 0,
  _lastEncouragement: -1,
  chestPrizes: [] as ChestPrize[],
  shopCaller: 'worldmap' as 'worldmap' | 'game',
  _hintAdOfferShown: false,
  _lastStreakSaveOfferAt: 0,
  _streakSaveDeclinedAt: 0,
  _streakRecoveryActive: false,
  /** Empty until a challenge is armed. */
  _streakRecoveryData: {} as StreakRecoveryData,
  _lbScope: 'alltime' as 'alltime' | 'weekly' | 'faction' | 'class',
  _adminPage: 1,
  _adminSearch: '',
  _adminTab: 'users' as 'users' | 'stats',
  _lastClassPush: 0,
  _marketStreak: 0,
  _marketEarned: 0,
  _currentMarketAnswer: 0,
  _empirePaletteShowAll: false,
  /** The 3D world lies over the page and owns the coin pool. */
  _e3dActive: false,
  /** What the balance is above the coin pool, which stays with the stored record when a full store takes no newer one. */
  _unstoredCoins: 0,
};

export const isTimedModeRunning = (): boolean =>
  run.decreeActive || run.blitzActive || run.bossActive || run.marathonActive;

export interface DecreeData {
  count: number;
  score: number;
  timerLeft: number;
  intervalId: Timer | null;
}

export interface BlitzData {
  score: number;
  timerLeft: number;
  intervalId: Timer | null;
}
export interface BossData {
  boss: Boss;
  /** Below 0 after a last hit that was stronger than needed. */
  hp: number;
  maxHp: number;
  timerLeft: number;
  intervalId: Timer | null;
}
export interface DrillData {
  a: number;
  b: number;
  count: number;
  correct: number;
  total: number;
}
export interface MarathonData {
  score: number;
  lives: number;
  maxLives: number;
}
export interface StreakRecoveryData {
  needed: number;
  correct: number;
  wrong: number;
  lostStreak: number;
}
