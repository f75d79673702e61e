/*
 * Paints the town hall: a long hall, a drum with a dome on its roof, an entrance and, from level
 * 2, round towers. Its measures are derived from the level by a few functions at the top, which
 * the still picture and the moving parts both call. In body the order of calls is the order of
 * depth: rear towers, hall, chimney and dome, then the front towers with the entrance between
 * them. Life lays clock hands and pennants over that picture, and so repeats its positions
 * exactly.
 */
import {
  arch,
  clockFace,
  clockHands,
  logs,
  medallion,
  planks,
  rect,
  stitching,
  stones,
  window_,
} from '../../toy/details';
import { chimney, entrance, finial, pennant, tower, upperFloor } from '../../toy/house-parts';
import { PAINT } from '../../toy/paint';
import { gableRoof, hipRoof } from '../../toy/roofs';
import { onion, onRound, taper, tube, turned } from '../../toy/round';
import { block, onGround, type Toy } from '../../toy/toy';
import { flowerBed, paving } from '../../toy/yard';
import type { BuildingPainter } from './painter';

const LOW = [72, 76, 76, 80, 86];
/**
 * Zero means that there is no upper floor; hall then closes the building with a single gable roof.
 */
const UPPER = [0, 0, 46, 50, 56];
/**
 * Levels past the end take the last entry, so level 9 reads the fifth. The level must be at least
 * 1, for a lower one would find nothing.
 */
const at = (list: readonly number[], level: number) => list[Math.min(level, list.length) - 1]!;

const HALL = { x: 0, y: -22, w: 204, d: 140 };
const TOWERS = 110;

/** Where the clocks look, round the drum. */
const CLOCKS = [0.74, 0.26];

/** Foot of the drum that carries the dome. */
const drumFoot = (level: number) => at(LOW, level) + (level > 2 ? 18 + at(UPPER, level) + 26 : 54);
/**
 * Levels 3, 4 and 5 give 22, 25 and 28. Nothing caps the growth after that.
 */
const domeSize = (level: number) => (level < 3 ? 21 : 22 + 3 * (level - 3));
/** Mouth of the chimney on the long roof. */
const chimneyOf = (level: number) => ({ x: -72, y: -8, z: at(LOW, level) + (level > 2 ? 62 : 88) });
const towerHeight = (level: number) => 92 + 8 * level;

function hall(toy: Toy, level: number): void {
  const low = at(LOW, level);
  const upper = at(UPPER, level);
  const isStone = level > 1;
  // Serves both visible walls. At level 1 these are logs; later the plaster stays bare except for
  // a stone plinth, and from level 4 a stitched band runs 8 below the top.
  const front = (wall: Parameters<typeof logs>[0]) => {
    if (isStone) rect(wall.ctx, 0, -8, wall.w, 8, PAINT.stone[1]);
    else logs(wall);
    if (level > 3) stitching(wall.ctx, 0, -wall.h + 8, wall.w, 7);
  };
  const style = isStone ? { flowers: level > 2 } : { shutters: PAINT.blue };
  block(toy, { ...HALL, w: HALL.w + 10, d: HALL.d + 10, h: 10 }, PAINT.stone, { walls: stones });
  // The walls stand on the base of 10, so their height is reduced by as much and their top is at
  // low, where the roofs begin.
  block(toy, { ...HALL, z: 10, h: low - 10 }, isStone ? PAINT.plaster : PAINT.wood, {
    eaves: 7,
    left: wall => {
      front(wall);
      for (const x of [24, 52, 152, 180]) window_(wall.ctx, x, -15, 16, 28, style);
    },
    right: wall => {
      front(wall);
      for (const x of [26, 58, 90, 120]) window_(wall.ctx, x, -15, 16, 28, style);
    },
  });
  if (upper === 0) {
    gableRoof(toy, {
      ...HALL,
      z: low,
      rise: 62,
      ridge: 'x',
      tones: PAINT.tile,
      over: 9,
      gableTones: PAINT.woodPale,
      gable: wall => {
        planks(wall, PAINT.woodPale);
        medallion(wall.ctx, '×', wall.w / 2, -22, 11);
      },
    });
    return;
  }
  hipRoof(toy, { ...HALL, z: low, rise: 46, tones: PAINT.tile, over: 9 });
  // The upper floor starts 18 above the walls while the roof below rises 46, so its foot is sunk
  // into that roof.
  upperFloor(toy, {
    ...HALL,
    z: low + 18,
    w: 122,
    d: 88,
    h: upper,
    tones: PAINT.wood,
    eaves: 6,
    walls: wall => {
      logs(wall);
      // One window for about every 30 units, spread evenly. The long side of 122 gets 4, the first
      // centred at 15.25; the short side of 88 gets 3.
      const count = Math.round(wall.w / 30);
      for (let i = 0; i < count; i++)
        window_(wall.ctx, ((i + 0.5) * wall.w) / count, -14, 14, 21, { shutters: PAINT.red });
    },
    roof: { rise: 36, tones: PAINT.tile, over: 8, seed: 4 },
  });
}

/** The clock, and the dome that shines over the whole city. */
function crown(toy: Toy, level: number): void {
  const { x, y } = HALL;
  const z = drumFoot(level);
  const size = domeSize(level);
  // The taller drum has room for a dial: its centre is at 19 and its radius 10, so it takes the
  // heights from 9 to 29 out of 34.
  const height = level < 3 ? 20 : 34;
  // While the building grows, the drum and dome wait until the work has passed their foot.
  if (z >= toy.builtTo) return;
  turned(toy, {
    x,
    y,
    z,
    tones: PAINT.white,
    profile: tube(size * 0.86, height),
  });
  for (const turn of CLOCKS) {
    if (level > 2)
      onRound(toy, x, y, z + 19, size * 0.9, turn, ({ ctx }) => clockFace(ctx, 0, 0, 10));
    else
      onRound(toy, x, y, z + 3, size * 0.88, turn, ({ ctx }) =>
        arch(ctx, 0, 0, 11, 14, PAINT.woodDark[1]),
      );
  }
  turned(toy, {
    x,
    y,
    z: z + height,
    tones: PAINT.gold,
    profile: taper(size, size * 1.06, 3.5),
  });
  // Gold at level 1 and from level 5, teal in between. The accent takes the other colour, so level
  // 4 is teal with gold and level 5 gold with teal.
  const isGolden = level === 1 || level > 4;
  // The dome starts 3 above the drum, half a unit inside the golden ring of 3.5, which hides the
  // joint.
  turned(toy, {
    x,
    y,
    z: z + height + 3,
    profile: onion(size * 1.15),
    pointed: true,
    scaled: true,
    tones: isGolden ? PAINT.gold : PAINT.teal,
    accent: level > 3 ? (isGolden ? PAINT.teal : PAINT.gold) : undefined,
  });
  finial(toy, x, y, z + height + size * 1.86, 1 + 0.1 * level, 'sun');
}

export const townHall: BuildingPainter = {
  plot(toy, level) {
    paving(toy, 0, 0, 288, 288, level > 1 ? PAINT.stone : PAINT.path);
    if (level > 2) onGround(toy, 0, ctx => rect(ctx, -15, 74, 30, 68, PAINT.red[1]));
    flowerBed(toy, -82, 118, 76, 24);
    flowerBed(toy, 82, 118, 76, 24, 2);
  },
  body(toy, level) {
    const high = towerHeight(level);
    const look = { radius: 23, roofTones: level > 4 ? PAINT.teal : PAINT.red, roof: 54 };
    if (level > 3) {
      tower(toy, [-TOWERS, -96], { ...look, h: high + 12 });
      tower(toy, [TOWERS, -96], { ...look, h: high + 12 });
    }
    hall(toy, level);
    const flue = chimneyOf(level);
    // The flue starts 46 below the point that chimneyOf gives for its mouth, inside the roof. On a
    // site it appears once the work is higher than 200.
    if (toy.builtTo > 200) chimney(toy, flue.x, flue.y, flue.z - 46, 40, 15);
    crown(toy, level);
    if (level > 1) tower(toy, [-TOWERS, 50], { ...look, h: high });
    entrance(toy, {
      x: 0,
      y: 48,
      w: 66,
      d: 26,
      h: 64,
      rise: 38,
      roof: level > 1 ? PAINT.teal : PAINT.tile,
      door: PAINT.wood,
      sign: '+',
      trim: level > 3 ? PAINT.gold : PAINT.white,
    });
    if (level > 1) tower(toy, [TOWERS, 50], { ...look, h: high });
  },
  life(toy, level, now) {
    if (level > 2) {
      const { x, y } = HALL;
      for (const turn of CLOCKS) {
        // The height of 19 and the factor 0.9 are those of the dials in crown; change them in both
        // places.
        onRound(toy, x, y, drumFoot(level) + 19, domeSize(level) * 0.9, turn, ({ ctx }) =>
          clockHands(ctx, 10, now),
        );
      }
    }
    // Level 1 has no towers yet, so the pennants fly from the ridge, at 72 + 62 = 134.
    if (level < 2) {
      pennant(toy, [-70, HALL.y, at(LOW, 1) + 62], 1, now, PAINT.gold[1]);
      pennant(toy, [70, HALL.y, at(LOW, 1) + 62], 1, now + 180);
      return;
    }
    // The tower roofs are 54 high, so the pennants start 2 above their tips: at 108 + 56 = 164 for
    // level 2.
    const tip = towerHeight(level) + 56;
    pennant(toy, [-TOWERS, 50, tip], 1, now, PAINT.gold[1]);
    // The shift in time keeps the two pennants from waving in step.
    pennant(toy, [TOWERS, 50, tip], 1, now + 180);
  },
  chimney: chimneyOf,
  walls: level => at(LOW, level),
  tops: [180, 186, 229, 243, 259],
};
