export function handleCorrect(): void {
  // stub
}
