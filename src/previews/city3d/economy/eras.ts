/*
 * Tells whether an era is open by comparing what was ever earned of one yield with a threshold.
 * Reaching the amount exactly is enough.
 */
import type { YieldRecord, YieldType } from './yields';

export const ERA_THRESHOLDS = {
  frontier: { yield: 'knowledge', amount: 300, label: 'Township Era' },
  wonder: { yield: 'knowledge', amount: 1000, label: 'Royal Era' },
} as const satisfies Record<string, { yield: YieldType; amount: number; label: string }>;

export type Era = keyof typeof ERA_THRESHOLDS;

export function isEraUnlocked(lifetime: YieldRecord, era: Era | undefined): boolean {
  // What names no era is open from the start.
  if (!era) return true;
  const gate = ERA_THRESHOLDS[era];
  return lifetime[gate.yield] >= gate.amount;
}
