import { state } from '../../shell/ground/state/player-state';

export interface Boss {
  name: string;
  emoji: string;
  hp: number;
  reward: number;
  /** The first grade that meets this boss. */
  grade: number;
}

/** Weakest first. Saves hold the place in this list. */
export const BOSS_ROSTER: readonly Boss[] = [
  { name: '🪨 STONE GUARDIAN', emoji: '🗿', hp: 80, reward: 1500, grade: 0 },
  { name: '🔥 FIRE DRAKE', emoji: '🐲', hp: 100, reward: 2000, grade: 3 },
  { name: '🌑 SHADOW PHANTOM', emoji: '👻', hp: 120, reward: 2500, grade: 5 },
  { name: '🌊 OCEAN SPIRIT', emoji: '🌊', hp: 140, reward: 3000, grade: 7 },
  { name: '⚡ STORM DRAKE', emoji: '🐉', hp: 160, reward: 4000, grade: 9 },
  { name: '✨ ANCIENT SAGE', emoji: '🌟', hp: 200, reward: 6000, grade: 11 },
];

/** The boss of the player's grade; K and adults meet that of grade 4. */
export function _pickBoss(): Boss {
  const grade = Number.parseInt(state.grade, 10);
  const level = Number.isNaN(grade) ? 4 : grade;
  return BOSS_ROSTER.findLast(boss => boss.grade <= level) ?? (BOSS_ROSTER[0] as Boss);
}
