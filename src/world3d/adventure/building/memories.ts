import { roomPop } from '../../engine/messages';
import { tell } from '../guide-voice';
import { saveAdv } from '../save-request';
import { MEMORIES } from '../story-lines';

/** Indices, in the order in which they came back. */
export const recoveredMemories: number[] = [];

/** Keeps the next memory at once, and answers how to tell of it. */
export function recoverMemory(): () => void {
  const index = MEMORIES.findIndex((_, at) => !recoveredMemories.includes(at));
  if (index < 0) return () => tell('✨ “The kingdom shines with everything it remembers.”');
  const count = recoveredMemories.push(index);
  saveAdv();
  return () => {
    tell(`📜 A Memory returns: ${MEMORIES[index]}`, MEMORIES[index]);
    roomPop(`📜 Memory ${count} / ${MEMORIES.length} recovered`);
  };
}
