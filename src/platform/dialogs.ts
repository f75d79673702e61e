/** A system message; play stops until the player has closed it. */
export const tellPlayer = (text: string): void => window.alert(text);

/** A system question; true for yes. */
export const askPlayer = (question: string): boolean => window.confirm(question);
