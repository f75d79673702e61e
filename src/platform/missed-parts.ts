import { isPage } from '../shared/is-page';
import { reloadIfThere, startAnew } from './open-page';

const TRY_AGAIN_MS = 3000;

/** What a page is without one of its parts. Without an answer, the page gets it in a way of its own. */
export type Loss = 'dead' | 'poorer' | undefined;

const addressOf = (part: unknown): string =>
  part instanceof HTMLScriptElement
    ? part.src
    : part instanceof HTMLLinkElement && part.rel === 'stylesheet'
      ? part.href
      : '';

const wasReloaded = () =>
  performance
    .getEntriesByType('navigation')
    .some(entry => (entry as PerformanceNavigationTiming).type === 'reload');

/** As of a Wi-Fi that asks for a login. For the browser it is a script that has come, with a fault in it. */
async function wasStrangersPage(script: string, error: unknown): Promise<boolean> {
  const answer = await fetch(script).catch(() => null);
  // It can be gone by now. A fault of our own would outlast a reload.
  const mayHaveGone = error instanceof SyntaxError && !wasReloaded();
  return mayHaveGone || isPage(answer?.headers.get('Content-Type'));
}

/**
 * Sees to the scripts and the sheets that stand in the page itself; later ones have ways of their own.
 * Without some of them nobody can play, so the page starts anew with them. What else fails twice is
 * gone for longer, and the game goes on without it.
 */
export function fetchMissedParts(lossOf: (part: string) => Loss): void {
  let isStarting = true;
  addEventListener('DOMContentLoaded', () => (isStarting = false));

  function fetchAnew(part: string): void {
    const loss = lossOf(part);
    if (loss === 'dead') void startAnew(part);
    else if (loss && !wasReloaded()) setTimeout(reloadIfThere, TRY_AGAIN_MS);
  }

  addEventListener(
    'error',
    async ({ target, filename = '', error }) => {
      if (!isStarting) return;
      const part = addressOf(target);
      if (part) fetchAnew(part);
      else if (/\.js\b/.test(filename) && (await wasStrangersPage(filename, error))) {
        fetchAnew(filename);
      }
    },
    true,
  );
  document.addEventListener(
    'load',
    ({ target }) => {
      // For the browser, a stranger's page in place of a sheet is a sheet without a rule.
      const isSheet = isStarting && target instanceof HTMLLinkElement;
      if (isSheet && target.sheet?.cssRules.length === 0) fetchAnew(target.href);
    },
    true,
  );
}
