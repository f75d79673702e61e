import { box, picture } from '../svg';

/** Both maps cover the world from −150 to 150, north at the top. */
const SIDE = 257;

const pixelOf = (world: number) => (world / 300 + 0.5) * (SIDE - 1);

/** Grey 49 is the height of the meadow; the land is level there and sinks toward the west. */
export function heightmap(): string {
  const rise = (x: number, z: number, radius: number) =>
    `<circle cx="${pixelOf(x)}" cy="${pixelOf(z)}" r="${radius}" fill="url(#hill)"/>`;
  return picture(
    SIDE,
    SIDE,
    `<linearGradient id="coast"><stop offset="0.28" stop-color="#232323"/><stop offset="0.36" stop-color="#313131"/></linearGradient>`,
    `<radialGradient id="hill"><stop stop-color="#fff" stop-opacity="0.3"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient>`,
    box(0, 0, SIDE, SIDE, 'url(#coast)'),
    rise(70, -105, 42),
    rise(100, 60, 46),
    rise(10, 105, 38),
  );
}

/** Where firs for the axe grow, in steps of 8 pixels (9.4 units) from the middle of the world. */
// biome-ignore format: a table
const FIRS = [
  [-3, -4], [-1, -4], [3, -4], [5, -5], [-2, -3], [-1, -2], [0, -3], [6, -1], [4, 0], [5, 1], [3, 2],
  [-4, 3], [-3, 3], [-2, 4], [-1, 5], [0, 3], [1, 4], [2, 5], [3, 4], [4, 3], [6, 3], [-3, 5],
];

// biome-ignore format: a table
const RIVER = [[118, -54], [74, -30], [30, -11], [-12, 0], [-36, 7], [-122, 27]];

/** Blue carves the river's bed, red plants a fir. */
export function splatmap(): string {
  const course = RIVER.map(([x, z]) => `${pixelOf(x).toFixed(1)} ${pixelOf(z).toFixed(1)}`);
  return picture(
    SIDE,
    SIDE,
    box(0, 0, SIDE, SIDE, '#50a040'),
    `<path d="M${course.join('L')}" fill="none" stroke="#2040e0" stroke-width="4"/>`,
    ...FIRS.map(([x, z]) => box(127 + x * 8, 127 + z * 8, 3, 3, '#f02020')),
  );
}
