import { counted } from './counted';

/** What a player reads whose house or school has tried too many codes. The server says how many seconds that lasts. */
export function tooManyText(retryAfter: unknown): string {
  const minutes = Math.ceil((Number(retryAfter) || 600) / 60);
  return `Too many codes were tried here. Try again in ${counted(minutes, 'minute')}.`;
}
