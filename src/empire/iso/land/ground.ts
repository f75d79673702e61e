import { iso } from '../city';
import { discard, hasBudget, makeCanvas, spend } from '../toy/painted';
import { LAND, paintLand } from './paint-land';

/**
 * The land stands still, so it is painted once, in square plates, and copied in every
 * frame. While the zoom changes the old plates are stretched; when it rests, sharp ones
 * take their place. A coarse sheet of the whole map fills the gaps.
 */
const PLATE = 512;
const LARGEST_SHEET = 48;
const COARSE = 0.12;
/** Frames without a change of zoom before sharp plates are painted. */
const REST = 6;

interface Sheet {
  /** Pixels of a plate per pixel of the map at zoom 1. */
  scale: number;
  plates: Map<string, HTMLCanvasElement>;
}

const coarse: Sheet = { scale: COARSE, plates: new Map() };
let current: Sheet = { scale: 0, plates: new Map() };
let previous: Sheet | null = null;
let lastScale = 0;
let restingFrames = 0;

const newSheet = (scale: number): Sheet => ({ scale, plates: new Map() });

function clear(sheet: Sheet | null): void {
  for (const plate of sheet?.plates.values() ?? []) discard(plate);
  sheet?.plates.clear();
}

/** Paints everything anew, for pictures that have arrived and for new roads. */
export function forgetGround(): void {
  for (const sheet of [coarse, current, previous]) clear(sheet);
}

/** Trees that make way for buildings stand in the picture of the ground while they are this small. */
const SMALL_WOODS = 0.3;
let felledFor = 0;

const hasWoods = ({ scale }: Sheet) => scale / iso._dpr < SMALL_WOODS;
/** Whether the ground in view shows the woods already. */
export const groundHasWoods = (): boolean =>
  hasWoods(current) && missingPlates(current).length === 0;

/** Changes when something is built, moved or taken away. */
const cityPlan = () =>
  iso._placed.reduce((sum, { gx, gy }) => sum + 8191 * gx + gy * gy, 31 * iso._walls.length);

export function drawGround(ctx: CanvasRenderingContext2D): void {
  const scale = iso._cam.zoom * iso._dpr;
  restingFrames = scale === lastScale ? restingFrames + 1 : 0;
  lastScale = scale;
  if (felledFor !== cityPlan()) {
    felledFor = cityPlan();
    clear(coarse);
    if (hasWoods(current)) clear(current);
  }
  if (current.scale !== scale && (current.scale === 0 || restingFrames >= REST)) {
    clear(previous);
    previous = current.plates.size > 0 ? current : null;
    current = newSheet(scale);
  }

  ctx.save();
  // Plates lie on whole pixels of the display, or seams would show between them.
  ctx.setTransform(1, 0, 0, 1, 0, 0);
  const isSharp = current.scale === scale;
  const missing = isSharp ? missingPlates(current) : [];
  if (isSharp && missing.length === 0) {
    clear(previous);
    previous = null;
  } else {
    ctx.fillStyle = LAND.woodDeep;
    ctx.fillRect(0, 0, iso._viewW * iso._dpr, iso._viewH * iso._dpr);
    for (const plate of missingPlates(coarse))
      if (!previous || hasBudget()) paintPlate(coarse, plate);
    copy(ctx, coarse);
    if (previous) copy(ctx, previous);
    for (const plate of missing) if (hasBudget(previous ? 1 : 3)) paintPlate(current, plate);
  }
  copy(ctx, current);
  ctx.restore();
  forgetFarPlates();
}

/** Numbers of the first and last plate in view. */
function inView({ scale }: Sheet) {
  const size = (PLATE / scale) * iso._cam.zoom;
  return {
    left: Math.floor(-iso._cam.x / size),
    right: Math.floor((iso._viewW - iso._cam.x) / size),
    top: Math.floor(-iso._cam.y / size),
    bottom: Math.floor((iso._viewH - iso._cam.y) / size),
  };
}

function* platesInView(sheet: Sheet): Generator<[column: number, row: number]> {
  const { left, right, top, bottom } = inView(sheet);
  for (let row = top; row <= bottom; row++) {
    for (let column = left; column <= right; column++) yield [column, row];
  }
}

/** What the player looks at comes first. */
function missingPlates(sheet: Sheet): [column: number, row: number][] {
  const { left, right, top, bottom } = inView(sheet);
  const distance = ([column, row]: [number, number]) =>
    Math.abs(2 * column - left - right) + Math.abs(2 * row - top - bottom);
  return [...platesInView(sheet)]
    .filter(([column, row]) => !sheet.plates.has(`${column},${row}`))
    .sort((a, b) => distance(a) - distance(b));
}

function paintPlate(sheet: Sheet, [column, row]: [number, number]): void {
  const [canvas, ctx] = makeCanvas(PLATE, PLATE);
  const size = PLATE / sheet.scale;
  ctx.setTransform(sheet.scale, 0, 0, sheet.scale, -column * PLATE, -row * PLATE);
  spend(() =>
    paintLand(
      ctx,
      {
        left: column * size,
        top: row * size,
        right: (column + 1) * size,
        bottom: (row + 1) * size,
      },
      sheet.scale,
      hasWoods(sheet),
    ),
  );
  sheet.plates.set(`${column},${row}`, canvas);
}

function copy(ctx: CanvasRenderingContext2D, sheet: Sheet): void {
  const growth = (iso._cam.zoom * iso._dpr) / sheet.scale;
  const originX = Math.round(iso._cam.x * iso._dpr);
  const originY = Math.round(iso._cam.y * iso._dpr);
  const edge = (origin: number, plate: number) => Math.round(origin + plate * PLATE * growth);
  for (const [column, row] of platesInView(sheet)) {
    const plate = sheet.plates.get(`${column},${row}`);
    if (!plate) continue;
    const x = edge(originX, column);
    const y = edge(originY, row);
    ctx.drawImage(plate, x, y, edge(originX, column + 1) - x, edge(originY, row + 1) - y);
  }
}

function forgetFarPlates(): void {
  if (current.plates.size <= LARGEST_SHEET) return;
  const { left, right, top, bottom } = inView(current);
  for (const [key, plate] of current.plates) {
    const [column, row] = key.split(',').map(Number) as [number, number];
    const isNear = column >= left - 1 && column <= right + 1 && row >= top - 1 && row <= bottom + 1;
    if (isNear) continue;
    discard(plate);
    current.plates.delete(key);
  }
}
