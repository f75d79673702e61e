import { rad, type V3 } from '../shapes/math';
import { leaning, type Pose, type Quaternion, turnsOf } from './poses';
import { offsetOf, type Skeleton } from './skeleton';

export interface Clip {
  name: string;
  times: number[];
  tracks: { bone: number; path: 'rotation' | 'translation' | 'scale'; values: number[] }[];
}

export type Curve = (phase: number) => number;

/** A smooth line through [phase, value] keys that repeats after phase 1. */
export function cycle(...keys: [phase: number, value: number][]): Curve {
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

export const wave = (phase: number, times = 1, start = 0) =>
  Math.sin(rad(360) * (phase * times + start));

interface Frame {
  turns: Record<string, Quaternion>;
  /** How far the bone `hips` moves from its place. */
  hipsAt?: V3;
}

export interface Motion {
  seconds: number;
  /** The phase runs from 0 to 1. */
  frameAt: (phase: number) => Frame;
  /** Is in the hand while the clip plays. */
  tool?: string;
}

/** How the names of bones begin that hold a tool. At rest they are too small to be seen. */
export const TOOL_BONE = 'tool_';

export const humanMotion = (seconds: number, poseAt: (phase: number) => Pose): Motion => ({
  seconds,
  frameAt(phase) {
    const pose = poseAt(phase);
    return { turns: turnsOf(pose), hipsAt: pose.hipsAt };
  },
});

/** For any skeleton with a bone `hips`: degrees about x, y and z by the name of the bone. */
export const boneMotion = (
  seconds: number,
  anglesAt: (phase: number) => Record<string, V3>,
  hipsAt?: (phase: number) => V3,
): Motion => ({
  seconds,
  frameAt: phase => ({
    turns: Object.fromEntries(
      Object.entries(anglesAt(phase)).map(([bone, angles]) => [bone, leaning(angles)]),
    ),
    hipsAt: hipsAt?.(phase),
  }),
});

/** Shorter clips get as many frames as one of a second, since they move faster. */
const FRAMES_PER_SECOND = 24;

export function framesOf({ seconds, frameAt }: Motion): Frame[] {
  const steps = Math.round(Math.max(1, seconds) * FRAMES_PER_SECOND);
  return Array.from({ length: steps + 1 }, (_, i) => frameAt(i / steps));
}

export function clipOf(name: string, motion: Motion, skeleton: Skeleton): Clip {
  const frames = framesOf(motion);
  const times = frames.map((_, i) => (i / (frames.length - 1)) * motion.seconds);
  const turns = frames.map(frame => frame.turns);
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
  const places = frames.flatMap(frame => rest.map((x, axis) => x + (frame.hipsAt?.[axis] ?? 0)));
  const tracks: Clip['tracks'] = [
    ...rotations,
    { bone: hips, path: 'translation', values: places },
  ];
  if (motion.tool) {
    const bone = skeleton.number(TOOL_BONE + motion.tool);
    tracks.push({ bone, path: 'scale', values: frames.flatMap(() => [1, 1, 1]) });
  }
  return { name, times, tracks };
}
