export function ruvNav(tab: string): void {
  // stub
}
export function _showBattleHub(): void {
  // stub
}
