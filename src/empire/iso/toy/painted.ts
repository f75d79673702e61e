/**
 * Drawn things are painted once into a canvas of their own and then only copied.
 * Few sizes are kept of each: between them the copy is scaled.
 */
export interface Painted {
  canvas: HTMLCanvasElement;
  /** Pixels of the canvas per pixel at zoom 1. */
  scale: number;
  /** Where the canvas begins, seen from the thing's own origin, at zoom 1. */
  left: number;
  top: number;
  /** The last frame that showed it. */
  usedIn: number;
}

export interface Frame {
  left: number;
  top: number;
  right: number;
  bottom: number;
}
type Paint = (ctx: CanvasRenderingContext2D) => void;

/** Largest size, as a multiple of that of the start view, in half doublings. */
const LARGEST_STEP = 1;
const SMALLEST_STEP = -9;

/** Pixels of the display per pixel of the page, and per pixel of the city in the start view. */
let ratio = 1;
let startScale = 1;

/** Things are painted so that the start view shows them pixel by pixel. */
export function setDisplay(pixelRatio: number, startZoom: number): void {
  ratio = pixelRatio;
  startScale = pixelRatio * startZoom;
}

/** About 100 MB. */
const LARGEST_STORE = 25_000_000;

/** Least recently used first. */
const store = new Map<string, Painted>();
let pixels = 0;

/** Large things may wait for a later frame once this much time of a frame has gone into painting. */
const BUDGET_MS = 5;
/**
 * Nothing to show at all weighs more than a late frame. Where frames are slow anyway, a short
 * patience would only spread the same work over more of them.
 */
const PATIENCE_MS = { least: 40, most: 400 };
let patienceMs = PATIENCE_MS.least;
let spentMs = 0;
let frameNumber = 0;
let frameStart = 0;

/** Called at the start of every frame. */
export function renewBudget(): void {
  const now = performance.now();
  patienceMs = Math.min(PATIENCE_MS.most, Math.max(PATIENCE_MS.least, now - frameStart));
  frameStart = now;
  spentMs = 0;
  frameNumber++;
}
export const hasBudget = (frames = 1): boolean => spentMs < frames * BUDGET_MS;

/** Runs a piece of painting on the frame's budget. */
export function spend<T>(work: () => T): T {
  const start = performance.now();
  const result = work();
  spentMs += performance.now() - start;
  return result;
}

export function makeCanvas(
  width: number,
  height: number,
): [HTMLCanvasElement, CanvasRenderingContext2D] {
  const canvas = document.createElement('canvas');
  canvas.width = Math.max(1, Math.ceil(width));
  canvas.height = Math.max(1, Math.ceil(height));
  return [canvas, canvas.getContext('2d') as CanvasRenderingContext2D];
}

/** Some phones keep the memory of a forgotten canvas for long, unless it has no size. */
export const discard = (canvas: HTMLCanvasElement): void => {
  canvas.width = 0;
};

const stepFor = (scale: number): number =>
  Math.min(
    LARGEST_STEP,
    Math.max(SMALLEST_STEP, Math.ceil(2 * Math.log2(scale / startScale) - 0.01)),
  );
const scaleOf = (step: number) => startScale * 2 ** (step / 2);

function find(name: string, step: number): Painted | undefined {
  const key = `${name}@${scaleOf(step)}`;
  const found = store.get(key);
  if (found && found.usedIn !== frameNumber) {
    found.usedIn = frameNumber;
    store.delete(key);
    store.set(key, found);
  }
  return found;
}

function paint(name: string, step: number, frame: Frame, draw: Paint): Painted {
  const scale = scaleOf(step);
  const [canvas, ctx] = makeCanvas(
    (frame.right - frame.left) * scale,
    (frame.bottom - frame.top) * scale,
  );
  ctx.setTransform(scale, 0, 0, scale, -frame.left * scale, -frame.top * scale);
  spend(() => draw(ctx));
  const result = { canvas, scale, left: frame.left, top: frame.top, usedIn: frameNumber };
  store.set(`${name}@${scale}`, result);
  pixels += canvas.width * canvas.height;
  for (const [key, oldest] of store) {
    // What is in view stays, or it would be painted anew in every frame.
    if (pixels <= LARGEST_STORE || oldest.usedIn >= frameNumber - 1) break;
    store.delete(key);
    pixels -= oldest.canvas.width * oldest.canvas.height;
    discard(oldest.canvas);
  }
  return result;
}

/** A small thing, painted at once. */
export function small(name: string, scale: number, frame: Frame, draw: Paint): Painted {
  const step = stepFor(scale);
  return find(name, step) ?? paint(name, step, frame, draw);
}

/** A large thing: another size stands in for it while the frame has no time left; nothing when there is none. */
export function large(name: string, scale: number, frame: Frame, draw: Paint): Painted | undefined {
  const step = stepFor(scale);
  const found = find(name, step);
  if (found) return found;
  let stand: Painted | undefined;
  for (let other = LARGEST_STEP; other >= SMALLEST_STEP && !stand; other--)
    stand = find(name, other);
  if (stand ? hasBudget() : spentMs < patienceMs) return paint(name, step, frame, draw);
  return stand;
}

/** Copies a painted thing so that its origin lies on the point. */
export function stamp(
  ctx: CanvasRenderingContext2D,
  { canvas, scale, left, top }: Painted,
  x: number,
  y: number,
  zoom: number,
): void {
  const size = zoom / scale;
  ctx.drawImage(canvas, x + left * zoom, y + top * zoom, canvas.width * size, canvas.height * size);
}

/** The same on the page's own grid: at its own size the copy lands on whole pixels and stays sharp. */
export function stampSharp(
  ctx: CanvasRenderingContext2D,
  painted: Painted,
  x: number,
  y: number,
  zoom: number,
): void {
  const { canvas, scale, left, top } = painted;
  if (Math.abs((zoom * ratio) / scale - 1) > 0.002) {
    stamp(ctx, painted, x, y, zoom);
    return;
  }
  const snap = (value: number) => Math.round(value * ratio) / ratio;
  ctx.drawImage(
    canvas,
    snap(x + left * zoom),
    snap(y + top * zoom),
    canvas.width / ratio,
    canvas.height / ratio,
  );
}
