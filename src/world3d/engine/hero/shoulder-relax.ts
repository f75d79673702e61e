import { type Object3D, Quaternion } from 'three';
import type { RestPose } from './clip-rebase';

const USUAL = { clav: 0.14, arm: 0.04, spine: 0.45 };
const factors = { ...USUAL };

/** How far each bone goes from the clip's pose towards rest; below 0 it is carried away from rest. */
const PULLS: Record<string, () => number> = {
  clavicle_l: () => -factors.clav,
  clavicle_r: () => -factors.clav,
  upperarm_l: () => -factors.arm,
  upperarm_r: () => -factors.arm,
  spine_01: () => 0.6 * factors.spine,
  spine_02: () => factors.spine,
  spine_03: () => 0.7 * factors.spine,
};

export const setShoulders = (clav?: number, arm?: number, spine?: number) =>
  Object.assign(factors, {
    clav: clav ?? USUAL.clav,
    arm: arm ?? USUAL.arm,
    spine: spine ?? USUAL.spine,
  });

/** The step that lowers raised shoulders and straightens a hunch, to run after each move of the mixer. */
export function makePoseFix(figure: Object3D, restPose: RestPose): () => void {
  const hasShoulders = restPose.has('clavicle_l') && restPose.has('clavicle_r');
  const joints = Object.entries(hasShoulders ? PULLS : {}).flatMap(([name, pull]) => {
    const [bone, rest] = [figure.getObjectByName(name), restPose.get(name)];
    return bone && rest
      ? [{ turn: bone.quaternion, rest, pull, written: new Quaternion(0, 0, 0, 0) }]
      : [];
  });
  return () => {
    for (const { turn, rest, pull, written } of joints) {
      // The mixer skips a bone whose pose has not changed; correcting it again would add up.
      if (!turn.equals(written)) written.copy(turn.slerp(rest, pull()));
    }
  };
}
