export function becomeTeacher(): void {
  // stub
}
export function renderTeacherHQ(): void {
  // stub
}
export function updateClassButtons(): void {
  // stub
}
