import { startWhenHere } from '../shared/late-scripts';

/** The build leaves in the page the addresses of the late script and of what it imports. */
export function startLateScript(): void {
  const links = document.querySelectorAll<HTMLLinkElement>('link[rel="late"]');
  const [script, ...imports] = Array.from(links, link => link.href);
  if (!script) return;
  startWhenHere(() => import(script), [script, ...imports]).catch(error =>
    console.warn('[Late]', error),
  );
}
