export function isAdmin(): boolean {
  // stub
  return false;
}
export function showAdminPanel(): void {
  // stub
}
export function hideAdminPanel(): void {
  // stub
}
export function adminSearch(): void {
  // stub
}
export function adminChangePage(dir: number): void {
  // stub
}
