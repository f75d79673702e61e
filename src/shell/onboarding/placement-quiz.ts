export function startPlacementQuiz(): void {
  // stub
}
