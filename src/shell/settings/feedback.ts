export function openFeedback(): void {
  // stub
}
export function submitFeedback(): void {
  // stub
}
