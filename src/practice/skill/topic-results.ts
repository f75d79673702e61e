export function recordTopicResult(topic: string, correct: boolean): void {
  // stub
}
