/*
 * Numbers the colours and ties each number to a place in a square texture. The order of COLOURS
 * gives the number; studioPlace turns it, with a tint and a shade, into texture coordinates, and
 * paintColours fills the same cells with pixels. Both rely on CELLS_ACROSS and EDGE, so a change
 * to the layout has to reach both. Tones are mixed and shaded as lightness, redness and yellowness
 * and then turned back into sRGB bytes.
 */
import { clamp, lerp } from './shapes/math';

/** How a surface answers light in pictures; the phone models do without. */
const FINISHES = {
  skin: { rough: 0.62, metal: 0, sheen: 0.5, coat: 0 },
  hair: { rough: 0.5, metal: 0, sheen: 0.6, coat: 0 },
  cloth: { rough: 0.8, metal: 0, sheen: 0.4, coat: 0 },
  brocade: { rough: 0.46, metal: 0.3, sheen: 0.4, coat: 0 },
  leather: { rough: 0.52, metal: 0, sheen: 0.2, coat: 0 },
  fur: { rough: 0.95, metal: 0, sheen: 1, coat: 0 },
  // Gold that is all metal turns black where it mirrors the floor.
  gold: { rough: 0.32, metal: 0.6, sheen: 0, coat: 0 },
  steel: { rough: 0.36, metal: 0.45, sheen: 0, coat: 0.2 },
  gem: { rough: 0.12, metal: 0, sheen: 0, coat: 1 },
  wet: { rough: 0.36, metal: 0, sheen: 0, coat: 0 },
  paint: { rough: 0.62, metal: 0, sheen: 0, coat: 0 },
  // Seen by day as glass and gems, at night as lamps.
  lamp: { rough: 0.2, metal: 0, sheen: 0, coat: 0.6 },
  matt: { rough: 0.86, metal: 0, sheen: 0, coat: 0 },
} as const;

type Finish = keyof typeof FINISHES;

/**
 * Every colour runs from a first to a second tone of the same material. New ones go to the end,
 * which leaves all finished files as they are; there is room for 128.
 */
const COLOURS = {
  skin: ['#f6c4a2', '#ea7f70', 'skin'],
  skinOld: ['#eebd97', '#dd8068', 'skin'],
  hairBrown: ['#6a3a22', '#a9683a', 'hair'],
  hairBlond: ['#cf9440', '#f3cf7c', 'hair'],
  hairRed: ['#93401d', '#d0702f', 'hair'],
  hairDark: ['#33211f', '#65423a', 'hair'],
  hairWhite: ['#dcd4c6', '#fdf9f0', 'hair'],
  linen: ['#f1e3c8', '#fff6e3', 'cloth'],
  red: ['#bf3329', '#e05a40', 'cloth'],
  wine: ['#7e2032', '#a83a47', 'cloth'],
  blue: ['#2c64a3', '#5e9fd2', 'cloth'],
  teal: ['#1f7d7e', '#49aaa0', 'cloth'],
  green: ['#4c7f3a', '#86ad4d', 'cloth'],
  greenDeep: ['#2f5e36', '#4f8a48', 'cloth'],
  violet: ['#5d3f8e', '#8b6cc0', 'cloth'],
  orange: ['#e07a28', '#f7a94a', 'cloth'],
  brownCloth: ['#7b5236', '#a87a52', 'cloth'],
  goldCloth: ['#e3a02e', '#ffd672', 'brocade'],
  jersey: ['#f08a24', '#ffb648', 'cloth'],
  jerseyDark: ['#26354f', '#435a80', 'cloth'],
  leather: ['#6e4028', '#9a623c', 'leather'],
  boot: ['#5a3323', '#865134', 'leather'],
  sneaker: ['#fbf4e8', '#ffffff', 'paint'],
  bast: ['#d2a766', '#ecd09a', 'matt'],
  fur: ['#f6efe2', '#fffaf0', 'fur'],
  furBrown: ['#5b3a2a', '#8d6145', 'fur'],
  ermine: ['#2c2420', '#473a33', 'matt'],
  gold: ['#f0a324', '#ffd55f', 'gold'],
  goldDeep: ['#c4731a', '#eba636', 'gold'],
  steel: ['#8793a6', '#dfe5ea', 'steel'],
  steelWhite: ['#d9d6d2', '#fffdf8', 'steel'],
  ruby: ['#c4203a', '#f0566a', 'gem'],
  sapphire: ['#2252b8', '#5b93ea', 'gem'],
  emerald: ['#138a5b', '#4fcf95', 'gem'],
  amethyst: ['#6a34b0', '#ab7bea', 'gem'],
  aether: ['#1fa9b8', '#9af3ee', 'lamp'],
  pearl: ['#f2e8dc', '#fffaf2', 'gem'],
  eyeWhite: ['#fffaf0', '#e6dad2', 'wet'],
  irisBrown: ['#4a2513', '#b5652a', 'wet'],
  irisBlue: ['#1c4a86', '#62b4e6', 'wet'],
  irisGreen: ['#245a3b', '#86bf5a', 'wet'],
  pupil: ['#1d1012', '#2b1a1a', 'wet'],
  glint: ['#ffffff', '#ffffff', 'wet'],
  ink: ['#3c2320', '#5b372c', 'paint'],
  mouth: ['#8c2f2f', '#b24a45', 'wet'],
  tongue: ['#e0706a', '#ef8f86', 'wet'],
  teeth: ['#fffaf0', '#fffaf0', 'wet'],
  lip: ['#d3685a', '#e08370', 'wet'],
  wood: ['#b8733a', '#dfa462', 'matt'],
  woodDark: ['#7d4a24', '#9c6234', 'matt'],
  woodPale: ['#dcae72', '#f1d3a2', 'matt'],
  logEnd: ['#e9c58d', '#c98e50', 'matt'],
  shingle: ['#8b4a34', '#b8704a', 'matt'],
  shingleTeal: ['#2a6f74', '#4f9d97', 'paint'],
  shingleMoss: ['#7a7a3e', '#97954e', 'matt'],
  white: ['#f6ecd9', '#fffaf0', 'matt'],
  paintBlue: ['#3377a8', '#6fb0cf', 'paint'],
  paintRed: ['#c0402f', '#df694b', 'paint'],
  paintGreen: ['#3d8a62', '#7bb884', 'paint'],
  paintYellow: ['#e9b23f', '#f7d57e', 'paint'],
  glass: ['#ffdc8a', '#fff2c2', 'lamp'],
  stone: ['#a3978a', '#cdc3b3', 'matt'],
  stoneDark: ['#7d736b', '#a1968a', 'matt'],
  brick: ['#b4583e', '#d07f5c', 'matt'],
  plaster: ['#f2dfbd', '#fff3da', 'matt'],
  soil: ['#80573a', '#a57a50', 'matt'],
  grass: ['#6b9640', '#a3bd58', 'matt'],
  spruce: ['#2a6650', '#6ba266', 'matt'],
  leaf: ['#5f9438', '#b4ca52', 'matt'],
  leafGold: ['#dd9a2c', '#f4cd5a', 'matt'],
  bark: ['#6b4630', '#94694a', 'matt'],
  birch: ['#f3ecde', '#3d332e', 'matt'],
  deer: ['#bd7138', '#f6e2c0', 'skin'],
  deerPale: ['#f2dcb8', '#fff2d8', 'fur'],
  deerDark: ['#4b2c20', '#704734', 'leather'],
  horn: ['#a98560', '#e0c8a0', 'paint'],
  hoof: ['#3d2a24', '#5c4136', 'leather'],
  iron: ['#57535c', '#837f88', 'steel'],
  paper: ['#f4e2b8', '#fff5d8', 'matt'],
  skinTan: ['#dca070', '#d46f56', 'skin'],
  skinDeep: ['#a06842', '#a9513c', 'skin'],
  hairGrey: ['#8f8782', '#c4bcb2', 'hair'],
  pink: ['#e0708f', '#f8b0bf', 'cloth'],
  straw: ['#d3a040', '#f3d57c', 'matt'],
  shingleBlue: ['#34608f', '#6596c0', 'paint'],
  shingleGreen: ['#4d7a3c', '#86a955', 'matt'],
  sand: ['#dcbd84', '#f3deb0', 'matt'],
  rock: ['#8b8385', '#bdb2a6', 'matt'],
  snow: ['#e3ebf3', '#fffdf8', 'matt'],
  water: ['#3a8fb4', '#8fd6dc', 'wet'],
  crust: ['#b8672a', '#eeb968', 'paint'],
  coal: ['#2e2226', '#4d3a3a', 'matt'],
  flame: ['#f2601c', '#ffdc5e', 'lamp'],
} as const satisfies Record<string, readonly [string, string, Finish]>;

export type Colour = keyof typeof COLOURS;

/**
 * Object.keys keeps the written order of these names, so skin is 0, skinOld 1 and brownCloth 16. A
 * name that looks like a whole number would jump to the front and shift the others.
 */
const NAMES = Object.keys(COLOURS) as Colour[];
const NUMBERS = new Map(NAMES.map((name, i) => [name, i]));

/** Vertices carry the number of their colour; ornament strips have negative ones. */
export const colourNumber = (name: Colour): number => NUMBERS.get(name)!;

/** In the studio's texture a colour is one of 16 × 8 cells; the strips fill the lower half. */
export const CELLS_ACROSS = 16;
/**
 * Margin on each side of a cell as a share of that cell: 0.6 / 16 = 0.0375. Texture filtering near
 * a border then picks up more of the same colour instead of its neighbour.
 */
const EDGE = 0.6 / CELLS_ACROSS;

/** Where a tint (first to second tone) and a shade (dark to light) lie in the studio's texture. */
export function studioPlace(colour: number, tint: number, shade: number): [number, number] {
  // Light lies at the top of a cell: shade 1 gives 0 and shade 0 gives 1. paintColours turns its
  // rows round in the same way.
  const down = clamp(1 - shade);
  // Strip -1 is the first below the middle and -8 the last that fits. For -3 with shade 1 the
  // second coordinate is 0.5 + 2.03 / 16 = 0.627. The 0.03 keeps clear of the next strip. The tint
  // is not clamped here, so it can run past 1 along a strip.
  if (colour < 0) return [tint, 0.5 + (-1 - colour + 0.03 + 0.94 * down) / CELLS_ACROSS];
  const x = colour % CELLS_ACROSS;
  const y = Math.floor(colour / CELLS_ACROSS);
  const inside = (t: number) => EDGE + (1 - 2 * EDGE) * t;
  // goldCloth is number 17, so x and y are both 1; with tint 0 and shade 1 both coordinates become
  // 1.0375 / 16 = 0.0648.
  return [(x + inside(clamp(tint))) / CELLS_ACROSS, (y + inside(down)) / CELLS_ACROSS];
}

/**
 * Lightness runs from 0 for black to 1 for white. Negative redness means green, negative
 * yellowness means blue.
 */
type Lab = [lightness: number, redness: number, yellowness: number];

/**
 * The sRGB curve, straight near black and a power above. The matrices below need linear light; a
 * channel of 0.5 becomes about 0.214.
 */
const toLinear = (c: number) => (c <= 0.04045 ? c / 12.92 : ((c + 0.055) / 1.055) ** 2.4);
const fromLinear = (c: number) => (c <= 0.0031308 ? c * 12.92 : 1.055 * c ** (1 / 2.4) - 0.055);

/**
 * Reads pairs of digits at 1, 3 and 5, so a colour has to be written as # and six digits. The rest
 * is the way to Oklab: one matrix, cube roots, a second matrix.
 */
function labOf(hex: string): Lab {
  const [r, g, b] = [1, 3, 5].map(i => toLinear(parseInt(hex.slice(i, i + 2), 16) / 255));
  const l = Math.cbrt(0.4122214708 * r + 0.5363325363 * g + 0.0514459929 * b);
  const m = Math.cbrt(0.2119034982 * r + 0.6806995451 * g + 0.1073969566 * b);
  const s = Math.cbrt(0.0883024619 * r + 0.2817188376 * g + 0.6299787005 * b);
  return [
    0.2104542553 * l + 0.793617785 * m - 0.0040720468 * s,
    1.9779984951 * l - 2.428592205 * m + 0.4505937099 * s,
    0.0259040371 * l + 0.7827717662 * m - 0.808675766 * s,
  ];
}

/**
 * Goes back the way labOf came, with cubes for the cube roots. Shading can push a tone beyond what
 * sRGB holds, so each channel is clamped before it is rounded to a byte.
 */
function rgbOf([lightness, redness, yellowness]: Lab): number[] {
  const l = (lightness + 0.3963377774 * redness + 0.2158037573 * yellowness) ** 3;
  const m = (lightness - 0.1055613458 * redness - 0.0638541728 * yellowness) ** 3;
  const s = (lightness - 0.0894841775 * redness - 1.291485548 * yellowness) ** 3;
  return [
    4.0767416621 * l - 3.3077115913 * m + 0.2309699292 * s,
    -1.2684380046 * l + 2.6097574011 * m - 0.3413193965 * s,
    -0.0041960863 * l - 0.7034186147 * m + 1.707614701 * s,
  ].map(c => Math.round(clamp(fromLinear(clamp(c))) * 255));
}

/** Shade 0.7 is the colour itself. Shadows lean to a warm plum, highlights to cream. */
function shaded([lightness, redness, yellowness]: Lab, shade: number): Lab {
  // At shade 0.35, t is 0.5 and lightness falls to 74 per cent; at shade 0 it is 48 per cent. Both
  // branches have t = 0 at 0.7, so no step shows between them.
  if (shade < 0.7) {
    const t = 1 - shade / 0.7;
    return [
      lightness * (1 - 0.52 * t),
      redness * (1 - 0.12 * t) + 0.022 * t,
      yellowness * (1 - 0.3 * t) + 0.004 * t,
    ];
  }
  // At shade 1, t is 1 and lightness has gained 0.09, but it stops at 1 for tones that are nearly
  // white.
  const t = (shade - 0.7) / 0.3;
  return [
    lerp(lightness, Math.min(1, lightness + 0.09), t),
    redness * (1 - 0.08 * t),
    yellowness * (1 - 0.05 * t) + 0.008 * t,
  ];
}

/**
 * Paints all colours into the upper half of a square texture, their finish into a second, and what
 * shines by itself into a third.
 */
export function paintColours(size: number) {
  // Starts as opaque white. The loop writes three bytes per pixel here, so alpha stays 255, and
  // the lower half keeps this white.
  const colours = new Uint8Array(size * size * 4).fill(255);
  const finishes = new Uint8Array(size * size * 4).fill(255);
  // Starts at zero, so a colour without the lamp finish gives off no light.
  const lights = new Uint8Array(size * size * 4);
  // The size has to be a multiple of 16, or cells would not start on whole pixels. At 1024 a cell
  // is 64 pixels wide.
  const cell = size / CELLS_ACROSS;
  // Undoes the margin that studioPlace adds, measured at the middle of the pixel. In a cell of 64
  // pixels the margin is 2.4 pixels, so pixels 0 and 1 come out below zero and are clamped to the
  // plain end tone.
  const inside = (pixel: number) => clamp(((pixel + 0.5) / cell - EDGE) / (1 - 2 * EDGE));
  NAMES.forEach((name, number) => {
    const [first, second, finish] = COLOURS[name];
    const from = labOf(first);
    const to = labOf(second);
    const { rough, metal, sheen, coat } = FINISHES[finish];
    const left = (number % CELLS_ACROSS) * cell;
    const top = Math.floor(number / CELLS_ACROSS) * cell;
    for (let y = 0; y < cell; y++) {
      for (let x = 0; x < cell; x++) {
        // Mixing happens in Lab and before shading, so the steps between the two tones look even
        // and the shadow is worked out for the mixed tone.
        const mixed = from.map((value, i) => lerp(value, to[i], inside(x))) as Lab;
        const at = ((top + y) * size + left + x) * 4;
        const rgb = rgbOf(shaded(mixed, 1 - inside(y)));
        colours.set(rgb, at);
        if (finish === 'lamp') lights.set(rgb, at);
        // Coat goes into red, rough into green, metal into blue and sheen into alpha; whoever
        // reads the texture depends on this order. The byte array drops fractions, so a rough of
        // 0.62 is stored as 158.
        finishes.set([coat * 255, rough * 255, metal * 255, sheen * 255], at);
      }
    }
  });
  return { colours, finishes, lights };
}
