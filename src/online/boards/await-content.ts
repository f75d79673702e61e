import { render } from 'lit-html';

const newest = new WeakMap<HTMLElement, object>();

/**
 * Marks a place of the page as waiting for the server, and answers the pen that fills
 * it. A pen whose answer comes after a newer question for the same place writes nothing.
 * Without a `loading` text the old content stays until then.
 */
export function awaitContent(place: HTMLElement, loading?: unknown): (content: unknown) => void {
  const fill = (content: unknown): void => {
    if (newest.get(place) !== fill) return;
    place.removeAttribute('aria-busy');
    render(content, place);
  };
  newest.set(place, fill);
  place.setAttribute('aria-busy', 'true');
  if (loading) render(loading, place);
  return fill;
}
