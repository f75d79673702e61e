export function startTableDrill(a: number, b: number): void {
  // stub
}
