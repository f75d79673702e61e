/*
 * Paints a round domed vault with gold stacked before it, joined by a smaller vault from level 2
 * and a tower from level 3. Wall height and radius come from wallTop and radiusOf, and the vault's
 * layers are stacked on them from the ground up. The value builtTo holds back the upper layers
 * while the building rises. In life only a glint and the tower's pennant move, and both repeat
 * positions set in body.
 */
import { arch, dot, rect, stones, window_ } from '../../toy/details';
import { finial, pennant, steps, tower } from '../../toy/house-parts';
import { PAINT } from '../../toy/paint';
import { dome, onRound, taper, tube, turned } from '../../toy/round';
import { block, standing, type Toy } from '../../toy/toy';
import { paving } from '../../toy/yard';
import { goldHeap } from './gold-mine';
import type { BuildingPainter } from './painter';

const wallTop = (level: number) => 56 + 9 * level;
const VAULT = { x: -12, y: -18 };
const radiusOf = (level: number) => 56 + 2 * level;

/** Bars in a pyramid: three, two, one. */
function bars(toy: Toy, x: number, y: number): void {
  for (let row = 0; row < 3; row++) {
    // Subtracting (2 - row) / 2 centres each row: offsets are -15, 0 and 15, then -7.5 and 7.5,
    // then 0. Each upper bar thus rests across two below.
    for (let i = 0; i < 3 - row; i++)
      block(
        toy,
        { x: x + (i - (2 - row) / 2) * 15, y, z: row * 9, w: 13, d: 22, h: 8.4 },
        PAINT.gold,
      );
  }
}

function coinAt(toy: Toy, x: number, y: number, size: number): void {
  standing(toy, [x, y, 0], ctx => {
    // Lifting the centre by one radius makes the coin stand on the ground point instead of sinking
    // halfway into it.
    ctx.translate(0, -size);
    dot(ctx, 0.8, 0.6, size, PAINT.gold[2]);
    dot(ctx, 0, 0, size, PAINT.gold[1]);
    dot(ctx, 0, 0, size * 0.76, PAINT.gold[0]);
    ctx.fillStyle = PAINT.gold[2];
    ctx.font = `bold ${size * 1.2}px "Lexend Variable", Lexend, sans-serif`;
    ctx.textAlign = 'center';
    // Centred alignment works only sideways, so the baseline is lowered by 0.43 of the size to
    // centre the letter vertically.
    ctx.fillText('G', 0, size * 0.43);
  });
}

export const goldStorage: BuildingPainter = {
  plot(toy) {
    paving(toy, 0, 0, 184, 184, PAINT.stone);
  },
  body(toy, level) {
    const top = wallTop(level);
    const r = radiusOf(level);
    if (level > 1) annex(toy, level);
    if (level > 2)
      tower(toy, [-76, 34], { radius: 15, h: top + 14, roofTones: PAINT.red, tones: PAINT.stone });
    turned(toy, {
      ...VAULT,
      tones: PAINT.stone,
      profile: taper(r + 6, r + 5, 9),
    });
    turned(toy, {
      ...VAULT,
      z: 9,
      tones: PAINT.stone,
      profile: taper(r, r - 2, top - 9),
    });
    // The turns leave a wide gap between 0.36 and 0.84 for the door at 0.68.
    for (const turn of [0.04, 0.2, 0.36, 0.84, 0.98]) {
      onRound(toy, VAULT.x, VAULT.y, 12, r, turn, ({ ctx }) => {
        // The patch is 28 wide, so a shift of 14 centres it on its turn. It ends at top - 6, just
        // under the band at top - 4.
        ctx.translate(-14, 0);
        stones({ ctx, w: 28, h: top - 18 }, PAINT.stone, 0.28);
      });
    }
    for (const turn of [0.2, 0.42])
      onRound(toy, VAULT.x, VAULT.y, 30, r, turn, ({ ctx }) => window_(ctx, 0, 0, 10, 16));
    onRound(toy, VAULT.x, VAULT.y, 2, r + 1.5, 0.68, ({ ctx }) => {
      // The vault door, with its wheel.
      arch(ctx, 0, 0, 44, 54, PAINT.white[0]);
      arch(ctx, 0, 0, 37, 49, PAINT.gold[2]);
      arch(ctx, 0, 0, 31, 45, PAINT.gold[1]);
      dot(ctx, 0, -22, 8.5, PAINT.gold[2]);
      dot(ctx, 0, -22, 5.6, PAINT.gold[0]);
      rect(ctx, -9.5, -23, 19, 2, PAINT.gold[2]);
      rect(ctx, -1, -31.5, 2, 19, PAINT.gold[2]);
    });
    // The rim waits until building has reached the wall top, or it would hang in the air.
    if (top <= toy.builtTo) {
      turned(toy, {
        ...VAULT,
        z: top - 4,
        tones: PAINT.red,
        profile: tube(r + 1, 5),
        pointed: true,
      });
      turned(toy, {
        ...VAULT,
        z: top + 1,
        tones: PAINT.white,
        profile: taper(r + 2, r + 4, 5),
      });
    }
    // Far above wallTop, which is 92 at level 4, this limit brings the dome in well after the rim.
    if (toy.builtTo > 200) {
      turned(toy, {
        ...VAULT,
        z: top + 6,
        tones: PAINT.gold,
        accent: level > 3 ? PAINT.red : undefined,
        profile: dome(r + 2, r * 0.72),
        scaled: true,
        pointed: true,
      });
      // The dome ends at top + 6 + r * 0.72, so the finial starts 2 lower and leaves no gap.
      finial(toy, VAULT.x, VAULT.y, top + 4 + r * 0.72, 1.1, level > 3 ? 'sun' : 'ball');
    }
    steps(toy, -46, 46, 40, 1);
    bars(toy, 62, 40);
    if (level > 1) bars(toy, 60, 70);
    if (level > 2) goldHeap(toy, 14, 74, 2, 1.5);
    coinAt(toy, 32, 84, 9);
    if (level > 3) coinAt(toy, -66, 82, 11);
  },
  life(toy, level, now) {
    standing(toy, [62, 40, 30], ctx => {
      // The bare wave falls to -0.2, and a negative radius makes ellipse throw, so it is held at
      // zero.
      const glint = Math.max(0, 0.4 + 0.6 * Math.sin(now / 400));
      ctx.globalAlpha = 0.9 * glint;
      ctx.fillStyle = '#fffbe6';
      for (const turn of [0, Math.PI / 2]) {
        ctx.beginPath();
        ctx.ellipse(0, 0, 8 * glint, 1.3, turn, 0, 7);
        ctx.fill();
      }
    });
    // The tower in body is top + 14 tall at the same x and y, and the other 38 lift the pennant
    // above its roof.
    if (level > 2) pennant(toy, [-76, 34, wallTop(level) + 14 + 38], 0.8, now);
  },
  walls: wallTop,
  tops: [112, 120, 141, 149],
};

/** A second, smaller vault. */
function annex(toy: Toy, level: number): void {
  const [x, y, h] = [62, -52, 40 + 4 * level];
  turned(toy, {
    x,
    y,
    tones: PAINT.stone,
    profile: taper(28, 27, h),
  });
  onRound(toy, x, y, 16, 28, 0.4, ({ ctx }) => window_(ctx, 0, 0, 10, 15));
  // The rim starts at h and is 4 tall, which is why the dome begins at h + 4.
  turned(toy, {
    x,
    y,
    z: h,
    tones: PAINT.white,
    profile: taper(29, 30, 4),
  });
  turned(toy, {
    x,
    y,
    z: h + 4,
    tones: PAINT.gold,
    profile: dome(29, 24),
    scaled: true,
    pointed: true,
  });
}
