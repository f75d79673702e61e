/*
 * Builds a flying flamingo with its skeleton, and the wing beat that moves it. Each piece of the
 * mesh is tied to a named bone: the body to the hips, the wing parts to the inner and outer bones
 * of their side. FLIGHT turns those same bones by name, so names in skeleton, parts and motion
 * must agree.
 */
import { all, blob, points, pole } from '../../buildings/carpentry';
import { boneMotion, wave } from '../../figure/clips';
import { skeletonOf } from '../../figure/skeleton';
import { followBones } from '../../figure/skin-weights';
import { bead, bough } from '../../nature/foliage';
import type { Colour } from '../../palette';
import { plate } from '../../shapes/joinery';

/** An outline in x and z, as a part of the left wing. */
const feathers = (outline: string, colour: Colour, y = 0) =>
  plate(points(outline), 0.025, colour, { back: true, tint: 0.6 }).move(
    [0, 1.05 + y, 0],
    [Math.PI / 2, 0, 0],
  );

/** In flight, with neck and legs stretched out. */
export function flamingo() {
  // The side bones are given once, for the left; the mesh and FLIGHT use them with _l and _r
  // added.
  const skeleton = skeletonOf(
    [
      ['root', '', [0, 0, 0], [0, 0.1, 0]],
      ['hips', 'root', [0, 1, 0], [0, 1, 0.3]],
    ],
    [
      ['wing', 'hips', [0.08, 1.04, 0]],
      ['tip', 'wing', [0.55, 1.04, 0], [1.1, 1.04, 0]],
    ],
  );
  const body = all(
    blob([0.16, 0.4, 0.15], 'pink', [0, 0, 0], 8).move([0, 1, -0.03], [Math.PI / 2, 0, 0]),
    bough(
      [
        [0, 1, 0.25, 0.08],
        [0, 0.97, 0.5, 0.045],
        [0, 1.05, 0.72, 0.04],
        [0, 1.1, 0.88, 0.045],
      ],
      'pink',
      { tint: 0.6 },
    ),
    blob([0.08, 0.08, 0.1], 'pink', [0, 1.11, 0.92], 8),
    pole([0, 1.11, 0.98], [0, 1.08, 1.1], 0.04, 'white'),
    pole([0, 1.09, 1.09], [0, 1, 1.14], 0.028, 'ink'),
    all(
      bead([0.066, 1.14, 0.95], 0.02, 'pupil'),
      pole([0.05, 0.95, -0.25], [0.04, 0.92, -1], 0.016, 'paintRed', 4),
    ).onBothSides(),
  );
  const mesh = followBones(body.faceOutward(), skeleton, ['hips']);
  // The tip's feathers begin at 0.55, where its bone starts, and the inner ones run on to 0.57, so
  // the wing shows no gap at the joint.
  const parts = {
    wing: all(
      feathers('.06,.18 .57,.24 .57,-.12 .06,-.16', 'pink'),
      feathers('.1,-.15 .57,-.11 .57,-.22 .35,-.27 .12,-.24', 'wine'),
    ),
    tip: all(
      feathers('.55,.24 .85,.18 1,.04 .55,-.12', 'pink'),
      feathers('.55,-.11 .99,.05 1.18,-.1 1,-.1 1.02,-.2 .84,-.16 .8,-.25 .55,-.22', 'wine'),
    ),
  };
  // The keys of `parts` are bone names without their side, and the mirrored copy goes to the
  // right.
  for (const [bone, part] of Object.entries(parts)) {
    mesh.add(
      followBones(part.mirrored(), skeleton, [`${bone}_r`]),
      followBones(part, skeleton, [`${bone}_l`]),
    );
  }
  return { mesh, skeleton };
}

export const FLIGHT = boneMotion(
  0.9,
  phase => {
    // A wave of 1 lifts the inner wing to 40 and a wave of -1 lowers it to -24. The tip's wave is
    // shifted by 0.18, so the wing bends instead of beating as one stiff board. The right side
    // takes the opposite sign because it is a mirror image.
    const [inner, outer] = [8 + wave(phase) * 32, wave(phase, 1, -0.18) * 26];
    return {
      wing_l: [0, 0, inner],
      wing_r: [0, 0, -inner],
      tip_l: [0, 0, outer],
      tip_r: [0, 0, -outer],
    };
  },
  phase => [0, -0.04 * wave(phase), 0],
);
