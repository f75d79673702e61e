export function openParentLink(): void {
  // stub
}
export function submitParentLink(): void {
  // stub
}
export function unlinkParent(): void {
  // stub
}
export function openParentDashboard(): void {
  // stub
}
