import { readStored, removeStored, writeStored } from './stored';

/** Stands from a start that could not read the mastery map until the server has been asked for its copy. */
const MASTERY_LOST = 'zq_mastery_lost';

export const isMasteryLost = (): boolean => readStored(MASTERY_LOST) === '1';

export function setMasteryLost(lost: boolean): void {
  if (lost) writeStored(MASTERY_LOST, '1');
  else removeStored(MASTERY_LOST);
}
