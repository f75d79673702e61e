import { clamp, lerp, smooth } from '../shapes/math';
import { humanMotion, type Motion, wave } from './clips';
import type { Pose } from './poses';

/**
 * Steps cut for a speed. The foot on the ground moves back exactly as fast as the game moves the
 * body forward, and the leg is bent to reach it, so nothing slides.
 */
export interface Gait {
  /** Units covered in one second of the clip. */
  speed: number;
  /** Of two steps. */
  seconds: number;
  /** How far the swinging foot rises. */
  lift: number;
  /** 0 walks, 1 runs: lean, arms and bounce follow it. */
  hurry: number;
}

const THIGH = 0.25;
const SHIN = 0.245;
/** Where the ankle meets the ground and leaves it; short legs reach no further. */
const [AHEAD, BEHIND] = [0.18, -0.29];
const HEEL_RISE = 0.055;

const degrees = (radians: number) => (radians * 180) / Math.PI;

/** The share of a cycle for which each foot is on the ground. */
const stanceOf = ({ speed, seconds }: Gait) => (AHEAD - BEHIND) / (speed * seconds);

function ankleAt(gait: Gait, phase: number) {
  const stance = stanceOf(gait);
  if (phase < stance) {
    const t = phase / stance;
    const roll = smooth(0.6, 1, t);
    return { z: lerp(AHEAD, BEHIND, t), y: HEEL_RISE * roll, tip: 34 * roll, toe: 34 * roll };
  }
  const t = (phase - stance) / (1 - stance);
  const leaving = smooth(0.45, 0, t);
  return {
    z: lerp(BEHIND, AHEAD, smooth(0, 0.92, t)) - 0.03 * Math.sin(t * Math.PI * 2),
    y: HEEL_RISE * leaving + gait.lift * Math.sin(Math.PI * t ** 0.8),
    tip: 34 * leaving + 30 * gait.hurry * Math.sin(Math.PI * t) - 12 * Math.sin(Math.PI * t ** 3),
    toe: 34 * smooth(0.2, 0, t),
  };
}

function poseAt(gait: Gait, phase: number): Pose {
  const { hurry } = gait;
  const stance = stanceOf(gait);
  // Who walks is highest over the standing foot, who runs is lowest there.
  const over = wave(phase - stance / 2, 2, 0.25);
  const sink = stance > 0.5 ? 0.026 - 0.014 * over : 0.042 + 0.018 * over;
  const lean = 2 + 7 * hurry;
  const legs = [phase, phase + 0.5].map(own => {
    const { z, y, tip, toe } = ankleAt(gait, own % 1);
    const down = THIGH + SHIN - sink - y;
    const bend = Math.acos(clamp(Math.hypot(z, down) / (THIGH + SHIN)));
    const thigh = degrees(Math.atan2(z, down) + bend);
    const knee = degrees(bend * 2);
    return { thigh: thigh + lean, knee, foot: knee - thigh - tip, toe };
  });
  const pair = (joint: keyof (typeof legs)[0]): [number, number] => [
    legs[0][joint],
    legs[1][joint],
  ];
  const swing = wave(phase, 1, 0.3);
  const arm = swing * lerp(26, 46, hurry);
  const elbow = lerp(24, 88, hurry);
  return {
    hipsAt: [0, -sink, 0],
    hips: [lean, -swing * 4, 0],
    spine: [2 + 6 * hurry, swing * 12, -wave(phase) * 2],
    neck: [-3 * hurry, -swing * 4, 0],
    head: [-2 - 8 * hurry, -swing * 4, 0],
    armDown: [26, 26],
    armForward: [2 - arm, 2 + arm],
    elbow: [elbow - swing * 12, elbow + swing * 12],
    thigh: pair('thigh'),
    knee: pair('knee'),
    foot: pair('foot'),
    toe: pair('toe'),
  };
}

export const stepping = (gait: Gait): Motion =>
  humanMotion(gait.seconds, phase => poseAt(gait, phase));
