export function arcadeIsUnlocked(key: string): boolean {
  // stub
  return key === '';
}
export function closeArcade(): void {
  // stub
}
