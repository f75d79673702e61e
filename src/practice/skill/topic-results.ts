import { isRecord } from '../../shared/stored';
import { state, type TopicStats } from '../../shell/ground/state/player-state';
import type { Difficulty } from '../problems/problem-record';

/** How many results of a topic count for its difficulty. */
export const ADAPT_WINDOW = 10;

/** With fewer results than this nothing can be said yet. */
const FEW_RESULTS = 3;
const ASSUMED_ACCURACY = 0.8;

const HARD_FROM = 0.9;
const EASY_TO = 0.65;

/** Right answers after which addition and subtraction use their largest numbers. */
const ANSWERS_TO_FULL_RAMP = 70;

export function recordTopicResult(topic: string, correct: boolean): void {
  const { h, n } = topicResults(topic);
  state.topicStats[topic] = {
    h: [...h, correct ? 1 : 0].slice(-ADAPT_WINDOW),
    n: correct ? n + 1 : n,
  };
}

/** Share of right answers in the last results, from 0 to 1. */
export function getTopicAccuracy(topic: string): number {
  const { h } = topicResults(topic);
  if (h.length < FEW_RESULTS) return ASSUMED_ACCURACY;
  return h.filter(result => result === 1).length / h.length;
}

export function getTopicDifficulty(topic: string): Difficulty {
  if (state.hardMode) return 2;
  const accuracy = getTopicAccuracy(topic);
  if (accuracy >= HARD_FROM) return 2;
  return accuracy <= EASY_TO ? 0 : 1;
}

/** How far the numbers of addition and subtraction have grown, from 0 to 1. */
export function getTopicRamp(topic: string): number {
  const progress = Math.min(1, topicResults(topic).n / ANSWERS_TO_FULL_RAMP);
  const ramp = progress + (getTopicAccuracy(topic) - 0.78) * 0.5;
  return Math.min(1, Math.max(0, ramp));
}

/** The short badge on the problem card, empty at normal difficulty. */
export const diffLabel = (topic: string): string =>
  ['🌱 EASY', '', '🔥 HARD'][getTopicDifficulty(topic)] as string;

/** Records come from the store, so an odd one counts as none. */
function topicResults(topic: string): TopicStats {
  const stored: unknown = state.topicStats[topic];
  const isSound = isRecord(stored) && Array.isArray(stored.h) && Number.isFinite(stored.n);
  return isSound ? (stored as unknown as TopicStats) : { h: [], n: 0 };
}
