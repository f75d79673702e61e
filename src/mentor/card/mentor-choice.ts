import { readStored, writeStored } from '../../shared/stored';
import { view } from '../../shell/ground/view';
import { isMentorId, MENTORS, type MentorRecord } from './mentor-table';

let selected: MentorRecord | undefined;

/** The chosen mentor. First asked when the player's record is loaded, which may bring the choice along. */
export function getSelected(): MentorRecord {
  selected ??= remembered();
  return selected;
}

function remembered(): MentorRecord {
  const id = [readStored('zq_mentor'), view.state?.mentor].find(isMentorId);
  return MENTORS[id ?? 'archimedes'];
}

export function select(id: string): void {
  const before = getSelected();
  selected = MENTORS[isMentorId(id) ? id : 'archimedes'];
  writeStored('zq_mentor', selected.id);
  if (view.state) view.state.mentor = selected.id;
  try {
    if (view.state) view.saveState?.();
    view.logEvent?.('mentor_selected', { mentor_id: selected.id });
    if (selected !== before) view.Voice?.greet('welcome');
  } catch {
    // The choice stands, whoever failed to hear of it.
  }
}
