import {
  arch,
  clockFace,
  door,
  logs,
  medallion,
  rect,
  stitching,
  stones,
  window_,
} from '../../toy/details';
import { finial, flowerBed, paving, pennant, porch, steps, tower } from '../../toy/furniture';
import { PAINT } from '../../toy/paint';
import { gableRoof, hipRoof } from '../../toy/roofs';
import { onion, onRound, turned } from '../../toy/round';
import { block, type Toy } from '../../toy/toy';
import type { BuildingPainter } from './painter';

const LOW = [62, 64, 68, 74, 80];
const UPPER = [0, 0, 44, 48, 54];
const at = (list: readonly number[], level: number) => list[Math.min(level, list.length) - 1]!;

/** Height of the drum on the roof, and of the dome on it. */
const roofTop = (level: number) => at(LOW, level) + at(UPPER, level) + (level > 2 ? 42 : 60);
const domeSize = (level: number) => (level < 3 ? 17 : 20 + 2.5 * (level - 3));

function hall(toy: Toy, level: number): void {
  const low = at(LOW, level);
  const upper = at(UPPER, level);
  const isStone = level > 1;
  block(toy, { x: 0, y: -12, w: 190, d: 136, h: 9 }, PAINT.stone, { walls: stones });
  block(
    toy,
    { x: 0, y: -12, z: 9, w: 180, d: 126, h: low - 9 },
    isStone ? PAINT.plaster : PAINT.wood,
    {
      eaves: 8,
      left: wall => {
        if (!isStone) logs(wall);
        else rect(wall.ctx, 0, -9, wall.w, 9, PAINT.stone[1]);
        for (const x of [30, 58, 122, 150])
          window_(wall.ctx, x, -14, 15, 30, { shutters: isStone ? undefined : PAINT.blue });
        door(wall.ctx, 90, 26, 42, PAINT.wood, PAINT.white);
        if (level > 3) stitching(wall.ctx, 0, -wall.h + 9, wall.w, 7);
      },
      right: wall => {
        if (!isStone) logs(wall);
        else rect(wall.ctx, 0, -9, wall.w, 9, PAINT.stone[1]);
        for (const x of [32, 64, 96]) window_(wall.ctx, x, -14, 15, 30, { flowers: level > 2 });
        if (level > 3) stitching(wall.ctx, 0, -wall.h + 9, wall.w, 7);
      },
    },
  );
  if (upper === 0) {
    gableRoof(toy, {
      x: 0,
      y: -12,
      z: low,
      w: 180,
      d: 126,
      rise: 62,
      ridge: 'x',
      tones: PAINT.tile,
      over: 12,
      gable: ({ ctx, w }) => {
        rect(ctx, 0, -80, w, 80, PAINT.woodPale[1]);
        medallion(ctx, '+', w / 2, -24, 12);
      },
    });
    return;
  }
  hipRoof(toy, { x: 0, y: -12, z: low, w: 180, d: 126, rise: 44, tones: PAINT.tile, over: 12 });
  block(toy, { x: 0, y: -12, z: low + 16, w: 112, d: 82, h: upper }, PAINT.wood, {
    eaves: 7,
    left: wall => {
      logs(wall);
      for (const x of [26, 56, 86]) window_(wall.ctx, x, -13, 13, 20, { shutters: PAINT.red });
    },
    right: wall => {
      logs(wall);
      for (const x of [24, 58]) window_(wall.ctx, x, -13, 13, 20, { shutters: PAINT.red });
    },
  });
  hipRoof(toy, {
    x: 0,
    y: -12,
    z: low + 16 + upper,
    w: 112,
    d: 82,
    rise: 34,
    tones: PAINT.tile,
    over: 10,
    seed: 4,
  });
}

/** The drum with the clock, and the dome that shines over the whole city. */
function crown(toy: Toy, level: number): void {
  const z = roofTop(level) - 8;
  const size = domeSize(level);
  const height = level < 3 ? 18 : 30;
  if (z >= toy.builtTo) return;
  turned(toy, {
    x: 0,
    y: -12,
    z,
    tones: PAINT.white,
    profile: [
      [size * 0.86, 0],
      [size * 0.86, height],
    ],
  });
  if (level > 2) {
    for (const turn of [0.72, 0.26])
      onRound(toy, 0, -12, z + 15, size * 0.88, turn, ({ ctx }) => clockFace(ctx, 0, 0, 9));
  } else
    onRound(toy, 0, -12, z + 2, size * 0.88, 0.7, ({ ctx }) =>
      arch(ctx, 0, 0, 10, 14, PAINT.woodDark[1]),
    );
  turned(toy, {
    x: 0,
    y: -12,
    z: z + height,
    tones: PAINT.gold,
    profile: [
      [size, 0],
      [size * 1.06, 3.5],
    ],
  });
  const isGolden = level === 1 || level > 4;
  turned(toy, {
    x: 0,
    y: -12,
    z: z + height + 3,
    profile: onion(size * 1.12),
    pointed: true,
    scaled: true,
    tones: isGolden ? PAINT.gold : PAINT.teal,
    accent: level > 3 ? (isGolden ? PAINT.teal : PAINT.gold) : undefined,
  });
  finial(toy, 0, -12, z + height + size * 1.8, 1 + 0.1 * level, 'sun');
}

export const townHall: BuildingPainter = {
  plot(toy, level) {
    paving(toy, 0, 0, 284, 284, level > 1 ? PAINT.stone : PAINT.path);
    if (level > 1) {
      flowerBed(toy, -78, 122, 70, 22);
      flowerBed(toy, 78, 122, 70, 22, 2);
    }
  },
  body(toy, level) {
    const high = 92 + 9 * level;
    const roofTones = level > 4 ? PAINT.teal : PAINT.red;
    if (level > 3) {
      tower(toy, [-100, -76], { radius: 21, h: high, roofTones });
      tower(toy, [100, -76], { radius: 21, h: high, roofTones });
    }
    hall(toy, level);
    crown(toy, level);
    if (level > 1) {
      tower(toy, [-100, 58], { radius: 21, h: high - 10, roofTones });
    }
    steps(toy, 0, 52, 46, 3);
    porch(toy, 0, 52, 46, 46, 24, PAINT.teal);
    if (level > 1) tower(toy, [100, 58], { radius: 21, h: high - 10, roofTones });
  },
  life(toy, level, now) {
    const z = at(LOW, level);
    if (level < 2) {
      pennant(toy, [-70, -12, z + 62], 1, now, PAINT.gold[1]);
      pennant(toy, [70, -12, z + 62], 1, now + 180);
      return;
    }
    const tip = 92 + 9 * level - 10 + 21 * 2.4;
    pennant(toy, [-100, 58, tip + 2], 1, now, PAINT.gold[1]);
    pennant(toy, [100, 58, tip + 2], 1, now + 180);
  },
  walls: level => at(LOW, level),
  height: level => roofTop(level) + 2.9 * domeSize(level) + 40,
};
