/*
 * Draws one wall tile joined to the walls beside it. The neighbour mask picks the shape: a ready
 * picture is used if there is one, otherwise tier and mask are painted from blocks and the result
 * is stamped at the tile. The mask reads iso._wallSet, so _applyWalls has to run after iso._walls
 * changes. TIERS and PARTS share the tier as index and must keep the same order.
 */
import { iso } from '../city';
import { picture } from '../pictures/optional-pictures';
import { _isoX, _isoY } from '../projection';
import { dot, rect } from '../toy/details';
import { PAINT, type Tones } from '../toy/paint';
import { small, stampSharp } from '../toy/painted';
import { stick } from '../toy/roofs';
import { block, makeToy, paintShadows, type Toy } from '../toy/toy';
import { _wallMask } from './wall-rules';

const TIERS = ['fence', 'hedge', 'stone'];
const FRAME = { left: -72, top: -60, right: 90, bottom: 42 };

/** Towards the neighbours with a wall: north, east, south, west. */
const WAYS = [
  [0, -1],
  [1, 0],
  [0, 1],
  [-1, 0],
] as const;
const wayTo = (i: number) => WAYS[i] as readonly [number, number];

/** One tile of wall that reaches to its neighbours. The far arms come first, the post stands between. */
export function _drawWall(
  ctx: CanvasRenderingContext2D,
  gx: number,
  gy: number,
  tier: number,
  ghost: boolean,
): void {
  const [x, y, zoom] = [_isoX(gx, gy), _isoY(gx, gy), iso._cam.zoom];
  // Looks only at the four neighbours, so a ghost on an empty tile already shows its joints.
  const mask = _wallMask(gx, gy);
  ctx.save();
  if (ghost) ctx.globalAlpha = 0.5;
  const own = picture(`img/walls/${TIERS[tier]}_${mask}.png`);
  // The tile's middle sits 32 above the picture's lower edge, which is where the footprint's near
  // corner lies.
  if (own) ctx.drawImage(own, x - 64 * zoom, y - 96 * zoom, 128 * zoom, 128 * zoom);
  else {
    const wall = small(`wall ${tier} ${mask}`, zoom * iso._dpr, FRAME, pen =>
      paintWall(pen, tier, mask),
    );
    stampSharp(ctx, wall, x, y, zoom);
  }
  ctx.restore();
}

function paintWall(ctx: CanvasRenderingContext2D, tier: number, mask: number): void {
  const paint = PARTS[tier] ?? PARTS[0]!;
  const layer = (toy: Toy) => {
    // Bit i of the mask belongs to WAYS[i]: mask 3 paints the north arm, the post, then the east
    // arm.
    for (const way of [0, 3]) if (mask & (1 << way)) paint.arm(toy, ...wayTo(way));
    paint.post(toy);
    for (const way of [1, 2]) if (mask & (1 << way)) paint.arm(toy, ...wayTo(way));
  };
  // Shadows are known only after the blocks have been built, yet must lie beneath them. So the
  // first pass just collects them, its paint is wiped, and a second pass with a fresh toy paints
  // over the shadows. The wipe takes everything within 200 of the middle, so ctx must hold nothing
  // else there.
  const toy = makeToy(ctx);
  layer(toy);
  ctx.clearRect(-200, -200, 400, 400);
  paintShadows(toy);
  layer(makeToy(ctx));
}

interface WallParts {
  post(toy: Toy): void;
  /** From the middle of the tile to its edge. */
  arm(toy: Toy, dx: number, dy: number): void;
}

/** A block that fills half a tile towards a neighbour. */
const half = (dx: number, dy: number, thick: number, h: number) => ({
  x: dx * 26,
  y: dy * 26,
  w: dx === 0 ? thick : 50,
  d: dy === 0 ? thick : 50,
  h,
});

/** Darker than any meadow. */
const HEDGE: Tones = ['#76b85c', '#4f944b', '#3c7a42'];

const PARTS: WallParts[] = [
  {
    post: toy => {
      block(toy, { x: 0, y: 0, w: 9, d: 9, h: 27 }, PAINT.wood);
      block(toy, { x: 0, y: 0, z: 27, w: 12, d: 12, h: 4 }, PAINT.woodPale);
    },
    arm: (toy, dx, dy) => {
      for (const z of [9, 19])
        stick(
          toy,
          [dx * 5, dy * 5, z],
          [dx * 50, dy * 50, z],
          4.4,
          dx === 0 ? PAINT.wood[2] : PAINT.wood[1],
        );
      for (const at of [17, 30, 43])
        block(
          toy,
          { x: dx * at, y: dy * at, w: dx === 0 ? 3 : 8, d: dy === 0 ? 3 : 8, h: 24 },
          PAINT.woodPale,
        );
    },
  },
  {
    post: toy => {
      block(toy, { x: 0, y: 0, w: 30, d: 30, h: 29 }, HEDGE, {
        left: blossoms,
        right: blossoms,
      });
    },
    // Spans 1 to 51 from the middle, one past the tile's edge, so it overlaps the arm of the next
    // tile.
    arm: (toy, dx, dy) =>
      block(toy, half(dx, dy, 25, 25), HEDGE, { left: blossoms, right: blossoms }),
  },
  {
    post: toy => {
      block(toy, { x: 0, y: 0, w: 32, d: 32, h: 38 }, PAINT.stone, { walls: courses });
      for (const [x, y] of [
        [-11, -11],
        [11, -11],
        [-11, 11],
        [11, 11],
      ] as const)
        block(toy, { x, y, z: 38, w: 10, d: 10, h: 8 }, PAINT.stone);
    },
    arm: (toy, dx, dy) => {
      block(toy, half(dx, dy, 22, 28), PAINT.stone, { walls: courses });
      for (const at of [24, 42])
        block(toy, { x: dx * at, y: dy * at, z: 28, w: 10, d: 10, h: 7 }, PAINT.stone);
    },
  },
];

/** Its sides lie in the shade of the clipped top. */
function blossoms({ ctx, w, h }: { ctx: CanvasRenderingContext2D; w: number; h: number }): void {
  // Covers the block's own colour; on the right wall the shade still comes on top.
  rect(ctx, 0, -h, w, h, HEDGE[1]);
  for (let i = 0; i * 9 < w - 6; i++) {
    dot(ctx, 6 + i * 9, -h * (i % 2 === 0 ? 0.62 : 0.3), 3.4, HEDGE[2]);
    if (i % 2 === 1) dot(ctx, 8 + i * 9, -h * 0.7, 2.1, '#fff3db');
  }
}

function courses({ ctx, w, h }: { ctx: CanvasRenderingContext2D; w: number; h: number }): void {
  ctx.fillStyle = PAINT.stone[2];
  for (let row = 1; row * 9 < h; row++) {
    ctx.fillRect(0, -row * 9, w, 1.3);
    // Joints shift between rows: on a width of 50 they sit at 16 and 33, then at 8, 25 and 42.
    for (let x = row % 2 === 0 ? 8 : 16; x < w; x += 17) ctx.fillRect(x, -row * 9, 1.3, 9);
  }
}
