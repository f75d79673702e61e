import { $ } from '../../shared/element';
import { readRecord, removeStored, writeStored } from '../../shared/stored';

const QUEUE = 'zq_sync_queue';

export interface QueuedSave {
  /** Cloud key of the save. */
  key: string;
  /** The save exactly as it was sent, as JSON text. */
  body: string;
  ts: number;
}

export const showOffline = (on: boolean): void => {
  const strip = $('offline-indicator');
  if (strip) strip.hidden = !on;
};

/** Each save is whole, so the last one that failed is all there is to keep. */
export function queueSave(save: QueuedSave): void {
  writeStored(QUEUE, JSON.stringify(save));
  showOffline(true);
}

export function queuedBody(): string | undefined {
  const body = readRecord(QUEUE)?.body;
  return typeof body === 'string' ? body : undefined;
}

export function clearQueue(): void {
  removeStored(QUEUE);
  showOffline(false);
}
