import { reloadIfThere, startAnew } from '../platform/open-page';
import { SHIPPED_GAME } from './shipped-files';

const TRY_AGAIN_MS = 3000;

const wasReloaded = () =>
  performance
    .getEntriesByType('navigation')
    .some(entry => (entry as PerformanceNavigationTiming).type === 'reload');

/**
 * A script or a style sheet that has not come leaves a page without voices, without saves on the server,
 * or without a look. What fails twice is gone for longer, and the game goes on without it; only
 * without the main script there is none.
 */
export function fetchMissedParts(): void {
  addEventListener(
    'error',
    ({ target }) => {
      // Later ones have ways of their own.
      if (document.readyState !== 'loading') return;
      const isScript = target instanceof HTMLScriptElement;
      const isSheet = target instanceof HTMLLinkElement && target.rel === 'stylesheet';
      if (isScript && target.src.endsWith(SHIPPED_GAME)) setTimeout(startAnew, TRY_AGAIN_MS);
      else if ((isScript || isSheet) && !wasReloaded()) setTimeout(reloadIfThere, TRY_AGAIN_MS);
    },
    true,
  );
}
