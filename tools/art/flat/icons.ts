/** One-colour glyphs on a 24 px grid, like stamps on a coin. Pages use them as icons.svg#<name>. */
const GLYPHS = {
  empire: 'M2 21V8h4v3h3V5h2V2h2v3h2v6h3V8h4v13h-7v-4a3 3 0 0 0-6 0v4z',
  study:
    'M11 6.5C8.5 4.8 5 4.3 2 5v14c3-.6 6.5-.2 9 1.5zM13 6.5c2.5-1.7 6-2.2 9-1.5v14c-3-.6-6.5-.2-9 1.5z',
  quests:
    'M12 1.5l9 3V12c0 5-3.8 8.5-9 10.5C6.8 20.5 3 17 3 12V4.5zM13.5 5L7 13.5h4L10 19l7-9h-4.5z',
  shop: 'M4.5 3h15L22 9a3.3 3.3 0 0 1-6.6 0 3.4 3.4 0 0 1-6.8 0A3.3 3.3 0 0 1 2 9zM4 14.2c1.8.4 3.4 0 4.6-1 2 1.6 4.8 1.6 6.8 0 1.2 1 2.8 1.4 4.6 1V21H4z',
  ruler: 'M2 6.5l5 4L12 3l5 7.5 5-4L20 17H4zM4 18.5h16V21H4z',
  settings:
    'M10 1.5h4l.5 3 2 .9L19 3.6 21.4 6.5 19.6 9l.8 2 3 .4v3.2l-3 .5-.8 2 1.8 2.4-2.4 2.5-2.5-1.8-2 .8-.5 3h-4l-.5-3-2-.8L5 22 2.6 19.5l1.8-2.4-.8-2-3-.5v-3.2l3-.4.8-2L2.6 6.5 5 3.6l2.5 1.8 2-.9zM12 9a4 4 0 1 0 0 8 4 4 0 0 0 0-8z',
  back: 'M15.5 3.5L19 7l-5 5 5 5-3.5 3.5L7 12z',
  close: 'M5.5 2.5L12 9l6.5-6.5 3 3L15 12l6.5 6.5-3 3L12 15l-6.5 6.5-3-3L9 12 2.5 5.5z',
  sound:
    'M2 8.5h4.5L13 3v18l-6.5-5.5H2zM15.5 7.5a6 6 0 0 1 0 9V14a3 3 0 0 0 0-4zM15.5 2.7a10.5 10.5 0 0 1 0 18.6v-2.6a8 8 0 0 0 0-13.4z',
  muted:
    'M2 8.5h4.5L13 3v18l-6.5-5.5H2zM16.4 8l1.9 1.9L20.2 8l1.8 1.8-1.9 1.9 1.9 2-1.8 1.8-1.9-2-1.9 2-1.8-1.8 1.9-2-1.9-1.9z',
  play: 'M6 3l15 9-15 9z',
  pause: 'M5 3h5v18H5zM14 3h5v18h-5z',
  lock: 'M6 10V8a6 6 0 0 1 12 0v2h2v11H4V10zM9 10h6V8a3 3 0 0 0-6 0zM12 13a2 2 0 0 0-1 3.7V19h2v-2.3a2 2 0 0 0-1-3.7z',
  star: 'M12 1.5l3.2 6.9 7.3.9-5.4 5.1 1.4 7.4L12 18.2l-6.5 3.6 1.4-7.4L1.5 9.3l7.3-.9z',
  check: 'M9.5 15.5L19 5l3 3L9.5 21.5 2 14l3-3z',
  erase:
    'M8 4h14v16H8L1.5 12zM11 7.8l-1.7 1.7 2.5 2.5-2.5 2.5 1.7 1.7 2.5-2.5 2.5 2.5 1.7-1.7-2.5-2.5 2.5-2.5L16 7.8l-2.5 2.5z',
} as const;

/**
 * Each key of GLYPHS becomes the id of a symbol, so renaming a key breaks the pages that point to
 * it. A symbol draws nothing by itself: the sheet shows an icon only where a page uses its id,
 * scaled from its own 24 by 24 box. currentColor lets the glyph take the text colour of that
 * place. The evenodd rule makes a contour inside another one a hole whichever way it runs, as with
 * the keyhole in lock. The data goes into the attribute as it is, so it must not hold a double
 * quote.
 */
export const iconSheet = () =>
  `<svg xmlns="http://www.w3.org/2000/svg">${Object.entries(GLYPHS)
    .map(
      ([name, data]) =>
        `<symbol id="${name}" viewBox="0 0 24 24"><path fill="currentColor" fill-rule="evenodd" d="${data}"/></symbol>`,
    )
    .join('')}</svg>\n`;
