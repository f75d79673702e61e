/**
 * The store can hold an older copy than the page has, or than others have heard of: while it is
 * full, and after a crash. Whoever goes on from that copy counts under a new mark. Under the old one
 * others would take new deeds for those that they know.
 */
import { fieldsOf } from '../saved-values';
import { DEED_ENDS, deedsBeyond } from './deeds';
import { deviceMark, hasPageMark, newMark, setPageMark, startNewMark } from './device';
import { type Tally, tallyOf } from './tally';

interface Copy {
  deeds?: unknown;
  answered?: unknown;
}

/** The store is full: what was done since the stored copy counts under the mark of this page. */
export function countApart(copy: Copy, stored: Copy): void {
  const mark = deviceMark();
  if (hasPageMark()) return;
  const later = newMark();
  const deeds = DEED_ENDS.reduce(
    (tally, end) => moveSince(tallyOf(stored.deeds), tally, mark + end, later + end),
    tallyOf(copy.deeds),
  );
  const before = fieldsOf(stored.answered);
  const answered = Object.entries(fieldsOf(copy.answered)).map(([name, tally]) => [
    name,
    moveSince(tallyOf(before[name]), tallyOf(tally), mark, later),
  ]);
  if (answered.length > 0) copy.answered = Object.fromEntries(answered);
  if (deedsBeyond({ deeds }, copy) > 0) setPageMark(later);
  copy.deeds = deeds;
}

/** Moves what a mark has counted since an older tally to another mark. */
function moveSince(older: Tally, tally: Tally, mark: string, later: string): Tally {
  const known = older[mark] ?? 0;
  const since = (tally[mark] ?? 0) - known;
  return since > 0 ? { ...tally, [mark]: known, [later]: since } : tally;
}

/** This page goes on from the stored copy, as after a restart, and that may lack deeds of the copy which is left. */
export function countOn(left: Copy, stored: Copy): void {
  setPageMark('');
  if (deedsBeyond(left, stored) > 0) startNewMark();
}
