import { box, circle, d, group, line, path, picture } from './svg';
import { arch } from './worlds/scenery';

const GOLD = { lit: '#ffe08a', base: '#f8c23c', shade: '#d9962a', deep: '#a9650f' };
const SLATE = '#0d2c3a';

/** The coin where it is smaller than 24 px: fewer parts and a bolder A+ than the large one. */
export const smallCoin = () =>
  picture(
    48,
    48,
    circle(24, 25.5, 22.5, GOLD.deep),
    circle(24, 23, 22.5, GOLD.base),
    path('M24 .5A22.5 22.5 0 0 0 1.5 23h4.5A18 18 0 0 1 24 5z', GOLD.lit),
    circle(24, 23, 18, GOLD.shade),
    circle(24, 24, 17.2, '#efaa28'),
    line('M10.5 32.5L18 13.5l7.5 19M13.5 27h9M33 12.5v11M27.5 18h11', '#6a3d08', 4.6),
  );

const crownShapes = [
  path('M7 42L3 15l15 12L32 5l14 22 15-12-4 27q-25 6-50 0z', GOLD.base),
  path('M32 5l14 22 15-12-4 27q-12 3-25 3z', GOLD.shade),
  path('M7 42L3 15l9 7.2L16 44z', GOLD.lit),
  path('M7 44q25 5 50 0v7q-25 5-50 0z', GOLD.deep),
  path('M7 42q25 5 50 0v3q-25 5-50 0z', GOLD.lit),
  circle(3.5, 13, 3.5, GOLD.lit),
  circle(32, 5, 4.5, GOLD.lit),
  circle(60.5, 13, 3.5, GOLD.base),
  path('M32 26l6 7-6 7-6-7z', '#c4412b'),
  path('M32 26l6 7h-12z', '#ec7a5c'),
  circle(18, 36.5, 2.8, '#2b7a8c'),
  circle(46, 36.5, 2.8, '#1b5566'),
];

export const crown = () => picture(64, 56, ...crownShapes);

/** The floor of the page: overlapping compass circles that continue on all sides. */
export const rosette = () =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="112" height="112" viewBox="0 0 112 112"><g fill="none" stroke="#fff" stroke-opacity=".035" stroke-width="2">${[
    [0, 0],
    [112, 0],
    [0, 112],
    [112, 112],
    [56, 56],
  ]
    .map(([x, y]) => `<circle cx="${x}" cy="${y}" r="56"/>`)
    .join('')}</g></svg>\n`;

/** A sun of rays and dots behind prizes and crowns. */
export const sunburst = () =>
  picture(
    200,
    200,
    ...Array.from({ length: 16 }, (_, i) =>
      group(
        d`rotate(${i * 22.5} 100 100)`,
        path('M100 100L90 4h20z', GOLD.base, i % 2 ? 0.16 : 0.3),
      ),
    ),
  );

/** A line with a pebble in its middle, to part one thing from the next. */
export const divider = () =>
  picture(
    240,
    16,
    path('M0 8l96-1.5v3z', GOLD.base),
    path('M240 8l-96-1.5v3z', GOLD.shade),
    circle(106, 8, 2.2, GOLD.lit),
    circle(134, 8, 2.2, GOLD.base),
    path('M120 1l7 7-7 7-7-7z', GOLD.base),
    path('M120 1l7 7h-14z', GOLD.lit),
  );

/** The app's sign: the crown above an arch gate whose door is a plus. */
function gate(corner: number) {
  return picture(
    512,
    512,
    `<rect width="512" height="512" rx="${corner}" fill="#17475a"/>`,
    circle(256, 300, 236, '#1d5468'),
    circle(256, 300, 176, '#24607a'),
    arch(256, 512, 276, 296, '#fff3db'),
    path('M256 216a138 138 0 0 1 138 138v158H256z', '#e3c795'),
    arch(256, 512, 206, 250, SLATE),
    path('M235 322h42v49h49v42h-49v49h-42v-49h-49v-42h49z', GOLD.base),
    path('M256 322h21v49h49v42h-49v49h-21z', GOLD.shade),
    box(94, 496, 324, 16, GOLD.base),
    group('translate(144 42) scale(3.5)', ...crownShapes),
  );
}

export const appIcon = () => gate(0);

/** At 16 px only the crown and its ground remain readable. */
export const favicon = () =>
  picture(
    32,
    32,
    '<rect width="32" height="32" rx="7" fill="#17475a"/>',
    path('M6 23L4 10l7 5 5-9 5 9 7-5-2 13z', GOLD.base),
    path('M16 6l5 9 7-5-2 13H16z', GOLD.shade),
    box(6, 24.5, 20, 3, GOLD.lit),
  );
