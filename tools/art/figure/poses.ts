/*
 * Turns a sparse set of angles into bone turns, and those into places for points, props and whole
 * meshes. Each bone's turn is chained onto its parent's, from the root outward, so a turned hip
 * carries everything above and below it. The figure's left is +x, up is +y and it faces +z.
 * Nothing is cached: every query walks the skeleton again. Grounding returns a new pose, so it has
 * to come before the pose is used for placing anything.
 */
import type { Geometry } from '../shapes/geometry';
import { add, dot, rad, scale, sub, unit, type V3 } from '../shapes/math';
import { offsetOf, type Skeleton } from './skeleton';

/**
 * Equal numbers give a symmetrical figure, because the signs are mirrored where the turns are
 * built.
 */
type Pair = [left: number, right: number];

/** Angles in degrees; what is not named stays as the arms and legs hang at rest. */
export interface Pose {
  /**
   * As for spine, chest, neck and head: positive x bows forward, y turns toward the figure's left,
   * z tips toward its right.
   */
  hips?: V3;
  /** How far the hips move from their place, in metres. */
  hipsAt?: V3;
  spine?: V3;
  chest?: V3;
  neck?: V3;
  head?: V3;
  /**
   * Positive lowers the shoulder. Left out it counts as 4, not 0, so level shoulders need an
   * explicit [0, 0].
   */
  shoulder?: Pair;
  /**
   * Added to the 45° at which the arms rest: 20 hangs at 65° below level, -40 lifts to 5° below
   * it, before the shoulder adds its share.
   */
  armDown?: Pair;
  armForward?: Pair;
  armTwist?: Pair;
  elbow?: Pair;
  wrist?: Pair;
  thigh?: Pair;
  thighOut?: Pair;
  thighTwist?: Pair;
  /**
   * Bends the shin backward from the line of the thigh, so thigh 30 with knee 30 leaves the shin
   * upright.
   */
  knee?: Pair;
  foot?: Pair;
  toe?: Pair;
}

export type Quaternion = [x: number, y: number, z: number, w: number];

/**
 * The axis may have any length but zero; the result is a unit quaternion, which the inversions
 * below rely on.
 */
function about(axis: V3, degrees: number): Quaternion {
  const [x, y, z] = scale(unit(axis), Math.sin(rad(degrees) / 2));
  return [x, y, z, Math.cos(rad(degrees) / 2)];
}

/** First `b`, then `a`. */
const after = (a: Quaternion, b: Quaternion): Quaternion => [
  a[3] * b[0] + a[0] * b[3] + a[1] * b[2] - a[2] * b[1],
  a[3] * b[1] - a[0] * b[2] + a[1] * b[3] + a[2] * b[0],
  a[3] * b[2] + a[0] * b[1] - a[1] * b[0] + a[2] * b[3],
  a[3] * b[3] - a[0] * b[0] - a[1] * b[1] - a[2] * b[2],
];

const rotated = (q: Quaternion, v: V3): V3 => {
  // Computes q·v·q⁻¹. Flipping the signs of x, y and z inverts only a unit quaternion.
  const [x, y, z] = after(after(q, [...v, 0]), [-q[0], -q[1], -q[2], q[3]]);
  return [x, y, z];
};

/** Degrees about z first, then x, then y. */
export const leaning = ([x, y, z]: V3): Quaternion =>
  after(about([0, 1, 0], y), after(about([1, 0, 0], x), about([0, 0, 1], z)));

const LEVEL: V3 = [0, 0, 0];

/** The turn of every bone that a pose moves. */
export function turnsOf(pose: Pose): Record<string, Quaternion> {
  // Two bones share the spine's angles so that the back curves instead of kinking: a lean of 4
  // becomes 2 and 2.
  const half = leaning(scale(pose.spine ?? LEVEL, 0.5));
  const turns: Record<string, Quaternion> = {
    hips: leaning(pose.hips ?? LEVEL),
    spine_01: half,
    spine_02: half,
    spine_03: leaning(pose.chest ?? LEVEL),
    neck: leaning(pose.neck ?? LEVEL),
    head: leaning(pose.head ?? LEVEL),
  };
  for (const [i, side] of ['l', 'r'].entries()) {
    const mirror = i ? -1 : 1;
    // The line of the resting arm, 45° down and outward. Twist is applied first, while the arm
    // still lies on this axis.
    const along: V3 = [mirror, -1, 0];
    // Square to the arm. This axis is already mirrored, so elbow and wrist need no sign change,
    // and positive angles bring the hand forward on both sides.
    const bend: V3 = [-1, -mirror, 0];
    const of = (pair: Pair | undefined, usual = 0) => pair?.[i] ?? usual;
    turns[`clavicle_${side}`] = about([0, 0, 1], -mirror * of(pose.shoulder, 4));
    turns[`upperarm_${side}`] = after(
      about([1, 0, 0], -of(pose.armForward)),
      after(about([0, 0, 1], -mirror * of(pose.armDown)), about(along, mirror * of(pose.armTwist))),
    );
    turns[`lowerarm_${side}`] = about(bend, of(pose.elbow));
    turns[`hand_${side}`] = about(bend, of(pose.wrist));
    // Forward swing comes first, then the spread, then the twist about the upright axis; another
    // order would give other legs for the same numbers.
    turns[`thigh_${side}`] = after(
      about([0, 1, 0], mirror * of(pose.thighTwist)),
      after(about([0, 0, 1], mirror * of(pose.thighOut)), about([1, 0, 0], -of(pose.thigh))),
    );
    turns[`calf_${side}`] = about([1, 0, 0], of(pose.knee));
    turns[`foot_${side}`] = about([1, 0, 0], -of(pose.foot));
    turns[`ball_${side}`] = about([1, 0, 0], -of(pose.toe));
  }
  return turns;
}

/** The lengths of thigh and shin, and the height of the hips above the ankle at rest. */
const THIGH = 0.25;
/**
 * Both lengths repeat heights from the skeleton's leg (0.57 to 0.32, 0.32 to 0.075) and must
 * change along with them.
 */
const SHIN = 0.245;

/** Sinks or lifts the hips until the lower foot stands on the ground. */
export function grounded(pose: Pose): Pose {
  const reach = [0, 1].map(i => {
    const thigh = rad(pose.thigh?.[i] ?? 0);
    // The shin's angle from upright is knee minus thigh. With both at 60 the leg reaches 0.125 +
    // 0.245 = 0.37.
    return THIGH * Math.cos(thigh) + SHIN * Math.cos(rad(pose.knee?.[i] ?? 0) - thigh);
  });
  const [x, y, z] = pose.hipsAt ?? LEVEL;
  // The longer reach belongs to the lower foot. If that is 0.37, the hips sink by 0.125; one
  // straight leg keeps them at their height.
  return { ...pose, hipsAt: [x, y + Math.max(...reach) - THIGH - SHIN, z] };
}

interface Place {
  turn: Quaternion;
  at: V3;
}

/** Where every bone is in a pose, and how it is turned there. */
function placesIn(skeleton: Skeleton, pose: Pose): Place[] {
  const turns = turnsOf(pose);
  const still: Quaternion = [0, 0, 0, 1];
  const places: Place[] = [];
  for (const bone of skeleton.bones) {
    // Parents must come before their children in the list. The root's parent, -1, finds no place
    // and starts from the origin.
    const parent = places[bone.parent] ?? { turn: still, at: [0, 0, 0] };
    // The shift is added to the hips' offset, so the whole body above and both legs move with it.
    const moved = bone.name === 'hips' ? (pose.hipsAt ?? LEVEL) : LEVEL;
    places.push({
      turn: after(parent.turn, turns[bone.name] ?? still),
      at: add(parent.at, rotated(parent.turn, add(offsetOf(skeleton, bone), moved))),
    });
  }
  return places;
}

/** Where a point of a resting bone is in a pose. */
export function pointIn(skeleton: Skeleton, pose: Pose, bone: string, rest: V3): V3 {
  const number = skeleton.number(bone);
  const { turn, at } = placesIn(skeleton, pose)[number];
  return add(at, rotated(turn, sub(rest, skeleton.bones[number].from)));
}

/**
 * Staffs and shields are made where they are in the pose, upright and in sight. This takes them
 * back to the resting bone that carries them.
 */
export function backToRest(mesh: Geometry, skeleton: Skeleton, pose: Pose, bone: string) {
  const number = skeleton.number(bone);
  const { turn, at } = placesIn(skeleton, pose)[number];
  // The inverse of the bone's turn, used for normals and points alike.
  const back: Quaternion = [-turn[0], -turn[1], -turn[2], turn[3]];
  const normals = mesh.normal.length / 3;
  // Normals are directions, so they are turned but not shifted. This changes the mesh passed in;
  // each splice swaps three numbers for three, which keeps the count valid.
  for (let i = 0; i < normals; i++)
    mesh.normal.splice(i * 3, 3, ...rotated(back, mesh.normalAt(i)));
  return mesh.warp(p => add(skeleton.bones[number].from, rotated(back, sub(p, at))));
}

/** The mesh as it stands in a pose, without its skeleton: what pictures are taken of. */
export function posed(mesh: Geometry, skeleton: Skeleton, pose: Pose): Geometry {
  const places = placesIn(skeleton, pose);
  const figure = mesh.copy();
  for (let i = 0; i < mesh.vertices; i++) {
    let point: V3 = [0, 0, 0];
    let normal: V3 = [0, 0, 0];
    // Each vertex owns four slots of joints and weights. The weights should add up to 1, or the
    // point is drawn toward the origin or pushed away from it.
    for (let k = i * 4; k < i * 4 + 4; k++) {
      const weight = mesh.weights[k];
      if (!weight) continue;
      const { turn, at } = places[mesh.joints[k]];
      // Read from the untouched mesh, measured from where the bone starts at rest.
      const fromBone = sub(mesh.pointAt(i), skeleton.bones[mesh.joints[k]].from);
      point = add(point, scale(add(at, rotated(turn, fromBone)), weight));
      normal = add(normal, scale(rotated(turn, mesh.normalAt(i)), weight));
    }
    // Opposed turns can cancel the blended normal to zero, which has no direction; the resting
    // normal then stands in.
    const facing = dot(normal, normal) > 0 ? unit(normal) : mesh.normalAt(i);
    for (let axis = 0; axis < 3; axis++) {
      figure.position[i * 3 + axis] = point[axis];
      figure.normal[i * 3 + axis] = facing[axis];
    }
  }
  figure.joints = [];
  figure.weights = [];
  return figure;
}

/** How people stand for their picture. The higher the rank, the straighter the back. */
export const POSES = {
  modest: {
    hips: [0, 0, 2],
    spine: [0, 0, -3],
    head: [-1, -6, 5],
    armDown: [22, 24],
    armForward: [4, 2],
    elbow: [22, 26],
    wrist: [8, 6],
    thigh: [-1, 3],
    knee: [2, 6],
    thighOut: [6, 5],
    thighTwist: [12, 10],
  },
  alert: {
    hips: [0, 4, -3],
    spine: [-1, 0, 4],
    head: [-3, -10, 4],
    armDown: [18, 16],
    armForward: [8, -2],
    armTwist: [0, -56],
    elbow: [34, 86],
    wrist: [4, 0],
    thigh: [6, -5],
    knee: [6, 2],
    thighOut: [7, 7],
    thighTwist: [12, 16],
  },
  ready: {
    hips: [0, -3, -2],
    spine: [-3, 0, 2],
    chest: [-3, 0, 0],
    head: [-2, 4, -2],
    armDown: [14, 16],
    armForward: [10, -2],
    armTwist: [0, -56],
    elbow: [46, 86],
    thighOut: [9, 9],
    thighTwist: [12, 12],
  },
  refined: {
    hips: [0, 5, -2],
    spine: [-3, 0, 3],
    chest: [-3, 0, 0],
    head: [-4, -8, -3],
    armDown: [6, 20],
    armForward: [-6, 0],
    armTwist: [-20, -38],
    elbow: [76, 80],
    wrist: [10, 0],
    thigh: [4, -2],
    knee: [5, 1],
    thighOut: [7, 7],
    thighTwist: [18, 14],
  },
  royal: {
    hips: [0, -3, -2],
    spine: [-2, 0, 3],
    chest: [-2, 0, 0],
    head: [-2, 4, -3],
    armDown: [20, 16],
    armForward: [-2, -2],
    armTwist: [0, -56],
    elbow: [24, 86],
    wrist: [4, 0],
    thighOut: [7, 7],
    thighTwist: [12, 12],
  },
  imperial: {
    spine: [-3, 0, 0],
    chest: [-3, 0, 0],
    head: [-3, 3, 0],
    armDown: [16, 16],
    armForward: [0, -2],
    armTwist: [-52, -56],
    elbow: [88, 86],
    thighOut: [8, 8],
    thighTwist: [14, 14],
  },
  scholar: {
    head: [1, -6, -4],
    armDown: [24, 18],
    armForward: [6, 2],
    armTwist: [0, -54],
    elbow: [30, 98],
    thighOut: [6, 6],
    thighTwist: [10, 10],
  },
  cheering: {
    hips: [0, 0, -3],
    spine: [-2, 0, 4],
    head: [-3, -8, 6],
    armDown: [16, -8],
    armForward: [-14, 0],
    armTwist: [0, -75],
    elbow: [70, 125],
    thighOut: [8, 5],
    thighTwist: [12, 12],
  },
  waving: {
    hips: [0, 0, -3],
    spine: [0, 0, 4],
    head: [-2, 6, -6],
    armDown: [24, -40],
    armForward: [4, 0],
    armTwist: [0, -80],
    elbow: [24, 80],
    wrist: [6, 0],
    thighOut: [6, 6],
    thighTwist: [12, 12],
  },
} as const satisfies Record<string, Pose>;

/**
 * Follows the keys of POSES: `satisfies` checks the entries without widening their names to
 * string.
 */
export type PoseName = keyof typeof POSES;
