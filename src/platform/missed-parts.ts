import { fetchFile } from '../shared/file-line';
import { isPage } from '../shared/is-page';
import { reloadIfThere, startAnew } from './open-page';

const TRY_AGAIN_MS = 3000;
/** A slow line needs its time; a request that hangs would take for ever. */
const HANGS_AFTER_MS = 30_000;

/** What a page is without one of its parts. Without an answer, the page gets it in a way of its own. */
export type Loss = 'dead' | 'poorer' | undefined;

const PARTS = 'script[src], link[rel="stylesheet"], link[rel="modulepreload"], link[as="script"]';

const addressOf = (part: unknown): string =>
  part instanceof HTMLScriptElement
    ? part.src
    : part instanceof HTMLLinkElement && part.rel === 'stylesheet'
      ? part.href
      : '';

/** What the browser has asked for and has neither come nor failed. */
const partsUnderWay = (): string[] => {
  const parts = document.querySelectorAll<HTMLScriptElement & HTMLLinkElement>(PARTS);
  const addresses = new Set(Array.from(parts, ({ src, href }) => src || href));
  const isOurs = (request: PerformanceEntry) =>
    (request as PerformanceResourceTiming).initiatorType === 'fetch';
  return [...addresses].filter(part => performance.getEntriesByName(part).every(isOurs));
};

const wasReloaded = () =>
  performance
    .getEntriesByType('navigation')
    .some(entry => (entry as PerformanceNavigationTiming).type === 'reload');

/** As of a Wi-Fi that asks for a login. For the browser it is a script that has come, with a fault in it. */
async function isStrangersPage(script: string): Promise<boolean> {
  const answer = await fetch(script).catch(() => null);
  return isPage(answer?.headers.get('Content-Type'));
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

  async function lookForHanging(): Promise<void> {
    if (!isStarting) return;
    // One alone, since a slow line has enough to do.
    const [part] = partsUnderWay();
    const startWithIt = () => void (isStarting && part && startAnew(part));
    if (part) {
      // Past the browser's cache, where a second request would wait for the first.
      await fetchFile(part, { cache: 'reload', onDelay: startWithIt });
      // A request that has begun so much earlier and is not done yet will never be.
      if (partsUnderWay().includes(part)) startWithIt();
    }
    setTimeout(lookForHanging, HANGS_AFTER_MS);
  }

  addEventListener(
    'error',
    async ({ target, filename = '' }) => {
      if (!isStarting) return;
      const part = addressOf(target);
      if (part) fetchAnew(part);
      else if (/\.js\b/.test(filename) && (await isStrangersPage(filename))) fetchAnew(filename);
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
  setTimeout(lookForHanging, HANGS_AFTER_MS);
}
