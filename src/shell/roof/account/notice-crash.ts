import { startNewMark } from '../../../shared/copies/device';
import { readStored, removeStored, writeStored } from '../../../shared/stored';
import { countChanges } from '../../ground/state/count-changes';
import { state } from '../../ground/state/player-state';
import { storeRecord } from '../../ground/state/save';

/** Stands while somebody looks at the game, and after a crash. */
const IN_USE = 'zq_in_use';

/**
 * Browsers write their store to the disk only now and then. After a crash, or with an empty battery,
 * the device goes on from an older game than the server may know. The record has to be loaded by now.
 */
export function noticeCrash(): void {
  if (readStored(IN_USE)) goOnApart();
  const note = () => (document.hidden ? removeStored(IN_USE) : writeStored(IN_USE, '1'));
  note();
  window.addEventListener('visibilitychange', note);
}

/**
 * What the kingdom has won since the record was stored was counted as that was loaded, under the
 * mark by which the server may know it. It must not be found in the pool again, under the new one.
 */
function goOnApart(): void {
  startNewMark();
  if (!state.name) return;
  countChanges(true);
  storeRecord();
}
