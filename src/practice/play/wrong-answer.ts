export function handleWrong(): void {
  // stub
}
