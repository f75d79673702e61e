export interface DailyTheme {
  name: string;
  mode: string;
  emoji: string;
  bonus: number;
  color: string;
  bg: string;
}

export function getDailyTheme(now?: Date): DailyTheme {
  // stub
  return { name: String(now), mode: '', emoji: '', bonus: 1, color: '', bg: '' };
}
export function renderDailyThemeBadge(): void {
  // stub
}
export function _showGameThemeBar(mode: string): void {
  // stub
}
