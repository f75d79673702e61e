/*
 * Paints a glasshouse whose plants show through its walls and roof. That depends on order: body
 * lays the brick base and soil, then the plants, then the tinted panes, and the roof last, so the
 * translucent glass tints what is already there. Footprint and wall height come from houseOf and
 * wallTop, which glassRoof reads again so that roof and walls meet. Construction progress in
 * builtTo adds first the plants and later the roof, with a glazed dome from level 3.
 */
import { door, rect, stones } from '../../toy/details';
import { barrel } from '../../toy/goods';
import { finial } from '../../toy/house-parts';
import { PAINT } from '../../toy/paint';
import { bush, flower } from '../../toy/plants';
import { stick } from '../../toy/roofs';
import { dome, onRound, tube, turned } from '../../toy/round';
import {
  block,
  cast,
  face,
  onLeft,
  onRight,
  rectangle,
  type Spot,
  standing,
  type Toy,
} from '../../toy/toy';
import { bushAt, flowerBed, plot } from '../../toy/yard';
import type { BuildingPainter } from './painter';
import { treeAt } from './park';

const wallTop = (level: number) => 46 + 5 * level;
/**
 * From level 2 the house grows from 104 to 144 wide about the same centre, so it gains 20 on each
 * side.
 */
const houseOf = (level: number) => ({ x: -6, y: -14, w: level > 1 ? 144 : 104, d: 104 });

/** Panes in a white frame; what grows behind them stays visible. */
function panes(ctx: CanvasRenderingContext2D, w: number, h: number, tint: string): void {
  rect(ctx, 0, -h, w, h, tint);
  // Panes are close to 18 wide: a wall of 144 gets 8, and one of 104 gets 6 of about 17.3. The
  // loop runs up to and including count because the last pane needs a closing bar.
  const count = Math.round(w / 18);
  for (let i = 0; i <= count; i++) rect(ctx, (i * w) / count - 1.2, -h, 2.4, h, PAINT.white[0]);
  for (const y of [-h, -h * 0.55, -2.4]) rect(ctx, 0, y, w, 2.4, PAINT.white[0]);
  ctx.fillStyle = 'rgba(255, 255, 255, 0.3)';
  // Every second pane gets a glint, kept within its upper half so that it does not cross the
  // middle bar.
  for (let i = 0; i < count; i += 2) {
    const x = (i * w) / count;
    ctx.beginPath();
    ctx.moveTo(x + 3, -h + 4);
    ctx.lineTo(x + 9, -h + 4);
    ctx.lineTo(x + 3, -h * 0.55 - 2);
    ctx.fill();
  }
}

function glassRoof(toy: Toy, level: number, rise: number): void {
  const { x, y, w, d } = houseOf(level);
  const z = wallTop(level);
  // Here a and b run from -1 to 1 across the house, so the corners are at plus or minus 1 and the
  // ridge is at b = 0.
  const at = (a: number, b: number, h: number): Spot => [x + (a * w) / 2, y + (b * d) / 2, z + h];
  cast(toy, [rectangle(x, y, w, d), z], [rectangle(x, y, w, 1), z + rise]);
  // Only the front slope and the right gable are filled, and the white bars follow so that they
  // lie on the glass.
  face(
    toy,
    [at(-1, 1, 0), at(1, 1, 0), at(1, 0, rise), at(-1, 0, rise)],
    'rgba(214, 245, 240, 0.62)',
  );
  face(toy, [at(1, 1, 0), at(1, -1, 0), at(1, 0, rise)], 'rgba(160, 214, 214, 0.6)');
  for (let i = 0; i <= 8; i++) {
    // Nine rafters at steps of a quarter stand w / 8 apart, which is 18 on the wide house, in line
    // with its wall panes.
    const a = -1 + i / 4;
    stick(toy, at(a, 1, 0), at(a, 0, rise), 2.6, PAINT.white[0]);
  }
  // Halfway between eaves and ridge the slope has risen by half, so this bar lies flat on the
  // glass.
  stick(toy, at(-1, 0.5, rise / 2), at(1, 0.5, rise / 2), 2, PAINT.white[1]);
  stick(toy, at(1, -1, 0), at(1, 0, rise), 3, PAINT.white[2]);
  stick(toy, at(1, 0, 0), at(1, 0, rise), 2.4, PAINT.white[2]);
  stick(toy, at(-1, 0, rise), at(1, 0, rise), 4.4, PAINT.white[0]);
  stick(toy, at(-1, 1, 0), at(1, 1, 0), 4, PAINT.white[0]);
  stick(toy, at(1, 1, 0), at(1, -1, 0), 4, PAINT.white[1]);
}

export const greenhouse: BuildingPainter = {
  plot(toy, level) {
    plot(toy, 0, 0, 186, 186, '#93c24e', 18);
    plot(toy, -20, 66, 34, 56, PAINT.path[1], 8);
    flowerBed(toy, -64, 70, 44, 32, 1);
    if (level > 1) flowerBed(toy, 44, 70, 70, 32, 3);
  },
  body(toy, level) {
    const top = wallTop(level);
    const { x, y, w, d } = houseOf(level);
    block(toy, { x, y, w: w + 6, d: d + 6, h: 12 }, PAINT.brick, {
      walls: wall => stones(wall, PAINT.brick, 0.6),
    });
    face(
      toy,
      [
        [x - w / 2, y - d / 2, 12],
        [x + w / 2, y - d / 2, 12],
        [x + w / 2, y + d / 2, 12],
        [x - w / 2, y + d / 2, 12],
      ],
      PAINT.soil[2],
    );
    // The plants must be down before the panes, since painting them afterwards would put them in
    // front of the glass.
    if (toy.builtTo > 40) {
      for (let row = 0; row < 3; row++) {
        for (let i = 0; i < 6; i++) {
          // Six plants spread evenly with 16 left free at each end, so the spacing is 22.4 when w
          // is 144 and 14.4 when it is 104. Rows advance towards the front, letting nearer plants
          // overlap those behind.
          standing(toy, [x - w / 2 + 16 + (i * (w - 32)) / 5, y - 34 + row * 30, 12], ctx => {
            // The sum of column and row shifts the pattern by one in each row, so flowers form
            // diagonals.
            if ((i + row) % 3 === 0) flower(ctx, 0, 0, 2.6, i + row);
            else
              bush(
                ctx,
                0,
                0,
                0.85 + 0.1 * level,
                (i + row) % 3 === 1 ? PAINT.leaf : PAINT.green,
                i % 2 === 0 ? '#ff8a3d' : undefined,
              );
          });
        }
      }
      if (level > 2) standing(toy, [x, y - 10, 12], ctx => palm(ctx));
    }
    cast(toy, [rectangle(x, y, w, d), 0], [rectangle(x, y, w, d), top]);
    // The glass stands on the brick base, so it starts at 12 and is top - 12 tall. At level 1 that
    // is 39, just enough for the door of 37.
    onLeft(toy, x - w / 2, y + d / 2, 12, w, top - 12, ({ ctx, w: width, h }) => {
      panes(ctx, width, h, 'rgba(214, 246, 240, 0.4)');
      door(ctx, width / 2 - 14, 24, 37, PAINT.green);
    });
    onRight(toy, x + w / 2, y + d / 2, 12, d, top - 12, ({ ctx, w: width, h }) =>
      panes(ctx, width, h, 'rgba(130, 192, 198, 0.5)'),
    );
    if (toy.builtTo > 200) {
      glassRoof(toy, level, 40);
      if (level > 2) {
        // The radius is 33 at level 3 and 36 at level 4.
        const r = 30 + 3 * (level - 2);
        turned(toy, {
          x,
          y,
          z: top + 22,
          tones: PAINT.white,
          profile: tube(r, 16),
        });
        for (const turn of [0.12, 0.31, 0.5, 0.69, 0.88])
          onRound(toy, x, y, top + 24, r, turn, ({ ctx }) =>
            rect(ctx, -7, -12, 14, 12, PAINT.water[0]),
          );
        // The dome sits on the drum, which starts at top + 22 and is 16 tall.
        turned(toy, {
          x,
          y,
          z: top + 38,
          tones: ['#d9f4ee', '#b2e2de', '#86c2c6'],
          accent: ['#ffffff', '#e8faf5', '#b4dcdc'],
          profile: dome(r + 2, r),
          scaled: true,
          pointed: true,
        });
        // This is 2 below the crown of the dome at top + 38 + r, so the finial is rooted in it.
        finial(toy, x, y, top + 36 + r, 0.9);
      }
    }
    barrel(toy, 84, 34);
    bushAt(toy, 84, 66, 0.8, undefined, '#f2554a');
    if (level > 3) treeAt(toy, 'oak_01', -82, 52, 0.5);
  },
  walls: wallTop,
  tops: [97, 107, 121, 128],
};

function palm(ctx: CanvasRenderingContext2D): void {
  rect(ctx, -2, -48, 4, 48, PAINT.bark[0]);
  for (let i = 0; i < 7; i++) {
    ctx.beginPath();
    // Seven steps of 0.9 come to 6.3, almost exactly a full turn, so the fronds spread evenly.
    // Each one is turned by its own angle to point away from the trunk.
    ctx.ellipse(13 * Math.cos(i * 0.9), -48 + 6 * Math.sin(i * 0.9), 13, 4, i * 0.9, 0, 7);
    ctx.fillStyle = PAINT.leaf[i % 2 === 0 ? 1 : 2];
    ctx.fill();
  }
}
