import { Box3, Group, Vector3 } from 'three';
import { groundFit } from '../../engine/assets/ground-fit';
import { loadProto } from '../../engine/assets/model-loading';
import { castShadows } from '../../engine/scene-graph';
import { spinners } from '../../engine/world-lists';
import { easeOut, tween } from '../tween';

const WIND_HUB = [0, 3.5, 1.35] as const;
const WIND_SAIL_D = 3.6;
const GROW_MS = 650;

interface Windmill {
  pivot: Group;
  sails?: Group;
  speed: number;
}

export const windmills: Windmill[] = [];

/** Sizes the sails and centres them on the hub. */
export function fitSails(sails: Group, diameter: number): void {
  const hub = sails.parent;
  sails.removeFromParent().position.set(0, 0, 0);
  const size = new Box3().setFromObject(sails).getSize(new Vector3());
  sails.scale.multiplyScalar(diameter / Math.max(size.x, size.y));
  sails.position.sub(new Box3().setFromObject(sails).getCenter(new Vector3()));
  hub?.add(sails);
}

/** Body and turning sails; `onPart` hears of each as its model arrives. */
export function makeWindmill(grows: boolean, onPart: (part: Group) => void): Group {
  const windmill: Windmill = { pivot: new Group(), speed: 0.85 };
  const mill = new Group().add(windmill.pivot);
  windmill.pivot.position.set(...WIND_HUB);
  loadProto('windmill_body.glb', body => {
    mill.add(groundFit(castShadows(body), 4.2, 6));
    onPart(body);
    if (grows) tween(GROW_MS, k => mill.scale.setScalar(0.5 + 0.5 * easeOut(k)));
  });
  loadProto('windmill_sails.glb', sails => {
    fitSails(castShadows(sails), WIND_SAIL_D);
    windmill.sails = sails;
    windmill.pivot.add(sails);
    onPart(sails);
  });
  windmills.push(windmill);
  spinners.push(windmill);
  return mill;
}
