import { readStored, writeStored } from '../stored';

const DEVICE = 'zq_device_mark';

/** Counts for this page alone, since the store has an older copy or takes no mark. */
let pageMark = '';

export const newMark = (): string => Math.random().toString(36).slice(2, 8);

/** Names this device in all tallies. */
export function deviceMark(): string {
  const mark = pageMark || readStored(DEVICE);
  if (mark) return mark;
  pageMark = newMark();
  if (writeStored(DEVICE, pageMark)) pageMark = '';
  return readStored(DEVICE) || pageMark;
}

/** For coins of the pool: whoever goes on from an older copy finds them there, and counts them again. */
export const poolMark = (): string => readStored(DEVICE) || deviceMark();

export const hasPageMark = (): boolean => pageMark !== '';

export function setPageMark(mark: string): void {
  pageMark = mark;
}

/** For whoever goes on from an older copy: others may know later deeds, and new ones must not pass for those. */
export function countUnderNewMark(): void {
  writeStored(DEVICE, newMark());
}
