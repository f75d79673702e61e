/*
 * Paints one building onto the city canvas in two passes, first what lies on the ground, then what
 * stands, and adds the translucent preview of a building being placed or moved. Both passes take
 * the centre of the footprint and the camera's zoom from the shared city state, then use either a
 * sprite or pictures made from the building's look. Ground must be painted before bodies, or glow
 * and shadow would cover them. The preview builds a temporary finished entry and sends it through
 * the same body painting as real buildings.
 */
import { type CityEntry, iso, type Point } from '../city';
import { footprintTiles } from '../placement';
import { _isoX, _isoY, footprintCentre, TW, traceDiamond } from '../projection';
import { CAST } from '../toy/paint';
import { small, stamp, stampSharp } from '../toy/painted';
import { makeToy } from '../toy/toy';
import { drawMarks } from './marks';
import {
  bodyPicture,
  finishedLook,
  type Look,
  lookNow,
  painterOf,
  plotPicture,
  shadowOf,
  sizeOf,
} from './pictures';
import { _drawSprite, spriteOf } from './sprites';

type Pen = CanvasRenderingContext2D;

/**
 * An upgrade is not a site: such a building keeps its glow and its moving parts.
 */
const isSite = (entry: CityEntry) => entry.status === 'building';
const centreOf = ({ gx, gy, def }: CityEntry): Point =>
  footprintCentre(gx, gy, def.w || 1, def.h || 1);

/** Whether any of a building can be seen, its shadow and marks included. */
export function isInView(entry: CityEntry): boolean {
  const { x, y } = centreOf(entry);
  const { zoom } = iso._cam;
  // At zoom 1, a building of size 2 reaches 258 to either side. Upwards the allowance is 520,
  // since a tall body can still show when its centre lies below the lower edge.
  const half = (sizeOf(entry) * 64 + 130) * zoom;
  return x + half > 0 && x - half < iso._viewW && y + half > 0 && y - 520 * zoom < iso._viewH;
}

/** The grand buildings stand in a light of their own. */
const _GLOW_COLORS: Record<string, string> = {
  townhall: '#ffe08a',
  castle: '#ffd694',
  cathedral: '#fff0b0',
  basilica: '#e6ffc2',
  throne: '#ffe27a',
  library: '#fff0b0',
};

function _drawBuildingGlow(ctx: Pen, entry: CityEntry, { x, y }: Point, now: number): void {
  // These must be six-digit hex colours, because the gradient appends two digits of alpha to them.
  const colour = _GLOW_COLORS[entry.id];
  if (!colour) return;
  const light = small(`glow ${colour}`, 0.3, GLOW, pen => {
    const shine = pen.createRadialGradient(0, 0, 0, 0, 0, 100);
    shine.addColorStop(0, `${colour}cc`);
    shine.addColorStop(0.6, `${colour}66`);
    shine.addColorStop(1, `${colour}00`);
    // Flattens the round light to the 200 by 100 box of GLOW, so it lies on the ground like a
    // tile.
    pen.scale(1, 0.5);
    pen.fillStyle = shine;
    pen.fillRect(-100, -100, 200, 200);
  });
  // Breathes between 0.4 and 0.7, about once in 5.7 seconds. Alpha and smoothing are set to fixed
  // values afterwards, not to what the caller had, so callers must not rely on their own settings
  // surviving.
  ctx.globalAlpha = 0.55 + 0.15 * Math.sin(now / 900);
  // A soft light needs no fine scaling.
  ctx.imageSmoothingQuality = 'low';
  stamp(ctx, light, x, y, 0.92 * sizeOf(entry) * iso._cam.zoom);
  ctx.imageSmoothingQuality = 'high';
  ctx.globalAlpha = 1;
}
const GLOW = { left: -100, top: -50, right: 100, bottom: 50 };

/** Glow, plot and shadow of a building lie under everything that stands. */
export function drawPlot(ctx: Pen, entry: CityEntry, now: number): void {
  const { zoom } = iso._cam;
  const centre = centreOf(entry);
  const look = lookNow(entry);
  if (!isSite(entry)) _drawBuildingGlow(ctx, entry, centre, now);
  // A sprite replaces plot and shadow, but the glow above has already been painted for it.
  if (spriteOf(entry, isSite(entry))) return;
  const plot = plotPicture(look);
  if (plot) stampSharp(ctx, plot, centre.x, centre.y, zoom);
  const shadow = shadowOf(look);
  if (!shadow) return;
  ctx.save();
  ctx.translate(centre.x, centre.y);
  ctx.scale(zoom, zoom);
  ctx.fillStyle = CAST;
  ctx.fill(shadow);
  ctx.restore();
}

/** Draws a building; `growth` is the bounce of one that has just been set down. */
export function _drawBuilding(
  ctx: Pen,
  entry: CityEntry,
  growth: number,
  now: number,
  ghost: boolean,
): void {
  const { x, y } = centreOf(entry);
  // Growth scales the body alone; the ring below uses the plain camera zoom and does not bounce
  // along.
  const zoom = iso._cam.zoom * growth;
  ctx.save();
  if (ghost) ctx.globalAlpha = 0.55;
  const sprite = spriteOf(entry, isSite(entry) && !ghost);
  const look: Look = ghost ? finishedLook(entry) : lookNow(entry);
  if (sprite) _drawSprite(ctx, sprite, sizeOf(entry), x, y, zoom);
  else {
    const body = bodyPicture(look);
    if (body) stampSharp(ctx, body, x, y, zoom);
    // Moving parts are painted afresh for each frame over the still body, in the building's own
    // units, hence the shift and scale. A site has none yet, but a ghost shows them because it is
    // drawn as finished.
    if (body && (ghost || !isSite(entry))) {
      ctx.translate(x, y);
      ctx.scale(zoom, zoom);
      painterOf(entry).life?.(makeToy(ctx), entry.level, now);
    }
  }
  ctx.restore();
  if (!ghost) newestRing(ctx, entry, x, y, now);
}

const RING_MS = 3000;

/** Shows where the new building stands. */
function newestRing(ctx: Pen, entry: CityEntry, x: number, y: number, now: number): void {
  const age = now - entry.placedAt;
  if (!entry.isNewest || age >= RING_MS) return;
  ctx.save();
  // Fades evenly from 0.8 to nothing: halfway, at 1500 ms, it stands at 0.4.
  ctx.globalAlpha = Math.max(0, 0.8 * (1 - age / RING_MS));
  traceDiamond(
    ctx,
    x,
    y,
    (TW / 2) * iso._cam.zoom * sizeOf(entry) * (1 + 0.15 * Math.sin(age / 120)),
  );
  ctx.lineJoin = 'round';
  for (const [width, colour] of [
    [9, `${entry.def.top}66`],
    [3, entry.def.top],
  ] as const) {
    ctx.lineWidth = width;
    // Only a colour like #rrggbb can take the two alpha digits. For other notations both strokes
    // use the plain colour.
    ctx.strokeStyle = entry.def.top.length === 7 ? colour : entry.def.top;
    ctx.stroke();
  }
  ctx.restore();
}

/** Says by its colour whether something may stand on the tile. */
export function drawGhostTile(ctx: Pen, gx: number, gy: number, isFree: boolean): void {
  traceDiamond(ctx, _isoX(gx, gy), _isoY(gx, gy), (TW / 2) * iso._cam.zoom);
  ctx.fillStyle = isFree ? 'rgba(31, 191, 135, 0.5)' : 'rgba(220, 60, 48, 0.55)';
  ctx.fill();
}

/** The building under the finger, over tiles that say whether it may stand there. */
export function _drawGhost(ctx: Pen, now: number): void {
  const { _ghostGx: gx, _ghostGy: gy } = iso;
  // A building being moved goes before one being newly placed, and keeps its level; a new one is
  // shown at level 1.
  const source = iso._moving?.entry ?? iso._placement;
  if (!source || gx < 0 || gy < 0) return;
  const { def, id } = source;
  for (const tile of footprintTiles(gx, gy, def.w, def.h))
    drawGhostTile(ctx, tile.gx, tile.gy, tile.free);
  const level = iso._moving?.entry.level ?? 1;
  const entry: CityEntry = {
    gx,
    gy,
    def,
    id,
    level,
    status: 'complete',
    progress: 0,
    totalWork: 1,
    storedGold: 0,
    storedKP: 0,
    placedAt: 0,
    isNewest: false,
  };
  _drawBuilding(ctx, entry, 1, now, true);
  drawMarks(ctx, entry, now, true);
}
