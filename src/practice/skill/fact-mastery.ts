export function initTableMastery(): void {
  // stub
}
