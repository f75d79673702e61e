import { afterPaint } from '../shared/after-paint';
import { startWhenHere } from '../shared/late-scripts';

/** Waits until a screen is on view: nothing that may come late takes the line from the first one. */
function afterFirstScreen(action: () => void): void {
  const watcher = new MutationObserver(look);
  function look(): void {
    if (!document.querySelector('.screen.active')) return;
    watcher.disconnect();
    afterPaint(action);
  }
  for (const screen of document.querySelectorAll('.screen')) {
    watcher.observe(screen, { attributeFilter: ['class'] });
  }
  look();
}

/** The build leaves in the page the addresses of the late script and of what it imports. */
export function startLateScript(): void {
  const links = document.querySelectorAll<HTMLLinkElement>('link[rel="late"]');
  const [script, ...imports] = Array.from(links, link => link.href);
  // The developer's page imports it by itself.
  if (!script) return;
  afterFirstScreen(() => {
    startWhenHere(() => import(script), [script, ...imports]).catch(error =>
      console.warn('[Late]', error),
    );
  });
}
