import { readRecord, removeStored, writeStored } from '../../shared/stored';
import { showOffline } from './offline-strip';

const QUEUE = 'zq_sync_queue';

export interface QueuedSave {
  /** Cloud key of the save. */
  key: string;
  /** The save exactly as it was sent, as JSON text. */
  body: string;
  ts: number;
}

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
