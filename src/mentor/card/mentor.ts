/*
 * Gathers the card, the choice, the picker and the table of mentors behind one object for callers.
 */
import { dismiss, isMuted, setMuted, show } from './mentor-card';
import { getSelected, select } from './mentor-choice';
import { renderSelector, showIntro } from './mentor-picker';
import { MENTORS } from './mentor-table';

export const Mentor = {
  show,
  dismiss,
  select,
  renderSelector,
  showIntro,
  getMentors: () => MENTORS,
  getSelected,
  isMuted,
  setMuted,
};
