/*
 * Rewards a right answer to a challenge. The cheer and the streak come first for every record;
 * then a delivery goes its own way, while gathering pays loot, points and knowledge, uses up the
 * source and checks for progress. The helpers hand back text instead of showing it, so that the
 * main function can fit the loot and one piece of news into a single toast.
 */
import { $ } from '../../../shared/element';
import { pickOne } from '../../../shared/random';
import { buzz, coinFly, comboPop, confettiBurst } from '../../engine/effects/feedback';
import { flow, flowPush } from '../../engine/effects/flow';
import { roomPop } from '../../engine/messages';
import { chime, sfx } from '../../engine/sound/effects';
import { cam } from '../../engine/view-state';
import { type ChallengeRecord, gatherNodes } from '../adventure-state';
import { checkKnowledgeUnlocks } from '../exploration/knowledge-milestones';
import { speak } from '../guide-voice';
import { grantAvatarPoints } from '../learning/avatar';
import { advCheck, PLACE_IT } from '../quests/quest-ladder';
import { masterSectorTick } from '../regions/region-progress';
import { PRAISE } from '../story-lines';
import { grantGold } from '../treasury';
import { gain, RMETA } from '../wallet';
import { spendNode } from './gather-nodes';

const BONUS_EVERY = 3;

/** A message for the player, or nothing to tell. */
type News = string | undefined;

export function rightAnswer(record: ChallengeRecord): void {
  cheer();
  const bonus = countStreak();
  // A delivery gets no loot, points or knowledge from here, but it has already counted towards the
  // streak, and a bonus is told before it runs.
  if (record.deliver) {
    if (bonus) roomPop(bonus);
    record.deliver();
    return;
  }
  const loot = payLoot(record);
  grantAvatarPoints(record.count);
  masterSectorTick();
  gain('knowledge', 1);
  praise(record);
  const felled = useUp(record);
  checkKnowledgeUnlocks();
  // The check runs even during a cinematic, when its news is dropped, because the quest must move
  // on all the same.
  const questMet = advCheck() ? PLACE_IT : undefined;
  // There is one toast, so the loot shares it with the most pressing piece of news.
  const news = cam.cineActive ? undefined : (questMet ?? bonus ?? felled);
  roomPop(news ? `${loot}\n${news}` : loot);
}

function cheer(): void {
  chime(true);
  sfx('success');
  buzz(30);
}

/** Answers how much found room in the treasury. */
function payGold(coins: number, flying = 2): number {
  const paid = grantGold(coins);
  if (paid > 0) coinFly(RMETA.gold.emo, $(RMETA.gold.hud), flying);
  return paid;
}

function countStreak(): News {
  flowPush(true);
  const streak = ++flow._combo;
  if (streak >= 2) comboPop(streak);
  // Streaks of 3, 6, 9 and so on pay their own length, so the sixth answer in a row asks for 6
  // gold. If none fits, there is no news and a felled tree may be told of instead.
  if (streak % BONUS_EVERY !== 0) return;
  const paid = payGold(streak);
  return paid > 0 ? `✦ Combo ×${streak} — +${paid} bonus gold!` : undefined;
}

/** Answers what to tell of it. */
function payLoot({ kind, count }: ChallengeRecord): string {
  const { emo, hud } = RMETA[kind];
  if (kind === 'gold') {
    const paid = payGold(count, 3);
    return paid > 0 ? `+${paid} ${emo}` : 'The treasury is full.';
  }
  // Other kinds earn the same count in gold as well, which the message leaves out.
  coinFly(emo, $(hud), 3);
  gain(kind, count);
  payGold(count);
  return `+${count} ${emo}`;
}

function praise({ kind }: ChallengeRecord): void {
  // The streak has been counted by now: the first answer gives 22, the sixth 42, and from the
  // seventh on it stays at 44.
  confettiBurst(RMETA[kind].col, Math.min(44, 18 + 4 * flow._combo));
  speak(pickOne(PRAISE, Math.random));
}

function useUp(record: ChallengeRecord): News {
  record.wake?.();
  const node = gatherNodes.find(each => each === record);
  // Spent first, so that the news below goes by the state the node is left in.
  if (node) spendNode(node);
  return node?.choppedDown ? '🪵 Felled — tap the stump to replant' : undefined;
}
