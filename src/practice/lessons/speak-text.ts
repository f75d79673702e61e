export function speakText(text: string): void {
  // stub
}
