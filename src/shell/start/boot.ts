export function bootStart(): void {
  // stub
}
export function endBoot(): void {
  // stub
}
