export function startTableDrill(a: number, b: number): void {
  // stub
}
/** The answer of a turn has been judged and shown; now the next turn comes, or the end. */
export function _handleDrillCorrect(): void {
  // stub
}
export function _handleDrillWrong(): void {
  // stub
}
