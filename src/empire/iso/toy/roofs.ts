/*
 * Draws gabled and hipped roofs, and the bars and boards that edge them, for a toy placed in a
 * space of x, y and height. Each roof works out its corners from the size of the walls, casts its
 * shadow, and then paints from the far slopes to the near ones, since later paint covers earlier
 * paint. The near slopes are drawn flat by scales, inside a plane set up through onPlane, and
 * sticks then cover the seams. While toy.builtTo is finite, a roof shows only bare timbers, or
 * nothing, and returns before any of this.
 */
import { _h2 } from '../land/noise';
import { blend, PAINT, type Tones } from './paint';
import { cast, face, onPlane, rectangle, type Spot, type Toy, type Wall } from './toy';

const ROW = 11;

/**
 * Rows of rounded scales on a slope that is `w` wide and `length` long, from the
 * ridge down. The lower rows come first, so that each row laps over the one below.
 */
export function scales(
  ctx: CanvasRenderingContext2D,
  w: number,
  length: number,
  [light, plain, shade]: Tones,
  seed = 0,
): void {
  // Row height and column width are stretched so that whole numbers fit. A slope of 100 by 60 gets
  // 5 rows of 12 and 8 columns of 12.5.
  const rows = Math.max(2, Math.round(length / ROW));
  const step = length / rows;
  const columns = Math.max(2, Math.round(w / 13));
  const width = w / columns;
  const pale = blend(plain, light, 0.5);
  const dusk = blend(plain, shade, 0.3);
  ctx.save();
  ctx.beginPath();
  // The clip cuts the half scales at both sides but leaves 8 units below the slope, so the rounded
  // ends of the lowest row can hang over the eaves.
  ctx.rect(0, -2, w, length + 10);
  ctx.clip();
  ctx.fillStyle = plain;
  ctx.fillRect(0, 0, w, length);
  for (let row = rows - 1; row >= 0; row--) {
    const y = row * step;
    const shift = row % 2 === 0 ? 0 : -width / 2;
    const tab = (column: number, low: number) => {
      const x = shift + column * width;
      const bottom = y + step + low;
      ctx.moveTo(x, y);
      ctx.lineTo(x, bottom - 3);
      ctx.quadraticCurveTo(x + width * 0.08, bottom + 2.4, x + width / 2, bottom + 2.6);
      ctx.quadraticCurveTo(x + width * 0.92, bottom + 2.4, x + width, bottom - 3);
      ctx.lineTo(x + width, y);
    };
    const fill = (colour: string, low: number, chosen: (column: number) => boolean) => {
      ctx.beginPath();
      // One column more than fits: odd rows start half a scale to the left and would leave a gap
      // at the right end without it.
      for (let column = 0; column <= columns; column++) if (chosen(column)) tab(column, low);
      ctx.fillStyle = colour;
      ctx.fill();
    };
    const chance = (column: number) => _h2(column + 17 * row + seed, row - seed);
    // The dark copy hangs 1.8 lower than the plain one that covers it, which leaves a thin shadow
    // under each scale.
    fill(shade, 1.8, () => true);
    fill(plain, 0, () => true);
    // The two ranges, above 0.66 and below 0.18, do not meet, so one value of chance cannot pick
    // both tints.
    fill(pale, 0, column => chance(column) > 0.66);
    fill(dusk, 0, column => chance(column) < 0.18);
  }
  ctx.restore();
}

/**
 * x and y are the middle of the walls and z is their upper edge; w and d measure the walls alone,
 * without the overhang.
 */
interface GableRoof {
  x: number;
  y: number;
  z: number;
  w: number;
  d: number;
  /** Height of the ridge above the walls. */
  rise: number;
  /** Which way the ridge runs. */
  ridge: 'x' | 'y';
  tones: Tones;
  /** How far the roof juts out over the walls. */
  over?: number;
  /** Drawn on the triangle under the roof; the origin is its lower left corner. */
  gable?: (wall: Wall) => void;
  gableTones?: Tones;
  /** Colour of the boards along the edge. */
  trim?: Tones;
  seed?: number;
}

/** Two slopes on four walls, with a gable towards the viewer. */
export function gableRoof(toy: Toy, roof: GableRoof): void {
  const { x, y, z, w, d, rise, ridge, tones, over = 14, trim = PAINT.white, seed = 0 } = roof;
  const alongX = ridge === 'x';
  /** Half the roof's length along the ridge and across it. */
  const along = (alongX ? w : d) / 2;
  const across = (alongX ? d : w) / 2;
  // Carries the slope on past the wall at the same pitch. With a rise of 40, half a span of 50 and
  // an overhang of 14, the eaves lie 14 * 40 / 50 = 11.2 below the walls' top. The span must not
  // be zero.
  const drop = (over * rise) / across;
  // Turns a place along the ridge, across it and above the walls into x, y and z. Both ridge
  // directions share the formulas below because only this swaps the axes.
  const at = (a: number, b: number, h: number): Spot =>
    alongX ? [x + a, y + b, z + h] : [x + b, y + a, z + h];

  if (toy.builtTo < Number.POSITIVE_INFINITY) {
    // Timbers appear once the building has come within 2 units of the walls' top; below that
    // nothing is drawn.
    if (z <= toy.builtTo + 2) rafters(toy, at, along, across, rise);
    return;
  }
  const half = along + over * 0.8;
  const wide = across + over;
  const edge = rectangle(x, y, alongX ? 2 * half : 2 * wide, alongX ? 2 * wide : 2 * half);
  // The shadow is spanned between the outline of the eaves and a strip 1 wide for the ridge.
  cast(toy, [edge, z], [rectangle(x, y, alongX ? w : 1, alongX ? 1 : d), z + rise]);

  // The far slope shows a little where the roof is flat.
  face(
    toy,
    [at(-half, -wide, -drop), at(half, -wide, -drop), at(half, 0, rise), at(-half, 0, rise)],
    tones[2],
  );
  const gable = roof.gableTones ?? PAINT.wood;
  face(toy, [at(along, -across, 0), at(along, across, 0), at(along, 0, rise)], gable[0]);
  // The starting corner and direction depend on the ridge so that the plane runs from left to
  // right on the screen in both cases. Its second axis points down, so the peak lies at -rise.
  onPlane(
    toy,
    at(along, alongX ? across : -across, 0),
    alongX ? [0, -1, 0] : [1, 0, 0],
    [0, 0, -1],
    ctx => {
      ctx.beginPath();
      ctx.moveTo(0, 0);
      ctx.lineTo(across, -rise);
      ctx.lineTo(2 * across, 0);
      ctx.clip();
      roof.gable?.({ ctx, w: 2 * across, h: rise });
      ctx.fillStyle = 'rgba(86, 38, 60, 0.2)';
      // A band of shadow 12 to 13 wide under both sloping edges. It follows the gable callback so
      // that it also falls on what that has drawn.
      ctx.beginPath();
      ctx.moveTo(0, 0);
      ctx.lineTo(across, -rise);
      ctx.lineTo(2 * across, 0);
      ctx.lineTo(2 * across - 12, 0);
      ctx.lineTo(across, -rise + 13);
      ctx.lineTo(12, 0);
      ctx.fill();
      // With the ridge along x the gable faces away from the sun, so the colour of SHADE is laid
      // over everything on it.
      if (!alongX) return;
      ctx.fillStyle = 'rgba(86, 38, 72, 0.24)';
      ctx.fillRect(0, -rise, 2 * across, rise);
    },
  );

  // The near slope, from the ridge down to the eaves.
  const slope = Math.hypot(wide, rise + drop);
  // A step of length 1 down the slope; slope steps from the ridge end exactly at the eaves.
  const down: Spot = alongX
    ? [0, wide / slope, -(rise + drop) / slope]
    : [wide / slope, 0, -(rise + drop) / slope];
  const start = alongX ? at(-half, 0, rise) : at(half, 0, rise);
  // With the ridge along x the near slope faces the sun, so each tone moves one place lighter.
  const lit: Tones = alongX ? [blend(tones[0], '#ffffff', 0.25), tones[0], tones[1]] : tones;
  onPlane(toy, start, alongX ? [1, 0, 0] : [0, -1, 0], down, ctx => {
    scales(ctx, 2 * half, slope, lit, seed);
  });
  bargeBoards(toy, at(half, wide, -drop), at(half, 0, rise), at(half, -wide, -drop), trim, alongX);
  // The far edge shows as a thin board.
  stick(toy, at(-half, wide, -drop), at(-half, 0, rise), 4, alongX ? trim[0] : trim[2]);
  ridgeBeam(toy, at(-half, 0, rise), at(half, 0, rise), tones);
}

/** Bare timbers where the roof will be. */
function rafters(
  toy: Toy,
  at: (a: number, b: number, h: number) => Spot,
  along: number,
  across: number,
  rise: number,
) {
  const bar = (from: Spot, to: Spot, colour: string) => stick(toy, from, to, 4.5, colour);
  // Five pairs of rafters, evenly spaced: for half a length of 40 they stand at -40, -20, 0, 20
  // and 40. The far ones come first, then the ridge, then the near ones in front.
  for (let i = 0; i <= 4; i++) {
    const a = -along + (i * along) / 2;
    bar(at(a, -across, 0), at(a, 0, rise), PAINT.wood[2]);
  }
  bar(at(-along, 0, rise), at(along, 0, rise), PAINT.wood[1]);
  for (let i = 0; i <= 4; i++) {
    const a = -along + (i * along) / 2;
    bar(at(a, across, 0), at(a, 0, rise), PAINT.woodPale[1]);
  }
}

/** A round bar between two places. */
export function stick(toy: Toy, from: Spot, to: Spot, width: number, colour: string): void {
  const { ctx } = toy;
  ctx.beginPath();
  ctx.moveTo(...projectSpot(from));
  ctx.lineTo(...projectSpot(to));
  ctx.lineWidth = width * 0.8;
  ctx.lineCap = 'round';
  ctx.strokeStyle = colour;
  ctx.stroke();
}

/**
 * x runs to the lower right, y to the lower left and height straight up: [10, 0, 0] lands on (6.4,
 * 3.2) and [0, 0, 10] on (0, -7.84). It has to match the projection of the faces, or bars would
 * drift off their edges.
 */
const projectSpot = ([x, y, z]: Spot): [number, number] => [
  (x - y) * 0.64,
  (x + y) * 0.32 - z * 0.784,
];

function ridgeBeam(toy: Toy, from: Spot, to: Spot, tones: Tones): void {
  stick(toy, from, to, 6, tones[2]);
  stick(toy, [from[0], from[1], from[2] + 1.5], [to[0], to[1], to[2] + 1.5], 3.6, tones[0]);
}

/** Carved boards along the two edges of a gable. */
function bargeBoards(
  toy: Toy,
  left: Spot,
  top: Spot,
  right: Spot,
  trim: Tones,
  shade: boolean,
): void {
  const { ctx } = toy;
  const [near, peak, far] = [left, top, right].map(projectSpot) as [number, number][];
  const edge = (from: [number, number], to: [number, number], colour: string) => {
    const length = Math.hypot(to[0] - from[0], to[1] - from[1]);
    const lobes = Math.max(3, Math.round(length / 9));
    ctx.fillStyle = colour;
    ctx.beginPath();
    // The lobes reach 8 below the edge and the board, painted over them, only 6, so a row of
    // half-hidden rounds peeps out. Each moveTo keeps a lobe from being joined to the one before.
    for (let i = 0; i < lobes; i++) {
      const t = (i + 0.5) / lobes;
      const [x, y] = [from[0] + (to[0] - from[0]) * t, from[1] + (to[1] - from[1]) * t + 4.6];
      ctx.moveTo(x + 3.4, y);
      ctx.arc(x, y, 3.4, 0, 7);
    }
    ctx.fill();
    ctx.beginPath();
    ctx.moveTo(...from);
    ctx.lineTo(...to);
    ctx.lineTo(to[0], to[1] + 6);
    ctx.lineTo(from[0], from[1] + 6);
    ctx.fill();
  };
  edge(far, peak, shade ? trim[2] : trim[1]);
  edge(near, peak, shade ? trim[1] : trim[0]);
}

interface HipRoof {
  x: number;
  y: number;
  z: number;
  w: number;
  d: number;
  rise: number;
  tones: Tones;
  over?: number;
  seed?: number;
}

/** A roof with a slope on each side; on a square it ends in a point. */
export function hipRoof(toy: Toy, roof: HipRoof): void {
  const { x, y, z, w, d, rise, tones, over = 11, seed = 0 } = roof;
  // The shorter side sets how far the slopes run in. Walls of 100 by 60 give a reach of 30 and
  // thus ra = 20 and rb = 0, a ridge 40 long; on a square both are 0 and the slopes meet in a
  // point.
  const reach = Math.min(w, d) / 2;
  const drop = (over * rise) / reach;
  const [a, b] = [w / 2 + over, d / 2 + over];
  const [ra, rb] = [w / 2 - reach, d / 2 - reach];
  if (toy.builtTo < Number.POSITIVE_INFINITY) {
    if (z > toy.builtTo + 2) return;
    for (const [cx, cy, tx, ty] of [
      [-1, -1, -1, -1],
      [1, -1, 1, -1],
      [-1, 1, -1, 1],
      [1, 1, 1, 1],
    ] as const) {
      stick(
        toy,
        [x + (cx * w) / 2, y + (cy * d) / 2, z],
        [x + tx * ra, y + ty * rb, z + rise],
        4.5,
        PAINT.wood[cy > 0 ? 0 : 2],
      );
    }
    return;
  }
  cast(toy, [rectangle(x, y, 2 * a, 2 * b), z], [rectangle(x, y, 2 * ra, 2 * rb), z + rise]);
  const top = (sx: number, sy: number): Spot => [x + sx * ra, y + sy * rb, z + rise];
  const low = (sx: number, sy: number): Spot => [x + sx * a, y + sy * b, z - drop];
  face(toy, [low(-1, -1), low(1, -1), top(1, -1), top(-1, -1)], tones[2]);
  face(toy, [low(-1, -1), low(-1, 1), top(-1, 1), top(-1, -1)], tones[2]);

  // Paints one near slope as a rectangle cut to shape. corner is the left end of its eaves, run
  // the level distance from eaves to ridge, and inset what the slope loses at each end on its way
  // up. For walls of 100 by 60 and an overhang of 11, the long side is 122 wide with insets of 41,
  // which leaves the 40 of the ridge.
  const side = (
    corner: Spot,
    along: Spot,
    width: number,
    run: number,
    inset: number,
    colours: Tones,
  ) => {
    const slope = Math.hypot(run, rise + drop);
    const up = (rise + drop) / slope;
    const down: Spot = along[0] !== 0 ? [0, run / slope, -up] : [run / slope, 0, -up];
    // Goes from the corner back up the slope, so the plane begins level with the ridge, above the
    // left end of the eaves.
    const start: Spot = [
      corner[0] - down[0] * slope,
      corner[1] - down[1] * slope,
      corner[2] - down[2] * slope,
    ];
    onPlane(toy, start, along, down, ctx => {
      ctx.beginPath();
      ctx.moveTo(inset, -1);
      ctx.lineTo(width - inset, -1);
      ctx.lineTo(width, slope - 2);
      // The sides run straight on for a few units below the eaves to leave room for the hanging
      // scales.
      ctx.lineTo(width, slope + 4);
      ctx.lineTo(0, slope + 4);
      ctx.lineTo(0, slope - 2);
      ctx.clip();
      scales(ctx, width, slope, colours, seed);
    });
  };
  const sunny: Tones = [blend(tones[0], '#ffffff', 0.25), tones[0], tones[1]];
  side(low(-1, 1), [1, 0, 0], 2 * a, b - rb, a - ra, sunny);
  side(low(1, 1), [0, -1, 0], 2 * b, a - ra, b - rb, tones);
  // The hip nearest the viewer gets a dark bar with a thinner light one on top; the two at the
  // sides get a single bar.
  stick(toy, low(1, 1), top(1, 1), 4.6, tones[2]);
  stick(toy, low(1, 1), top(1, 1), 2.8, tones[0]);
  stick(toy, low(-1, 1), top(-1, 1), 3.4, tones[1]);
  stick(toy, low(1, -1), top(1, -1), 3.4, tones[2]);
  // One of ra and rb is zero, so these opposite corners are the two ends of the ridge. A square
  // has no ridge to cover.
  if (ra + rb > 1) ridgeBeam(toy, top(-1, -1), top(1, 1), tones);
}
