/** One practice mode that pays better today. */
export interface DailyTheme {
  name: string;
  mode: string;
  emoji: string;
  /** Factor on the coins of every right answer in that mode. */
  bonus: number;
  color: string;
  bg: string;
}

/** By weekday, Sunday first. */
export const DAILY_THEMES: readonly DailyTheme[] = [
  {
    name: 'SUNDAY SPRINT',
    mode: 'mixed',
    emoji: '⚡',
    bonus: 1.5,
    color: '#F97316',
    bg: 'rgba(249,115,22,0.18)',
  },
  {
    name: 'MULTIPLY MONDAY',
    mode: 'multiply',
    emoji: '×',
    bonus: 1.5,
    color: '#EF4444',
    bg: 'rgba(239,68,68,0.18)',
  },
  {
    name: 'THINKER TUESDAY',
    mode: 'algebra',
    emoji: '🧠',
    bonus: 1.5,
    color: '#8B5CF6',
    bg: 'rgba(139,92,246,0.18)',
  },
  {
    name: 'WISDOM WEDNESDAY',
    mode: 'fraction',
    emoji: '½',
    bonus: 1.5,
    color: '#3B82F6',
    bg: 'rgba(59,130,246,0.18)',
  },
  {
    name: 'THUNDER THURSDAY',
    mode: 'divide',
    emoji: '÷',
    bonus: 1.5,
    color: '#F59E0B',
    bg: 'rgba(245,158,11,0.18)',
  },
  {
    name: 'FRACTION FRIDAY',
    mode: 'percent',
    emoji: '%',
    bonus: 2,
    color: '#10B981',
    bg: 'rgba(16,185,129,0.2)',
  },
  {
    name: 'SATURDAY CHALLENGE',
    mode: 'add_sub',
    emoji: '🏰',
    bonus: 1.5,
    color: '#EC4899',
    bg: 'rgba(236,72,153,0.18)',
  },
];

export const getDailyTheme = (now = new Date()): DailyTheme =>
  DAILY_THEMES[now.getDay()] as DailyTheme;

/** No world offers `mixed`, so the two modes that it is made of earn its bonus. */
export const earnsBonus = (theme: DailyTheme, mode: string): boolean =>
  mode === theme.mode || (theme.mode === 'mixed' && ['multiply', 'divide'].includes(mode));

/** The bonus as players read it: 1.5 is 50 per cent more. */
export const bonusPercent = (theme: DailyTheme): number => Math.round((theme.bonus - 1) * 100);
