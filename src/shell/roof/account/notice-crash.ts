import { countUnderNewMark } from '../../../shared/copies/device';
import { readStored, removeStored, writeStored } from '../../../shared/stored';

/** Stands while somebody looks at the game, and after a crash. */
const IN_USE = 'zq_in_use';

/**
 * Browsers write their store to the disk only now and then. After a crash, or with an empty battery,
 * the device goes on from an older game than the server may know.
 */
export function noticeCrash(): void {
  if (readStored(IN_USE)) countUnderNewMark();
  const note = () => (document.hidden ? removeStored(IN_USE) : writeStored(IN_USE, '1'));
  note();
  window.addEventListener('visibilitychange', note);
}
