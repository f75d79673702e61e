/*
 * Draws a day and a night backdrop of equal size, each a gradient over one shared rectangle; the
 * night adds a moon and stars on top.
 */
import { circle, d, path, picture } from './svg';

const gradient = (...stops: [at: number, colour: string][]) =>
  `<defs><linearGradient id="s" x1="0" y1="0" x2="0" y2="1">${stops
    .map(([at, colour]) => `<stop offset="${at}" stop-color="${colour}"/>`)
    .join('')}</linearGradient></defs>`;

const WIDTH = 1120;
const HEIGHT = 540;
/**
 * Finds its paint by the id s, so a picture that uses it must also hold the result of gradient, or
 * the rectangle stays unpainted.
 */
const air = path(d`M0 0h${WIDTH}v${HEIGHT}H0z`, 'url(#s)');

/** Late afternoon: blue above, cream where the hills begin. */
export const daySky = () =>
  picture(WIDTH, HEIGHT, gradient([0, '#5fb0dc'], [0.38, '#a9d8ea'], [0.62, '#fbeccb']), air);

const STARS = [
  [70, 60, 3],
  [160, 130, 2],
  [250, 48, 2.5],
  [330, 110, 2],
  [420, 36, 3],
  [690, 60, 2.5],
  [770, 128, 2],
  [1010, 160, 2.5],
  [1070, 50, 2],
];

export const nightSky = () =>
  picture(
    WIDTH,
    HEIGHT,
    gradient([0, '#0b2233'], [0.6, '#1f5068'], [1, '#3b7384']),
    air,
    circle(905, 92, 62, '#fff3db', 0.12),
    path('M921 127a40 40 0 1 1 10-67a35 35 0 1 0-10 67z', '#fff3db'),
    ...STARS.map(([x, y, r]) => circle(x, y, r, '#ffe9b0')),
  );
