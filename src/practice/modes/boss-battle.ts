export function startBossBattle(): void {
  // stub
}
export function closeBossResult(): void {
  // stub
}
export function _pickBoss(): { name: string; hp: number } {
  // stub
  return { name: '', hp: 0 };
}
