import { walking } from '../../figure/motions';
import { posed } from '../../figure/poses';
import { peasant } from '../../people/peasant';
import { recoloured } from '../../shapes/recolour';

let girl: ReturnType<typeof peasant> | undefined;

/** In teal and with red hair, so that nobody takes her for the player's own heroine. */
export async function walkingGirl(phase: number) {
  girl ??= peasant('girl');
  const { mesh, skeleton } = await girl;
  return recoloured(posed(mesh, skeleton, walking(phase)), {
    red: 'teal',
    hairBlond: 'hairRed',
    hairBrown: 'hairRed',
  });
}
