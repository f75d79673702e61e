const WEEKDAYS = ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat'];
const MONTHS = ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec'];

/** A local calendar day as saves hold it, such as "Mon Jan 05 2026". */
export function dayText(date: Date): string {
  const day = String(date.getDate()).padStart(2, '0');
  const year = String(date.getFullYear()).padStart(4, '0');
  return `${WEEKDAYS[date.getDay()]} ${MONTHS[date.getMonth()]} ${day} ${year}`;
}

/** The same day so that texts follow each other as the days do, such as "2026-01-05". */
export function dayMark(date: Date): string {
  const parts = [date.getFullYear(), date.getMonth() + 1, date.getDate()];
  return parts.map(part => String(part).padStart(2, '0')).join('-');
}

/** The same time of day some calendar days later; a day with a clock change has 23 or 25 hours. */
export const daysLater = (date: Date, days: number): Date =>
  new Date(
    date.getFullYear(),
    date.getMonth(),
    date.getDate() + days,
    date.getHours(),
    date.getMinutes(),
  );

/** Number of the calendar day in its year, 1 for 1 January. */
export function dayOfYear(date: Date): number {
  const utc = (year: number, month: number, day: number) => Date.UTC(year, month, day);
  const days =
    utc(date.getFullYear(), date.getMonth(), date.getDate()) - utc(date.getFullYear(), 0, 0);
  return days / 86_400_000;
}
