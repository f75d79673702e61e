export function nextProblem(): void {
  // stub
}
