export function renderBattlePass(): void {
  // stub
}
