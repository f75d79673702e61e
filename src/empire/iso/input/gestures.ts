import { $ } from '../../../shared/element';
import { _buildingAtPt } from '../buildings/hit-test';
import { collectPillAt } from '../buildings/marks';
import { _clampCamera, clampZoom } from '../camera';
import { type CityEntry, iso, type Point, type Tile, tileKey } from '../city';
import { host } from '../host';
import { _spawnCoins } from '../life/coin-burst';
import { _canPlace, _markOccupied, _unmarkOccupied, _wallCellOK } from '../placement';
import { _isoX, _isoY, _screenToGrid, FLOOR_H, gridAt, nearestTile } from '../projection';
import { _lineCells } from '../walls/wall-rules';
import { closePopup, isOnPopup, openPopup, pressPopup } from './popup';

const PAN_SLOP = 5;
const MOVE_SLOP = 8;
const _LONG_PRESS_MS = 500;
const DOUBLE_TAP = { ms: 400, px: 24 };
const VIBRATION_MS = 30;

interface Pan {
  from: Point;
  cam: Point;
}
interface Pinch extends Pan {
  distance: number;
  zoom: number;
}

let pan: Pan | null = null;
let pinch: Pinch | null = null;
/** The press has become a pan, a pinch or a relocation, so its release is no tap. */
let didDrag = false;
/** The second half of a double tap, which was not meant for what the first half has brought about. */
let isEcho = false;
let lastPress: { at: number; point: Point } | null = null;
let isByTouch = false;
let pressedAt = 0;
/** A building under the finger that a long press will pick up. */
let held: { entry: CityEntry; from: Point; timer: ReturnType<typeof setTimeout> } | null = null;
/** Where the finger holds the building that it carries, in tiles from its anchor. */
let grip: Tile = { gx: 0, gy: 0 };

/** Position in the canvas's own pixels; a released finger is found among the changed ones. */
function _pt(event: MouseEvent | Touch): Point {
  const box = iso._canvas!.getBoundingClientRect();
  return {
    x: ((event.clientX - box.left) * iso._viewW) / (box.width || 1),
    y: ((event.clientY - box.top) * iso._viewH) / (box.height || 1),
  };
}

const pointOf = (event: Event): Point => {
  if (!('touches' in event)) return _pt(event as MouseEvent);
  const { touches, changedTouches } = event as TouchEvent;
  return _pt((touches[0] ?? changedTouches[0]) as Touch);
};

function fingersOf(event: Event): { middle: Point; distance: number } | null {
  const touches = (event as Partial<TouchEvent>).touches;
  if (!touches || touches.length < 2) return null;
  const [a, b] = [_pt(touches[0]!), _pt(touches[1]!)];
  return {
    middle: { x: (a.x + b.x) / 2, y: (a.y + b.y) / 2 },
    distance: Math.hypot(a.x - b.x, a.y - b.y),
  };
}

const isBeyond = (a: Point, b: Point, slop: number) =>
  Math.abs(a.x - b.x) > slop || Math.abs(a.y - b.y) > slop;

const isPaletteOpen = () => $('empire-palette')?.classList.contains('open') === true;

function letGo(): void {
  clearTimeout(held?.timer);
  held = null;
}

/** Ends whatever a finger was doing, without any effect on the city. */
export function resetGestures(): void {
  letGo();
  pan = null;
  pinch = null;
  didDrag = false;
  lastPress = null;
  iso._moving = null;
}

const startPan = (from: Point) => {
  pan = { from, cam: { x: iso._cam.x, y: iso._cam.y } };
};

function setGhost({ gx, gy }: Tile): void {
  iso._ghostGx = gx;
  iso._ghostGy = gy;
}

function carryTo(point: Point): void {
  const finger = gridAt(point);
  setGhost(nearestTile({ gx: finger.gx - grip.gx, gy: finger.gy - grip.gy }));
}

export function clearGhost(): void {
  iso._ghostGx = -1;
  iso._ghostGy = -1;
}

export function _onDown(event: Event): void {
  const fingers = fingersOf(event);
  if (fingers) {
    letGo();
    iso._wallDraw = null;
    pan = null;
    const { x, y, zoom } = iso._cam;
    pinch = { from: fingers.middle, distance: fingers.distance || 1, zoom, cam: { x, y } };
    didDrag = true;
    return;
  }
  didDrag = false;
  isByTouch = 'touches' in event;
  pressedAt = performance.now();
  const point = pointOf(event);
  isEcho =
    lastPress !== null &&
    event.timeStamp - lastPress.at < DOUBLE_TAP.ms &&
    !isBeyond(point, lastPress.point, DOUBLE_TAP.px);
  lastPress = { at: event.timeStamp, point };
  // Under the open palette a tap only closes it.
  if (iso._wallMode && !isPaletteOpen()) {
    const tile = _screenToGrid(point.x, point.y);
    iso._wallDraw = { cells: [tile], last: tile };
    return;
  }
  if (iso._placement) return;
  const entry = isOnPopup(point) ? null : _buildingAtPt(point);
  if (!entry) {
    startPan(point);
    return;
  }
  letGo();
  held = { entry, from: point, timer: setTimeout(pickUp, _LONG_PRESS_MS) };
}

/** The building under the finger leaves its place and follows. */
function pickUp(): void {
  if (!held) return;
  const { entry, from } = held;
  held = null;
  iso._moving = { entry, origGx: entry.gx, origGy: entry.gy };
  _unmarkOccupied(entry.gx, entry.gy, entry.def.w, entry.def.h);
  closePopup();
  didDrag = true;
  const finger = gridAt(from);
  grip = { gx: finger.gx - entry.gx, gy: finger.gy - entry.gy };
  carryTo(from);
  navigator.vibrate?.(VIBRATION_MS);
}

export function _onMove(event: Event): void {
  const fingers = fingersOf(event);
  if (pinch && fingers) {
    zoomAbout(pinch, fingers.middle, fingers.distance / pinch.distance);
    return;
  }
  const point = pointOf(event);
  if (iso._wallDraw) {
    extendWall(iso._wallDraw, point);
    return;
  }
  if (iso._placement) {
    setGhost(_screenToGrid(point.x, point.y));
    return;
  }
  if (held) {
    if (!isBeyond(point, held.from, MOVE_SLOP)) return;
    startPan(held.from);
    letGo();
  }
  if (iso._moving) {
    carryTo(point);
    return;
  }
  if (!pan) return;
  iso._cam.x = pan.cam.x + point.x - pan.from.x;
  iso._cam.y = pan.cam.y + point.y - pan.from.y;
  _clampCamera();
  if (isBeyond(point, pan.from, PAN_SLOP)) didDrag = true;
}

/** Keeps the ground that lay under the pointer, or between the fingers, under it. */
function zoomAbout(start: Pan & { zoom: number }, pointer: Point, factor: number): void {
  const zoom = clampZoom(start.zoom * factor);
  const growth = zoom / start.zoom;
  iso._cam.zoom = zoom;
  iso._cam.x = pointer.x - (start.from.x - start.cam.x) * growth;
  iso._cam.y = pointer.y - (start.from.y - start.cam.y) * growth;
  _clampCamera();
}

function extendWall(run: NonNullable<typeof iso._wallDraw>, point: Point): void {
  const tile = _screenToGrid(point.x, point.y);
  if (tile.gx === run.last.gx && tile.gy === run.last.gy) return;
  for (const cell of _lineCells(run.last, tile)) {
    if (!run.cells.some(({ gx, gy }) => gx === cell.gx && gy === cell.gy)) run.cells.push(cell);
  }
  run.last = tile;
  didDrag = true;
}

export function _onUp(): void {
  pan = null;
  pinch = null;
  if (didDrag) lastPress = null;
  letGo();
  finishWall();
  setDown();
}

function finishWall(): void {
  const run = iso._wallDraw;
  iso._wallDraw = null;
  if (!run || (isEcho && run.cells.length === 1)) return;
  const [first] = run.cells;
  const hasWall = ({ gx, gy }: { gx: number; gy: number }) => iso._wallSet.has(tileKey(gx, gy));
  if (run.cells.length === 1 && first && hasWall(first)) {
    host._onEmpireWallTap?.(first.gx, first.gy);
    return;
  }
  const cells = run.cells.filter(cell => !hasWall(cell) && _wallCellOK(cell.gx, cell.gy));
  if (cells.length > 0) host._onEmpireWallsDrawn?.(cells, iso._wallTier);
}

/** The building under relocation takes its new place, or returns to the old one. */
function setDown(): void {
  if (!iso._moving) return;
  const { entry, origGx, origGy } = iso._moving;
  const { _ghostGx: gx, _ghostGy: gy } = iso;
  iso._moving = null;
  iso._moveHintShown = true;
  clearGhost();
  const fits = _canPlace(gx, gy, entry.def.w, entry.def.h);
  if (fits) Object.assign(entry, { gx, gy });
  _markOccupied(entry.gx, entry.gy, entry.def.w, entry.def.h);
  if (fits) host._onEmpireMoved?.(entry.id, gx, gy, origGx, origGy);
}

/** A tap does the first thing that applies. */
export function _onClick(event: Event): void {
  if (didDrag || isEcho) return;
  if (isPaletteOpen()) {
    $('empire-palette')?.classList.remove('open');
    event.stopPropagation();
    return;
  }
  if (iso._wallMode) return;
  const point = pointOf(event);
  const { gx, gy } = _screenToGrid(point.x, point.y);
  if (iso._placement) {
    requestPlacement(iso._placement.id, gx, gy);
    return;
  }
  if (pressPopup(point, pressedAt)) return;
  const ready = collectPillAt(point);
  if (ready) {
    closePopup();
    host._onEmpireCollect?.(ready.id, ready.gx, ready.gy);
    return;
  }
  const entry = _buildingAtPt(point);
  if (entry) {
    const opensInterior =
      entry.status === 'complete' &&
      host._onBuildingTap?.(entry.id, entry.gx, entry.gy, entry.level);
    if (!opensInterior) openPopup(entry);
    // A tap beside the popup is meant to close it, and must not cost what lies there.
  } else if (!closePopup() && iso._wallSet.has(tileKey(gx, gy))) host._onEmpireWallTap?.(gx, gy);
}

/** The other side tests, pays and records; its refresh brings the new building. */
function requestPlacement(id: string, gx: number, gy: number): void {
  const def = iso._placement!.def;
  if (!_canPlace(gx, gy, def.w, def.h)) {
    // A finger that taps has moved no ghost there, and its red tiles show why.
    setGhost({ gx, gy });
    return;
  }
  // Where nobody keeps records, nobody refuses.
  if (host._onEmpirePlaceRequest && !host._onEmpirePlaceRequest(id, gx, gy)) return;
  iso._placement = null;
  clearGhost();
  const now = Date.now();
  for (const entry of iso._placed) {
    entry.isNewest = entry.id === id && entry.gx === gx && entry.gy === gy;
    if (entry.isNewest) entry.placedAt = now;
  }
  iso._anims.push({ gx, gy, start: now });
  const roof = _isoY(gx, gy) - FLOOR_H * def.floors * iso._cam.zoom;
  _spawnCoins(_isoX(gx, gy), roof, def.top);
}

export function _onWheel(event: WheelEvent): void {
  event.preventDefault();
  const from = _pt(event);
  zoomAbout(
    { from, cam: { ...iso._cam }, zoom: iso._cam.zoom },
    from,
    event.deltaY > 0 ? 0.92 : 1.09,
  );
}

/** What the hand carried goes back, and what it drew is dropped. */
function takeAway(): void {
  iso._wallDraw = null;
  clearGhost();
  _onUp();
}

/** Binds the canvas's gestures and answers how to unbind them. */
export function bindGestures(canvas: HTMLCanvasElement): () => void {
  const bound = new AbortController();
  const on = <Name extends keyof HTMLElementEventMap>(
    name: Name,
    handle: (event: HTMLElementEventMap[Name]) => void,
  ) => canvas.addEventListener(name, handle, { signal: bound.signal, passive: false });

  // Blocked defaults: no scrolling, no page zoom, no mouse events after a touch.
  on('touchstart', event => {
    event.preventDefault();
    _onDown(event);
  });
  on('touchmove', event => {
    event.preventDefault();
    _onMove(event);
  });
  on('touchend', event => {
    const wasDrag = didDrag;
    _onUp();
    if (!wasDrag) _onClick(event);
  });
  on('touchcancel', takeAway);
  on('mousedown', event => event.button === 0 && _onDown(event));
  // The browser's menu swallows the release of a mouse. A finger that rests raises it, too, and goes on.
  on('contextmenu', event => (isByTouch ? event.preventDefault() : takeAway()));
  on('mousemove', _onMove);
  // The button can be released beside the map.
  addEventListener('mouseup', _onUp, { signal: bound.signal });
  on('click', _onClick);
  on('wheel', _onWheel);
  return () => bound.abort();
}
