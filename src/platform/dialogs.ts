/** Tells the window that the page, which stands still below a system dialog, goes on. */
export const DIALOG_CLOSED = 'dialogclosed';

function standStill<T>(open: () => T): T {
  const answer = open();
  dispatchEvent(new Event(DIALOG_CLOSED));
  return answer;
}

/** A system message; play stops until the player has closed it. */
export const tellPlayer = (text: string): void => standStill(() => window.alert(text));

/** A system question; true for yes. */
export const askPlayer = (question: string): boolean => standStill(() => window.confirm(question));

/** A system field for a short text; null when the player cancels or the host has no such field. */
export function askForText(question: string, filledIn: string): string | null {
  try {
    return standStill(() => window.prompt(question, filledIn));
  } catch {
    return null;
  }
}
