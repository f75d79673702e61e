import type { Colour } from '../palette';
import { isFine } from '../shapes/detail';
import { placed, type Shape } from '../shapes/distance';
import { Geometry } from '../shapes/geometry';
import type { V3 } from '../shapes/math';
import { modelled, type Tint } from '../shapes/surface-nets';
import { POSES, type Pose, type PoseName } from './poses';
import { humanSkeleton } from './skeleton';
import { followBody, followBones, type GarmentFit, type Pull } from './skin-weights';

export interface Piece {
  low: V3;
  high: V3;
  step: number;
  /** Triangles of the phone model; pictures get eight times as many. */
  triangles: number;
  tint?: Tint;
  shade?: Tint;
}

/** Heads have a space of their own: its unit is half the head's height, its origin the middle. */
const CHILD_HEAD = { at: [0, 1.33, 0.012] as V3, size: 0.238 };
const ADULT_HEAD = { at: [0, 1.308, 0.013] as V3, size: 0.216 };

/** A person in the making: parts are modelled, painted and hung on the skeleton one by one. */
export class Figure {
  readonly mesh = new Geometry();
  readonly skeleton = humanSkeleton();
  readonly head: { at: V3; size: number };

  /** How the figure stands for its picture; tools are held to suit it. */
  readonly bearing: Pose;

  constructor(age: 'child' | 'adult', bearing: PoseName) {
    this.head = age === 'child' ? CHILD_HEAD : ADULT_HEAD;
    this.bearing = POSES[bearing];
  }

  clay(shape: Shape, colour: Colour, piece: Piece): Promise<Geometry> {
    const { step, triangles } = piece;
    return modelled(shape, {
      ...piece,
      colour,
      step: isFine() ? step : step * 1.6,
      triangles: isFine() ? Math.max(1200, triangles * 8) : triangles,
    });
  }

  /** Skin, shoes, tools and whatever else moves with single bones. */
  hang(mesh: Geometry, ...bones: Pull[]) {
    this.mesh.add(followBones(mesh, this.skeleton, bones));
  }

  wear(mesh: Geometry, fit?: GarmentFit) {
    this.mesh.add(followBody(mesh, this.skeleton, fit));
  }

  /** Hair, hats and faces are made in head space. */
  wearOnHead(mesh: Geometry) {
    this.hang(mesh.move(this.head.at, [0, 0, 0], this.head.size), 'head');
  }

  fromHeadSpace(shape: Shape): Shape {
    return placed(shape, this.head.at, [0, 0, 0], this.head.size);
  }
}
