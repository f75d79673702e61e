/*
 * Keeps the roads in a map by tile and draws a single road tile, with a supplied picture if there
 * is one and plain shapes otherwise. `_applyRoads` has to run after `iso._roads` changes and
 * before drawing, because the shape of a road depends on the neighbours found in that map.
 */
import { iso, tileKey } from '../city';
import { picture } from '../pictures/optional-pictures';
import { TH, TW, traceDiamond } from '../projection';
import { neighbourMask } from '../walls/wall-rules';

/** Number of the picture for each set of neighbours: 1 north, 2 east, 4 south, 8 west. */
const ROAD_MASK_TO_IDX = [11, 1, 0, 2, 1, 1, 4, 6, 0, 3, 0, 9, 5, 8, 7, 10];
const ROAD_TIER_DIRS = ['dirt', 'stone', 'aether'];
const COLOURS = [
  { base: '#e8c88f', edge: '#cfa66f', stripe: '#f3dcae' },
  { base: '#c8bbaa', edge: '#9f9088', stripe: '#e3d9c8' },
  { base: '#8566b8', edge: '#5d4189', stripe: '#b195dc' },
];
/** Towards each neighbour, in half tiles. */
const WAYS = [
  [1, -1],
  [1, 1],
  [-1, 1],
  [-1, -1],
] as const;

export function _applyRoads(): void {
  // If two roads lie on one tile, the later one wins.
  iso._roadSet = new Map(iso._roads.map(road => [tileKey(road.gx, road.gy), road]));
}

const _roadMask = (gx: number, gy: number) => neighbourMask(iso._roadSet, gx, gy);

export function _drawRoad(
  ctx: CanvasRenderingContext2D,
  gx: number,
  gy: number,
  tier: number,
): void {
  const x = ((gx - gy) * TW) / 2;
  const y = ((gx + gy) * TH) / 2;
  const mask = _roadMask(gx, gy);
  // Neighbours to the north and south give the mask 1 + 4 = 5, which leads to `road_01.png`.
  const index = String(ROAD_MASK_TO_IDX[mask]).padStart(2, '0');
  const own = picture(`img/roads/${ROAD_TIER_DIRS[tier]}/road_${index}.png`);
  if (own) {
    ctx.drawImage(own, x - TW / 2, y - TH / 2, TW, TH);
    return;
  }
  const { base, edge, stripe } = COLOURS[tier] ?? COLOURS[0]!;
  traceDiamond(ctx, x, y, TW / 2 + 0.6);
  ctx.fillStyle = base;
  ctx.fill();
  ctx.strokeStyle = edge;
  ctx.lineWidth = 0.8;
  ctx.stroke();
  ctx.strokeStyle = stripe;
  ctx.lineWidth = 16;
  for (const [i, [dx, dy]] of WAYS.entries()) {
    // The order of `WAYS` must match the bits of the mask. A road without neighbours gets no
    // stripe.
    if (!(mask & (1 << i))) continue;
    ctx.beginPath();
    ctx.moveTo(x, y);
    // Ends in the middle of the shared edge, where the neighbour's stripe meets it.
    ctx.lineTo(x + (dx * TW) / 4, y + (dy * TH) / 4);
    ctx.stroke();
  }
}
