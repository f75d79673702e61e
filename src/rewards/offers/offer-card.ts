import { html, type TemplateResult } from 'lit-html';
import { openDialog } from '../../shell/ground/overlays/dialog';
import { releaseFocus } from '../../shell/ground/overlays/focus';
import { view } from '../../shell/ground/view';
import { playRewardedVideo } from './rewarded-video';

export interface Offer {
  icon?: string;
  title?: string;
  body?: string | TemplateResult;
  ctaText?: string;
  declineText?: string;
  /** Runs when the video has ended, also when it failed. */
  onAccept?(amount: number): void;
  /** Runs when the card closes in any other way. */
  onDecline?(): void;
}

const SHOWN_MS = 12_000;
const LEAVING_MS = 280;

/** Offers something for watching a video. The card closes by itself, which counts as a no. */
export function _showRewardedOfferModal(offer: Offer): void {
  if (!view.API?.showRewardedAd) {
    offer.onDecline?.();
    return;
  }
  let open = true;
  const close = () => {
    open = false;
    clearTimeout(timer);
    // What lies below can be tapped and typed in while the card fades.
    layer.inert = true;
    releaseFocus(layer);
    setTimeout(() => layer.remove(), LEAVING_MS);
  };
  const decline = () => {
    if (!open) return;
    close();
    offer.onDecline?.();
  };
  const accept = () => {
    if (!open) return;
    close();
    playRewardedVideo(amount => offer.onAccept?.(amount));
  };
  const layer = openDialog(card(offer, accept, decline), { dismiss: decline });
  // The guard against stuck overlays finds the card by this class.
  layer.classList.add('rewarded-offer-overlay');
  const timer = setTimeout(decline, SHOWN_MS);
}

const card = (offer: Offer, accept: () => void, decline: () => void) => html`
  <div class="dialog" data-unasked role="dialog" aria-labelledby="offer-title">
    <span class="trophy">${offer.icon ?? '🎁'}</span>
    <h1 id="offer-title">${offer.title ?? 'Bonus Offer'}</h1>
    <p>${offer.body}</p>
    <button class="tile gold" @click=${accept}>📺 ${offer.ctaText ?? 'Watch Ad'}</button>
    <button class="link" @click=${decline}>${offer.declineText ?? 'No thanks'}</button>
  </div>`;
