export function handleKey(key: string): void {
  // stub
}
export function checkAnswer(): void {
  // stub
}
