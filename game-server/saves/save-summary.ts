import type { StateRecord } from '../../contract/sync-messages';
import { readCount, readText } from '../fields';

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
  const ids = Array.isArray(state.unlockedAchievements) ? state.unlockedAchievements : [];
  return {
    name: readText(state.name, 80).trim(),
    playerCode: readText(state.playerCode, 20),
    email: readText(state.googleEmail).toLowerCase(),
    grade: readText(state.grade, 10),
    faction: readText(state.faction, 20),
    achievements: ids
      .map(id => readText(id, 40))
      .filter(Boolean)
      .slice(0, 200),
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
