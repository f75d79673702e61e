import type { GuestSave, StateRecord } from '../../contract/sync-messages';
import { isRecord } from '../../src/shared/stored';
import { isAccountKey, oneLine, readCount, readText, readUserKey } from '../fields';

const MOST_ACHIEVEMENTS = 80;
/** To look through all of a crafted list would keep everybody else waiting. */
const MOST_LOOKED_AT = 1000;
const MOST_GUEST_SAVES = 20;

/** What the server itself reads of a save, which may come from any version of the game. */
export interface SaveSummary {
  name: string;
  playerCode: string;
  email: string;
  grade: string;
  faction: string;
  achievements: string[];
  totalCorrect: number;
  money: number;
  dailyStreak: number;
  bestStreak: number;
  weeklyXP: number;
  weekStart: string;
  isTeacher: boolean;
  teacherCode: string;
  classCode: string;
  classUid: string;
}

export function summarise(state: StateRecord): SaveSummary {
  return {
    name: plainName(state.name),
    playerCode: readText(state.playerCode, 20),
    email: readText(state.googleEmail).toLowerCase(),
    grade: readText(state.grade, 10),
    faction: readText(state.faction, 20),
    achievements: plainAchievements(state.unlockedAchievements),
    totalCorrect: readCount(state.totalCorrect),
    money: readCount(state.money),
    dailyStreak: readCount(state.dailyStreak),
    bestStreak: readCount(state.bestStreak),
    weeklyXP: readCount(state.weeklyXP),
    weekStart: readText(state.weekStart, 20),
    isTeacher: state.isTeacher === true,
    teacherCode: readText(state.teacherCode, 20),
    classCode: readText(state.classCode, 20),
    classUid: readText(state.classUid, 80),
  };
}

export const plainName = (name: unknown): string => oneLine(readText(name, 80));

const isPlainId = (id: unknown): id is string => typeof id === 'string' && /^\w{1,24}$/.test(id);

/** A newer game may know more of them than this server, so any short id counts. */
export const plainAchievements = (ids: unknown): string[] =>
  Array.isArray(ids)
    ? [...new Set(ids.slice(0, MOST_LOOKED_AT).filter(isPlainId))].slice(0, MOST_ACHIEVEMENTS)
    : [];

/** To name a guest's key is to hold it. An account's key anybody could name. */
export function readGuestSaves(list: unknown): GuestSave[] {
  const listed: unknown[] = Array.isArray(list) ? list : [];
  return listed
    .slice(-MOST_GUEST_SAVES)
    .filter(isRecord)
    .map(({ key, code }) => ({ key: readUserKey(key), code: readText(code, 20) }))
    .filter(({ key, code }) => key && code && !isAccountKey(key));
}
