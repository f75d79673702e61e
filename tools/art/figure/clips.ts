import { rad } from '../shapes/math';
import { grounded, type Pose, type Quaternion, turnsOf } from './poses';
import { offsetOf, type Skeleton } from './skeleton';

export interface Clip {
  name: string;
  times: number[];
  tracks: { bone: number; path: 'rotation' | 'translation'; values: number[] }[];
}

type Curve = (phase: number) => number;

/** A smooth line through [phase, value] keys that repeats after phase 1. */
function cycle(...keys: [phase: number, value: number][]): Curve {
  const keyAt = (i: number) => {
    const turns = Math.floor(i / keys.length);
    const [phase, value] = keys[i - turns * keys.length];
    return [phase + turns, value];
  };
  return phase => {
    const t = phase - Math.floor(phase);
    const next = keys.findIndex(([start]) => start > t);
    const i = (next < 0 ? keys.length : next) - 1;
    const [before, from, to, after] = [i - 1, i, i + 1, i + 2].map(keyAt);
    const span = to[0] - from[0];
    const u = (t - from[0]) / span;
    const slope = (a: number[], b: number[]) => ((b[1] - a[1]) / (b[0] - a[0])) * span;
    return (
      (2 * u ** 3 - 3 * u ** 2 + 1) * from[1] +
      (u ** 3 - 2 * u ** 2 + u) * slope(before, to) +
      (-2 * u ** 3 + 3 * u ** 2) * to[1] +
      (u ** 3 - u ** 2) * slope(from, after)
    );
  };
}

const wave = (phase: number, times = 1, start = 0) => Math.sin(rad(360) * (phase * times + start));

const WALK = {
  thigh: cycle([0, 25], [0.12, 20], [0.3, 2], [0.5, -20], [0.6, -16], [0.75, 18], [0.88, 31]),
  knee: cycle([0, 5], [0.12, 14], [0.3, 6], [0.48, 16], [0.6, 50], [0.72, 58], [0.88, 18]),
  foot: cycle([0, 14], [0.1, -2], [0.3, 4], [0.44, 8], [0.56, -22], [0.7, -6], [0.88, 8]),
  toe: cycle([0, 8], [0.15, 0], [0.4, 4], [0.52, 24], [0.62, 4], [0.8, 0]),
};

/** The other leg runs half a cycle later; the arms swing against the legs. */
function walking(phase: number): Pose {
  const swing = wave(phase, 1, 0.25);
  const legs = (curve: Curve): [number, number] => [curve(phase), curve(phase + 0.5)];
  return grounded({
    hipsAt: [wave(phase, 1, 0.02) * 0.01, 0, 0],
    hips: [2, -swing * 7, wave(phase) * 2.5],
    spine: [3, swing * 9, -wave(phase) * 3],
    chest: [-1, swing * 4, 0],
    neck: [0, -swing * 3, 0],
    head: [-2 + wave(phase, 2, 0.1) * 1.5, -swing * 3, 0],
    armDown: [26, 26],
    armForward: [2 - swing * 27, 2 + swing * 27],
    elbow: [26 - swing * 12, 26 + swing * 12],
    wrist: [6, 6],
    thigh: legs(WALK.thigh),
    knee: legs(WALK.knee),
    foot: legs(WALK.foot),
    toe: legs(WALK.toe),
    thighOut: [1, 1],
  });
}

const breathing = (phase: number): Pose => ({
  hipsAt: [wave(phase) * 0.004, -0.004 + wave(phase, 2) * 0.003, 0],
  hips: [0, 0, wave(phase)],
  spine: [1 + wave(phase, 2, 0.1) * 1.2, 0, -wave(phase) * 1.2],
  chest: [-1 + wave(phase, 2, 0.2) * 1.2, 0, 0],
  head: [wave(phase, 2, 0.35) * 1.5, wave(phase, 1, 0.2) * 5, wave(phase, 1, 0.1) * 2],
  armDown: [27, 27],
  armForward: [3, 3],
  elbow: [18 + wave(phase, 2, 0.3) * 3, 18 + wave(phase, 2, 0.3) * 3],
  wrist: [6, 6],
  thigh: [1, 1],
  knee: [3, 3],
  foot: [2, 2],
  thighOut: [3, 3],
});

const MOTIONS = {
  Walk: { seconds: 1, poseAt: walking },
  Idle: { seconds: 4, poseAt: breathing },
} as const;

export type ClipName = keyof typeof MOTIONS;

const FRAMES_PER_SECOND = 24;

export function clipOf(name: ClipName, skeleton: Skeleton): Clip {
  const { seconds, poseAt } = MOTIONS[name];
  const frames = seconds * FRAMES_PER_SECOND;
  const times = Array.from({ length: frames + 1 }, (_, i) => i / FRAMES_PER_SECOND);
  const poses = times.map(time => poseAt(time / seconds));
  const turns = poses.map(turnsOf);
  const hips = skeleton.number('hips');
  const rest = offsetOf(skeleton, skeleton.bones[hips]);
  const rotations = Object.keys(turns[0]).map(bone => {
    const values: number[] = [];
    let last: Quaternion = [0, 0, 0, 1];
    for (const frame of turns) {
      // Of the two quaternions of a turn take the near one, or the bone spins once round.
      const same = frame[bone].reduce((sum, value, i) => sum + value * last[i], 0) >= 0;
      last = frame[bone].map(value => (same ? value : -value)) as Quaternion;
      values.push(...last);
    }
    return { bone: skeleton.number(bone), path: 'rotation' as const, values };
  });
  const places = poses.flatMap(pose => rest.map((x, axis) => x + (pose.hipsAt?.[axis] ?? 0)));
  return {
    name,
    times,
    tracks: [...rotations, { bone: hips, path: 'translation', values: places }],
  };
}
