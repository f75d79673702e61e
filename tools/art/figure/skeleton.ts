import { sub, type V3 } from '../shapes/math';

export interface Bone {
  name: string;
  parent: number;
  /** Where the bone starts and ends at rest. */
  from: V3;
  to: V3;
}

export interface Skeleton {
  bones: Bone[];
  number: (name: string) => number;
}

/** `end` is needed only where no other bone follows; the first bone has the parent ''. */
export type BoneRow = [name: string, parent: string, from: V3, end?: V3];

/** The left arm and leg; the right ones mirror them. */
const LEFT: BoneRow[] = [
  ['clavicle', 'spine_03', [0.03, 1.01, 0]],
  ['upperarm', 'clavicle', [0.125, 0.99, 0]],
  ['lowerarm', 'upperarm', [0.255, 0.86, 0]],
  ['hand', 'lowerarm', [0.368, 0.747, 0.005], [0.43, 0.685, 0.01]],
  ['thigh', 'hips', [0.078, 0.57, 0]],
  ['calf', 'thigh', [0.084, 0.32, 0.008]],
  ['foot', 'calf', [0.086, 0.075, -0.005]],
  ['ball', 'foot', [0.088, 0.02, 0.085], [0.088, 0.02, 0.15]],
];

const TRUNK: BoneRow[] = [
  ['root', '', [0, 0, 0], [0, 0.1, 0]],
  ['hips', 'root', [0, 0.6, 0]],
  ['spine_01', 'hips', [0, 0.68, 0]],
  ['spine_02', 'spine_01', [0, 0.79, 0]],
  ['spine_03', 'spine_02', [0, 0.9, 0]],
  ['neck', 'spine_03', [0, 1.05, 0]],
  ['head', 'neck', [0, 1.12, 0.005], [0, 1.55, 0]],
];

const mirrored = ([x, y, z]: V3): V3 => [-x, y, z];

/** Bones of the left side get `_l` after their name, and a mirrored twin with `_r`. */
export function skeletonOf(trunk: BoneRow[], left: BoneRow[]): Skeleton {
  const isTrunk = (bone: string) => trunk.some(([name]) => name === bone);
  const rows = [
    ...trunk,
    ...(['l', 'r'] as const).flatMap(side =>
      left.map(
        ([name, parent, from, end]): BoneRow => [
          `${name}_${side}`,
          isTrunk(parent) ? parent : `${parent}_${side}`,
          side === 'l' ? from : mirrored(from),
          end && (side === 'l' ? end : mirrored(end)),
        ],
      ),
    ),
  ];
  const numbers = new Map(rows.map(([name], i) => [name, i]));
  const number = (name: string) => {
    const found = numbers.get(name);
    if (found === undefined) throw new Error(`There is no bone ${name}`);
    return found;
  };
  const bones = rows.map(([name, parent, from, end]) => {
    // A bone ends where the next one in its line starts; the trunk goes on upward.
    const next = rows.find(row => row[1] === name);
    return { name, parent: parent ? number(parent) : -1, from, to: end ?? next![2] };
  });
  return { bones, number };
}

/**
 * One skeleton for everybody, 1.62 high. At rest no bone is turned and the arms point 45° down,
 * so a clip is plain angles and fits every figure.
 */
export const humanSkeleton = (): Skeleton => skeletonOf(TRUNK, LEFT);

/** Where a bone starts, seen from its parent. */
export const offsetOf = (skeleton: Skeleton, bone: Bone): V3 =>
  bone.parent < 0 ? bone.from : sub(bone.from, skeleton.bones[bone.parent].from);
