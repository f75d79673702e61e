export function showDailyPuzzle(): void {
  // stub
}
export function hidePuzzle(): void {
  // stub
}
export function renderMathTip(): void {
  // stub
}
