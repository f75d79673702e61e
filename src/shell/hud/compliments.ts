export function _shouldPraise(streak: number): boolean {
  // stub
  return streak < 0;
}
export function getCompliment(streak: number, isMastery?: boolean): string {
  // stub
  return isMastery ? '' : String(streak);
}
export function showCompliment(text: string): void {
  // stub
}
export function showEncouragement(): void {
  // stub
}
