import { html, render } from 'lit-html';
import { $ } from '../../shared/element';
import { view } from '../../shell/ground/view';

let isOffline = false;
let isSignedOut = false;

export function showOffline(on: boolean): void {
  isOffline = on;
  draw();
}

/** The server answers, but wants to know again whose game this is. Only the player can tell it. */
export function showSignedOut(on: boolean): void {
  const isNews = on && !isSignedOut;
  isSignedOut = on;
  draw();
  if (isNews) view.offerSignIn?.();
}

function draw(): void {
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
