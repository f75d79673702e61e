import { html } from 'lit-html';
import { view } from '../../shell/ground/view';

interface Answers {
  rate(): void;
  later(): void;
  never(): void;
}

/** No tap beside it closes it. Answers false when it could not open, or is open already. */
export function openRatingDialog({ rate, later, never }: Answers): boolean {
  if (document.getElementById('rating-dialog')) return false;
  const closing = (answer: () => void) => () => {
    if (dialog) view.closeDialog?.(dialog);
    answer();
  };
  // The main script keeps track of which layer has the keyboard.
  const dialog = view.openDialog?.(
    html`<div class="dialog" data-unasked role="dialog" aria-labelledby="rating-title">
      <span class="stars" aria-hidden="true">⭐ ⭐ ⭐ ⭐ ⭐</span>
      <h1 id="rating-title">ENJOYING CALCARION?</h1>
      <p>
        A quick 5-star rating helps other learners find the app — and helps us keep building.
      </p>
      <button class="tile gold" @click=${closing(rate)}>⭐ RATE 5 STARS</button>
      <button class="tile" @click=${closing(later)}>Maybe later</button>
      <button class="link" @click=${closing(never)}>Don't ask again</button>
    </div>`,
    { id: 'rating-dialog', leave: closing(later) },
  );
  return dialog !== undefined;
}
