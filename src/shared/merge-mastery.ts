import { layOver } from './lay-over';

type Mastery = Record<string, unknown>;

const levelIn = (mastery: Mastery, fact: string): number => Number(mastery[fact]) || 0;

/** Whether a player's mastery map holds a fact at a higher level than another map does. */
export const knowsMore = (mastery: Mastery, other: Mastery): boolean =>
  Object.keys(mastery).some(fact => levelIn(mastery, fact) > levelIn(other, fact));

/** Nobody unlearns a fact: of two maps of one player, the higher level of each fact stays. */
export function mergeMastery(mastery: Mastery, other: Mastery): void {
  const better = Object.entries(other).filter(
    ([fact]) => levelIn(other, fact) > levelIn(mastery, fact),
  );
  layOver(mastery, Object.fromEntries(better));
}
