/*
 * Builds five short loops without speech, one for each room, from a fixed camera, fixed scenery
 * and a life function that gives the moving parts. The second asked for becomes a phase from 0 to
 * 1, and life turns that into actors and puffs, with nothing carried over between frames. The end
 * meets the beginning because the motions go through whole numbers of cycles, so a new motion must
 * do so too.
 */
import { wave } from '../../art/figure/clips';
import { MOTIONS } from '../../art/figure/motions';
import { POSES, type Pose } from '../../art/figure/poses';
import { add, smooth, type V3 } from '../../art/shapes/math';
import { mouthName } from '../models/mouths';
import type { Film, Moment, Placed } from '../script';
import {
  doing,
  glints,
  grove,
  inPose,
  onModel,
  put,
  sailsOf,
  smoke,
  waving,
  woods,
} from '../staging';

/** The keypad covers the lower half and a phone the sides, so all happens high in the middle. */

const LOOP_SECONDS = 4;
const OUTDOORS: Moment['camera'] = { from: [0, 2.7, 11], to: [0, 1.5, 1], angle: 46, lift: 0.2 };
/**
 * Also serves as a mark: ROOM_FILMS compares with this very object to choose the light, so a copy
 * with the same numbers would be lit as outdoors.
 */
const INDOORS: Moment['camera'] = { from: [0, 2.5, 9.5], to: [0, 1.1, 0], angle: 37, lift: 0.2 };

interface Room {
  camera: Moment['camera'];
  scenery: Placed[];
  /** Must give the same at the phases 0 and 1. */
  life: (phase: number) => Omit<Moment, 'camera'>;
}

const COUNTRYSIDE = [put('meadow', 0, 0, 0, 1.5), ...woods(30, 15)];

/**
 * The fast wave gives four pecks a loop, with its negative half cut off. The slow wave lets them
 * through for only about half of the loop, so the hen rests in between. A peck leans at most 0.8
 * radians.
 */
const peckingHen = (x: number, z: number, turnRad: number, phase: number): Placed => ({
  ...put('hen', x, z, turnRad, 1.3),
  leanRad: 0.8 * Math.max(0, wave(phase, 4)) * smooth(-0.2, 0.3, wave(phase)),
});

const market: Room = {
  camera: OUTDOORS,
  scenery: [
    ...COUNTRYSIDE,
    put('tradingRows', 0, -10),
    put('marketStall', -3.3, -1.6, 0.45),
    put('marketStall', 3.5, -1.9, -0.5),
    put('bakery', -9.5, -7, 0.5),
    put('blueHouse', 9, -6.5, -0.5),
    put('wagon', 6.8, 1.6, -0.9),
    { model: 'bunting', at: [0, 3.15, -2.4] },
    put('apples', -1.9, 1.3, 0.3, 1.3),
    put('pumpkins', 2.1, 1.1, -0.3, 1.3),
    ...grove('cask', [
      [-5.6, 2, 1.5],
      [-6.3, 1.5, 1.5],
    ]),
    ...grove('sack', [
      [-5, 2.6, 1.3],
      [2.8, 1.2, 1.3],
    ]),
  ],
  life: phase => ({
    actors: [
      {
        ...put('marketWoman', -0.95, 1.2, 0.3 + wave(phase) * 0.15, 1.1),
        rollRad: wave(phase, 2) * 0.03,
      },
      inPose(put('boy', 0.95, 1.5, -0.3, 0.95), waving(phase * 2)),
      peckingHen(0, 1.9, -1.1, phase),
    ],
  }),
};

const MILL = put('millTower', 2.7, -9, -0.2, 0.9);

const farm: Room = {
  camera: OUTDOORS,
  scenery: [
    ...COUNTRYSIDE,
    put('farm', -3.1, -7, 0.3, 0.95),
    MILL,
    put('cottage', 10, -6, -0.6),
    put('rowan', -10.5, -4),
    put('fence', 2.2, -0.6, -0.15, 1.2),
    put('fence', -8.4, 1.4, 0.2, 1.2),
    ...grove('kalina', [[7.5, 2.4, 0.6]]),
    ...[2.5, 3.1, 3.8, 4.5, -4.4, -5.1, -5.8].map((x, i) =>
      put('sunflower', x, 0, 0, 1.2 + (i % 3) * 0.2),
    ),
    put('pumpkins', -1.9, 1.5, 0.2, 1.3),
  ],
  // The hens share one motion. Offsets of 0.4 and 0.7 keep them from pecking together and leave
  // the loop whole, as the motion repeats with each 1 of phase.
  life: phase => ({
    actors: [
      sailsOf(MILL, phase * 2),
      inPose(put('villager', -0.9, 1.2, 0.25, 1.05), waving(phase * 2)),
      peckingHen(0.4, 1.9, 1.2, phase),
      peckingHen(1.6, 1.5, -1, phase + 0.4),
      peckingHen(3.4, 2.6, -1.8, phase + 0.7),
    ],
  }),
};

const mine: Room = {
  camera: OUTDOORS,
  scenery: [
    ...COUNTRYSIDE,
    put('mine', 0, -4.6, 0, 1.35),
    put('goldDeposit', 2.35, 0.9, 0.4, 0.5),
    ...grove('stoneDeposit', [
      [-6.5, -6, 2],
      [7, -7, 2.3],
      [-3, -10, 3],
      [3, -11, 3.2],
      [-6.4, 2.4, 0.5],
    ]),
    ...grove('aetherDeposit', [
      [-2.3, 0, 0.5],
      [6.2, 1, 0.7],
    ]),
    put('cask', -4, 0.4, 0, 1.5),
  ],
  // Three strokes a loop; a fraction here would make the pick jump at the seam.
  life: phase => ({
    actors: [doing(put('miner', 0.95, 1.6, 1.2, 1.1), MOTIONS.Mine, phase * 3)],
    puffs: glints(14, [0, 0.9, 0.8], [3, 0.6, 0.5], phase),
  }),
};

const teaching = (phase: number): Pose => ({
  ...POSES.modest,
  head: [wave(phase, 2) * 2, 8 + wave(phase) * 16, wave(phase, 1, 0.2) * 3],
  armDown: [-34 + wave(phase, 2) * 7, 24],
  armTwist: [-50, 0],
  elbow: [28, 26],
});

/**
 * Replaces waving's upper arms and elbows to keep the second hand up. Called with phase * 2, its
 * elbow swings four times a loop, between 40 and 60.
 */
const handUp = (phase: number): Pose => ({
  ...waving(phase),
  armDown: [24, -52],
  elbow: [24, 50 + wave(phase, 2) * 10],
});

const school: Room = {
  camera: INDOORS,
  scenery: [
    put('classroom', 0, 0),
    { model: 'blackboard', at: [0.35, 0.95, -1.95], size: 0.95 },
    { model: 'bunting', at: [0, 3, -1.9] },
    put('bookcase', -2.5, -1.75),
    put('bookcase', 2.8, -1.75),
    ...[-3.4, 3.4].flatMap(x => [put('desk', x, 1.2), put('bench', x, 2)]),
  ],
  // The teacher is a body and a mouth model, and both need the same pose for the mouth to stay on
  // the face. The mouth is held slightly open, at 1 of 4.
  life: phase => ({
    actors: [
      ...['vasilisa', mouthName('vasilisa', { opening: 1, round: false })].map(model =>
        inPose(put(model, -1.05, -0.6, 0.25, 1.1), teaching(phase)),
      ),
      inPose(put('darkHairedGirl', 1.25, 0.7, -0.75, 0.75), handUp(phase * 2)),
      { ...put('owl', 0, 0, wave(phase) * 0.5, 0.8), at: [2.6, 2.02, -1.7] },
    ],
    puffs: [
      {
        at: [0.35, 1.6, -1.9],
        radius: 0.22,
        colour: '#fffaf0',
        opacity: 0.95,
        text: '2 + 3 = 5',
        behind: true,
      },
    ],
  }),
};

const STOVE = put('stove', -1.15, -1, 0.2);
const TABLE = put('teaTable', 1.75, -0.7);
/**
 * Worked out from the stove's placing, so moving STOVE takes the glow of the fire and its sparks
 * along.
 */
const HEARTH: V3 = onModel(STOVE, [0, 0.8, 1.05]);

const cottage: Room = {
  camera: INDOORS,
  scenery: [
    put('kitchen', 0, 0),
    STOVE,
    TABLE,
    put('bench', 4.3, -1.6),
    put('bench', -4.6, -1.6),
    ...grove('sack', [
      [-4.2, 1.2, 1.4],
      [-3.7, 1.6, 1.1],
    ]),
    put('cask', 4.2, 1.4, 0, 1.6),
    put('apples', 3.6, 2, -0.3, 1.2),
  ],
  // The fire flickers with 3, 5 and 11 waves a loop: they share no factor, so it looks irregular
  // and still closes.
  life: phase => ({
    actors: [
      doing(put('girl', 0.35, 0.2, -0.15, 0.95), MOTIONS.Idle, phase),
      { ...put('cat', -0.45, 0.9, 0.3 + wave(phase) * 0.35, 0.9), rollRad: wave(phase, 2) * 0.05 },
    ],
    puffs: [
      {
        at: HEARTH,
        radius: 0.62 + wave(phase, 5) * 0.05,
        colour: '#ff9a3c',
        opacity: 0.5 + wave(phase, 3) * 0.1 + wave(phase, 11) * 0.06,
        shines: true,
        behind: true,
      },
      ...glints(8, add(HEARTH, [0, 0.05, 0]), [0.25, 0.2, 1], phase * 2),
      ...smoke(onModel(TABLE, [0.3, 1.28, -0.1]), 0.45, phase),
    ],
  }),
};

export const ROOM_FILMS: Film[] = Object.entries({ market, farm, mine, school, cottage }).map(
  ([name, { camera, scenery, life }]) => ({
    file: `rooms/${name}.mp4`,
    still: `rooms/${name}.webp`,
    width: 1280,
    height: 720,
    coarseness: 25,
    shots: [
      {
        untilSeconds: LOOP_SECONDS,
        scenery,
        lit: camera === INDOORS ? { at: [0, 1, 0], radius: 9 } : { at: [0, 1, -1], radius: 18 },
        backdrop: { blurPixels: 0 },
        // At 1 s the phase is 0.25. Phase 1 itself is not drawn, as it would show the first frame
        // twice when the film repeats.
        momentAt: seconds => ({ camera, ...life(seconds / LOOP_SECONDS) }),
      },
    ],
  }),
);
