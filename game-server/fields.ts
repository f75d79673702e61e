/** Readers for what devices send: whatever has the wrong type counts as empty. */

export const readText = (value: unknown, longest = 200): string =>
  typeof value === 'string' ? value.slice(0, longest) : '';

/** A whole number from 0 up. */
export const readCount = (value: unknown): number => Math.max(0, readWhole(value));

export const readWhole = (value: unknown): number => {
  if (typeof value !== 'number' || Number.isNaN(value)) return 0;
  const whole = Math.trunc(value);
  return Math.max(-Number.MAX_SAFE_INTEGER, Math.min(Number.MAX_SAFE_INTEGER, whole));
};

/** The cloud key as it is stored, or an empty text for one that names no player. */
export function readUserKey(value: unknown): string {
  if (typeof value !== 'string' || value.length > 200 || value === 'guest') return '';
  // Half a sign comes back from the database as other ones, which find nothing.
  if (/\p{Cs}/u.test(value)) return '';
  return isAccountKey(value) ? value.toLowerCase() : value;
}

/** Keys with an "@" are e-mail addresses, which others can know. */
export const isAccountKey = (key: string): boolean => key.includes('@');

/** Nobody can guess one of these, so asking for it tells nothing. */
export const isRandomKey = (key: string): boolean =>
  /^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/i.test(key);

/** Text for a list that others read: on one line, without control or direction signs or towers of accents. */
export const oneLine = (text: string): string =>
  text
    .replace(/[\p{Bidi_Control}\p{Cs}\u200b\u2060]/gu, '')
    .replace(/(\p{M}{4})\p{M}+/gu, '$1')
    .replace(/[\p{Cc}\s]+/gu, ' ')
    .trim();
