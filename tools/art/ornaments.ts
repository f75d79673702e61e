/*
 * Draws ornamental strips as SVG text and turns them into raw pixels with sharp. Small helpers
 * return fragments of markup, and each strip is a concatenation of them in which later pieces
 * cover earlier ones. Numbers and pixel buffers both follow the order of keys in STRIPS, so
 * inserting or moving a strip renumbers those after it.
 */
import { Buffer } from 'node:buffer';
import sharp from 'sharp';

const RED = '#c23a2c';
const DEEP_RED = '#7c2320';
const CREAM = '#f6ead0';
const GOLD = '#e8ac35';
const DEEP_GOLD = '#b7741d';
const NIGHT = '#23445f';

const band = (y: number, height: number, fill: string) =>
  `<rect y="${y}" width="256" height="${height}" fill="${fill}"/>`;
const dot = (x: number, y: number, r: number, fill: string) =>
  `<circle cx="${x}" cy="${y}" r="${r}" fill="${fill}"/>`;
/**
 * `w` and `h` are half the width and half the height, measured from the middle.
 */
const diamond = (x: number, y: number, w: number, h: number, fill: string) =>
  `<path d="M${x - w} ${y}L${x} ${y - h}L${x + w} ${y}L${x} ${y + h}z" fill="${fill}"/>`;
/**
 * The motif receives the left edge of its cell: 8 times gives 0, 32, 64 and so on to 224. The
 * count should divide 256 into the cell width the motif is drawn for.
 */
const repeated = (times: number, motif: (x: number) => string) =>
  Array.from({ length: times }, (_, i) => motif((i * 256) / times)).join('');

/** A motif on the seam is drawn at both ends, so that the strip repeats without a break. */
const onSeams = (x: number, width: number, motif: (x: number) => string) =>
  motif(x) + motif(x + width);

function star(x: number, y: number, r: number, fill: string): string {
  const point = (angle: number, radius: number) =>
    `${x + Math.cos(angle) * radius} ${y + Math.sin(angle) * radius}`;
  return Array.from({ length: 8 }, (_, i) => {
    const a = (i * Math.PI) / 4;
    // Each of the eight rays is a kite from the centre, widest at 0.62 of its length. It spans
    // 0.64 radians of the 0.785 available, so slim gaps remain between the rays.
    return `<path d="M${x} ${y}L${point(a - 0.32, r * 0.62)}L${point(a, r)}L${point(a + 0.32, r * 0.62)}z" fill="${fill}"/>`;
  }).join('');
}

const plus = (x: number, y: number, r: number, fill: string) => {
  // `w` is half the thickness of an arm and `r` half its length: r = 8 gives a sign 16 across with
  // arms 5.76 thick.
  const w = r * 0.36;
  // The outline starts at the upper arm's left corner and goes clockwise in relative steps; `z`
  // draws the twelfth side.
  return `<path d="M${x - w} ${y - r}h${2 * w}v${r - w}h${r - w}v${2 * w}h${w - r}v${r - w}h${-2 * w}v${w - r}h${w - r}v${-2 * w}h${r - w}z" fill="${fill}"/>`;
};

/** Ornament strips, 256 × 32 each. They repeat along trims, hems and belts. */
const STRIPS = {
  embroidery:
    band(0, 32, CREAM) +
    band(0, 3.5, RED) +
    band(28.5, 3.5, RED) +
    repeated(
      8,
      x =>
        diamond(x + 16, 16, 11, 10, RED) +
        diamond(x + 16, 16, 6, 5.5, CREAM) +
        diamond(x + 16, 16, 3, 2.8, RED) +
        onSeams(x, 32, s => diamond(s, 16, 4, 4, DEEP_RED)),
    ),
  festive:
    band(0, 32, RED) +
    band(0, 3, GOLD) +
    band(29, 3, GOLD) +
    repeated(
      8,
      x =>
        star(x + 16, 16, 10, CREAM) +
        dot(x + 16, 16, 2.4, GOLD) +
        onSeams(x, 32, s => diamond(s, 16, 3.6, 7, GOLD)),
    ),
  floral:
    band(0, 32, NIGHT) +
    repeated(
      4,
      x =>
        `<path d="M${x} 20C${x + 16} 4 ${x + 32} 32 ${x + 64} 20" stroke="#4f8a4a" stroke-width="2.4" fill="none"/>` +
        [0, 1, 2, 3, 4, 5]
          .map(i => dot(x + 20 + Math.cos(i * 1.047) * 5, 13 + Math.sin(i * 1.047) * 5, 4, RED))
          .join('') +
        dot(x + 20, 13, 3.4, GOLD) +
        `<ellipse cx="${x + 44}" cy="14" rx="7" ry="3.4" transform="rotate(-35 ${x + 44} 14)" fill="#79ad57"/>` +
        dot(x + 54, 12, 3, GOLD),
    ),
  jewels:
    band(0, 32, GOLD) +
    band(2, 2, DEEP_GOLD) +
    band(28, 2, DEEP_GOLD) +
    repeated(
      8,
      x =>
        diamond(x + 16, 16, 9, 8, DEEP_GOLD) +
        diamond(x + 16, 16, 6, 5.4, '#c4203a') +
        onSeams(x, 32, s => dot(s, 16, 3.2, '#fff1c9')),
    ),
  // The signs of arithmetic are the ornament of those who live by them.
  sums:
    band(0, 32, '#fff6e3') +
    band(0, 3.5, GOLD) +
    band(28.5, 3.5, GOLD) +
    repeated(4, x => {
      const blue = '#2f6ea6';
      // A multiplication sign is a plus turned by 45 degrees. The rotation names the sign's own
      // centre, or it would swing round the corner of the canvas.
      const times = `<g transform="rotate(45 ${x + 40} 16)">${plus(x + 40, 16, 8.5, RED)}</g>`;
      // Four signs share a cell 64 wide: plus from 0 to 16, minus from 17 to 30, times around 40,
      // division from 50 to 63. None crosses the seam, so nothing has to be drawn twice.
      return (
        plus(x + 8, 16, 8, blue) +
        `<rect x="${x + 17}" y="13.6" width="13" height="4.8" fill="${GOLD}"/>` +
        times +
        `<rect x="${x + 50}" y="13.8" width="13" height="4.4" fill="${blue}"/>${dot(x + 56.5, 8.6, 2.4, blue)}${dot(x + 56.5, 23.4, 2.4, blue)}`
      );
    }),
  leather:
    band(0, 32, '#7a4a2e') +
    band(3, 1.6, '#d9a15f') +
    band(27.4, 1.6, '#d9a15f') +
    repeated(16, x => dot(x + 8, 16, 2.6, '#e0b068')),
} as const;

/**
 * Taken from the keys, so a new entry in STRIPS extends the type by itself.
 */
export type Strip = keyof typeof STRIPS;

/**
 * Object.keys returns these names in the order they are written, which is what fixes their
 * numbers.
 */
const NAMES = Object.keys(STRIPS) as Strip[];

/**
 * Numbers run downward from −1: `embroidery` is −1, `leather` −6. The strip numbered n has its
 * pixels at index −1 − n of what paintStrips resolves to.
 */
export const stripNumber = (name: Strip): number => -1 - NAMES.indexOf(name);

/** The strips as raw pixels in the order of their numbers. */
export const paintStrips = (width: number, height: number) =>
  Promise.all(
    NAMES.map(name => {
      // Without `preserveAspectRatio="none"` a size other than 8 to 1 would leave empty margins
      // instead of stretching the strip.
      const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 256 32" preserveAspectRatio="none">${STRIPS[name]}</svg>`;
      // The forced size and alpha channel give each buffer the same layout, four channels a pixel.
      // Promise.all keeps the order of NAMES whichever strip is finished first, and rejects if one
      // of them fails.
      return sharp(Buffer.from(svg))
        .resize(width, height, { fit: 'fill' })
        .ensureAlpha()
        .raw()
        .toBuffer();
    }),
  );
