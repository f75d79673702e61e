export function startMarathon(): void {
  // stub
}
