/*
 * Words the progress banner and the quest card from the quest and the numbers passed in, without
 * touching any state.
 */
import type { QuestStep } from '../adventure-state';
import { RMETA } from '../wallet';
import { NEEDED_KINDS, type NeededKind, type QuestRecord, STORY_LEN } from './quest-table';

/**
 * What is held is capped at the need, so 12 wood against 10 reads 10 / 10.
 */
export function progressLine(quest: QuestRecord, wallet: Record<NeededKind, number>): string {
  const parts = NEEDED_KINDS.flatMap(kind => {
    const need = quest.need[kind];
    return need ? `${RMETA[kind].emo} ${Math.min(wallet[kind], need)} / ${need}` : [];
  });
  return `${parts.join('    ·    ')}  — ${quest.hud}`;
}

/**
 * The index equals the number of quests finished, so index 5 reads as 0 raised.
 */
export const cardHeading = (questIdx: number): string =>
  questIdx < STORY_LEN
    ? `Kingdom Heart — ${questIdx}/${STORY_LEN} restored`
    : `✦ The Kingdom Grows — ${questIdx - STORY_LEN} raised`;

export function nextStepLine(quest: QuestRecord, step: QuestStep, siteChosen: boolean): string {
  if (step !== 'build') return `▸ ${quest.hud}`;
  return siteChosen ? '▸ Tap the glowing circle to build' : '▸ Tap the ground to place it';
}
