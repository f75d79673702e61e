import type { Claimant } from '../engine/slots';
import { cancelBuild, isPlacing, moveGhost } from './building/build-mode';
import { closePage } from './page/building-page';
import { pick } from './pick';
import { openRoom } from './rooms/themed-rooms';
import { pickables } from './scenery/village-scene';
import { tapTale } from './tale/geese-swans-quest';

const tapBuilding: Claimant = ({ ray }) => {
  const building = pick(ray, pickables);
  if (!building) return false;
  closePage();
  openRoom(building);
  return true;
};

/** Answers false for a tap that is left to the hero and the ground. */
export const routeTap: Claimant = aim => {
  if (isPlacing()) {
    if (aim.ground) moveGhost(aim.ground.x, aim.ground.z);
    return true;
  }
  const taken = tapTale(aim) || tapBuilding(aim);
  // An open palette gives way to what was tapped.
  if (taken) cancelBuild();
  return taken;
};
