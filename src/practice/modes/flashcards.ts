export function showFlashcards(): void {
  // stub
}
export function flipFlashcard(): void {
  // stub
}
export function fcGotIt(known?: boolean): void {
  // stub
}
