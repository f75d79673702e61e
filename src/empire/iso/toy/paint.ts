/**
 * Three tones of each material: in the sun, plain, and turned away from it.
 * The sun stands at the upper left; shade leans to a warm plum, never to grey.
 */
export type Tones = readonly [light: string, plain: string, shade: string];

export const PAINT = {
  wood: ['#e6b171', '#cf8f4f', '#a86a3f'],
  woodDark: ['#ad7144', '#8f5934', '#6b3f2c'],
  woodPale: ['#f6dcae', '#e6bd84', '#c4945f'],
  logEnd: ['#f6dba6', '#e2b577', '#b98450'],
  bark: ['#a87a55', '#84583c', '#5f3d30'],
  white: ['#fffdf6', '#fbf0dc', '#e2cdb8'],
  plaster: ['#fff4dc', '#f9e4c1', '#dcb995'],
  stone: ['#e3d9c8', '#c8bbaa', '#9f9088'],
  stoneDark: ['#b3a79b', '#948880', '#6f6265'],
  brick: ['#e08e68', '#c96b4b', '#9c4a3f'],
  tile: ['#e08a5c', '#c96a45', '#9b4a38'],
  red: ['#f2795a', '#dc5140', '#ab3639'],
  teal: ['#62c0b0', '#36978f', '#226b72'],
  blue: ['#83c3de', '#4691bf', '#2e6796'],
  violet: ['#b195dc', '#8566b8', '#5d4189'],
  green: ['#8cc58a', '#4f9a6a', '#34705a'],
  gold: ['#ffe58c', '#f8bb3d', '#cf7f22'],
  leaf: ['#b9d157', '#8bb548', '#5f8f3c'],
  spruce: ['#79b374', '#468a5f', '#2c6450'],
  autumn: ['#f8d668', '#ecae3c', '#c77a2a'],
  blossom: ['#ffd9df', '#f5a9b8', '#d47a94'],
  soil: ['#b98a5d', '#9a6b45', '#744c36'],
  path: ['#f3dcae', '#e8c88f', '#cfa66f'],
  water: ['#a9e4ea', '#5cbcd0', '#3592b4'],
  glass: ['#fff6cf', '#ffe09a', '#e8ab62'],
  iron: ['#9b97a3', '#6f6a76', '#4b4551'],
  linen: ['#fff8e8', '#f3e5ca', '#d6bd9d'],
  wheat: ['#fbe08a', '#efbf4f', '#c98d34'],
} as const satisfies Record<string, Tones>;

/** What the shade of a wall lays over everything on it. */
export const SHADE = 'rgba(86, 38, 72, 0.24)';
/** Shadow on the ground. */
export const CAST = 'rgba(56, 52, 44, 0.26)';
export const INK = '#4a2c2a';

/** A colour between two others. */
export function blend(from: string, to: string, share: number): string {
  const channel = (text: string, i: number) => parseInt(text.slice(1 + 2 * i, 3 + 2 * i), 16);
  const parts = [0, 1, 2].map(i => {
    const value = channel(from, i) + (channel(to, i) - channel(from, i)) * share;
    return Math.round(value).toString(16).padStart(2, '0');
  });
  return `#${parts.join('')}`;
}
