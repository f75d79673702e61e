export function showGradeScreen(): void {
  // stub
}
export function applyGradeCurriculum(grade: string): void {
  // stub
}
