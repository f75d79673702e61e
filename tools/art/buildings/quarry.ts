/*
 * Builds a quarry on a thin stone floor whose top is at 0.04, the height at which most loose
 * things stand. Squared blocks from one helper make the benches, the tunnel frame, the crane's
 * load, the stacked pile and the bear's base. The benches all start at y = 0 and grow by 0.62 as
 * they go back. They step back by 0.58 but are 0.7 deep, so no gap opens between them.
 */
import { block } from '../shapes/joinery';
import type { V3 } from '../shapes/math';
import {
  all,
  blob,
  boulder,
  built,
  flat,
  grassedOver,
  pole,
  prism,
  SIDES,
  slab,
  times,
  turned,
  upright,
} from './carpentry';
import { pennant } from './roofing';
import { lantern, shrub, wheel } from './yard';

/**
 * The position names the middle of the block's underside, hence the added half height, and
 * stacking needs just the sum of the heights below. One number picks both stone and tint: above
 * 0.45 it is sand, and its double without the whole part is the tint. So 0.8 gives sand and 0.3
 * gives stone, both with tint 0.6.
 */
const ashlar = (size: V3, [x, y, z]: V3, tint: number) =>
  block(size, tint > 0.45 ? 'sand' : 'stone', {
    edge: 0.05,
    tint: (tint * 2) % 1,
    shade: 0.64,
    open: true,
  }).move([x, y + size[1] / 2, z]);

/**
 * The parts of the load must agree: the beam is about 3.04 high at x -1.9, where the slings start
 * at 3.05. They end at 2.62, just inside the block, whose top is 2.2 + 0.45 = 2.65, so it seems to
 * hang from them. Moving the beam's tip means moving slings, rope and block too.
 */
const crane = () =>
  all(
    slab([1.1, 0.14, 1.1], 'wood'),
    pole([0, 0, 0], [0, 3.2, 0], 0.1, 'wood', 6),
    SIDES.map(z => pole([0.45, 0.1, z * 0.45], [0, 1.3, 0], 0.05, 'woodPale', 4)),
    pole([0.5, 1.7, 0], [-2, 3.1, 0], 0.075, 'woodPale', 6),
    pole([0, 3.15, 0], [-1.9, 3.08, 0], 0.018, 'bast', 3),
    SIDES.map(x => pole([-1.9, 3.05, 0], [-1.9 + x * 0.3, 2.62, 0], 0.02, 'bast', 3)),
    ashlar([0.7, 0.45, 0.5], [-1.9, 2.2, 0], 1),
    wheel(0.6, 'paintRed').move([0, 0.78, 0.25]),
    pennant('red', 0.6).move([0, 3.2, 0]),
  );

/** The way into the hill, framed by its own stone. */
const adit = () =>
  all(
    times(3, row =>
      ashlar([0.42, 0.5, 1.3], [0.66, row * 0.5, 0.45], row % 2 ? 0.3 : 0.8),
    ).onBothSides(),
    ashlar([1.9, 0.36, 1.5], [0, 1.5, 0.4], 0.9),
    flat(upright(1, 1.5), 'coal', 1.08, 0, 0.4),
    lantern([0.66, 1.45, 1.2]).onBothSides(),
  );

/** A bear that the mason has only half freed from his block. */
const bear = () =>
  all(
    ashlar([0.85, 0.5, 0.75], [0, 0, 0], 0.8),
    blob([0.38, 0.42, 0.33], 'snow', [0, 0.68, 0], 8),
    blob([0.3, 0.27, 0.27], 'snow', [0, 1.2, 0.05], 8),
    blob([0.13, 0.1, 0.12], 'snow', [0, 1.13, 0.29]),
    blob(0.04, 'stoneDark', [0, 1.17, 0.4], 4),
    all(
      blob([0.1, 0.1, 0.05], 'snow', [0.21, 1.43, 0.03]),
      blob([0.11, 0.2, 0.12], 'snow', [0.28, 0.72, 0.2]),
      blob(0.028, 'stoneDark', [0.1, 1.28, 0.27], 4),
    ).onBothSides(),
  );

/** Benches cut into a hill, a crane, and blocks stacked three, two, one. */
export const quarry = () =>
  built(
    prism('2.9,0 2.8,.04 0,.04', 10, 'stone', 0.3),
    grassedOver(
      all(
        boulder([1.9, 2.9, 1.1], [-0.3, 0, -1.8], 2),
        boulder([1.05, 2.1, 1.4], [-2, 0, -0.9], 5),
        boulder([1.1, 1.7, 1.1], [1.8, 0, -1.5], 7),
      ),
      1,
    ),
    times(3, bench =>
      times(4 - (bench % 2), i =>
        ashlar(
          [0.78, 0.62 * (bench + 1), 0.7],
          [-1.35 + i * 0.8 + (bench % 2) * 0.3, 0, 0.1 - bench * 0.58],
          (i * 0.37 + bench * 0.3) % 1,
        ),
      ),
    ),
    adit(),
    crane().move([2.1, 0.04, 0.5], [0, 0.25, 0]),
    [3, 2, 1].map((count, row) =>
      times(count, i =>
        ashlar(
          [0.42, 0.3, 0.45],
          [1.55 + (i - (count - 1) / 2) * 0.46, 0.04 + row * 0.3, 1.95],
          (i + row) * 0.25,
        ),
      ),
    ),
    bear().move([-1.7, 0.04, 1.4], [0, 0.35, 0]),
    all(
      pole([0, 0, 0], [0, 0.45, 0], 0.02, 'woodPale', 4),
      turned('0,0 .08,0 .08,.14 0,.14', 6, 'iron'),
    ).move([-0.85, 0.04, 1.9], [0, 0, 0.3]),
    times(4, i =>
      boulder([0.14, 0.14, 0.12], [-1.3 + i * 0.25, 0.03, 2 + (i % 2) * 0.3], i, 'stone'),
    ),
    shrub([-2.5, 0, 0.7], 0.35),
  );
