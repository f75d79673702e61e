import { walking } from '../../figure/motions';
import { grounded, type Pose, posed } from '../../figure/poses';
import { peasant } from '../../people/peasant';
import { recoloured } from '../../shapes/recolour';

let girl: ReturnType<typeof peasant> | undefined;

const shortened = (angles: Pose['knee'], share: number): Pose['knee'] =>
  angles && [angles[0] * share, angles[1] * share];

/** A full stride would push her shins through the cloth. */
const inLongSkirt = (pose: Pose): Pose =>
  grounded({
    ...pose,
    hipsAt: undefined,
    thigh: shortened(pose.thigh, 0.7),
    knee: shortened(pose.knee, 0.55),
  });

/** In teal and with red hair, so that nobody takes her for the player's own heroine. */
export async function walkingGirl(phase: number) {
  girl ??= peasant('girl');
  const { mesh, skeleton } = await girl;
  return recoloured(posed(mesh, skeleton, inLongSkirt(walking(phase))), {
    red: 'teal',
    hairBlond: 'hairRed',
    hairBrown: 'hairRed',
  });
}
