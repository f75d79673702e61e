import type { Object3D, Raycaster, Vector3 } from 'three';

/** A point of the screen, and what it aims at. Ray and ground point are reused: copy to keep. */
export interface Aim {
  x: number;
  y: number;
  ray: Raycaster;
  /** Where the ray meets height 0; null when it points at the sky. */
  ground: Vector3 | null;
}

/** Answers true when it has used the press or tap, which then goes no further. */
export type Claimant = (aim: Aim) => boolean;

export type FrameStep = (dt: number) => void;

/** The engine imports neither adventure nor village. They put themselves in here. */
export const slots = {
  /** Runs each frame, after the hero and the cameras. */
  advTick: null as FrameStep | null,
  /** The ACTION button and the E key. */
  action: null as (() => unknown) | null,
  /** Hears the ground point under the pointer, or null when there is none to mark. */
  hover: null as ((ground: Vector3 | null) => void) | null,
};

/** Run each frame after `advTick`, in this order. */
export const frameSteps: FrameStep[] = [];
/** Asked in order when a finger goes down, before it can become a drag or a tap. */
export const pressClaimants: Claimant[] = [];
/** Asked in order at a clean tap, before the hero and the ground. */
export const tapClaimants: Claimant[] = [];
/** Each lists groups that can stand between the camera and the hero. */
export const occluderSources: (() => Iterable<Object3D>)[] = [];
type Objects = Iterable<Object3D | null | undefined>;

/** What the entity registry adopts beside the hero and the animals. */
export const entitySources = {
  tree: (): Objects => [],
  building: (): Objects => [],
};
