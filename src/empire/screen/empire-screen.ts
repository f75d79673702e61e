export function renderEmpire(): void {
  // stub
}
export function leaveEmpire(): void {
  // stub
}
export function toggleEmpirePalette(): void {
  // stub
}
export function cancelEmpirePlacement(): void {
  // stub
}
