import { roomPop } from '../../engine/messages';
import { tell } from '../guide-voice';
import { saveAdv } from '../save-request';
import { MEMORIES } from '../story-lines';

/** Indices, in the order in which they came back. */
export const recoveredMemories: number[] = [];

export function recoverMemory(): void {
  const index = MEMORIES.findIndex((_, at) => !recoveredMemories.includes(at));
  if (index < 0) {
    tell('✨ “The kingdom shines with everything it remembers.”');
    return;
  }
  recoveredMemories.push(index);
  tell(`📜 A Memory returns: ${MEMORIES[index]}`, MEMORIES[index]);
  roomPop(`📜 Memory ${recoveredMemories.length} / ${MEMORIES.length} recovered`);
  saveAdv();
}
