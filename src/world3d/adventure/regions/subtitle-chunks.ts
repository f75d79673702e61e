const LONGEST_CHUNK = 92;

/** Whole sentences, as many to a chunk as fit. A longer sentence is not broken. */
export function subtitleChunks(text: string): string[] {
  const chunks: string[] = [];
  for (const sentence of text.replace(/([.!?…])\s+/g, '$1\n').split('\n')) {
    const last = chunks.at(-1);
    const joined = `${last} ${sentence}`;
    if (last !== undefined && joined.length <= LONGEST_CHUNK) chunks[chunks.length - 1] = joined;
    else chunks.push(sentence);
  }
  return chunks;
}
