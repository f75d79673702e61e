/*
 * Decides by hashes of the tile what grows or lies on it, and paints it into the still ground.
 * `paintScenery` draws grass and small things when the zoom is large enough, then the trees and
 * plants outside the grid at any zoom. `decorOf` settles what a grid tile carries for both the
 * painter and `glowOf`, so the light drawn in each frame stays on the thing painted once. Supplied
 * pictures take the place of drawn shapes where they exist.
 */
import { tileKey } from '../city';
import { picture } from '../pictures/optional-pictures';
import { BORDER, clamp, GRID, TH, TW } from '../projection';
import { dot } from '../toy/details';
import { PAINT } from '../toy/paint';
import { bush, flower, rock } from '../toy/plants';
import { type Area, eachTile, grown } from './area';
import { FOREST_TILES } from './decor-spots';
import { _fbm, _h2 } from './noise';
import { _inCave, BRIDGE_SET, isRiver } from './river';
import { drawTree } from './trees';
import { riverDepth } from './waters';
import { _borderZone } from './zones';

type Pen = CanvasRenderingContext2D;

const FOREST_SET = new Set(FOREST_TILES.map(([x, y]) => tileKey(x, y)));
/** Optional pictures of what lies on a woodland floor, each kind with its number. */
const FOREST_OVERLAYS = Object.entries({
  log: 2,
  stump: 4,
  moss: 3,
  root: 3,
  fern: 3,
  bush: 3,
  debris: 3,
  needles: 3,
}).flatMap(([name, count]) => Array.from({ length: count }, (_, i) => `${name}_0${i}`));

/** On a smaller map flowers would only be dust. */
export const FLOWERS_FROM = 0.4;

/** Draws an optional picture that stands on a place, its longer side as long as `size`. */
export function _drawOverlaySpr(
  ctx: Pen,
  image: HTMLImageElement,
  x: number,
  y: number,
  size: number,
): void {
  // A picture of 200 by 100 at size 20 becomes 20 by 10, one of 100 by 200 becomes 10 by 20. The
  // place given is the middle of its foot.
  const aspect = image.naturalWidth / image.naturalHeight;
  const [w, h] = aspect > 1 ? [size, size / aspect] : [size * aspect, size];
  // A little of the ground shines through, so that it belongs there.
  ctx.globalAlpha = 0.85;
  ctx.drawImage(image, x - w / 2, y - h, w, h);
  // Set to 1, not to the earlier value, so a caller's own transparency is lost.
  ctx.globalAlpha = 1;
}

/**
 * The chance stays below 1, so the number stays below `count`: 0.5 of 16 gives `08`.
 */
const numbered = (name: string, chance: number, count: number) =>
  `${name}${String(Math.floor(chance * count)).padStart(2, '0')}.png`;

/** What grows and lies about on the tiles of an area. */
export function paintScenery(ctx: Pen, area: Area, scale: number, zoom: number): void {
  if (zoom >= FLOWERS_FROM) {
    // Tiles just outside the area count too, since what stands on them may reach in; without the
    // margin it would be cut at the edge of a plate.
    eachTile(grown(area, 70, 40), (gx, gy, x, y) => {
      const zone = _borderZone(gx, gy);
      if (zone === 'ocean' || zone === 'beach') return;
      blades(ctx, gx, gy, x, y);
      if (zone !== 'grid') return;
      if (isRiver(gx, gy)) _drawWaterDecor(ctx, gx, gy, x, y);
      else _drawTileDecor(ctx, gx, gy, x, y);
    });
  }
  // Trees are far taller than flowers and need wider margins for the same reason.
  eachTile(grown(area, 130, 40, 130, 190), (gx, gy, x, y) =>
    _drawBorderNature(ctx, gx, gy, x, y, scale),
  );
}

/** Tiny strokes keep large meadows from looking like paper. */
function blades(ctx: Pen, gx: number, gy: number, x: number, y: number): void {
  // No grass on rock, nor on the water and its banks.
  if (_inCave(gx, gy) || riverDepth(gx, gy) > -0.8) return;
  ctx.beginPath();
  for (let i = 0; i < 3; i++) {
    // Each stroke shifts the seed, so the three differ from one another but come out the same at
    // each repaint.
    const bx = x + (_h2(gx + 3 * i, gy) - 0.5) * TW * 0.8;
    const by = y + (_h2(gx, gy + 5 * i) - 0.5) * TH * 0.7;
    ctx.moveTo(bx - 2.4, by - 2.6);
    ctx.lineTo(bx, by);
    ctx.lineTo(bx + 1.6, by - 3.6);
  }
  ctx.lineWidth = 1.1;
  ctx.lineCap = 'round';
  ctx.lineJoin = 'round';
  ctx.strokeStyle = 'rgba(78, 130, 44, 0.3)';
  ctx.stroke();
}

const CRYSTALS = [PAINT.violet, PAINT.blue, PAINT.teal, PAINT.blossom];
const crystalTones = (kind: number) => CRYSTALS[Math.floor(4 * kind)]!;

/** About every fifth tile carries something small: two draws say what, and where it stands. */
function decorOf(gx: number, gy: number, x: number, y: number) {
  // This draw also picks the kind of thing later on. Whatever passes lies between 0 and 0.22, so
  // the limits further down are slices of that range and not chances of their own.
  const chance = _h2(3 * gx + 7, 5 * gy + 11);
  if (chance > 0.22 || _borderZone(gx, gy) !== 'grid') return;
  // Both tests are needed: the tile set knows the river by whole tiles, the depth also covers its
  // painted banks.
  if (isRiver(gx, gy) || riverDepth(gx, gy) >= -0.5) return;
  const kind = _h2(gx + 77, gy + 33);
  // `kind` sets both the variant and the sideways place, at most 0.18 of a tile width from the
  // middle.
  const px = x + (kind - 0.5) * 0.36 * TW;
  const py = y + (_h2(gx, gy + 99) - 0.5) * 0.36 * TH;
  return { chance, kind, px, py };
}

/** The light of what stands on a tile, on the map at zoom 1; nothing where it gives none. */
export function glowOf(gx: number, gy: number, x: number, y: number) {
  const decor = decorOf(gx, gy, x, y);
  if (!decor) return;
  const { chance, kind, px, py } = decor;
  // The order of cases and the limits 0.03 and 0.055 repeat those in `_drawTileDecor`; change them
  // together, or light will hang over the wrong things.
  if (_inCave(gx, gy)) {
    return { x: px, y: py - 13, colour: crystalTones(kind)[0], size: 1.1, beatMs: 900 };
  }
  // Stumps, rocks and tufts give no light.
  if (chance >= 0.055 || FOREST_SET.has(tileKey(gx, gy))) return;
  return chance < 0.03
    ? { x: px, y: py - 3, colour: PAINT.gold[0], size: 0.9, beatMs: 700 }
    : { x: px, y: py - 4, colour: PAINT.blossom[0], size: 0.6, beatMs: 1100 };
}

function _drawTileDecor(ctx: Pen, gx: number, gy: number, x: number, y: number): void {
  const decor = decorOf(gx, gy, x, y);
  if (!decor) return;
  const { chance, kind, px, py } = decor;
  if (_inCave(gx, gy)) {
    crystals(ctx, px, py, kind);
    return;
  }
  if (FOREST_SET.has(tileKey(gx, gy))) {
    stump(ctx, px, py, kind);
    return;
  }
  // Pictures have their own slices: below 0.04 one set, up to 0.09 the other. Above that no
  // picture is asked for and the shape is drawn.
  const overlay =
    chance < 0.04
      ? picture(`img/nature/${numbered('ndecor_', kind, 16)}`)
      : chance < 0.09
        ? picture(`img/nature/${numbered('rock_bush_', kind, 12)}`)
        : undefined;
  if (overlay) {
    _drawOverlaySpr(ctx, overlay, px, py, chance < 0.04 ? 20 : 16);
    return;
  }
  // The slices for drawn shapes: flowers below 0.03 and above 0.17, mushrooms up to 0.055, a rock
  // up to 0.075, a tuft for the rest. A draw of 0.06 gives a rock, 0.1 a tuft.
  if (chance < 0.03 || chance > 0.17) {
    for (let i = 0; i < 5; i++) {
      flower(
        ctx,
        px + (i - 2) * 6 + 3 * _h2(i, gx),
        py + 7 * _h2(gx, i),
        1.25,
        Math.floor(5 * kind) + (i % 2),
      );
    }
  } else if (chance < 0.055) mushrooms(ctx, px, py, kind);
  else if (chance < 0.075) rock(ctx, px, py, 0.55 + 0.3 * kind);
  else tuft(ctx, px, py);
}

function crystals(ctx: Pen, x: number, y: number, kind: number): void {
  const tones = crystalTones(kind);
  rock(ctx, x, y + 3, 0.9, PAINT.stoneDark);
  // The tallest comes last, so it stands in front of the other two.
  for (const [dx, h, w] of [
    [-7, 16, 4],
    [7, 19, 4.4],
    [0, 28, 5.4],
  ] as const) {
    // Each crystal is two halves that meet at its middle line; `side` mirrors the outline, and the
    // different tones make an edge between them.
    for (const [side, colour] of [
      [-1, tones[0]],
      [1, tones[2]],
    ] as const) {
      ctx.beginPath();
      ctx.moveTo(x + dx, y + 1);
      ctx.lineTo(x + dx + side * w, y - 3);
      ctx.lineTo(x + dx + side * w * 0.9, y - h * 0.7);
      ctx.lineTo(x + dx, y - h);
      ctx.fillStyle = colour;
      ctx.fill();
    }
  }
}

function stump(ctx: Pen, x: number, y: number, kind: number): void {
  // 24 is the number of names in `FOREST_OVERLAYS` and must follow when that table changes: a
  // `kind` of 0.5 reads entry 12, `fern_00`.
  const overlay = picture(`img/forest_overlays/${FOREST_OVERLAYS[Math.floor(24 * kind)]}.png`);
  if (overlay) {
    _drawOverlaySpr(ctx, overlay, x, y, 22);
    return;
  }
  ctx.beginPath();
  ctx.moveTo(x - 9, y + 1);
  ctx.lineTo(x - 7, y - 8);
  ctx.lineTo(x + 7, y - 8);
  ctx.lineTo(x + 9, y + 1);
  ctx.quadraticCurveTo(x, y + 6, x - 9, y + 1);
  ctx.fillStyle = PAINT.bark[1];
  ctx.fill();
  // The rings are full discs, the largest first. An end angle of 7 is more than a full turn, so
  // each one closes.
  for (const [radius, colour] of [
    [7, PAINT.logEnd[0]],
    [4.4, PAINT.logEnd[1]],
    [2, PAINT.logEnd[2]],
  ] as const) {
    ctx.beginPath();
    ctx.ellipse(x, y - 8, radius, radius / 2, 0, 0, 7);
    ctx.fillStyle = colour;
    ctx.fill();
  }
}

function mushrooms(ctx: Pen, x: number, y: number, kind: number): void {
  const cap = kind > 0.5 ? PAINT.red : PAINT.autumn;
  for (const [dx, dy, size] of [
    [-6, 2, 0.8],
    [5, 1, 1.1],
    [0, 5, 0.6],
  ] as const) {
    // Moving and scaling the canvas lets the stem, cap and dots share one set of numbers for three
    // sizes.
    ctx.save();
    ctx.translate(x + dx, y + dy);
    ctx.scale(size, size);
    ctx.fillStyle = PAINT.white[1];
    ctx.fillRect(-1.8, -6, 3.6, 6.6);
    ctx.beginPath();
    // Running from half a turn to 0 draws the upper half of the ellipse.
    ctx.ellipse(0, -5.4, 6, 5.4, 0, Math.PI, 0);
    ctx.fillStyle = cap[1];
    ctx.fill();
    for (const [sx, sy] of [
      [-2.6, -7.4],
      [1.4, -9],
      [3, -6.6],
    ] as const)
      dot(ctx, sx, sy, 0.9, PAINT.white[0]);
    ctx.restore();
  }
}

function tuft(ctx: Pen, x: number, y: number): void {
  // Each blade is two curves from a foot 3.2 pixels wide to a common tip that leans outwards.
  for (const [lean, h, colour] of [
    [-5, 9, '#7fb63f'],
    [-2, 12, '#8cc248'],
    [2, 11, '#79ae3b'],
    [5, 8, '#6da336'],
  ] as const) {
    ctx.beginPath();
    ctx.moveTo(x - 1.6 + lean * 0.3, y);
    ctx.quadraticCurveTo(x + lean * 0.4, y - h * 0.6, x + lean, y - h);
    ctx.quadraticCurveTo(x + lean * 0.7, y - h * 0.4, x + 1.6 + lean * 0.3, y);
    ctx.fillStyle = colour;
    ctx.fill();
  }
}

function _drawWaterDecor(ctx: Pen, gx: number, gy: number, x: number, y: number): void {
  // Three river tiles in ten carry something: lily pads below 0.08, reeds up to 0.16, stones of
  // the river bed up to 0.3. The bridge stays bare.
  const chance = _h2(5 * gx + 13, 3 * gy + 17);
  if (chance > 0.3 || BRIDGE_SET.has(tileKey(gx, gy))) return;
  const kind = _h2(gx + 41, gy + 59);
  const px = x + (kind - 0.5) * 0.25 * TW;
  // Set 6 pixels lower, because the water is painted below the level of its banks.
  const py = y + 6 + (_h2(gx, gy + 77) - 0.5) * 0.25 * TH;
  const [name, count, size] =
    chance < 0.08
      ? (['lilypad_', 8, 16] as const)
      : chance < 0.16
        ? (['reed_', 6, 18] as const)
        : (['riverbed_', 6, 12] as const);
  const overlay = picture(`img/water_overlays/${numbered(name, kind, count)}`);
  if (overlay) {
    _drawOverlaySpr(ctx, overlay, px, py, size);
    return;
  }
  if (name === 'riverbed_') {
    rock(ctx, px, py, 0.4 + 0.2 * kind, PAINT.stone);
    return;
  }
  if (name === 'reed_') {
    reeds(ctx, px, py);
    return;
  }
  // Only lily pads are left at this point.
  for (const [dx, dy, r] of [
    [-9, 0, 7],
    [5, 4, 8],
    [3, -5, 5],
  ] as const) {
    ctx.beginPath();
    ctx.moveTo(px + dx, py + dy);
    // The arc leaves out about 0.7 of a radian, and starting from the centre turns that gap into
    // the notch of the leaf.
    ctx.ellipse(px + dx, py + dy, r, r * 0.5, 0, 0.5, 6.1);
    // Just the pad at 5 is lighter; the blossom below sits on it.
    ctx.fillStyle = dx > 4 ? '#7dbb58' : '#6aa94d';
    ctx.fill();
  }
  dot(ctx, px + 5, py + 1.6, 2.6, '#f9b3c6');
  dot(ctx, px + 4.4, py + 0.8, 1.2, '#fff0f4');
}

function reeds(ctx: Pen, x: number, y: number): void {
  for (let i = 0; i < 5; i++) {
    const at = x - 7 + i * 3.4;
    // Gives the heights 15, 20, 17, 22 and 19, uneven without a draw.
    const h = 15 + ((i * 5) % 8);
    ctx.fillStyle = i % 2 === 0 ? '#79ad43' : '#5f9340';
    ctx.fillRect(at, y - h, 1.6, h);
    // Every second stalk stays without a head.
    if (i % 2 === 1) continue;
    ctx.beginPath();
    ctx.roundRect(at - 1, y - h - 4, 3.6, 8, 1.8);
    ctx.fillStyle = PAINT.woodDark[1];
    ctx.fill();
  }
}

/** Of the woods round the city, the darkest first. */
const WOODS = ['pine_01', 'pine_02', 'pine_01', 'oak_02', 'pine_02', 'oak_02', 'oak_01'] as const;

/** The woods round the city, and what grows on the coast. */
function _drawBorderNature(
  ctx: Pen,
  gx: number,
  gy: number,
  x: number,
  y: number,
  scale: number,
): void {
  const zone = _borderZone(gx, gy);
  // The grid has its own decoration, and the margin of 1 keeps trunks off the river and its banks.
  if (zone === 'grid' || zone === 'ocean' || riverDepth(gx, gy) > -1) return;
  // Three separate draws, each used for several things: whether something stands here, where, and
  // how large. Changing a limit therefore also changes the range of sizes and places.
  const n = _h2(5 * gx + 3, 7 * gy + 1);
  const m = _h2(11 * gx + 7, 13 * gy + 3);
  const q = _h2(17 * gx + 1, 19 * gy + 11);
  const ox = (m - 0.5) * 0.5 * TW;
  const oy = (q - 0.5) * 0.5 * TH;
  const isFar = gx < -BORDER || gy < -BORDER || gx >= GRID + BORDER || gy >= GRID + BORDER;
  if (zone === 'forest') {
    // Like stands with like, or the woods would be a mere flicker from afar.
    const stand = 1.6 * _fbm(0.1 * gx, 0.1 * gy, 2) - 0.5;
    // `stand` varies slowly over the map and the draw adds a little: 0.3 + 0.4 * 0.5 = 0.5 gives
    // entry 3 of 7, `oak_02`. The sum can leave the range from 0 to 1, so the index is clamped.
    const kind = (chance: number) =>
      WOODS[clamp(Math.floor((stand + 0.4 * chance) * WOODS.length), 0, WOODS.length - 1)]!;
    // Inside the border about half of the tiles get this second tree; beyond it each forest tile
    // does, which closes the woods.
    if (m < 0.5 || isFar) drawTree(ctx, kind(m), x - ox - 24, y - oy - 10, 0.95 + 0.4 * m, scale);
    if (n < 0.85) drawTree(ctx, kind(q), x + ox, y + oy, 1.1 + 0.45 * n, scale);
    if (q < 0.4) bush(ctx, x - ox / 2 + 18, y + 10, 1 + n, q > 0.2 ? PAINT.leaf : PAINT.spruce);
  } else if (zone === 'edge') {
    if (n < 0.3)
      bush(ctx, x + ox, y + oy, 1 + 1.2 * n, PAINT.leaf, m > 0.6 ? '#f2554a' : undefined);
    // One draw decides both: below 0.09 a birch, up to 0.18 an oak.
    if (m < 0.18)
      drawTree(ctx, m < 0.09 ? 'birch_01' : 'oak_01', x - ox, y - oy, 1 + 1.6 * m, scale);
  } else {
    if (n < 0.25) _palmTree(ctx, x + ox, y + oy, n);
    if (m < 0.2) rock(ctx, x - ox, y, 0.5, PAINT.stone);
  }
}

function _palmTree(ctx: Pen, x: number, y: number, seed: number): void {
  // The caller passes seeds below 0.25, so the lean runs from -13 to 13 pixels; 0.125 stands
  // upright.
  const lean = (seed * 4 - 0.5) * 26;
  const [tx, ty] = [x + lean, y - 74];
  ctx.beginPath();
  ctx.ellipse(x + 22, y + 2, 22, 8, 0, 0, 7);
  ctx.fillStyle = 'rgba(120, 84, 50, 0.24)';
  ctx.fill();
  // The narrow stroke is moved 2 pixels left at the foot and ends at the same tip, which leaves a
  // lit side on the trunk.
  for (const [width, colour] of [
    [8, PAINT.bark[1]],
    [4, PAINT.bark[0]],
  ] as const) {
    ctx.beginPath();
    ctx.moveTo(x - (8 - width) / 2, y);
    ctx.quadraticCurveTo(x + lean * 0.2 - (8 - width) / 2, y - 40, tx, ty);
    ctx.lineWidth = width;
    ctx.lineCap = 'round';
    ctx.strokeStyle = colour;
    ctx.stroke();
  }
  for (const [angle, tone] of [
    [-2.5, 2],
    [-0.6, 2],
    [3.3, 1],
    [-0.05, 1],
    [2.5, 0],
    [0.65, 1],
    [1.6, 0],
  ] as const) {
    const [dx, dy] = [Math.cos(angle), Math.sin(angle)];
    ctx.beginPath();
    ctx.moveTo(tx, ty);
    // One curve arches out to the tip of the leaf and the next returns a little lower; the space
    // between them is the leaf. The 9 added to the height makes the tips droop.
    ctx.quadraticCurveTo(tx + dx * 20, ty + dy * 9 - 15, tx + dx * 38, ty + dy * 15 + 9);
    ctx.quadraticCurveTo(tx + dx * 18, ty + dy * 9 - 3, tx, ty);
    ctx.fillStyle = PAINT.leaf[tone];
    ctx.fill();
  }
  dot(ctx, tx - 3, ty + 3, 3.4, PAINT.woodDark[1]);
  dot(ctx, tx + 3, ty + 4, 3.4, PAINT.woodDark[0]);
}
