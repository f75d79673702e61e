export function saveState(): void {
  // stub
}
export function loadState(): void {
  // stub
}
export function __zqMergeState(partial: unknown): void {
  // stub
}
