// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { makeTerrain } from '../../../tools/terrain/terrain';
import { seededRandom } from '../../shared/random';
import { Pathfinding } from '../pathfinding';
import { _buildingAtPt } from './buildings/hit-test';
import { iso } from './city';
import { EmpireIso } from './empire-iso';
import { _isBlockedForPath } from './people/jobs';
import { _updateUnits } from './people/walking';
import { _isoX, _isoY } from './projection';

const VIEW = { width: 400, height: 800 };
/**
 * The anchor is the corner with the lowest numbers. The hall covers three tiles each way, 44 to
 * 46, so the tests take hold of it at 45,45.
 */
const HALL = { id: 'townhall', gx: 44, gy: 44, level: 1, status: 'complete' };

/** What the renderer has asked of the other side. */
let calls: unknown[][];
/**
 * The stubs below keep the callbacks here instead of running them, so a test decides when a frame
 * is painted or a size changes.
 */
let nextFrame: (() => void) | undefined;
let sizeChanged: (() => void) | undefined;

/** Accepts every stroke. Real pictures are looked at, not tested. */
const pen: unknown = new Proxy(() => pen, {
  // Each property is the pen again, and the pen can be called, so chains of any length work. The
  // width is a number for code that measures text, and arithmetic on a pen gives 0.
  get: (_, name) => (name === 'width' ? 20 : name === Symbol.toPrimitive ? () => 0 : pen),
  // Must answer true: in a module, a refused assignment to a proxy throws.
  set: () => true,
});

// The globals have to stand before init is called at the end, since starting the city already uses
// them.
beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal(
    'Path2D',
    class {
      moveTo() {}
      lineTo() {}
      closePath() {}
    },
  );
  // Keeps one callback at a time; the 1 stands for the handle.
  vi.stubGlobal('requestAnimationFrame', (callback: () => void) => {
    nextFrame = callback;
    return 1;
  });
  vi.stubGlobal(
    'ResizeObserver',
    class {
      constructor(callback: () => void) {
        sizeChanged = callback;
      }
      observe() {}
      disconnect() {}
    },
  );
  vi.stubGlobal('cancelAnimationFrame', () => {
    nextFrame = undefined;
  });
  vi.stubGlobal('fetch', async () => ({ json: async () => ({ grid: 90, rows: makeTerrain() }) }));
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue(pen as never);
  // There is no layout in this environment, so the view gets its size from here.
  vi.spyOn(HTMLElement.prototype, 'clientWidth', 'get').mockReturnValue(VIEW.width);
  vi.spyOn(HTMLElement.prototype, 'clientHeight', 'get').mockReturnValue(VIEW.height);
  // With the corner at 0,0, the coordinates of an event are also those of the canvas.
  vi.spyOn(HTMLElement.prototype, 'getBoundingClientRect').mockReturnValue({
    left: 0,
    top: 0,
    ...VIEW,
  } as DOMRect);
  calls = [];
  for (const name of [
    'PlaceRequest',
    'Moved',
    'WallsDrawn',
    'WallTap',
    'Collect',
    'Upgrade',
    'Cancel',
  ]) {
    // These record the call and return nothing, which the renderer does not take for consent: a
    // requested building is not placed until a test answers true.
    vi.stubGlobal(`_onEmpire${name}`, (...values: unknown[]) => {
      calls.push([name, ...values]);
    });
  }
  // False for the town hall, so that a tap on it goes on to open its popup.
  vi.stubGlobal('_onBuildingTap', (id: string) => id === 'market');
  vi.stubGlobal('Pathfinding', Pathfinding);
  document.body.innerHTML = '<div id="stage"></div><div id="empire-palette"></div>';
  EmpireIso.init('stage', [HALL as never]);
});

afterEach(() => {
  // The city ends first, while the stubbed cancelAnimationFrame is still there to clear nextFrame.
  EmpireIso.destroy();
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

const canvas = () => document.getElementById('empire-iso-canvas') as HTMLCanvasElement;
/**
 * From grid to pixels under the present camera. A spot worked out before the camera moves no
 * longer points at the same ground.
 */
const on = (gx: number, gy: number) => ({ x: _isoX(gx, gy), y: _isoY(gx, gy) });

type Spot = { x: number; y: number };
type TouchName = 'touchstart' | 'touchmove' | 'touchend' | 'touchcancel';
function touch(name: TouchName, ...fingers: Spot[]): void {
  const touches = fingers.map(({ x, y }) => ({ clientX: x, clientY: y }));
  // At touchend the first finger is the one that leaves: it is missing from touches but listed in
  // changedTouches, as in a browser.
  const event = Object.assign(new Event(name, { cancelable: true, bubbles: true }), {
    touches: name === 'touchend' ? touches.slice(1) : touches,
    changedTouches: touches.slice(0, 1),
  });
  canvas().dispatchEvent(event);
}
function tap(spot: Spot): void {
  touch('touchstart', spot);
  touch('touchend', spot);
}
function drag(...spots: Spot[]): void {
  touch('touchstart', spots[0]!);
  // Sends a single move per spot, however far apart they are, so the gaps between them are left
  // for the renderer to fill.
  for (const spot of spots.slice(1)) touch('touchmove', spot);
  touch('touchend', spots.at(-1)!);
}
const anchors = () => iso._placed.map(({ id, gx, gy }) => `${id} ${gx},${gy}`);

/** Where the next frame writes a text, in the canvas's own pixels. */
function placeOfText(text: string): Spot {
  let spot: Spot | undefined;
  // Follows the canvas's shifts and its uniform scale, since text is written in local coordinates.
  // Rotation is not followed.
  let origin = { x: 0, y: 0, size: 1 };
  const stack: (typeof origin)[] = [];
  const strokes: Record<string | symbol, unknown> = {
    // A copy, because translate and scale change origin in place.
    save: () => stack.push({ ...origin }),
    restore: () => {
      origin = stack.pop() ?? origin;
    },
    translate(x: number, y: number) {
      // A shift made after scaling is itself scaled: at size 2, a step of 5 moves the origin by
      // 10.
      origin.x += x * origin.size;
      origin.y += y * origin.size;
    },
    scale(size: number) {
      origin.size *= size;
    },
    fillText(written: string, x: number, y: number) {
      if (written.startsWith(text)) {
        // Text is written on its baseline, so the aim is 4 units higher, within the letters. If
        // the text appears more than once, the last place counts.
        spot = { x: origin.x + x * origin.size, y: origin.y + (y - 4) * origin.size };
      }
    },
  };
  // Strokes that are not followed here go to the ordinary pen.
  iso._ctx = new Proxy(strokes, {
    get: (_, name) => strokes[name] ?? Reflect.get(pen as object, name),
    set: () => true,
  }) as never;
  nextFrame?.();
  // Throws when the text was not painted, so calling this function is also a check that a label is
  // visible.
  return spot ?? expect.fail(`"${text}" is not shown`);
}

test.each([
  ['complete', 'COLLECT', 'Collect'],
  ['complete', '⬆ UPGRADE', 'Upgrade'],
  ['building', '✕ CANCEL', 'Cancel'],
])('the popup of a %s building does %s, but not in its first 400 ms', (status, label, call) => {
  // With gold in store there is something to collect.
  EmpireIso.refresh([{ ...HALL, status, storedGold: 40 } as never]);
  tap(on(45, 45));
  // One millisecond short of the 400 for which the popup ignores its buttons; the step of 1
  // further down completes them.
  vi.advanceTimersByTime(399);
  const button = placeOfText(label);
  // Beside the next tap, or the two would be one double tap.
  tap({ ...button, x: button.x - 40 });
  expect(calls).toEqual([]);
  vi.advanceTimersByTime(1);
  tap(button);
  expect(calls).toEqual([[call, 'townhall', 44, 44]]);
});

test.each([0.3, 0.92, 1.8])('at zoom %f a pill lies on its own building and collects', zoom => {
  const market = { ...HALL, id: 'market', gx: 47, gy: 47, level: 2, storedGold: 260 };
  EmpireIso.refresh([HALL, market] as never);
  // Rows lie 32 pixels apart at zoom 1, and 95 is the sum gx + gy one row past the market's
  // anchor. This brings that row to y 400, half the height of the view, at every zoom.
  Object.assign(iso._cam, { zoom, y: 400 - 95 * 32 * zoom });
  const pill = placeOfText('💰 260');
  expect(_buildingAtPt(pill)?.id).toBe('market');
  tap(pill);
  expect(calls).toEqual([['Collect', 'market', 47, 47]]);
});

// The pixel over tile 46,44 must still show that tile after ten notches, which bring the zoom to
// 0.4.
test('the wheel zooms about the pointer', () => {
  const pointer = on(46, 44);
  for (let notch = 0; notch < 10; notch++) {
    const turn = { clientX: pointer.x, clientY: pointer.y, deltaY: 100 };
    canvas().dispatchEvent(Object.assign(new Event('wheel'), turn));
  }
  expect(iso._cam.zoom).toBeCloseTo(0.4);
  expect(on(46, 44)).toEqual({ x: expect.closeTo(pointer.x), y: expect.closeTo(pointer.y) });
});

test('the first tap only closes an open palette, a drag leaves it open', () => {
  const palette = document.getElementById('empire-palette')!;
  palette.className = 'open';
  // Gives the second tap something to hit, so that the silence of the first one means something.
  EmpireIso.setWalls([{ gx: 47, gy: 47, tier: 0, hp: 100 }]);
  drag(on(48, 48), on(49, 49));
  expect(palette.className).toBe('open');
  tap(on(47, 47));
  expect([palette.className, calls]).toEqual(['', []]);
  // Long enough that the next tap is not the second half of a double tap.
  vi.advanceTimersByTime(400);
  tap(on(47, 47));
  expect(calls).toEqual([['WallTap', 47, 47]]);
});

function click(spot: Spot, button = 0): void {
  // A browser sends click for the main button only.
  for (const name of ['mousedown', 'mouseup', ...(button === 0 ? ['click'] : [])]) {
    const event = new MouseEvent(name, { clientX: spot.x, clientY: spot.y, button, bubbles: true });
    canvas().dispatchEvent(event);
  }
}

test.each([
  ['finger', tap],
  ['mouse', click],
])('by %s, no tap that is meant for something else buys a fence or raises one', (_, press) => {
  const palette = document.getElementById('empire-palette')!;
  // Worked out once, which is enough because nothing in this test moves the camera.
  const [free, taken] = [on(48, 48), on(50, 46)];
  const fence = { gx: 50, gy: 46, tier: 0, hp: 100 };
  EmpireIso.setWalls([fence]);
  const pause = () => vi.advanceTimersByTime(500);

  // It closes the palette; the second half of a double tap does nothing.
  EmpireIso.startWallDraw(0);
  palette.className = 'open';
  press(free);
  press(free);
  expect([palette.className, calls]).toEqual(['', []]);
  pause();
  press(free);
  expect(calls).toEqual([['WallsDrawn', [{ gx: 48, gy: 48 }], 0]]);
  // The recording stub builds nothing, so the fence that was just bought has to be put in by hand.
  // The press that follows at once lands on it and must not raise it.
  EmpireIso.setWalls([fence, { ...fence, gx: 48, gy: 48 }]);
  press(free);
  expect(calls).toHaveLength(1);
  EmpireIso.cancelWallDraw();

  // It closes a building's popup.
  pause();
  press(on(45, 45));
  pause();
  // With the popup open, a press on the fence just closes it; the same press after a pause reaches
  // the fence.
  press(taken);
  expect(calls).toHaveLength(1);
  pause();
  press(taken);
  expect(calls.at(-1)).toEqual(['WallTap', 50, 46]);

  // Nor is there a popup left to aim at.
  press(on(45, 45));
  // Called for its check alone: the popup has to be there before drawing walls can remove it.
  placeOfText('⬆ UPGRADE');
  EmpireIso.startWallDraw(0);
  expect(() => placeOfText('⬆ UPGRADE')).toThrow();
});

test('the menu of the right button ends what the mouse held; a finger that rests goes on drawing', () => {
  const mouse = (name: string, { x, y }: Spot) =>
    canvas().dispatchEvent(new MouseEvent(name, { clientX: x, clientY: y, bubbles: true }));
  const { x, y } = iso._cam;
  mouse('mousedown', on(48, 48));
  // The release may never come once the menu is open, so the menu itself has to end the drag. The
  // camera then ignores the next move.
  mouse('contextmenu', on(48, 48));
  mouse('mousemove', on(52, 52));
  expect(iso._cam).toMatchObject({ x, y });

  mouse('mousedown', on(45, 45));
  // Half a second picks the building up; the menu has to put it back where it stood, with no call
  // to the other side.
  vi.advanceTimersByTime(500);
  mouse('contextmenu', on(45, 45));
  mouse('mousemove', on(52, 52));
  mouse('mouseup', on(52, 52));
  expect([anchors(), calls]).toEqual([['townhall 44,44'], []]);

  EmpireIso.startWallDraw(0);
  click(on(50, 50), 2);
  mouse('mousedown', on(50, 50));
  mouse('contextmenu', on(50, 50));
  mouse('mouseup', on(50, 50));
  expect(calls).toEqual([]);

  touch('touchstart', on(50, 50));
  // On a touch screen a long press brings the same event. Here the run goes on, and 50 to 52 makes
  // three cells.
  mouse('contextmenu', on(50, 50));
  touch('touchmove', on(52, 50));
  touch('touchend', on(52, 50));
  expect(calls[0]?.[1]).toHaveLength(3);
});

test('by mouse, too, a drag is no tap, and it ends wherever the button is released', () => {
  const palette = document.getElementById('empire-palette')!;
  palette.className = 'open';
  const mouse = (name: string, { x, y }: Spot, target: EventTarget = canvas()) =>
    target.dispatchEvent(new MouseEvent(name, { clientX: x, clientY: y, bubbles: true }));
  mouse('mousedown', on(48, 48));
  mouse('mousemove', on(49, 49));
  // The button is let go outside the canvas, over the body, and the drag must end all the same.
  mouse('mouseup', on(49, 49), document.body);
  // A click can still follow a drag; it must not count as the tap that closes the palette.
  mouse('click', on(49, 49));
  expect(palette.className).toBe('open');
  const { x, y } = iso._cam;
  mouse('mousemove', on(52, 52));
  expect(iso._cam).toMatchObject({ x, y });
});

test('a building held for half a second follows the finger and finds its place or returns', () => {
  EmpireIso.refresh([HALL, { ...HALL, id: 'cottage', gx: 48, gy: 48 }] as never);
  const carry = (to: Spot) => {
    touch('touchstart', on(45, 45));
    vi.advanceTimersByTime(500);
    touch('touchmove', to);
    touch('touchend', to);
  };
  // Held at its middle and taken to 48,48, the hall would cover 47 to 49 and meet the cottage, so
  // it returns without a call.
  carry(on(48, 48));
  expect([anchors(), calls]).toEqual([['townhall 44,44', 'cottage 48,48'], []]);
  carry(on(44, 44));
  // The new place comes first, then the old one.
  expect(calls).toEqual([['Moved', 'townhall', 43, 43, 44, 44]]);
  expect(anchors()).toEqual(['townhall 43,43', 'cottage 48,48']);

  // A call or a system gesture takes the finger away.
  touch('touchstart', on(44, 44));
  vi.advanceTimersByTime(500);
  touch('touchmove', on(41, 41));
  // Cancelled in mid-air at 41,41, the building goes back to its last place, not to the one under
  // the finger.
  touch('touchcancel', on(41, 41));
  expect(anchors()[0]).toBe('townhall 43,43');

  // The next tap counts again.
  EmpireIso.setWalls([{ gx: 50, gy: 46, tier: 0, hp: 100 }]);
  tap(on(50, 46));
  expect(calls.at(-1)).toEqual(['WallTap', 50, 46]);
});

test('a building that is held and let go stays where it stood, wherever it was held', () => {
  // The middle and two spots off it, one just below a half, where rounding could turn a held
  // building by a tile.
  for (const spot of [on(45, 45), on(43.5, 43.5), on(45.49, 46)]) {
    touch('touchstart', spot);
    vi.advanceTimersByTime(500);
    expect(iso._moving).not.toBeNull();
    // A hand is never quite still; 4 pixels each way must not count as a move.
    const trembling = { x: spot.x + 4, y: spot.y + 4 };
    touch('touchmove', trembling);
    touch('touchend', trembling);
    expect(anchors()).toEqual(['townhall 44,44']);
  }
});

test('a building that is refreshed while it is carried stays in the hand', () => {
  touch('touchstart', on(45, 45));
  vi.advanceTimersByTime(500);
  // The refresh replaces the list while the finger is down. The building in the hand must be found
  // again in the new one, and its old place must still be reported as 44,44.
  EmpireIso.refresh([{ ...HALL, level: 2 } as never]);
  touch('touchmove', on(46, 46));
  touch('touchend', on(46, 46));
  expect(calls).toEqual([['Moved', 'townhall', 45, 45, 44, 44]]);
  expect(anchors()).toEqual(['townhall 45,45']);
});

test('a quick drag over a building moves the map by its whole way', () => {
  const before = { ...iso._cam };
  const start = on(45, 45);
  touch('touchstart', start);
  touch('touchmove', { x: start.x + 8, y: start.y });
  // Up to 8 pixels the map waits, since this may still be a tap. At 9 it catches up by the whole
  // 9, not just by the last pixel.
  expect(iso._cam.x).toBe(before.x);
  touch('touchmove', { x: start.x + 9, y: start.y });
  // Resting this long would pick the hall up, had the drag not begun already.
  vi.advanceTimersByTime(600);
  touch('touchend', { x: start.x + 9, y: start.y });
  expect(iso._cam.x - before.x).toBe(9);
  expect([anchors(), calls]).toEqual([['townhall 44,44'], []]);
});

test('two fingers zoom about the ground between them, within limits, and tap nothing', () => {
  EmpireIso.setWalls([{ gx: 45, gy: 48, tier: 0, hp: 100 }]);
  const pinch = (from: number, to: number) => {
    const fingers = (reach: number): Spot[] => [
      { x: 200 - reach, y: 400 },
      { x: 200 + reach, y: 400 },
    ];
    // The fingers land one after the other, so the first could be mistaken for a tap or a drag.
    // They leave one by one as well.
    touch('touchstart', fingers(from)[0]!);
    touch('touchstart', ...fingers(from));
    touch('touchmove', ...fingers(to));
    touch('touchend', ...fingers(to));
    touch('touchend', fingers(to)[0]!);
  };
  // The ground halfway between the fingers, at 200,400, with shift and zoom taken out. It must be
  // the same before and after a pinch.
  const groundAt = () => [(200 - iso._cam.x) / iso._cam.zoom, (400 - iso._cam.y) / iso._cam.zoom];
  const before = groundAt();
  // Half the distance gives half the zoom: 0.92 becomes 0.46.
  pinch(100, 50);
  expect(iso._cam.zoom).toBeCloseTo(0.46);
  expect(groundAt()[0]).toBeCloseTo(before[0]!);
  expect(groundAt()[1]).toBeCloseTo(before[1]!);
  // Nineteen times the distance would give 8.74, and the way back less than 0.01, so both end at
  // the limits.
  pinch(10, 190);
  expect(iso._cam.zoom).toBe(1.8);
  pinch(190, 1);
  expect(iso._cam.zoom).toBe(0.05);
  expect(calls).toEqual([]);
});

test('a tap places a building where it fits and the other side agrees', () => {
  EmpireIso.startPlacement('farm');
  // The farm would overlap the hall here. The ghost goes there, but nobody is asked.
  tap(on(43, 43));
  expect([calls, iso._ghostGx, iso._ghostGy]).toEqual([[], 43, 43]);
  tap(on(48, 46));
  expect([calls, iso._placement?.id]).toEqual([[['PlaceRequest', 'farm', 48, 46]], 'farm']);

  vi.stubGlobal('_onEmpirePlaceRequest', (id: string, gx: number, gy: number) => {
    // The other side refreshes the list before it answers, so the renderer has to bear a refresh
    // in the middle of its own call.
    EmpireIso.refresh([HALL, { id, gx, gy, status: 'building' }] as never);
    return true;
  });
  vi.advanceTimersByTime(400);
  tap(on(48, 46));
  expect(iso._placement).toBeNull();
  expect(iso._placed.map(({ id, isNewest }) => [id, isNewest])).toEqual([
    ['townhall', false],
    ['farm', true],
  ]);
});

test('a wall run follows the finger without gaps and leaves out what is taken', () => {
  EmpireIso.startWallDraw(0);
  // Lies on the way of the run, which must pass it without listing it.
  EmpireIso.setWalls([{ gx: 48, gy: 42, tier: 1, hp: 250 }]);
  // From 47,42 the run goes along gx to 49 and then along gy to 44. On the way back it stops short
  // of 46,44, which belongs to the town hall.
  drag(on(47, 42), on(49, 44), on(46, 44));
  const [name, cells, tier] = calls[0]!;
  expect([name, tier]).toEqual(['WallsDrawn', 0]);
  expect((cells as { gx: number; gy: number }[]).map(({ gx, gy }) => `${gx},${gy}`)).toEqual([
    '47,42',
    '49,42',
    '49,43',
    '49,44',
    '48,44',
    '47,44',
  ]);
  tap(on(48, 42));
  expect(calls.at(-1)).toEqual(['WallTap', 48, 42]);
});

test('lists of the save are taken as they come: bare ids, gaps and nonsense', () => {
  EmpireIso.refresh([
    'farm',
    { id: 'mine' },
    { id: '__proto__' },
    { id: 'castle in the air' },
    HALL,
  ] as never);
  // Entries without a place land on 45,45, even two at once. Ids that the catalogue does not know
  // are dropped, among them the name of an object's prototype.
  expect(anchors()).toEqual(['farm 45,45', 'mine 45,45', 'townhall 44,44']);
  // The hall covers 46,46, but removing asks for the anchor itself.
  expect(EmpireIso.removeBuilding(46, 46)).toBe(false);
  expect(EmpireIso.removeBuilding(44, 44)).toBe(true);
  EmpireIso.refresh();
  expect(anchors()).toEqual([]);
});

test('one loop runs however often the city starts, and none after it has ended', () => {
  // Set after the city has started once in beforeEach, so it counts the requests of the second
  // start alone.
  const request = vi.spyOn(globalThis, 'requestAnimationFrame');
  EmpireIso.init('stage', []);
  expect(request).toHaveBeenCalledTimes(1);
  expect(document.querySelectorAll('canvas')).toHaveLength(1);
  EmpireIso.destroy();
  expect(nextFrame).toBeUndefined();
  // The list is still kept up after the end, though no frame is asked for.
  EmpireIso.refresh([HALL] as never);
  expect(anchors()).toEqual(['townhall 44,44']);
});

test('nothing moves and nothing is painted while the screen hides the city', () => {
  // A hidden element has no width. The observer reports that, and the waiting frame has to be
  // cancelled.
  const width = vi.spyOn(HTMLElement.prototype, 'clientWidth', 'get').mockReturnValue(0);
  sizeChanged?.();
  expect(nextFrame).toBeUndefined();
  width.mockReturnValue(VIEW.width);
  sizeChanged?.();
  expect(nextFrame).toBeDefined();
});

test('every building can be painted at every level and stage, even ones beyond the last', () => {
  const buildings = Object.keys(EmpireIso.DEFS).flatMap(id =>
    [1, 2, 3, 4, 5, 9].flatMap(level =>
      [0, 3, 8, 12].map(progress => ({
        id,
        gx: 44,
        gy: 44,
        level,
        progress,
        totalWork: 12,
        status: progress === 12 ? 'complete' : 'building',
      })),
    ),
  );
  for (const building of buildings) {
    EmpireIso.refresh([building] as never);
    // Painting happens in the frame, not in refresh, so the frame has to be run for each building.
    expect(() => nextFrame?.()).not.toThrow();
  }
});

test('villagers and the hero go about their work without walking through water, woods or walls', async () => {
  // Lets the promises of the fetched terrain settle. Without it the units would start before the
  // map is known.
  await vi.advanceTimersByTimeAsync(0);
  EmpireIso.refresh([
    HALL,
    { ...HALL, id: 'fountain', gx: 50, gy: 44 },
    { ...HALL, id: 'garden', gx: 40, gy: 41 },
  ] as never);
  // A fixed seed makes each run the same, so a failure can be repeated.
  const random = seededRandom(7);
  const jobs = new Set<string>();
  let steps = 0;
  for (let frame = 0; frame < 30_000; frame++) {
    // Moves the units directly, without painting, which keeps thirty thousand rounds affordable.
    _updateUnits(random);
    for (const unit of iso._units) {
      if (unit.job) jobs.add(unit.job);
      // The first tile can be a bank in the woods, where somebody has fished.
      if (unit.state !== 'walk' || unit.walkPhase < 8) continue;
      steps++;
      // Units stand between tiles as they walk; the nearest tile is the one that must be open.
      const [x, y] = [Math.round(unit.wx), Math.round(unit.wy)];
      if (_isBlockedForPath(x, y)) expect.fail(`${unit.tool} walks over ${x},${y}`);
    }
  }
  // Guards the test itself: with units that hardly walk, the check above would pass without having
  // looked at anything.
  expect(steps).toBeGreaterThan(20_000);
  expect([...jobs].sort()).toEqual(['carry', 'farm', 'fish', 'gather', 'hero']);
});
