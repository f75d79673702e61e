import { readStored, removeStored, writeStored } from '../../../shared/stored';
import { type AdventureSave, parseSave, progressOf } from './save-record';

export const SAVE_KEY = 'zq_adv_save_v2';
const DAMAGED_KEY = 'zq_adv_save_damaged';

/** The progress that this page last read or wrote. */
let known: string | null = null;

export function readSave(): AdventureSave | null {
  const text = readStored(SAVE_KEY);
  known = progressOf(text);
  return parseSave(text);
}

/** Another tab has played on, or the player's data was deleted: what this page holds is out of date. */
export const saveMovedOn = (): boolean => progressOf(readStored(SAVE_KEY)) !== known;

/** Answers whether the store took it. */
export function writeSave(save: AdventureSave): boolean {
  const before = readStored(SAVE_KEY);
  // What can perhaps be repaired by hand is kept beside the new record.
  if (before && !parseSave(before)) writeStored(DAMAGED_KEY, before);
  const text = JSON.stringify(save);
  const isStored = writeStored(SAVE_KEY, text);
  if (isStored) known = progressOf(text);
  return isStored;
}

export function removeSave(): void {
  removeStored(SAVE_KEY);
  known = null;
}
