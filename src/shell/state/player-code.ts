/**
 * Neither `random` nor `onContinue` is called, so both may be omitted.
 */
export function generatePlayerCode(random?: () => number): string {
  // stub
  return '';
}
export function ensurePlayerCode(): void {
  // stub
}
export function _showPlayerCodeIntro(onContinue?: () => void): void {
  // stub
}
