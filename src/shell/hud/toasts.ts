export function showDispatch(msg: string, icon?: string): void {
  // stub
}
export function clearToasts(): void {
  // stub
}
