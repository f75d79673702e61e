/*
 * Paints flat ornament straight onto a canvas context: wall textures, windows, doors, trims, signs
 * and clocks. The small fillers rect, dot, shape and arch do much of the painting, and larger
 * pieces stack their calls, so whatever is called later lies on top. Heights run upward as
 * negative y from a foot line, and the wall textures fill x from 0 to w and y from 0 to -h. The
 * fillers leave fillStyle changed, so code that fills a path itself has to set its colour first.
 */
import { _h2 } from '../land/noise';
import { INK, PAINT, type Tones } from './paint';
import type { Wall } from './toy';

type Pen = CanvasRenderingContext2D;

export const rect = (
  ctx: Pen,
  x: number,
  y: number,
  w: number,
  h: number,
  colour: string,
): void => {
  ctx.fillStyle = colour;
  ctx.fillRect(x, y, w, h);
};

export function dot(ctx: Pen, x: number, y: number, radius: number, colour: string): void {
  ctx.beginPath();
  // An angle of 7 is more than 2π (about 6.28), and canvas then draws the full circle.
  ctx.arc(x, y, radius, 0, 7);
  ctx.fillStyle = colour;
  ctx.fill();
}

export function shape(
  ctx: Pen,
  colour: string,
  points: readonly (readonly [number, number])[],
): void {
  ctx.beginPath();
  // On an empty path the first lineTo acts as a moveTo, so the outline needs no separate start.
  for (const [x, y] of points) ctx.lineTo(x, y);
  ctx.closePath();
  ctx.fillStyle = colour;
  ctx.fill();
}

/** A window or a door with a round top, standing on its foot. */
export function arch(ctx: Pen, x: number, y: number, w: number, h: number, colour: string): void {
  const radius = w / 2;
  ctx.beginPath();
  ctx.moveTo(x - radius, y);
  ctx.lineTo(x - radius, y - h + radius);
  // Going clockwise from π to 0 passes over the top. With w 10 and h 20 the sides stop 15 above
  // the foot and the crown reaches 20, so h should be at least w / 2.
  ctx.arc(x, y - h + radius, radius, Math.PI, 0);
  ctx.lineTo(x + radius, y);
  ctx.fillStyle = colour;
  ctx.fill();
}

/** Round logs, one on another, with the cut ends of the crossing ones at the corners. */
export function logs({ ctx, w, h }: Wall, tones: Tones = PAINT.wood): void {
  // The log height is stretched to fill the wall exactly: h 40 gives 4 logs of 10, and a very low
  // wall still gets 2.
  const count = Math.max(2, Math.round(h / 9));
  const size = h / count;
  for (let i = 0; i < count; i++) {
    const y = -(i + 1) * size;
    rect(ctx, 0, y, w, size, _h2(i, w) > 0.6 ? tones[0] : tones[1]);
    rect(ctx, 0, y + size * 0.16, w, size * 0.24, tones[0]);
    rect(ctx, 0, y + size * 0.8, w, size * 0.2, tones[2]);
  }
  // The ends come after the courses so that they cover them. They are centred on the wall's edges,
  // so half of each sticks out beyond 0 and w.
  for (const x of [0, w]) {
    for (let i = 0; i < count; i++) {
      const y = -(i + 0.5) * size;
      dot(ctx, x, y, size * 0.56, PAINT.logEnd[2]);
      dot(ctx, x, y - 0.3, size * 0.46, PAINT.logEnd[0]);
      dot(ctx, x, y - 0.3, size * 0.2, PAINT.logEnd[1]);
    }
  }
}

/** Upright boards. */
export function planks({ ctx, w, h }: Wall, tones: Tones = PAINT.wood, pitch = 9): void {
  // Boards are fitted to the width: w 50 at pitch 9 gives 6 boards of about 8.3.
  const count = Math.max(2, Math.round(w / pitch));
  const size = w / count;
  for (let i = 0; i < count; i++) {
    rect(ctx, i * size, -h, size, h, _h2(i, h + count) > 0.5 ? tones[0] : tones[1]);
    rect(ctx, i * size, -h, 1.1, h, tones[2]);
  }
}

/** A few big stones in even plaster, or a whole wall of them. */
export function stones({ ctx, w, h }: Wall, tones: Tones = PAINT.stone, share = 1): void {
  const rows = Math.max(1, Math.round(h / 10));
  const size = h / rows;
  // The clip trims stones that start left of 0 in shifted rows or run past w; the restore at the
  // end lifts it again.
  ctx.save();
  ctx.beginPath();
  ctx.rect(0, -h, w, h);
  ctx.clip();
  // A full stone wall gets a dark ground for its joints. With a smaller share the wall already
  // painted stays visible between the stones.
  if (share === 1) rect(ctx, 0, -h, w, h, tones[2]);
  for (let row = 0; row < rows; row++) {
    const shift = row % 2 === 0 ? 0 : -9;
    for (let x = shift, i = 0; x < w; i++) {
      const width = 15 + 9 * _h2(i, row + w);
      // One number decides both whether the stone appears and which tone it gets. At 0.5 with
      // share 1 it is drawn: 3.5 % 1 is not above 0.6, but 2.5 % 1 is above 0.3, so tones[1] is
      // used.
      const chance = _h2(i + 3 * row, w + h);
      if (chance < share) {
        ctx.beginPath();
        ctx.roundRect(x + 0.9, -(row + 1) * size + 0.9, width - 1.8, size - 1.8, 3);
        ctx.fillStyle =
          (chance * 7) % 1 > 0.6 ? tones[0] : (chance * 5) % 1 > 0.3 ? tones[1] : mix(tones);
        ctx.fill();
      }
      // The step is taken for a skipped stone too, which leaves a gap of its width and keeps the
      // loop moving.
      x += width;
    }
  }
  ctx.restore();
}
/**
 * Appends the alpha digits 99 (153 of 255, or 0.6), which works only while the third tone is a
 * six-digit hex colour.
 */
const mix = ([, , shade]: Tones) => `${shade}99`;

/**
 * Left out, these give a white frame, a round top, warm glass, and neither shutters nor flowers.
 */
interface WindowStyle {
  frame?: Tones;
  shutters?: Tones;
  /** Flowers on the sill. */
  flowers?: boolean;
  round?: boolean;
  dark?: boolean;
}

/** A window on its sill: white frame, warm glass, and what else belongs to it. */
export function window_(
  ctx: Pen,
  x: number,
  y: number,
  w: number,
  h: number,
  style: WindowStyle = {},
): void {
  const { frame = PAINT.white, shutters, flowers, round = true, dark } = style;
  if (shutters) {
    for (const side of [-1, 1]) {
      // With w 10 the shutters cover x - 9.6 to x - 5 and x + 5 to x + 9.6. The frame is painted
      // later and overlaps their inner edges by 2.5.
      const left = side < 0 ? x - w / 2 - w * 0.46 : x + w / 2;
      ctx.beginPath();
      ctx.roundRect(left, y - h * 0.9, w * 0.46, h * 0.9, 1.5);
      ctx.fillStyle = shutters[1];
      ctx.fill();
      rect(ctx, left + w * 0.1, y - h * 0.74, w * 0.26, h * 0.25, shutters[0]);
      rect(ctx, left + w * 0.1, y - h * 0.38, w * 0.26, h * 0.25, shutters[0]);
    }
  }
  const glass = dark ? ['#7fb6c6', '#4f8ba3'] : [PAINT.glass[0], PAINT.glass[1]];
  // Both choices take the centre and the foot, so the calls below need not know which outline they
  // draw.
  const open = round
    ? arch
    : (c: Pen, cx: number, cy: number, cw: number, ch: number, colour: string) =>
        rect(c, cx - cw / 2, cy - ch, cw, ch, colour);
  open(ctx, x, y, w + 5, h + 3.5, frame[0]);
  open(ctx, x, y - 1, w, h - 1, glass[1]!);
  // The pane is painted whole in the second glass colour, then its left half again in the first;
  // clipping keeps the rounded outline intact.
  ctx.save();
  ctx.beginPath();
  ctx.rect(x - w / 2, y - h, w * 0.5, h);
  ctx.clip();
  open(ctx, x, y - 1, w, h - 1, glass[0]!);
  ctx.restore();
  rect(ctx, x - 0.9, y - h, 1.8, h, frame[0]);
  rect(ctx, x - w / 2, y - h * 0.52, w, 1.8, frame[0]);
  rect(ctx, x - w / 2 - 4, y - 1.5, w + 8, 3.2, frame[0]);
  rect(ctx, x - w / 2 - 4, y + 1.7, w + 8, 1.2, frame[2]);
  if (flowers) flowerBox(ctx, x, y + 2, w + 7);
}

const PETALS = ['#f2554a', '#ffd35c', '#ffffff', '#f590b0'];

export function flowerBox(ctx: Pen, x: number, y: number, w: number): void {
  rect(ctx, x - w / 2, y, w, 5, PAINT.wood[2]);
  // A box 30 wide gets 7 plants, and a narrow one at least 3.
  const count = Math.max(3, Math.round(w / 4.4));
  for (let i = 0; i < count; i++) {
    const at = x - w / 2 + ((i + 0.5) * w) / count;
    dot(ctx, at, y - 0.4, 2.9, i % 2 === 0 ? PAINT.leaf[1] : PAINT.leaf[2]);
  }
  // A second pass, because the leaves overlap their neighbours and would hide blossoms painted in
  // the same loop.
  for (let i = 0; i < count; i++) {
    const at = x - w / 2 + ((i + 0.5) * w) / count;
    dot(ctx, at, y - 2 - (i % 2), 1.7, PETALS[i % PETALS.length]!);
  }
}

/** An arched door with a frame and a knob. */
export function door(
  ctx: Pen,
  x: number,
  w: number,
  h: number,
  tones: Tones,
  frame: Tones = PAINT.white,
): void {
  arch(ctx, x, 0, w + 7, h + 4.5, frame[0]);
  arch(ctx, x, 0, w, h, tones[1]);
  ctx.save();
  ctx.beginPath();
  // The lighter tone goes on the left half only, which makes two leaves; the seam and the knob
  // then cover the join.
  ctx.rect(x - w / 2, -h, w / 2, h);
  ctx.clip();
  arch(ctx, x, 0, w, h, tones[0]);
  ctx.restore();
  rect(ctx, x - 0.6, -h, 1.2, h, tones[2]);
  dot(ctx, x + w * 0.16, -h * 0.42, 1.6, PAINT.gold[0]);
}

/** White lace that hangs from an edge. */
export function lace(
  ctx: Pen,
  x: number,
  y: number,
  w: number,
  tones: Tones = PAINT.white,
  size = 4,
): void {
  rect(ctx, x, y, w, size * 0.8, tones[0]);
  const count = Math.max(2, Math.round(w / (size * 1.9)));
  ctx.beginPath();
  for (let i = 0; i < count; i++) {
    const at = x + ((i + 0.5) * w) / count;
    // Starts a new subpath per scallop, so that no line joins it to the one before. The arc from 0
    // to π bulges downward.
    ctx.moveTo(at + size, y + size * 0.8);
    ctx.arc(at, y + size * 0.8, size * 0.86, 0, Math.PI);
  }
  ctx.fillStyle = tones[0];
  ctx.fill();
}

/** Red cross-stitch on linen: the country's signature. */
export function stitching(
  ctx: Pen,
  x: number,
  y: number,
  w: number,
  h: number,
  colour = PAINT.red[1],
): void {
  // Diamonds are as wide as the band is high, then stretched to fit: 60 by 6 gives 10. h must be
  // above zero, or the count becomes infinite and the loop never ends.
  const count = Math.max(1, Math.round(w / h));
  const size = w / count;
  ctx.beginPath();
  for (let i = 0; i < count; i++) {
    const cx = x + (i + 0.5) * size;
    const cy = y + h / 2;
    const r = Math.min(size, h) * 0.42;
    ctx.moveTo(cx, cy - r);
    ctx.lineTo(cx + r, cy);
    ctx.lineTo(cx, cy + r);
    ctx.lineTo(cx - r, cy);
    ctx.closePath();
  }
  ctx.fillStyle = colour;
  ctx.fill();
}

/** Reckoning signs are this country's ornament. */
export function sign(
  ctx: Pen,
  kind: '+' | '−' | '×' | '÷' | '=',
  x: number,
  y: number,
  size: number,
  colour: string,
): void {
  const bar = size * 0.26;
  ctx.save();
  ctx.translate(x, y);
  // The times sign is the plus turned by 45 degrees, so both share the two crossed bars below.
  if (kind === '×') ctx.rotate(Math.PI / 4);
  ctx.fillStyle = colour;
  if (kind === '=') {
    ctx.fillRect(-size / 2, -size * 0.3, size, bar);
    ctx.fillRect(-size / 2, size * 0.08, size, bar);
  } else {
    // This bar alone is the minus; the other kinds add to it.
    ctx.fillRect(-size / 2, -bar / 2, size, bar);
    if (kind === '+' || kind === '×') ctx.fillRect(-bar / 2, -size / 2, bar, size);
    if (kind === '÷') {
      dot(ctx, 0, -size * 0.36, bar * 0.62, colour);
      dot(ctx, 0, size * 0.36, bar * 0.62, colour);
    }
  }
  ctx.restore();
}

/** A round board with a sign on it. */
export function medallion(
  ctx: Pen,
  kind: Parameters<typeof sign>[1],
  x: number,
  y: number,
  radius: number,
  tones: Tones = PAINT.blue,
): void {
  dot(ctx, x, y, radius, PAINT.gold[1]);
  dot(ctx, x, y, radius * 0.8, tones[1]);
  sign(ctx, kind, x, y, radius * 0.9, PAINT.white[0]);
}

export function clockFace(ctx: Pen, x: number, y: number, radius: number): void {
  dot(ctx, x, y, radius, PAINT.gold[1]);
  dot(ctx, x, y, radius * 0.82, PAINT.white[0]);
  for (let i = 0; i < 12; i++) {
    // Angle 0 points up because the sine drives x and the cosine is subtracted from y; i = 3 lands
    // on the right. Quarter marks are larger.
    const angle = (i * Math.PI) / 6;
    dot(
      ctx,
      x + Math.sin(angle) * radius * 0.66,
      y - Math.cos(angle) * radius * 0.66,
      radius * (i % 3 === 0 ? 0.08 : 0.045),
      INK,
    );
  }
}

/** The time of day, for everybody to read. */
export function clockHands(ctx: Pen, radius: number, now: number): void {
  // Draws around the origin, so the caller must first move it to the middle of the face. Hours and
  // minutes are read in the local time zone.
  const time = new Date(now);
  const minutes = time.getMinutes() + time.getSeconds() / 60;
  const hand = (turn: number, length: number, width: number) => {
    ctx.save();
    ctx.rotate(turn * 2 * Math.PI);
    // The extra 15 percent of length sticks out behind the pivot as a tail.
    rect(ctx, -width / 2, -length, width, length * 1.15, INK);
    ctx.restore();
  };
  // Hours past 12 simply make more than one turn: 15:30 gives 15.5 / 12, about 1.29 turns, which
  // shows as 105 degrees.
  hand((time.getHours() + minutes / 60) / 12, radius * 0.42, radius * 0.16);
  hand(minutes / 60, radius * 0.62, radius * 0.11);
  dot(ctx, 0, 0, radius * 0.12, PAINT.gold[2]);
}
