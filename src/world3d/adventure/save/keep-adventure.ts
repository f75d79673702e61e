import { byFirstTouch } from '../../../shared/first-touch';
import { isShown, onHidden, onShown } from '../../engine/visibility';
import { canSettleTrades, settleTrades } from '../../page/coin-pool';
import { findHost, startWorldAnew } from '../../page/host';
import { storeRegion } from '../regions/region-progress';
import { allowSaving } from '../save-request';
import { openTreasury } from '../treasury';
import { describeAdventure } from './describe-adventure';
import { reserveSavedGround, restoreAdventure } from './restore-adventure';
import { readSave, removeSave, SAVE_KEY, saveMovedOn, writeSave } from './save-store';

/** By then the land and its trees are there. */
const RESTORE_AFTER_MS = 2200;
const SAVE_EVERY_MS = 15_000;

/** Until then the world is a fresh one, and a save would put it in the place of the player's. */
let restoreTried = false;
let everShown = false;
let wiped = false;
let storeCleared = false;

export function saveNow(): void {
  if (!restoreTried || !canSettleTrades()) return;
  if (writeSave(describeAdventure())) settleTrades();
  storeRegion();
}

/** A page that is out of date never writes: the kingdom that was played on elsewhere is the one that stays. */
function saveIfCurrent(): void {
  if (!storeCleared && !saveMovedOn()) saveNow();
}

function autosave(): void {
  everShown ||= isShown();
  // A world that loaded behind the main view has not handed over its opening gold yet.
  if (everShown && !wiped) saveIfCurrent();
}

function catchUp(): void {
  if (restoreTried && isShown() && saveMovedOn()) startWorldAnew();
}

/** Answers whether there was a record to apply. */
export function loadAdv(): boolean {
  const save = readSave();
  if (save) restoreAdventure(save);
  restoreTried = true;
  return !!save;
}

export function wipeSave(): 'wiped' {
  removeSave();
  wiped = true;
  return 'wiped';
}

/** Comes before anything is scattered over the land or paid. Answers whether there is a saved one. */
export function openSavedAdventure(): boolean {
  const save = readSave();
  openTreasury(save ? (save.RES.gold ?? 0) : undefined);
  if (save) {
    reserveSavedGround(save);
    // What the player does must meet her own kingdom.
    byFirstTouch(RESTORE_AFTER_MS, loadAdv);
  } else restoreTried = true;
  return !!save;
}

export function keepSaving(): void {
  allowSaving(saveIfCurrent);
  // A new kingdom is on record at once, so that its opening gold is given only once.
  autosave();
  setInterval(() => isShown() && autosave(), SAVE_EVERY_MS);
  onHidden(autosave);
  onShown(catchUp);
  onShown(autosave);
  addEventListener('pagehide', autosave);
  addEventListener('beforeunload', autosave);
  addEventListener('storage', ({ key }) => {
    storeCleared ||= key === null;
    // After a deletion the main view starts anew, and we with it.
    if (key === SAVE_KEY || (storeCleared && !findHost())) catchUp();
  });
}
