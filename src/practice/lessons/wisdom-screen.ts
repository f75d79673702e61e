export function showWisdom(modeId: string): void {
  // stub
}
