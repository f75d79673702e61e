/** What works before the city's module has come, and without it. */

import { pressOnce } from '../../../shared/tap-shield';
import { __topModalClose, wireWayBack } from './back';
import { type Action, entries } from './entries';
import { showToast } from './toasts';
import { wireTooltips } from './tooltips';

// Until these two are set, a call to notify through entries is silently dropped.
entries.__topModalClose = __topModalClose;
entries.notify = showToast;
wireWayBack();
wireTooltips();
pressOnce();

for (const control of document.querySelectorAll<HTMLElement>('[data-call]')) {
  // The action is looked up at the click, not at wiring, so a button works as soon as its action
  // is registered.
  control.addEventListener('click', () => entries[control.dataset.call as Action]?.());
}
for (const overlay of document.querySelectorAll<HTMLElement>('[data-backdrop]')) {
  // Clicks inside the card bubble up to here as well, and must not close it.
  overlay.addEventListener('click', ({ target }) => {
    if (target === overlay) entries[overlay.dataset.backdrop as Action]?.();
  });
}
