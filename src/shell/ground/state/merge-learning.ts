import { answersIn, takeFurther } from '../../../shared/copies/learned';
import { layOver } from '../../../shared/lay-over';
import { isRecord } from '../../../shared/stored';
import type { CognitiveWeakness, PlayerState } from './player-state';

/** Takes what the 3D world learned about the player into the record. */
export function mergeLearning(state: PlayerState, partial: Record<string, unknown>): void {
  const { cognitiveWeaknesses: incoming, ...others } = partial;
  layOver(state, others);
  if (incoming === undefined) return;
  if (isRecord(incoming)) mergeWeaknesses(state, incoming);
  else layOver(state, { cognitiveWeaknesses: incoming });
}

/** Of two entries for the same pair, the one from more attempts stays; the incoming one wins a tie. */
function mergeWeaknesses(state: PlayerState, incoming: Record<string, unknown>): void {
  if (!isRecord(state.cognitiveWeaknesses)) state.cognitiveWeaknesses = {};
  const copies = Object.entries(incoming).map(([pair, entry]) => [
    pair,
    { ...(entry as CognitiveWeakness | null) },
  ]);
  takeFurther(
    state.cognitiveWeaknesses,
    Object.fromEntries(copies),
    (entry, known) => answersIn(entry) >= answersIn(known),
  );
}
