import { readStored, writeStored } from '../stored';

const DEVICE = 'zq_device_mark';

/** Of this page alone, while the store has an older copy or takes no mark. */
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

/** For coins of the pool: after a restart they are found there again, and must count as the same. */
export const poolMark = (): string => readStored(DEVICE) || deviceMark();

export const hasPageMark = (): boolean => pageMark !== '';

export function setPageMark(mark: string): void {
  pageMark = mark;
}

export function startNewMark(): void {
  writeStored(DEVICE, newMark());
}
