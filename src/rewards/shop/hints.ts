export function useHint(): void {
  // stub
}
