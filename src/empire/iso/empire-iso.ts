/*
 * Runs the city's life on the canvas and offers the program one object to steer it by. `init` puts
 * a fresh canvas into the stage, fills the shared `iso` record, takes over the buildings and
 * starts a loop that moves and paints the city each animation frame. The other calls mostly just
 * change that record, and the next frame shows the result. The loop sleeps while the stage has no
 * size. `destroy`, or another `init`, stops the loop and undoes the listeners before anything new
 * begins.
 */
import { $ } from '../../shared/element';
import { restFiles, resumeFiles } from '../../shared/file-line';
import { view } from '../../shell/ground/view';
import type { BuildingItem, WallItem } from '../economy/city-records';
import { _syncDefs, DEFS, lookOf } from './buildings/building-looks';
import { SPRITE_REGISTRY } from './buildings/sprites';
import { _centerCamera } from './camera';
import { type CityEntry, iso, type Road, START_ZOOM, tileKey } from './city';
import { _render, stepCity } from './frame';
import { bindGestures, clearGhost, resetGestures } from './input/gestures';
import { closePopup } from './input/popup';
import { _buildDecor } from './land/decor-spots';
import { forgetGround } from './land/ground';
import { _TEX_FILES, _texPattern, type Texture } from './land/ground-pictures';
import { _applyRoads } from './land/roads';
import { loadTerrainMap } from './land/terrain-map';
import { replantWoods } from './land/woods';
import { _initBirds, _initButterflies } from './life/creatures';
import { _initAmbient } from './life/fireflies';
import { _initUnits } from './people/units';
import { onNewPictures } from './pictures/optional-pictures';
import { _markOccupied, _unmarkOccupied } from './placement';
import { setDisplay } from './toy/painted';
import { _applyWalls } from './walls/wall-rules';

/**
 * Bounds the canvas memory: at a ratio of 3, a view of 400 by 300 gets 1000 by 750 real pixels
 * instead of 1200 by 900.
 */
const LARGEST_PIXEL_RATIO = 2.5;
/**
 * Stands in when the stage measures 0, so that the view is never empty.
 */
const DEFAULT_VIEW = { width: 400, height: 300 };

/**
 * Handle of the requested frame; 0 means that the loop sleeps. The size watch starts the loop only
 * at 0, as a second loop would move everything twice per frame.
 */
let frameRequest = 0;
/** Ends what `init` has begun: listeners and the watch on the stage's size. */
let release: (() => void) | null = null;

/** The screen hides the stage by taking its size away; then nothing moves and nothing is painted. */
const hasSize = () => !!iso._stage && iso._stage.clientWidth > 0 && iso._stage.clientHeight > 0;

/**
 * Goes on asking for frames even under the 3D world, so the city moves again by itself once that
 * flag falls.
 */
function _loop(): void {
  // Under the 3D world nobody sees it.
  if (!view._e3dActive) {
    stepCity();
    _render();
  }
  frameRequest = requestAnimationFrame(_loop);
}

function pause(): void {
  cancelAnimationFrame(frameRequest);
  // Without this reset the size watch would take the loop for running and never wake it.
  frameRequest = 0;
}

/**
 * Measures the stage anew. `_viewW` and `_viewH` are logical pixels, the canvas itself has real
 * ones: 400 wide at a ratio of 2 makes 800.
 */
function _doResize(): void {
  const { _stage: stage, _canvas: canvas } = iso;
  if (!canvas || !stage) return;
  iso._dpr = Math.min(globalThis.devicePixelRatio || 1, LARGEST_PIXEL_RATIO);
  iso._viewW = stage.clientWidth || DEFAULT_VIEW.width;
  iso._viewH = stage.clientHeight || DEFAULT_VIEW.height;
  setDisplay(iso._dpr, START_ZOOM);
  canvas.width = Math.round(iso._viewW * iso._dpr);
  canvas.height = Math.round(iso._viewH * iso._dpr);
  // Setting the width or height of a canvas resets its context, so the smoothing has to be chosen
  // again after it.
  if (iso._ctx) iso._ctx.imageSmoothingQuality = 'high';
  _centerCamera();
}

/** Watches the stage: each new size is a new view, and without a size the city sleeps. */
function watchSize(stage: HTMLElement): () => void {
  // Where the browser lacks the observer the loop simply runs on; the empty function keeps
  // `release` callable.
  if (typeof ResizeObserver === 'undefined') return () => {};
  const observer = new ResizeObserver(() => {
    if (!hasSize()) return pause();
    // A stage that comes back with its old size keeps its picture and camera. The resize comes
    // before the loop, so the first frame after sleep already fits.
    if (iso._viewW !== stage.clientWidth || iso._viewH !== stage.clientHeight) _doResize();
    if (frameRequest === 0) _loop();
  });
  observer.observe(stage);
  return () => observer.disconnect();
}

function makeSurface(stage: HTMLElement): HTMLCanvasElement {
  const canvas = document.createElement('canvas');
  canvas.id = 'empire-iso-canvas';
  // With `touchAction` at none the browser does not scroll or zoom the page under a finger, and
  // the gestures get the whole movement.
  Object.assign(canvas.style, {
    display: 'block',
    width: '100%',
    height: '100%',
    touchAction: 'none',
    cursor: 'pointer',
  });
  stage.replaceChildren(canvas);
  return canvas;
}

/** Shows the city in the element; a second start begins afresh. */
function init(stageId: string, buildings?: readonly (BuildingItem | string)[]): void {
  const stage = $(stageId);
  // An unknown stage ends the start before a running city is touched.
  if (!stage) return;
  // The old loop and listeners must go first, or they would work on beside the new ones.
  pause();
  release?.();
  _syncDefs();
  const canvas = makeSurface(stage);
  iso._stage = stage;
  iso._canvas = canvas;
  iso._ctx = canvas.getContext('2d');
  iso._cam.zoom = START_ZOOM;
  iso._decor = _buildDecor(Math.random);
  iso._units = _initUnits();
  iso._ambient = _initAmbient();
  iso._birds = _initBirds();
  iso._butterflies = _initButterflies();
  clearCity();
  // Walls begin empty here while roads stay from before, so walls have to be handed over after
  // `init`.
  iso._walls = [];
  _applyWalls();
  resumeFiles();
  onNewPictures(forgetGround);
  // The start does not wait for the map. When it arrives, the woods are planted anew and the
  // ground picture is dropped, since it may have the woods in it.
  void loadTerrainMap(() => {
    replantWoods();
    forgetGround();
  });
  refresh(buildings);
  _doResize();
  const unbind = bindGestures(canvas);
  const unwatch = watchSize(stage);
  // Keeps hold of this start's own canvas and stage for the undoing, whatever `iso` points to by
  // then.
  release = () => {
    unbind();
    unwatch();
  };
  _loop();
}

/** Forgets what belongs to one stay in the city. */
function clearCity(): void {
  resetGestures();
  closePopup();
  clearGhost();
  iso._placed = [];
  iso._gridOccupied.clear();
  iso._anims = [];
  iso._particles = [];
  iso._placement = null;
  iso._wallMode = false;
  iso._wallDraw = null;
}

/**
 * Without a context `_render` and without a canvas `_doResize` return at once, so late calls do no
 * harm. Roads and walls stay in the record.
 */
function destroy(): void {
  pause();
  restFiles();
  release?.();
  release = null;
  iso._canvas = null;
  iso._ctx = null;
  clearCity();
  iso._units = [];
  iso._ambient = [];
}

/** A building of the save, which older saves keep as its bare id. */
function entryOf(item: BuildingItem | string): CityEntry | null {
  // A bare id has no other fields, so the defaults below make it a finished building of level 1.
  const record: Partial<BuildingItem> = typeof item === 'string' ? { id: item } : item;
  const id = record.id ?? '';
  const def = lookOf(id);
  // An id without a look gives null, which `refresh` filters out.
  if (!def) return null;
  return {
    id,
    def,
    gx: record.gx || 45,
    gy: record.gy || 45,
    level: record.level || 1,
    status: record.status || 'complete',
    progress: record.progress || 0,
    totalWork: record.totalWork || 1,
    storedGold: record.storedGold || 0,
    storedKP: record.storedKP || 0,
    placedAt: 0,
    isNewest: false,
  };
}

/** Takes over the player's buildings; also while the city is closed. */
function refresh(buildings?: readonly (BuildingItem | string)[]): void {
  // Each entry is a new object, so references to the old ones are stale from here on.
  iso._placed = (buildings ?? []).map(entryOf).filter(entry => entry !== null);
  iso._gridOccupied.clear();
  for (const { gx, gy, def } of iso._placed) _markOccupied(gx, gy, def.w, def.h);
  // Has to follow the marking: it frees the tiles of the held building, which would otherwise
  // stand in its own way.
  keepMoving();
  _applyWalls();
}

/** A building in the player's hand stays there, as its new entry. */
function keepMoving(): void {
  if (!iso._moving) return;
  const { entry, origGx, origGy } = iso._moving;
  // Found by id and the place it was lifted from. The painters leave out the held building by
  // comparing objects, so the old entry would no longer match. If the building is gone, the move
  // ends with its ghost.
  const now = iso._placed.find(
    ({ id, gx, gy }) => id === entry.id && gx === origGx && gy === origGy,
  );
  if (now) _unmarkOccupied(now.gx, now.gy, now.def.w, now.def.h);
  iso._moving = now ? { entry: now, origGx, origGy } : null;
  if (!now) clearGhost();
}

/**
 * Wants the anchor tile; another tile of the footprint finds nothing and gives false. Of two
 * buildings on one anchor the later goes.
 */
function removeBuilding(gx: number, gy: number): boolean {
  const entry = iso._placed.findLast(one => one.gx === gx && one.gy === gy);
  if (!entry) return false;
  _unmarkOccupied(gx, gy, entry.def.w, entry.def.h);
  iso._placed = iso._placed.filter(one => one !== entry);
  return true;
}

function startPlacement(id: string): void {
  const def = lookOf(id);
  if (!def) return;
  iso._placement = { id, def };
  clearGhost();
  closePopup();
}

function cancelPlacement(): void {
  iso._placement = null;
  clearGhost();
}

/**
 * Each change of roads passes through here, because the rules and the ground picture must both
 * follow the new list.
 */
function changeRoads(roads: Road[]): void {
  iso._roads = roads;
  _applyRoads();
  forgetGround();
}

/** Shows each ground texture as one strip, for whoever makes new ones. */
function seamlessTest(): void {
  const ctx = iso._ctx;
  if (!ctx) return;
  const [w, h] = [iso._viewW, iso._viewH];
  const textures = Object.keys(_TEX_FILES) as Texture[];
  // Leaves 50 pixels for margins and the caption: a height of 300 and five textures give strips of
  // 50, starting at 24, 76, 128 and so on.
  const strip = Math.floor((h - 50) / textures.length);
  ctx.fillStyle = '#1a1a2e';
  ctx.fillRect(0, 0, w, h);
  for (const [i, texture] of textures.entries()) {
    const y = 24 + i * (strip + 2);
    const middle = y + strip / 2;
    const pattern = _texPattern(ctx, texture);
    ctx.textAlign = 'left';
    ctx.font = '11px monospace';
    ctx.fillStyle = '#ccc';
    ctx.fillText(texture, 4, middle + 4);
    ctx.fillStyle = pattern ?? '#333';
    ctx.fillRect(90, y, w - 100, strip);
    if (pattern) {
      ctx.strokeStyle = 'rgba(255, 255, 255, 0.15)';
      // The last outline is cut at the strip's end: a view 800 wide has 700 to fill, outlined as
      // 512 and 188.
      for (let x = 90; x < w - 10; x += 512) ctx.strokeRect(x, y, Math.min(512, w - 10 - x), strip);
    } else {
      ctx.font = '14px monospace';
      ctx.fillStyle = 'red';
      ctx.fillText('NOT LOADED', 90 + (w - 100) / 2 - 40, middle);
    }
  }
  ctx.font = '13px monospace';
  ctx.fillStyle = 'white';
  ctx.fillText(
    'Seamless Test — each strip is one continuous pattern fill; thin lines mark 512px repeat',
    90,
    h - 8,
  );
}

export const EmpireIso = {
  init,
  startPlacement,
  cancelPlacement,
  refresh,
  destroy,
  setEmpireName(name?: string) {
    iso._empireName = name ?? '';
  },
  removeBuilding,
  resize: _doResize,
  /** How the answers go: -1 to 2. The picture does not depend on it. */
  setMood(mood: number) {
    iso._mood = mood;
  },
  celebrate(ms?: number) {
    // Uses the same clock as `_render`. Zero counts as left out and gives 2600 ms.
    iso._celebrateUntil = Date.now() + (ms || 2600);
  },
  setWalls(walls?: readonly WallItem[]) {
    // Copies field by field, so the caller's records are not shared with the renderer.
    iso._walls = (walls ?? []).map(({ gx, gy, tier, hp }) => ({ gx, gy, tier: tier || 0, hp }));
    _applyWalls();
  },
  startWallDraw(tier?: number) {
    iso._wallMode = true;
    iso._wallTier = tier ?? 0;
    // Drawing walls and placing a building exclude each other, so a waiting building is let go.
    cancelPlacement();
    closePopup();
  },
  cancelWallDraw() {
    iso._wallMode = false;
    iso._wallDraw = null;
  },
  isWallMode: () => iso._wallMode,
  toggleDebug() {
    iso._debugGrid = !iso._debugGrid;
    return iso._debugGrid;
  },
  setProceduralTerrain(on: boolean) {
    iso._proceduralTerrain = on;
  },
  setRoads(roads?: readonly Partial<Road>[]) {
    changeRoads((roads ?? []).map(({ gx = 0, gy = 0, tier = 0 }) => ({ gx, gy, tier })));
  },
  addRoad(gx: number, gy: number, tier?: number) {
    // A tile that has a road keeps it, even if another tier is asked for, and the ground is not
    // made anew.
    if (!iso._roadSet.has(tileKey(gx, gy)))
      changeRoads([...iso._roads, { gx, gy, tier: tier ?? 0 }]);
  },
  removeRoad(gx: number, gy: number) {
    changeRoads(iso._roads.filter(road => road.gx !== gx || road.gy !== gy));
  },
  seamlessTest,
  SPRITE_REGISTRY,
  DEFS,
};
