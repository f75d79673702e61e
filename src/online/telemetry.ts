/**
 * Takes an event name and optional data and does nothing with them.
 */
export function logEvent(type: string, data?: Record<string, unknown>): void {
  // stub
}
