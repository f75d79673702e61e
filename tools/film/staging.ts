import { type Motion, wave } from '../art/figure/clips';
import { POSES, type Pose, turnsOf } from '../art/figure/poses';
import { add, lerp, turned, turnOf, type V3 } from '../art/shapes/math';
import type { Placed, Puff } from './script';

/** What several films put on their stages. A `phase` runs from 0 to 1 and then repeats. */

export const put = (model: string, x: number, z: number, turnRad = 0, size = 1): Placed => ({
  model,
  at: [x, 0, z],
  turnRad,
  size,
});

export const grove = (model: string, places: [x: number, z: number, size: number][]): Placed[] =>
  places.map(([x, z, size], i) => put(model, x, z, i * 1.7, size));

/** A half ring of spruces behind the stage. */
export const woods = (count: number, radius: number): Placed[] =>
  Array.from({ length: count }, (_, i) => {
    const angle = lerp(-1.5, 1.5, i / (count - 1));
    const far = radius + ((i * 0.618) % 1) * 6;
    return put(
      'spruce',
      Math.sin(angle) * far,
      -3 - Math.cos(angle) * far,
      i,
      2.2 + ((i * 0.37) % 1),
    );
  });

export const between = (from: V3, to: V3, share: number): V3 =>
  from.map((value, axis) => lerp(value, to[axis], share)) as V3;

export const inPose = (placed: Placed, pose: Pose): Placed => ({
  ...placed,
  pose: { turns: turnsOf(pose), hipsAt: pose.hipsAt },
});

export const doing = (placed: Placed, motion: Motion, phase: number): Placed => ({
  ...placed,
  pose: motion.frameAt(phase % 1),
});

const NEUTRAL: Pose = { shoulder: [4, 4] };

/** Part of the way from one pose to another. */
export function blended(from: Pose, to: Pose, share: number): Pose {
  const joints = Object.keys({ ...from, ...to }) as (keyof Pose)[];
  const angle = (pose: Pose, joint: keyof Pose, i: number) =>
    (pose[joint] ?? NEUTRAL[joint])?.[i] ?? 0;
  return Object.fromEntries(
    joints.map(joint => [
      joint,
      (from[joint] ?? to[joint])?.map((_, i) =>
        lerp(angle(from, joint, i), angle(to, joint, i), share),
      ),
    ]),
  );
}

export const waving = (phase: number): Pose => ({
  ...POSES.waving,
  spine: [0, 0, 4 + wave(phase) * 1.5],
  head: [-3, 4, -5 + wave(phase, 1, 0.2) * 3],
  elbow: [24, 66 + wave(phase, 2) * 20],
});

/** A point of something that has been placed. */
export const onModel = ({ at, turnRad = 0, size = 1 }: Placed, point: V3): V3 =>
  add(
    at,
    turned(
      turnOf(0, turnRad, 0),
      point.map((x, axis) => x * (typeof size === 'number' ? size : size[axis])) as V3,
    ),
  );

/** The sails look the same after a quarter of a turn. */
export const sailsOf = (mill: Placed, quarterTurns: number): Placed => ({
  ...mill,
  model: 'millSails',
  at: onModel(mill, [0, 3.5, 1.35]),
  rollRad: (-(quarterTurns % 1) * Math.PI) / 2,
});

/** Calls `make` for things that are born one after the other; `age` runs from 0 to 1. */
export const stream = <T>(count: number, phase: number, make: (age: number, i: number) => T): T[] =>
  Array.from({ length: count }, (_, i) => make((phase + i / count) % 1, i));

export const smoke = (from: V3, size: number, phase: number): Puff[] =>
  stream(7, phase, (age, i) => ({
    at: add(from, [size * (age * age * 0.7 + Math.sin(i * 2.4) * 0.12 * age), size * age * 1.5, 0]),
    radius: size * (0.14 + age * 0.4),
    colour: '#fffaf0',
    opacity: 0.6 * Math.sin(Math.PI * age ** 0.6),
  }));

/** Glints that come and go within a box of half the size `reach`. */
export const glints = (
  count: number,
  middle: V3,
  reach: V3,
  phase: number,
  colour = '#ffe9a8',
): Puff[] =>
  stream(count, phase, (age, i) => {
    const [x, y, z] = [0.755, 0.57, 0.382].map(
      (step, axis) => (((i * i * 0.31 + i * step) % 1) * 2 - 1) * reach[axis],
    );
    return {
      at: add(middle, [x, y + age * reach[1] * 0.4, z]),
      radius: 0.012 * Math.hypot(...reach) * (1 + (i % 3) * 0.5),
      colour,
      opacity: Math.sin(Math.PI * age) ** 2,
      shines: true,
    };
  });

export function flyingDove(at: V3, turnRad: number, beat: number): Placed[] {
  const lift = 0.15 + wave(beat) * 0.7;
  return [
    { model: 'dove', at, turnRad },
    { model: 'doveWing', at, turnRad, rollRad: lift },
    { model: 'doveWing', at, turnRad, rollRad: Math.PI - lift },
  ];
}
