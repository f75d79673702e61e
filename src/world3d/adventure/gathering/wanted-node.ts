import { adventure, type GatherNode } from '../adventure-state';
import { currentQuest } from '../quests/quest-ladder';
import { lackingKind } from '../quests/quest-table';
import { RES } from '../wallet';
import { nearestNode } from './gather-walk';

/** The nearest source of what the quest lacks. With all firs felled it is a stump, to be replanted. */
export function wantedNode(): GatherNode | undefined {
  const kind = adventure.qState === 'gather' && lackingKind(currentQuest(), RES);
  if (!kind) return undefined;
  return (
    nearestNode(node => node.kind === kind && node.ready) ??
    nearestNode(node => node.kind === kind && node.choppedDown === true)
  );
}
