/*
 * Moves the city by one step and paints it as a stack of layers. The loop calls `stepCity` first
 * and `_render` after it; the painters then read the shared `iso` record and draw what they find.
 * `_render` gives the layers one common time and shields each from the canvas settings of the
 * others. Whatever stands upright shares a single layer, where it is sorted by depth, while plots
 * lie beneath it and marks, ghost and texts come above.
 */
import { _animScale } from './buildings/bounce';
import {
  _drawBuilding,
  _drawGhost,
  drawGhostTile,
  drawPlot,
  isInView,
} from './buildings/draw-building';
import { drawMarks } from './buildings/marks';
import { painterOf } from './buildings/pictures';
import { iso, tileKey } from './city';
import { _drawPopup } from './input/popup';
import { drawGlimmer } from './land/glimmer';
import { drawGround, groundHasWoods } from './land/ground';
import { drawRunningWater } from './land/running-water';
import { drawTree, treeTypeAt } from './land/trees';
import { isFelled, type WildTree, wildTrees } from './land/woods';
import { _drawParticles, _updateParticles } from './life/coin-burst';
import { _drawBirds, _drawButterflies } from './life/creatures';
import { _drawAmbient, _updateAmbient } from './life/fireflies';
import { _drawDockedShip } from './life/ship';
import { _drawSmoke } from './life/smoke';
import { _drawStarterVillage } from './life/starter-village';
import { _drawUnit } from './people/draw-unit';
import { _updateUnits } from './people/walking';
import { _wallCellOK } from './placement';
import { _isoX, _isoY, GRID, TW, traceDiamond } from './projection';
import { renewBudget } from './toy/painted';
import { bush, rock, type TreeType } from './toy/plants';
import { _drawWall } from './walls/draw-wall';

type Pen = CanvasRenderingContext2D;
/** Changes nothing but the picture. */
type Painter = (ctx: Pen, now: number) => void;

const TITLE = '"Russo One", Calistoga, sans-serif';

/** One step of everything that moves. Steps are counted in frames. */
export function stepCity(): void {
  _updateParticles();
  _updateAmbient();
  // People wait while there is no building; `paintStanding` does not show them then either.
  if (iso._placed.length > 0) _updateUnits();
}

/**
 * Plots form a layer of their own below everything upright, so none can cover a neighbouring
 * house. The building in the player's hand is left out here, as in the layers for houses, marks
 * and smoke.
 */
const paintPlots: Painter = (ctx, now) => {
  for (const entry of iso._placed) {
    if (entry !== iso._moving?.entry && isInView(entry)) drawPlot(ctx, entry, now);
  }
};

/** Over all that stands, so that a pill can be tapped wherever it is seen, and only there. */
const paintMarks: Painter = (ctx, now) => {
  for (const entry of iso._placed) {
    if (entry !== iso._moving?.entry && isInView(entry)) drawMarks(ctx, entry, now, false);
  }
};

/**
 * Margins grow with the zoom. The lower one is widest because things rise from their tile: at zoom
 * 1 a tree with its foot 150 pixels below the edge is still painted, as its crown may show.
 */
const isHidden = (gx: number, gy: number) => {
  const { zoom } = iso._cam;
  const [x, y] = [_isoX(gx, gy), _isoY(gx, gy)];
  return (
    x < -90 * zoom || y < -50 * zoom || x > iso._viewW + 90 * zoom || y > iso._viewH + 190 * zoom
  );
};

/** Buildings, walls, trees and people hide each other as they stand, the farthest first. */
const paintStanding: Painter = (ctx, now) => {
  // Collected first and painted after the sort, since the lists come in no common order.
  const items: { depth: number; paint: () => void }[] = [];
  const add = (depth: number, paint: () => void) => items.push({ depth, paint });
  for (const entry of iso._placed) {
    if (entry === iso._moving?.entry || !isInView(entry)) continue;
    const { gx, gy, def } = entry;
    // A building counts by its nearest tile: 3 by 3 at (10, 10) gets 24, the sum of (12, 12), so a
    // wall at (13, 12) with 25 is painted over it.
    add(gx + gy + (def.w || 1) + (def.h || 1) - 2, () =>
      _drawBuilding(ctx, entry, _animScale(gx, gy, now), now, false),
    );
  }
  for (const { gx, gy, tier } of iso._walls) {
    if (!isHidden(gx, gy)) add(gx + gy, () => _drawWall(ctx, gx, gy, tier, false));
  }
  for (const { type, x, y, s } of iso._decor) {
    // What was built over is gone from sight.
    if (isHidden(x, y) || iso._gridOccupied.has(tileKey(x, y))) continue;
    add(x + y, () => paintDecor(ctx, type, x, y, s, now));
  }
  // Woods that are already in the ground picture are not painted a second time.
  for (const tree of groundHasWoods() ? [] : wildTrees()) {
    const { x, y } = tree;
    if (!isHidden(x, y) && !isFelled(tree)) add(x + y, () => paintWild(ctx, tree, now));
  }
  if (iso._placed.length > 0) {
    // The half step puts a walker in front of what has the same sum and behind the next: at 20 he
    // gets 20.5.
    for (const unit of iso._units) add(unit.wx + unit.wy + 0.5, () => _drawUnit(ctx, unit, now));
  }
  // The sort is stable, so at equal depth the order of adding decides: buildings, walls, decor,
  // wild trees.
  items.sort((a, b) => a.depth - b.depth);
  for (const { paint } of items) paint();
};

function paintWild(ctx: Pen, { type, x, y, s }: WildTree, now: number): void {
  // `paintDecor` multiplies its sizes by about two, so the wild size is halved: 1 goes in as 0.5
  // and the bush is drawn at 1.1.
  if (type === 'bush') paintDecor(ctx, 'bush', x, y, s / 2, now);
  else standInWind(ctx, type, x, y, s, now);
}

function paintDecor(
  ctx: Pen,
  type: string,
  gx: number,
  gy: number,
  size: number,
  now: number,
): void {
  // Leaves before the transform below, because `standInWind` sets its own.
  if (type === 'tree') {
    standInWind(ctx, treeTypeAt(gx, gy), gx, gy, 2 * size, now);
    return;
  }
  const { zoom } = iso._cam;
  ctx.save();
  ctx.translate(_isoX(gx, gy), _isoY(gx, gy));
  ctx.scale(zoom, zoom);
  // Whatever is neither tree nor bush becomes a rock.
  if (type === 'bush') bush(ctx, 0, 0, 2.2 * size);
  else rock(ctx, 0, 0, 2 * size);
  ctx.restore();
}

/** A breath of wind moves the crown; the foot stays. */
function standInWind(
  ctx: Pen,
  type: TreeType,
  gx: number,
  gy: number,
  size: number,
  now: number,
): void {
  const { zoom } = iso._cam;
  // One sway takes about 8.2 seconds (2π times 1300 ms). The column shifts its phase, so
  // neighbouring columns do not move in step. At zoom 0.5 and below trees stand still.
  const lean = zoom > 0.5 ? 0.014 * Math.sin(now / 1300 + gx) : 0;
  ctx.save();
  // A shear whose shift grows with the height above the foot: 100 units up it is at most 1.4
  // units, at the foot 0.
  ctx.transform(zoom, 0, lean * zoom, zoom, _isoX(gx, gy), _isoY(gx, gy));
  drawTree(ctx, type, 0, 0, size, zoom * iso._dpr);
  ctx.restore();
}

/**
 * Shows the run being drawn, without the tiles that already have a wall. With no run the list is
 * empty and nothing is painted.
 */
const paintWallRun: Painter = ctx => {
  const cells = (iso._wallDraw?.cells ?? []).filter(
    ({ gx, gy }) => !iso._wallSet.has(tileKey(gx, gy)),
  );
  // All tiles come before the first wall, so that no tile lies over a wall already painted.
  for (const { gx, gy } of cells) drawGhostTile(ctx, gx, gy, _wallCellOK(gx, gy));
  for (const { gx, gy } of cells) _drawWall(ctx, gx, gy, iso._wallTier, true);
};

const paintSmoke: Painter = (ctx, now) => {
  for (const entry of iso._placed) {
    const chimney = painterOf(entry).chimney?.(entry.level);
    // A building site gives no smoke, but a house being upgraded goes on smoking.
    const isCold = entry.status === 'building' || entry === iso._moving?.entry;
    if (!chimney || isCold || !isInView(entry)) continue;
    const { gx, gy, def } = entry;
    const { zoom } = iso._cam;
    // The chimney's x and y are hundredths of a tile from the footprint's middle: for a width of 2
    // at column 10 the middle is 10.5, and an x of 50 leads to 11.
    const x = _isoX(gx + (def.w - 1) / 2 + chimney.x / 100, gy + (def.h - 1) / 2 + chimney.y / 100);
    const y = _isoY(gx + (def.w - 1) / 2 + chimney.x / 100, gy + (def.h - 1) / 2 + chimney.y / 100);
    // The height only lifts the point on the screen. The last value, 0 to 0.9, lets houses smoke
    // out of step: tile (3, 4) gives 33, thus 0.3.
    _drawSmoke(ctx, x, y - 0.784 * chimney.z * zoom, zoom, now, ((7 * gx + 3 * gy) % 10) / 10);
  }
};

/** Darkens the corners of wide and of square views; the others have none so far from the middle. */
const _drawVignette: Painter = ctx => {
  const [w, h] = [iso._viewW, iso._viewH];
  const [inner, outer] = [0.35 * Math.min(w, h), 0.75 * Math.max(w, h)];
  const start = inner + 0.7 * (outer - inner);
  // If even the corners lie within the clear circle, there is nothing to paint. At 400 by 300 the
  // shade starts at 241.5 and the corner is at 250, so it shows; at 600 by 300 it starts at 346.5,
  // beyond the corner at about 335.
  if (Math.hypot(w, h) / 2 <= start) return;
  const shade = ctx.createRadialGradient(w / 2, h / 2, start, w / 2, h / 2, outer);
  shade.addColorStop(0, 'rgba(5, 10, 20, 0)');
  shade.addColorStop(1, 'rgba(5, 10, 20, 0.25)');
  ctx.fillStyle = shade;
  ctx.fillRect(0, 0, w, h);
};

/**
 * `y` is the baseline of the text; the plate reaches from 16 above it to 7 below.
 */
function plate(ctx: Pen, text: string, y: number, font: string, colour: string): void {
  ctx.font = font;
  ctx.textAlign = 'center';
  // Measured with the font set above, so that line has to come first. The 24 leaves 12 on either
  // side.
  const width = ctx.measureText(text).width + 24;
  const x = iso._viewW / 2;
  ctx.beginPath();
  ctx.roundRect(x - width / 2, y - 16, width, 23, 11.5);
  ctx.fillStyle = '#061018';
  ctx.fill();
  ctx.fillStyle = colour;
  ctx.fillText(text, x, y);
}

const _drawEmpireName: Painter = ctx => {
  if (iso._empireName) plate(ctx, iso._empireName, 26, `bold 13px ${TITLE}`, '#FCD34D');
};

const paintHint: Painter = ctx => {
  // An empty city gets the first hint. With one building there is none, and from two on the second
  // stays until `_moveHintShown` is set.
  if (iso._placed.length === 0) {
    plate(
      ctx,
      'TAP ⚒ BUILD TO START YOUR EMPIRE',
      iso._viewH - 20,
      `bold 13px ${TITLE}`,
      '#FCD34D',
    );
  } else if (!iso._moveHintShown && iso._placed.length > 1) {
    plate(ctx, 'HOLD & DRAG A BUILDING TO MOVE IT', iso._viewH - 14, `11px ${TITLE}`, '#D9BF77');
  }
};

/** Tiles, their numbers and the footprints, for whoever works on the city. */
const _drawDebugOverlay: Painter = ctx => {
  if (!iso._debugGrid) return;
  const { zoom } = iso._cam;
  const outline = (gx: number, gy: number, colour: string, width: number) => {
    traceDiamond(ctx, _isoX(gx, gy), _isoY(gx, gy), (TW / 2) * zoom);
    ctx.strokeStyle = colour;
    ctx.lineWidth = width * zoom;
    ctx.stroke();
  };
  ctx.font = `${Math.max(7, Math.round(8 * zoom))}px monospace`;
  ctx.textAlign = 'center';
  for (let gy = 0; gy < GRID; gy++) {
    for (let gx = 0; gx < GRID; gx++) {
      if (isHidden(gx, gy)) continue;
      outline(gx, gy, 'rgba(255, 255, 255, 0.12)', 0.5);
      if (gx % 5 !== 0 || gy % 5 !== 0) continue;
      ctx.fillStyle = 'rgba(255, 255, 255, 0.55)';
      ctx.fillText(`${gx},${gy}`, _isoX(gx, gy), _isoY(gx, gy));
      ctx.beginPath();
      // Seven radians are more than a full turn, so the circle closes.
      ctx.arc(_isoX(gx, gy), _isoY(gx, gy), 1.5 * zoom, 0, 7);
      ctx.fillStyle = 'rgba(252, 165, 165, 0.4)';
      ctx.fill();
    }
  }
  for (const { gx, gy, def } of iso._placed) {
    // Runs through the footprint row by row: in one 3 wide, number 4 is column 1, row 1.
    for (let i = 0; i < def.w * def.h; i++)
      outline(gx + (i % def.w), gy + Math.floor(i / def.w), 'rgba(147, 197, 253, 0.5)', 1.5);
  }
};

/** Back to front. */
const LAYERS: Painter[] = [
  drawGround,
  drawGlimmer,
  drawRunningWater,
  _drawDockedShip,
  (ctx, now) => iso._placed.length <= 1 && _drawStarterVillage(ctx, now),
  paintPlots,
  paintStanding,
  paintWallRun,
  paintSmoke,
  _drawButterflies,
  _drawAmbient,
  _drawBirds,
  paintMarks,
  _drawGhost,
  _drawVignette,
  _drawDebugOverlay,
  _drawParticles,
  _drawEmpireName,
  paintHint,
  _drawPopup,
];

export function _render(): void {
  const ctx = iso._ctx;
  if (!ctx) return;
  // Read once, so that all layers of a frame show the same moment.
  const now = Date.now();
  renewBudget();
  // Replaces the transform instead of adding to it, so the scale cannot pile up over the frames.
  // From here on painters reckon in logical pixels.
  ctx.setTransform(iso._dpr, 0, 0, iso._dpr, 0, 0);
  for (const paint of LAYERS) {
    // Fonts, colours and transforms set by one layer end with it.
    ctx.save();
    paint(ctx, now);
    ctx.restore();
  }
}
