import { layOver } from '../lay-over';
import { isRecord } from '../stored';

type Entries = Record<string, unknown>;
type IsFurther = (entry: unknown, known: unknown) => boolean;

const levelOf = (entry: unknown): number => Number(entry) || 0;
const isHigher: IsFurther = (level, known) => levelOf(level) > levelOf(known);

const furtherIn = (other: Entries, known: Entries, isFurther: IsFurther) =>
  Object.entries(other).filter(([fact, entry]) => isFurther(entry, known[fact]));

/** Takes the entries for which `isFurther` speaks. Says whether there were any. */
export function takeFurther(known: Entries, other: Entries, isFurther: IsFurther): boolean {
  const further = furtherIn(other, known, isFurther);
  layOver(known, Object.fromEntries(further));
  return further.length > 0;
}

/** Whether a player's mastery map holds a fact at a higher level than another map does. */
export const knowsMore = (mastery: Entries, other: Entries): boolean =>
  furtherIn(mastery, other, isHigher).length > 0;

/** Nobody unlearns a fact: of two maps of one player, the higher level of each fact stays. */
export const mergeMastery = (mastery: Entries, other: Entries): boolean =>
  takeFurther(mastery, other, isHigher);

/** Fields with an entry for each fact, topic or world, and the number in it that grows with the answers. */
const NOTES = [
  ['cognitiveWeaknesses', 'n'],
  ['srs', 'seen'],
  ['topicStats', 'n'],
  ['worldProgress', ''],
] as const;

export const NOTED_FIELDS = NOTES.map(([field]) => field);

export const answersIn = (entry: unknown, field = 'n'): number =>
  levelOf(isRecord(entry) ? entry[field] : entry);

/** What a player finds hard comes back on every device. Says whether there was anything new. */
export function takeNotes(copy: Entries, other: Entries): boolean {
  let isNews = false;
  for (const [field, count] of NOTES) {
    const [own, others] = [copy[field], other[field]];
    if (!isRecord(others)) continue;
    const notes = { ...(isRecord(own) && own) };
    const isFurther: IsFurther = (a, b) => answersIn(a, count) > answersIn(b, count);
    if (!takeFurther(notes, others, isFurther)) continue;
    copy[field] = notes;
    isNews = true;
  }
  return isNews;
}
