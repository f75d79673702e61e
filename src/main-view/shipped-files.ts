/** The shipped copies of the two replaceable scripts. */
export const SHIPPED_ISO = 'js/empire-iso.js';
/** The number is a fixed part of the address. Caches are told to ask anew. */
export const SHIPPED_GAME = 'js/game.js?v=705';

/** They are written into the page at its very end, where the browser would first hear of them. */
export function fetchShippedAhead(): void {
  for (const href of [SHIPPED_ISO, SHIPPED_GAME]) {
    const link = document.createElement('link');
    document.head.append(Object.assign(link, { rel: 'preload', as: 'script', href }));
  }
}
