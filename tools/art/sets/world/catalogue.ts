import type { ArtSet } from '../../art-set';
import { izba } from '../../buildings/izba';
import { MOTIONS } from '../../figure/motions';
import { humanSkeleton } from '../../figure/skeleton';
import { peasant } from '../../people/peasant';

const { Idle, Walk, Jog, Jump, Land, Chop, Swim, Gather } = MOTIONS;

/** The people and buildings of the 3D world. */
export const SET: ArtSet = {
  folder: 'prototype_3d_empire',
  skinned: [
    {
      file: 'characters/hero_v2.glb',
      source: 'people/peasant.ts',
      make: () => peasant('boy'),
      triangles: 5000,
      clips: { Idle, Walk, Jog, Jump, Land, Chop, Swim },
    },
  ],
  clipFiles: [
    { file: 'characters/anim_swim.glb', skeleton: humanSkeleton(), clips: { Swim } },
    { file: 'characters/hero_gather.glb', skeleton: humanSkeleton(), clips: { Gather } },
  ],
  statics: [
    {
      file: 'buildings/izba_opt.glb',
      source: 'buildings/izba.ts',
      make: izba,
      triangles: 4000,
      glow: ['glass'],
    },
  ],
};
