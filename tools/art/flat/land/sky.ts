import { seeded } from '../../shapes/random';
import { box, circle, group, path, picture } from '../svg';

/** Half of the dome, from pole to pole: the horizon lies in the middle and has the fog's colour. */
const [WIDTH, HEIGHT] = [2048, 2048];
const HORIZON = HEIGHT / 2;

const BANDS = [
  [0, '#4f9fdf'],
  [0.3, '#74bbea'],
  [0.41, '#9fd3ee'],
  [0.46, '#cfe5e2'],
  [0.488, '#f3e2bd'],
  [0.5, '#ead0a2'],
];

const gradient = (id: string, stops: (string | number)[][], from: number, to: number) =>
  `<linearGradient id="${id}" gradientUnits="userSpaceOnUse" x1="0" x2="0" y1="${from}" y2="${to}">${stops
    .map(([at, colour]) => `<stop offset="${at}" stop-color="${colour}"/>`)
    .join('')}</linearGradient>`;

/** Flat below and heaped above, as in the welcome picture. */
function cloud(x: number, y: number, size: number, seed: number): string {
  const random = seeded(seed);
  const heaps = [-62, -28, 12, 52].map((at, i) => {
    const radius = [22, 34, 42, 26][i] * (0.85 + random() * 0.3);
    return circle(at, -radius - 2, radius, 'url(#cloud)');
  });
  const foot = path('M-84 0a17 17 0 0 1 0-34h166a17 17 0 0 1 0 34z', 'url(#cloud)');
  const flip = seed % 2 ? -1 : 1;
  return group(`translate(${x} ${y}) scale(${size * flip} ${size * 0.85})`, foot, ...heaps);
}

// Away from the left and right edges, where the picture meets its mirror image.
// biome-ignore format: a table
const CLOUDS = [
  [210, 850, 0.95], [480, 935, 0.55], [700, 770, 1.15], [930, 905, 0.7], [1130, 962, 0.38],
  [1290, 820, 1], [1540, 925, 0.62], [1790, 790, 1.1], [1900, 955, 0.42], [90, 965, 0.36],
  [740, 972, 0.32], [380, 640, 0.9], [1480, 610, 0.85],
];

export const sky = () =>
  picture(
    WIDTH,
    HEIGHT,
    gradient('air', BANDS, 0, HORIZON * 2),
    gradient(
      'cloud',
      [
        [0, '#ffffff'],
        [0.6, '#fffaf0'],
        [1, '#eddcd2'],
      ],
      -80,
      0,
    ),
    box(0, 0, WIDTH, HEIGHT, 'url(#air)'),
    ...CLOUDS.map(([x, y, size], i) => cloud(x, y, size, i + 1)),
  );
