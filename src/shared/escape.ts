const SIGNS: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};

/** Text made safe for markup. An empty, missing or 0 value gives the empty text, so numbers must not go through it. */
export const _esc = (text: unknown): string =>
  text ? String(text).replace(/[&<>"']/g, sign => SIGNS[sign] as string) : '';
