/** A system message; play stops until the player has closed it. */
export const tellPlayer = (text: string): void => window.alert(text);

/** A system question; true for yes. */
export const askPlayer = (question: string): boolean => window.confirm(question);

/** A system field for a short text; null when the player cancels or the host has no such field. */
export function askForText(question: string, filledIn: string): string | null {
  try {
    return window.prompt(question, filledIn);
  } catch {
    return null;
  }
}
