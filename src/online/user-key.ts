/**
 * Answers with the same constant text at every call, reading no state.
 */
export function _zqUserKey(): string {
  // stub
  return '';
}
