import { reloadIfThere, startAnew } from '../platform/open-page';
import { isPage } from '../shared/is-page';
import { SHIPPED_GAME } from './shipped-files';

const TRY_AGAIN_MS = 3000;

const wasReloaded = () =>
  performance
    .getEntriesByType('navigation')
    .some(entry => (entry as PerformanceNavigationTiming).type === 'reload');

/** As of a Wi-Fi that asks for a login. For the browser it is a script that has come, with a fault in it. */
async function isStrangersPage(script: string): Promise<boolean> {
  const answer = await fetch(script).catch(() => null);
  return isPage(answer?.headers.get('Content-Type'));
}

function fetchAnew(part: string): void {
  if (part.endsWith(SHIPPED_GAME)) setTimeout(startAnew, TRY_AGAIN_MS);
  else if (!wasReloaded()) setTimeout(reloadIfThere, TRY_AGAIN_MS);
}

/**
 * A script or a style sheet that has not come leaves a page without voices, without saves on the server,
 * or without a look. What fails twice is gone for longer, and the game goes on without it; only
 * without the main script there is none.
 */
export function fetchMissedParts(): void {
  addEventListener(
    'error',
    async ({ target, filename = '' }) => {
      // Later ones have ways of their own.
      if (document.readyState !== 'loading') return;
      if (target instanceof HTMLScriptElement) fetchAnew(target.src);
      else if (target instanceof HTMLLinkElement && target.rel === 'stylesheet')
        fetchAnew(target.href);
      else if (/\.js\b/.test(filename) && (await isStrangersPage(filename))) fetchAnew(filename);
    },
    true,
  );
}
