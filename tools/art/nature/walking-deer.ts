/*
 * Gives the deer a skeleton, binds its mesh to the bones, and defines its idle and walking clips.
 * Mesh and clips meet only through bone names, so the names composed from LEGS must agree with
 * those in the skeleton's tables. The walk uses one pair of curves for all four legs, each read at
 * its own offset.
 */
import { boneMotion, cycle, wave } from '../figure/clips';
import { skeletonOf } from '../figure/skeleton';
import { followBones, type Pull } from '../figure/skin-weights';
import type { V3 } from '../shapes/math';
import { deerParts } from './deer';

/** Each leg with the moment of the stride at which it is set down. */
const LEGS = { hind_l: 0, fore_l: 0.25, hind_r: 0.5, fore_r: 0.75 };

/**
 * Puts the part before the side: `hind_l` with `leg` becomes `hindleg_l`.
 */
const boneOf = (leg: string, part: string) => leg.replace('_', `${part}_`);

export async function walkingDeer() {
  // The first table holds the bones on the middle line. The second gives each leg bone once, at
  // positive x, though the names used below have a left and a right.
  const skeleton = skeletonOf(
    [
      ['root', '', [0, 0, 0], [0, 0.1, 0]],
      ['hips', 'root', [0, 0.78, -0.32]],
      ['chest', 'hips', [0, 0.78, 0.12]],
      ['neck', 'chest', [0, 0.9, 0.22]],
      ['head', 'neck', [0, 1.22, 0.36], [0, 1.34, 0.5]],
      ['tail', 'hips', [0, 0.86, -0.45], [0, 0.92, -0.52]],
    ],
    [
      ['foreleg', 'chest', [0.11, 0.66, 0.18]],
      ['foreshin', 'foreleg', [0.105, 0.4, 0.2], [0.105, 0, 0.21]],
      ['hindleg', 'hips', [0.11, 0.66, -0.3]],
      ['hindshin', 'hindleg', [0.105, 0.4, -0.35], [0.105, 0, -0.29]],
    ],
  );
  const legs = Object.keys(LEGS).flatMap(leg => [boneOf(leg, 'leg'), boneOf(leg, 'shin')]);
  // The trunk pulls harder, or the belly would swing with the legs.
  const pulls: Pull[] = [['hips', 8], ['chest', 8], ['neck', 4], 'head', 'tail', ...legs];
  const { body, head } = await deerParts();
  // The head is bound to a single bone, so it stays rigid while the body bends.
  const mesh = followBones(body, skeleton, pulls).add(followBones(head, skeleton, ['head']));
  return { mesh, skeleton };
}

/**
 * Pairs of phase and angle. The leg moves steadily from −20 to 21 over the first 0.62 of the
 * stride and returns in the shorter rest.
 */
const swing = cycle([0, -20], [0.25, -3], [0.5, 16], [0.62, 21], [0.8, -12], [0.92, -23]);
/**
 * The shin stays straight until 0.3 and folds most, 46, at 0.78, while the leg is on its way back.
 */
const fold = cycle([0, 0], [0.3, 0], [0.5, 4], [0.64, 38], [0.78, 46], [0.93, 6]);

/**
 * The idle tail quivers by 2 and flicks by 24 in the last fifth of the clip.
 */
export const DEER_CLIPS = {
  idle: boneMotion(5, phase => ({
    neck: [3 + wave(phase) * 4, wave(phase, 1, 0.3) * 10, 0],
    head: [-wave(phase) * 3, wave(phase, 1, 0.35) * 12, wave(phase, 1, 0.2) * 4],
    tail: [0, 0, wave(phase, 10) * (phase > 0.8 ? 24 : 2)],
  })),
  // At this length the hooves keep pace with the ground at the deer's usual speed.
  walk: boneMotion(1.125, phase => {
    const angles: Record<string, V3> = {
      neck: [5 + wave(phase, 2) * 3, 0, 0],
      head: [-4 - wave(phase, 2, 0.1) * 3, wave(phase) * 2, 0],
      tail: [wave(phase, 2) * 10, 0, 0],
    };
    for (const [leg, start] of Object.entries(LEGS)) {
      // The sum runs past 1, up to 1.75 for `fore_r`, so both curves have to repeat with a period
      // of 1.
      angles[boneOf(leg, 'leg')] = [swing(phase + start), 0, 0];
      angles[boneOf(leg, 'shin')] = [fold(phase + start), 0, 0];
    }
    return angles;
  }),
};
