export function showWisdom(modeId: string): void {
  // stub
}
/** The topic's next card; every call moves on to the following one. */
export function pickWisdom(topic: string): { title: string; tag: string; body: string } {
  // stub
  return { title: '', tag: topic, body: '' };
}
