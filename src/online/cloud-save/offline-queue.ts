import { html, render } from 'lit-html';
import { $ } from '../../shared/element';
import { readRecord, removeStored, writeStored } from '../../shared/stored';
import { view } from '../../shell/ground/view';

const QUEUE = 'zq_sync_queue';

export interface QueuedSave {
  /** Cloud key of the save. */
  key: string;
  /** The save exactly as it was sent, as JSON text. */
  body: string;
  ts: number;
}

let isOffline = false;
let isSignedOut = false;

export function showOffline(on: boolean): void {
  isOffline = on;
  drawStrip();
}

/** The server answers, but wants to know again whose game this is. Only the player can tell it. */
export function showSignedOut(on: boolean): void {
  const isNews = on && !isSignedOut;
  isSignedOut = on;
  drawStrip();
  if (isNews) view.offerSignIn?.(() => isSignedOut);
}

function drawStrip(): void {
  const strip = $('offline-indicator');
  if (!strip) return;
  strip.hidden = !isOffline && !isSignedOut;
  render(
    isSignedOut
      ? html`<button type="button" @click=${() => view.askToSignIn?.()}>
          🔑 SIGN IN AGAIN — progress saved locally</button>`
      : '📡 OFFLINE — progress saved locally',
    strip,
  );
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
