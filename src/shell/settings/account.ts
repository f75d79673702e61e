export function logoutPlayer(): void {
  // stub
}
export function confirmDeleteAccount(): void {
  // stub
}
