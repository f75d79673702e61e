import { isRecord } from '../../shared/stored';
import { type ReviewEntry, state } from '../../shell/ground/state/player-state';

const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;

/** How long a fact rests after an answer, by the box it has reached. */
const INTERVAL = [45_000, 5 * MINUTE, DAY, 3 * DAY, 10 * DAY, 30 * DAY] as const;
const MAX_BOX = INTERVAL.length - 1;

const schedule = (): Record<string, ReviewEntry> => {
  if (!isRecord(state.srs)) state.srs = {};
  return state.srs as Record<string, ReviewEntry>;
};

/** Entries come from the store, so an odd one counts as none. */
function entryOf(key: string): ReviewEntry | undefined {
  const entry: unknown = schedule()[key];
  const isSound =
    isRecord(entry) &&
    [entry.due, entry.seen, entry.lapses].every(Number.isFinite) &&
    INTERVAL[entry.box as number] !== undefined;
  return isSound ? (entry as unknown as ReviewEntry) : undefined;
}

/** Takes one answer: the fact moves a box up or down and rests. */
function review(key: string, correct: boolean): void {
  if (!key) return;
  const { box, seen, lapses } = entryOf(key) ?? { box: 0, seen: 0, lapses: 0 };
  const newBox = correct ? Math.min(MAX_BOX, box + 1) : Math.max(0, box - 1);
  schedule()[key] = {
    box: newBox,
    due: Date.now() + (INTERVAL[newBox] as number),
    seen: seen + 1,
    lapses: !correct && box > 0 ? lapses + 1 : lapses,
  };
}

const isDue = (key: string): boolean => (entryOf(key)?.due ?? 0) <= Date.now();

/** How much a fact wants to be asked: 1 while it rests, 4 when it is new, up to 14 when it is weak and late. */
function weight(key: string): number {
  const entry = entryOf(key);
  if (!entry) return 4;
  const late = Date.now() - entry.due;
  if (late < 0) return 1;
  return 3 + (MAX_BOX - entry.box) + Math.min(6, late / (INTERVAL[entry.box] as number));
}

function stats(): { total: number; due: number; learning: number; mastered: number } {
  const keys = Object.keys(schedule()).filter(entryOf);
  const mastered = keys.filter(key => entryOf(key)?.box === MAX_BOX).length;
  return {
    total: keys.length,
    due: keys.filter(isDue).length,
    learning: keys.length - mastered,
    mastered,
  };
}

/** Brings facts back: within minutes while they are weak, after weeks when they sit. */
export const SRS = { review, isDue, weight, stats };
