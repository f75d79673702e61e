/** Letters and digits of a cloud key; what else it holds says nothing to a friend. */
const signs = (key: string) => key.replace(/[^A-Za-z0-9]/g, '');

/** The code that a player tells friends: from her cloud key, and again from what a friend types. */
export const inviteCode = (text: string | null | undefined): string =>
  signs(text ?? '')
    .slice(0, 6)
    .toUpperCase();

/** The code in a shared link; the server knows it by its exact letters. */
export const shareCode = (cloudKey: string | null | undefined): string =>
  signs(cloudKey ?? '').slice(0, 10) || 'calcarion';

export type CodeFault = 'short' | 'own' | 'used';

/** Nothing when the code may be claimed. */
export function codeFault(code: string, own: string, used: readonly string[]): CodeFault | null {
  if (code.length < 4) return 'short';
  if (code === own) return 'own';
  return used.includes(code) ? 'used' : null;
}
