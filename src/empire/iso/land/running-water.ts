/*
 * Draws the moving light on the water afresh in every frame. Ripples of river and bay are gathered
 * in one path and stroked once; the sparkles form a second path that is filled. Place, size and
 * phase follow from the clock and the hash of the tile, so nothing is kept between frames.
 */
import { iso, tileKey } from '../city';
import { _isoX, _isoY, TH, TW } from '../projection';
import { areaInView, eachTile } from './area';
import { _h2 } from './noise';
import { BRIDGE_SET, RIVER_SET, RIVER_TILES } from './river';
import { _borderZone } from './zones';

/** Ripples would only flicker on a smaller map. */
const SMALLEST_ZOOM = 0.3;

/**
 * Keeps the first entry of a tile that the courses list twice, or it would be drawn twice. The
 * search is slow for long lists but runs once, at load. Bridge tiles are left out because planks
 * cover their water.
 */
const tiles = RIVER_TILES.filter(
  ({ x, y }, i) =>
    RIVER_TILES.findIndex(tile => tile.x === x && tile.y === y) === i &&
    !BRIDGE_SET.has(tileKey(x, y)),
);

const SPARKLE_MS = 400;
const RAYS = [
  [1, 0],
  [0, 1],
  [-1, 0],
  [0, -1],
] as const;

/**
 * Takes display coordinates; the margins grow with the zoom so that a shape reaching in from
 * outside isn't dropped.
 */
function isInView(x: number, y: number): boolean {
  const { zoom } = iso._cam;
  return (
    x > -70 * zoom && y > -40 * zoom && x < iso._viewW + 70 * zoom && y < iso._viewH + 40 * zoom
  );
}

/** Light that runs along the river and over the bay. */
export function drawRunningWater(ctx: CanvasRenderingContext2D, now: number): void {
  const { zoom } = iso._cam;
  if (zoom < SMALLEST_ZOOM) return;
  ctx.lineCap = 'round';
  ctx.lineWidth = 2 * zoom;
  ctx.strokeStyle = 'rgba(234, 250, 246, 0.55)';
  ctx.beginPath();
  for (const { x: gx, y: gy } of tiles) {
    const [x, y] = [_isoX(gx, gy), _isoY(gx, gy) + 7 * zoom];
    if (!isInView(x, y)) continue;
    // Goes from 0 to 1 in 2.6 seconds; the hash gives each tile its own start, or the river would
    // pulse as one.
    const run = (now / 2600 + _h2(gx, gy)) % 1;
    const side = (_h2(gx + 3, gy) - 0.5) * 0.5;
    // `run` moves the ripple along gx, while `side`, with opposite signs, sets it off along gy.
    // The length is 0 at both ends of the run, so the jump back to the start can't be seen.
    ripple(
      ctx,
      x + (run - 0.5 + side) * (TW / 2) * zoom,
      y + (run - 0.5 - side) * (TH / 2) * zoom,
      Math.sin(run * Math.PI) * 9 * zoom,
    );
  }
  const { x: camX, y: camY } = iso._cam;
  eachTile(areaInView(), (gx, gy, mx, my) => {
    const chance = _h2(gx * 1.3, gy * 1.7);
    // The cheap draw comes first and drops about half of the tiles before the lookups.
    if (chance > 0.5 || RIVER_SET.has(tileKey(gx, gy)) || _borderZone(gx, gy) !== 'ocean') return;
    const beat = (now / 3400 + chance * 7) % 1;
    const drift = 26 * beat;
    ripple(
      ctx,
      camX + (mx + drift) * zoom,
      camY + (my + 10 * chance) * zoom,
      Math.sin(beat * Math.PI) * 17 * zoom,
    );
  });
  ctx.stroke();
  drawSparkles(ctx, now);
}

/** The sun flashes on a quarter of the river's tiles, each time on other ones. */
function drawSparkles(ctx: CanvasRenderingContext2D, now: number): void {
  const { zoom } = iso._cam;
  ctx.beginPath();
  for (const { x: gx, y: gy } of tiles) {
    // Whole numbers count turns of 400 ms, the fraction is the progress within one. The remainder
    // keeps the numbers fed to the hash small.
    const clock = ((now / SPARKLE_MS) % 1000) + _h2(gx, gy);
    const turn = Math.floor(clock);
    // The turn is part of the seed, so another quarter of the tiles is drawn next time.
    if (_h2(7 * gx + turn, 3 * gy) <= 0.75) continue;
    const x = _isoX(gx, gy) + (_h2(gx + turn, gy) - 0.5) * 0.4 * TW * zoom;
    const y = _isoY(gx, gy) + (7 + (_h2(gx, gy + turn) - 0.5) * 0.4 * TH) * zoom;
    if (!isInView(x, y)) continue;
    const ray = 7 * zoom * Math.sin((clock - turn) * Math.PI);
    ctx.moveTo(x, y - ray);
    // The centre is the control point of each curve, which pulls the sides inwards and makes a
    // star with four points.
    for (const [dx, dy] of RAYS) ctx.quadraticCurveTo(x, y, x + dx * ray, y + dy * ray);
  }
  ctx.fillStyle = '#ffffff';
  ctx.fill();
}

/**
 * Only adds to the open path; the caller begins and strokes it. Below 0.8 pixels there is nothing
 * worth seeing.
 */
function ripple(ctx: CanvasRenderingContext2D, x: number, y: number, half: number): void {
  if (half < 0.8) return;
  ctx.moveTo(x - half, y);
  ctx.quadraticCurveTo(x - half / 2, y - half * 0.36, x, y);
  ctx.quadraticCurveTo(x + half / 2, y + half * 0.3, x + half, y - half * 0.1);
}
