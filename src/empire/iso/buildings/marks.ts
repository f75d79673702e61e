import { type Box, type CityEntry, isInside, iso, type Point } from '../city';
import { footprintCentre } from '../projection';
import { lookNow, sizeOf } from './pictures';

type Pen = CanvasRenderingContext2D;
/** Seen from afar, marks stop shrinking, and levels are no longer told. */
const SMALLEST = 0.5;
/** On the whole map they would only hide the city. */
const SILENT = 0.22;
const TITLE = '"Russo One", Calistoga, sans-serif';

/** Share of a building's height at which its marks begin. Above its roof stands its neighbour. */
const MARKS_AT = 0.32;
const PILL = { w: 54, h: 24, bounce: 5 };
/** A finger is larger than a pill. */
const PILL_REACH = 8;

const markSize = () => Math.max(iso._cam.zoom, SMALLEST);

function anchorOf(entry: CityEntry): Point {
  const { x, y } = footprintCentre(entry.gx, entry.gy, entry.def.w, entry.def.h);
  return { x, y: y - MARKS_AT * lookNow(entry).height * iso._cam.zoom };
}

const isReady = ({ status, storedGold, storedKP }: CityEntry) =>
  status === 'complete' && storedGold + storedKP > 0;

/** The middle of the pill at rest, from the anchor: over the level, where one is told. */
const pillY = ({ level }: CityEntry) => (level > 1 && iso._cam.zoom > SMALLEST ? -40 : -22);

/** All that a pill passes over as it bounces. */
function pillBox(entry: CityEntry): Box {
  const { x, y } = anchorOf(entry);
  const size = markSize();
  const digits = String(Math.max(entry.storedGold, entry.storedKP)).length;
  const w = (PILL.w + 8 * (digits - 1)) * size;
  const top = pillY(entry) - PILL.h / 2 - PILL.bounce;
  return { x: x - w / 2, y: y + top * size, w, h: (PILL.h + PILL.bounce) * size };
}

/** The building whose pill shows at the point; of two, the one painted last. */
export function collectPillAt(point: Point): CityEntry | undefined {
  if (iso._cam.zoom < SILENT) return;
  const ready = iso._placed.filter(isReady);
  const within = (reach: number) => ready.findLast(entry => isInside(point, pillBox(entry), reach));
  return within(0) ?? within(PILL_REACH * markSize());
}

/** What a building tells the player, on its own roof. */
export function drawMarks(ctx: Pen, entry: CityEntry, now: number, ghost: boolean): void {
  const { zoom } = iso._cam;
  if (zoom < SILENT) return;
  ctx.save();
  const { x, y } = anchorOf(entry);
  ctx.translate(x, y);
  ctx.scale(markSize(), markSize());
  ctx.textAlign = 'center';
  if (entry.status === 'building' && !ghost) _drawConstructionBar(ctx, entry, 0);
  else {
    if (entry.status === 'upgrading' && !ghost) {
      _drawConstructionBar(ctx, entry, -20);
      label(ctx, `LV${entry.level} → LV${entry.level + 1}`, -6);
    } else if (entry.level > 1 && zoom > SMALLEST) {
      if (ghost) ctx.globalAlpha = 0.5;
      label(ctx, `LV${entry.level}`, -6);
    }
    if (isReady(entry) && !ghost) collectPill(ctx, entry, now);
  }
  ctx.restore();
}

function label(ctx: Pen, text: string, y: number): void {
  ctx.font = `bold 12px ${TITLE}`;
  const width = ctx.measureText(text).width + 14;
  ctx.beginPath();
  ctx.roundRect(-width / 2, y - 13, width, 17, 8.5);
  ctx.fillStyle = 'rgba(6, 16, 24, 0.82)';
  ctx.fill();
  ctx.fillStyle = '#FCD34D';
  ctx.fillText(text, 0, y);
}

/** Bounces until somebody collects what the building holds. */
function collectPill(ctx: Pen, entry: CityEntry, now: number): void {
  const { storedGold, storedKP, gx } = entry;
  const isKnowledge = storedKP > storedGold;
  const bounce = Math.abs(Math.sin(now / 400 + 0.7 * gx)) * PILL.bounce;
  const y = pillY(entry) - bounce;
  const text = isKnowledge ? `📚 ${storedKP}` : `💰 ${storedGold}`;
  ctx.font = 'bold 13px "Lexend Variable", Lexend, sans-serif';
  const width = Math.max(PILL.w, ctx.measureText(text).width + 20);
  ctx.beginPath();
  ctx.roundRect(-width / 2, y - PILL.h / 2, width, PILL.h, PILL.h / 2);
  ctx.fillStyle = isKnowledge ? '#2c64a3' : '#d97706';
  ctx.fill();
  ctx.lineWidth = 2;
  ctx.strokeStyle = isKnowledge ? '#93c5fd' : '#fcd34d';
  ctx.stroke();
  ctx.beginPath();
  ctx.moveTo(-5, y + 11.6);
  ctx.lineTo(0, y + 18);
  ctx.lineTo(5, y + 11.6);
  ctx.fillStyle = isKnowledge ? '#93c5fd' : '#fcd34d';
  ctx.fill();
  ctx.fillStyle = '#ffffff';
  ctx.fillText(text, 0, y + 4.8);
}

/** Work done on a construction or an upgrade. */
function _drawConstructionBar(ctx: Pen, entry: CityEntry, y: number): void {
  const width = Math.min(170, 64 * sizeOf(entry));
  const done = entry.totalWork > 0 ? Math.min(1, entry.progress / entry.totalWork) : 0;
  const pill = (x: number, w: number, h: number, colour: string) => {
    ctx.beginPath();
    ctx.roundRect(x, y - 14 - h / 2, w, h, h / 2);
    ctx.fillStyle = colour;
    ctx.fill();
  };
  pill(-width / 2 - 3, width + 6, 16, 'rgba(6, 16, 24, 0.86)');
  if (done > 0) pill(-width / 2, Math.max(10, width * done), 10, '#34D399');
  ctx.font = `bold 12px ${TITLE}`;
  const text = `🔨 ${entry.progress}/${entry.totalWork}`;
  const half = ctx.measureText(text).width / 2 + 8;
  ctx.beginPath();
  ctx.roundRect(-half, y - 42, 2 * half, 18, 9);
  ctx.fillStyle = 'rgba(6, 16, 24, 0.86)';
  ctx.fill();
  ctx.fillStyle = '#ffffff';
  ctx.fillText(text, 0, y - 28.6);
}
