import { daysLater, dayText } from '../shared/day-text';
import { state } from '../shell/ground/state/player-state';
import { saveOwnChange } from '../shell/ground/state/save';

/** The Monday that began this week; Sunday is the week's last day. */
export function getThisMonday(now = new Date()): string {
  const daysSinceMonday = (now.getDay() + 6) % 7;
  return dayText(daysLater(now, -daysSinceMonday));
}

/** Starts the weekly points anew when another week has begun. */
export function checkWeeklyReset(): void {
  const monday = getThisMonday();
  if (state.weekStart === monday) return;
  state.weekStart = monday;
  state.weeklyXP = 0;
  saveOwnChange();
}

/** Counts a right answer. The page may be open since last week. */
export function countWeeklyAnswer(): void {
  checkWeeklyReset();
  state.weeklyXP += 1;
}
