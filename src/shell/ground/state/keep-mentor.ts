import { view } from '../view';
import { state } from './player-state';

/**
 * The mentor's card keeps to the choice made on this device, while the voice follows
 * the player's record. Whenever another record has come in, they have to agree again.
 */
export function keepMentor(): void {
  const mentor = view.Mentor?.getSelected();
  if (mentor) state.mentor = mentor.id;
}
