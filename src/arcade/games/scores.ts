import { readStored, writeStored } from '../../shared/stored';

const EASY_KEY = 'zq_arc_easy';

export const isEasy = (): boolean => readStored(EASY_KEY) === '1';

export function setEasy(on: boolean): void {
  writeStored(EASY_KEY, on ? '1' : '0');
}

/** 0 stands for no best yet, also where the store holds something that is no score. */
export function getBest(key: string): number {
  const best = Number(readStored(key));
  return Number.isSafeInteger(best) && best > 0 ? best : 0;
}

export interface Standing {
  best: number;
  isNew: boolean;
}

/** Stores a result that beats the best. The store is read anew: a second tab may have done better meanwhile. */
export function setBest(key: string, result: number, better: 'more' | 'fewer' = 'more'): Standing {
  const best = getBest(key);
  const isNew = better === 'more' ? result > best : best === 0 || result < best;
  if (isNew) writeStored(key, String(result));
  return { best: isNew ? result : best, isNew };
}
